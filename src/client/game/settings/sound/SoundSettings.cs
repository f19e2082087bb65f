/*
 * Keeps the shared sounds in a scene singleton with three groups: sound effects, music and
 * character voices. Effects are strings and music and voices are numbers, which fits the players
 * that PageContext calls, as PlaySE takes a name and ChangeBGM a number. The groups are created
 * with the singleton and hold values only; choosing and playing a sound is left to the callers.
 * Several occasions share one sound by repeating its value, so each copy has to be changed by
 * itself.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The sounds that the whole game shares.</summary>
public partial class SoundSettings : SceneSingleton<SoundSettings>
{
    /// <summary>
    /// Created along with the singleton, as are the other two groups, so callers can read through
    /// it at once.
    /// </summary>
    public SEList SE = new();
    public int defaultProfileVoiceCharaID = 2;

    /// <summary>The least seconds between two voices of characters in play.</summary>
    public float ingameCharaVoiceInterval = 0.5f;

    public CharaVoiceID charaVoiceId = new();
    public BGMList BGM = new();

    /// <summary>Sound effects by name.</summary>
    [Authored]
    public class SEList
    {
        public string buttonTap = "se_9900100000130";
        public string buttonCancel = "se_9900100000120";
        public string ingameStartupCountup = "se_9900100000270";
        public string ingameStartupJudge = "se_9900100000280";
        public string ingameStartupReady = "se_9900100000290";
        /// <summary>
        /// Same sound as ingameTurn; the two are separate fields and can be set apart.
        /// </summary>
        public string ingameWave = "se_9900100000310";
        public string ingameBossEntry = "se_0299900000090";
        public string ingameTurn = "se_9900100000310";
        public string ingameAreaEffect = "se_9900100000150";
        public string ingameAreaEffectReady = "se_9900100000160";
        public string ingameAreaEffect3d = "se_9900100000170";
        public string ingameDrag = "se_0299900000111";
        public string ingameSummon = "se_9900100000300";
        public string ingameSpUp = "se_9900100000260";
        public string ingameTimeUp = "se_0299900000320";
        public string counter_count = "se_9900100000140";
        public string guild_create = "se_0100700000010";
        public string ingameWin = "se_9900100000330";
        public string ingameDraw = "se_9900100000240";
        public string ingameLose = "se_9900100000250";
        public string ingameCutinSkill = "se_9900100000210";
        public string ingameCutinSpecial = "se_9900100000220";
        /// <summary>
        /// Same sound as ingameCutinCombination just below.
        /// </summary>
        public string ingameCutinCollabo = "se_9900100000200";
        public string ingameCutinCombination = "se_9900100000200";
        public string ingameAssistCutin = "se_0299900000130";
        public string ingameBuff = "se_9900100000190";
        public string ingameDebuff = "se_9900100000230";
        public string ingameBreakDamage = "se_0299900000180";
        public string ingameBreak = "se_0299900000250";
        public string ingameSkillCmdOpen = "se_0299900000390";
        public string ingameSpGauge = "se_0299900000380";
        public string ingameCoopCutin = "se_0299900000290";
        public string guild_chat = "se_0100700000020";
    }

    /// <summary>Music by number.</summary>
    [Authored]
    public class BGMList
    {
        /// <summary>
        /// The arena and rungameDefault repeat this number, so a new default tune has to be set in
        /// three places to stay common.
        /// </summary>
        public int ingameDefault = 20010001;
        public int ingameArena = 20010001;
        public int ingameWin = 20040002;
        /// <summary>
        /// Defeat and draw share 20040003, while victory has a number of its own.
        /// </summary>
        public int ingameLose = 20040003;
        public int ingameDraw = 20040003;
        public int ingameResult = 20040001;
        /// <summary>
        /// Not the same number as bgmID in RunGameSettings.Common, which is 20010005; changing one
        /// leaves the other.
        /// </summary>
        public int rungameDefault = 20010001;
    }

    /// <summary>What characters say on which occasion.</summary>
    [Authored]
    public class CharaVoiceID
    {
        /// <summary>
        /// Ends in 1, while the other voice numbers here are multiples of 10000. Code that adds an
        /// index to those must not treat this one alike.
        /// </summary>
        public int systemTitleCall = 1010001;
        public int systemQuestStart = 1030000;
        public int systemQuestResult = 1040000;
        public int systemPresent = 1050000;
        /// <summary>
        /// Pairs an item number with a voice index. Empty by default, so a search finds nothing and
        /// a caller needs another index.
        /// </summary>
        public SystemPresentItemID[] systemPresentItemIDs = [];
        /// <summary>
        /// Differs from the 1 that a new SystemPresentItemID starts with, so an entry left at its
        /// default is not the same as having no entry.
        /// </summary>
        public int systemPresentDefaultVoiceIndex = 3;
        public int systemRankUp = 1070000;
        public int systemLimitBreak = 1080000;
        public int systemCpUp = 1100000;
        public int systemGacha = 1130000;
        public int ingameEntry = 4010000;
        public int ingameNextWave = 4020000;
        public int ingameCommandSkill = 4030000;
        /// <summary>
        /// A distance and not a voice number, as is ingameCommandSpecialAwakeningOffset; neither
        /// can be played by itself.
        /// </summary>
        public int ingameCommandSkillOffset = 2;
        public int ingameCommandSpecial = 4040000;
        public int ingameCommandSpecialAwakeningOffset = 2;
        public int ingameAttackSmall = 4050000;
        public int ingameAttackMiddle = 4060000;
        public int ingameAttackLarge = 4070000;
        public int ingameAttackDown = 4080000;
        public int ingameCollaboBase = 4090000;
        public int ingameCollaboSub = 4100000;
        public int ingameDamageSmall = 4110000;
        public int ingameDamageMiddle = 4120000;
        public int ingameDamageLarge = 4130000;
        public int ingameDamageDown = 4140000;
        public int ingameDebuffInfluence = 4150000;
        public int ingameWithdraw = 4160000;
        public int ingameEntryCard = 4170000;
        public int ingameWin = 4180000;
        public int ingameLose = 4190000;
        public int ingameSkill = 4200000;
        /// <summary>
        /// Does not follow ingameSkill in sequence: 4200000 is followed by 4400000, because 4210000
        /// and 4220000 are taken by the specials.
        /// </summary>
        public int ingameSkill2 = 4400000;
        public int ingameSpecial1 = 4210000;
        public int ingameSpecial2 = 4220000;
        public int ingameCombinationSpecial1 = 4500000;
        /// <summary>
        /// Repeats the number of ingameSpecial2, whereas ingameCombinationSpecial1 has its own.
        /// </summary>
        public int ingameCombinationSpecial2 = 4220000;
        public int ingameAssistSkill = 4300000;
        /// <summary>
        /// The first entry equals ingameAssistSkill but is a copy of the number; change both to
        /// keep them equal.
        /// </summary>
        public int[] ingameAssistSkillArray = [4300000, 4310000];
        /// <summary>
        /// Both awakening fields hold 4550000, so by default the two occasions use one number.
        /// </summary>
        public int ingameCombinationAwakening1 = 4550000;
        public int ingameCombinationAwakening2 = 4550000;

        /// <summary>The thanks for one kind of present.</summary>
        [Authored]
        public class SystemPresentItemID
        {
            /// <summary>
            /// Stays 0 until set, and nothing here checks that two entries have different items.
            /// </summary>
            public int itemID;
            public int voiceIndex = 1;
        }
    }
}
