using System;
using Engine;

namespace Paperlight;

public partial class GlobalSettings
{
    /// <summary>Takes the player's options from the preferences; what was never saved has its default.</summary>
    public void LoadOption()
    {
        option.ingameQuality = Read("IngameQuality", GetDefaultOptionInGameQuality());
        option.ingameAutoModeType = (AutoModeType)Read("IngameAutoModeType", (int)optionDefault.ingameAutoModeType);
        option.ingameInheritAutoMode = Read("IngameInheritAutoMode", optionDefault.ingameInheritAutoMode);
        option.ingameInheritSpeedMode = Read("IngameInheritSpeedMode", optionDefault.ingameInheritSpeedMode);
        option.ingameDirectionSkipType = (InGameDirectionSkipType)Read("IngameDirectionSkipType", optionDefault.ingameDirectionSkipType);
        option.ingameCombinationAwakeningSkipMode =
            Read("IngameCombinationAwakeningSkipMode", optionDefault.ingameCombinationAwakeningSkipMode);
        option.volumeBGM = Read("VolumeBGM", optionDefault.volumeBGM);
        option.volumeSE = Read("VolumeSE", optionDefault.volumeSE);
        option.volumeVoice = Read("VolumeVoice", optionDefault.volumeVoice);
        option.systemVoiceDownload = Read("SystemVoiceDownload", optionDefault.systemVoiceDownload);
        option.systemVoiceDelete = Read("SystemVoiceDelete", optionDefault.systemVoiceDelete);
        option.systemStoryImgDownload = Read("SystemStoryImgDownload", optionDefault.systemStoryImgDownload);
        option.systemStoryImgDelete = Read("SystemStoryImgDelete", optionDefault.systemStoryImgDelete);
        option.systemNoticeFreeQuestPoint = Read("SystemNoticeFreeQuestPoint", optionDefault.systemNoticeFreeQuestPoint);
    }

    /// <summary>Stores the options on the disk at once.</summary>
    public void SaveOption()
    {
        Write("IngameQuality", option.ingameQuality);
        Write("IngameAutoModeType", (int)option.ingameAutoModeType);
        Write("IngameInheritAutoMode", option.ingameInheritAutoMode);
        Write("IngameInheritSpeedMode", option.ingameInheritSpeedMode);
        Write("IngameDirectionSkipType", (int)option.ingameDirectionSkipType);
        Write("IngameCombinationAwakeningSkipMode", option.ingameCombinationAwakeningSkipMode);
        Write("VolumeBGM", option.volumeBGM);
        Write("VolumeSE", option.volumeSE);
        Write("VolumeVoice", option.volumeVoice);
        Write("SystemVoiceDownload", option.systemVoiceDownload);
        Write("SystemVoiceDelete", option.systemVoiceDelete);
        Write("SystemStoryImgDownload", option.systemStoryImgDownload);
        Write("SystemStoryImgDelete", option.systemStoryImgDelete);
        Write("SystemNoticeFreeQuestPoint", option.systemNoticeFreeQuestPoint);
        Preferences.Flush();
    }

    private static int Read(string name, int otherwise) => Preferences.GetInt("Option_" + name, otherwise);

    private static bool Read(string name, bool otherwise) => Read(name, otherwise ? 1 : 0) != 0;

    private static void Write(string name, int value) => Preferences.Set("Option_" + name, value);

    private static void Write(string name, bool value) => Write(name, value ? 1 : 0);

    /// <summary>The player's options. Volumes go from 0 to 10 and are heard at once.</summary>
    public class Option
    {
        private const int Loudest = 10;

        /// <summary>Each step is 2 dB, and sounds like the one before it.</summary>
        private const float DecibelsOfStep = 2f;

        public int ingameQuality;
        public AutoModeType ingameAutoModeType;
        public bool ingameInheritAutoMode;
        public bool ingameInheritSpeedMode;
        public InGameDirectionSkipType ingameDirectionSkipType;
        public bool ingameCombinationAwakeningSkipMode;

        /// <summary>A <see cref="SystemVoiceDownloadType"/>.</summary>
        public int systemVoiceDownload;

        public bool systemVoiceDelete;

        /// <summary>A <see cref="SystemStoryImgDownloadType"/>.</summary>
        public int systemStoryImgDownload;

        public bool systemStoryImgDelete;
        public bool systemNoticeFreeQuestPoint;

        private int _volumeBGM;
        private int _volumeSE;
        private int _volumeVoice;

        public enum SystemVoiceDownloadType
        {
            AlwaysNone,
            AlwaysDownload,
            Confirm,
        }

        public enum SystemStoryImgDownloadType
        {
            AlwaysDownload,
            Confirm,
        }

        /// <summary>What a volume of the options makes of a sound: 0 is silence, 10 leaves it as it is.</summary>
        public static float ToVolume(int value) => value <= 0 ? 0f : MathF.Pow(10f, (value - Loudest) * DecibelsOfStep / 20f);

        public int volumeBGM
        {
            get => _volumeBGM;
            set
            {
                _volumeBGM = value;
                if (SoundManagerEx.isValid)
                    SoundManagerEx.instance.SetBGMVolume(ToVolume(value));
            }
        }

        public int volumeSE
        {
            get => _volumeSE;
            set
            {
                _volumeSE = value;
                if (SoundManagerEx.isValid)
                    SoundManagerEx.instance.SetSEVolume(ToVolume(value));
            }
        }

        public int volumeVoice
        {
            get => _volumeVoice;
            set
            {
                _volumeVoice = value;
                if (SoundManagerEx.isValid)
                    SoundManagerEx.instance.SetVoiceVolume(ToVolume(value));
            }
        }
    }

    /// <summary>What the options are until the player changes them.</summary>
    [Authored]
    public class OptionDefault
    {
        public int ingameQuality;
        public AutoModeType ingameAutoModeType;
        public bool ingameInheritAutoMode;
        public bool ingameInheritSpeedMode;
        public int ingameDirectionSkipType;
        public bool ingameCombinationAwakeningSkipMode;
        public int volumeBGM;
        public int volumeSE;
        public int volumeVoice;
        public int systemVoiceDownload;
        public bool systemVoiceDelete = true;
        public int systemStoryImgDownload;
        public bool systemStoryImgDelete = true;
        public bool systemNoticeFreeQuestPoint;
    }
}
