using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The sounds that the whole game shares.</summary>
public partial class SoundSettings : SceneSingleton<SoundSettings>
{
    public SEList SE = new();
    public int defaultProfileVoiceCharaID = 2;
    public CharaVoiceID charaVoiceId = new();
    public BGMList BGM = new();

    /// <summary>Sound effects by name.</summary>
    [Authored]
    public class SEList
    {
        public string buttonTap = "se_9900100000130";
        public string buttonCancel = "se_9900100000120";
        public string counter_count = "se_9900100000140";
        public string ingameCutinSpecial = "se_9900100000220";
        public string ingameBuff = "se_9900100000190";
        public string ingameBreak = "se_0299900000250";
    }

    /// <summary>Music by number.</summary>
    [Authored]
    public class BGMList
    {
        public int rungameDefault = 20010001;
    }

    /// <summary>What characters say on which occasion.</summary>
    [Authored]
    public class CharaVoiceID
    {
        public int systemTitleCall = 1010001;
        public int systemQuestStart = 1030000;
        public int systemQuestResult = 1040000;
        public int systemPresent = 1050000;
        public SystemPresentItemID[] systemPresentItemIDs = [];
        public int systemRankUp = 1070000;
        public int systemLimitBreak = 1080000;
        public int systemCpUp = 1100000;
        public int systemGacha = 1130000;
        public int ingameSpecial2 = 4220000;
        public int ingameCombinationSpecial2 = 4220000;

        /// <summary>The thanks for one kind of present.</summary>
        [Authored]
        public class SystemPresentItemID
        {
            public int voiceIndex = 1;
        }
    }
}
