/*
 * Keeps the player's options in step with the preferences through one table, in which each Kept
 * joins a name to a getter, a setter and a default, all in whole numbers. LoadOption and
 * SaveOption only walk keptOptions, so an option without an entry there is neither loaded nor
 * saved. Loading goes through the setters of Option, so loaded volumes reach the sound manager at
 * once if it exists. OptionDefault supplies the values for names that the preferences do not have
 * yet.
 */
using System;
using Engine;

namespace Paperlight;

public partial class GlobalSettings
{
    /// <summary>
    /// The default that depends on the machine: with little memory or no graphics card it is
    /// optionDefaultInGameQualityOnLow, otherwise optionDefault.ingameQuality.
    /// </summary>
    internal static Kept IngameQuality { get; } = new(
        "IngameQuality", static o => o.ingameQuality, static (o, v) => o.ingameQuality = v, static s => s.GetDefaultOptionInGameQuality());

    internal static Kept VolumeBGM { get; } =
        new("VolumeBGM", static o => o.volumeBGM, static (o, v) => o.volumeBGM = v, static s => s.optionDefault.volumeBGM);

    internal static Kept VolumeSE { get; } =
        new("VolumeSE", static o => o.volumeSE, static (o, v) => o.volumeSE = v, static s => s.optionDefault.volumeSE);

    internal static Kept VolumeVoice { get; } =
        new("VolumeVoice", static o => o.volumeVoice, static (o, v) => o.volumeVoice = v, static s => s.optionDefault.volumeVoice);

    /// <summary>
    /// Has to stand above keptOptions, as do the single entries before it. Static initializers run
    /// in the order of the text, so a table built earlier would take in nulls and fail on spreading
    /// this array.
    /// </summary>
    internal static Kept[] SystemOptions { get; } =
    [
        new("SystemVoiceDownload", static o => o.systemVoiceDownload, static (o, v) => o.systemVoiceDownload = v,
            static s => s.optionDefault.systemVoiceDownload),
        new("SystemVoiceDelete", static o => o.systemVoiceDelete, static (o, v) => o.systemVoiceDelete = v,
            static s => s.optionDefault.systemVoiceDelete),
        new("SystemStoryImgDownload", static o => o.systemStoryImgDownload, static (o, v) => o.systemStoryImgDownload = v,
            static s => s.optionDefault.systemStoryImgDownload),
        new("SystemStoryImgDelete", static o => o.systemStoryImgDelete, static (o, v) => o.systemStoryImgDelete = v,
            static s => s.optionDefault.systemStoryImgDelete),
        new("SystemNoticeFreeQuestPoint", static o => o.systemNoticeFreeQuestPoint, static (o, v) => o.systemNoticeFreeQuestPoint = v,
            static s => s.optionDefault.systemNoticeFreeQuestPoint),
    ];

    /// <summary>What is kept of the player's options.</summary>
    internal static readonly Kept[] keptOptions =
    [
        IngameQuality,
        new("IngameAutoModeType", static o => (int)o.ingameAutoModeType, static (o, v) => o.ingameAutoModeType = (AutoModeType)v,
            static s => (int)s.optionDefault.ingameAutoModeType),
        new("IngameInheritAutoMode", static o => o.ingameInheritAutoMode, static (o, v) => o.ingameInheritAutoMode = v,
            static s => s.optionDefault.ingameInheritAutoMode),
        new("IngameInheritSpeedMode", static o => o.ingameInheritSpeedMode, static (o, v) => o.ingameInheritSpeedMode = v,
            static s => s.optionDefault.ingameInheritSpeedMode),
        new("IngameDirectionSkipType", static o => (int)o.ingameDirectionSkipType,
            static (o, v) => o.ingameDirectionSkipType = (InGameDirectionSkipType)v, static s => s.optionDefault.ingameDirectionSkipType),
        new("IngameCombinationAwakeningSkipMode", static o => o.ingameCombinationAwakeningSkipMode,
            static (o, v) => o.ingameCombinationAwakeningSkipMode = v, static s => s.optionDefault.ingameCombinationAwakeningSkipMode),
        VolumeBGM, VolumeSE, VolumeVoice,
        .. SystemOptions,
    ];

    /// <summary>Takes the player's options from the preferences; what was never saved has its default.</summary>
    public void LoadOption()
    {
        // The default is worked out for every entry, saved or not. The order of the table does not
        // matter here, since no setter reads another option.
        foreach (var kept in keptOptions)
            kept.Set(option, Preferences.GetInt(kept.Key, kept.Default(this)));
    }

    /// <summary>Hands the player's options to the preferences. When those reach the disk is for the caller to say.</summary>
    public void SaveOption()
    {
        // Writes every entry, also those the player never touched. After the first save a changed
        // default therefore no longer reaches this player.
        foreach (var kept in keptOptions)
            Preferences.Set(kept.Key, kept.Get(option));
    }

    /// <summary>An option as the preferences have it: a number under a name that stays for ever.</summary>
    internal sealed record Kept(string Name, Func<Option, int> Get, Action<Option, int> Set, Func<GlobalSettings, int> Default)
    {
        /// <summary>
        /// Lets a yes-or-no option share the table: true is kept as 1 and false as 0, and on
        /// loading any number but 0 counts as true. The compiler chooses this constructor when the
        /// getter's lambda gives a bool.
        /// </summary>
        public Kept(string name, Func<Option, bool> get, Action<Option, bool> set, Func<GlobalSettings, bool> whenNew)
            : this(name, o => get(o) ? 1 : 0, (o, v) => set(o, v != 0), s => whenNew(s) ? 1 : 0)
        {
        }

        /// <summary>
        /// The name under which the value is stored, such as Option_VolumeBGM. Renaming an entry
        /// leaves the saved value behind, and the player is back at the default.
        /// </summary>
        public string Key => "Option_" + Name;
    }

    /// <summary>The player's options. Volumes go from 0 to 10 and are heard at once.</summary>
    public class Option
    {
        /// <summary>
        /// The step at which ToVolume gives 1. Step 9 is 2 dB lower, 10^(-2/20) or about 0.79; step
        /// 5 is 10 dB lower, about 0.32; step 1 is about 0.13. Silence at 0 is a case of its own,
        /// as the formula would still give 0.1.
        /// </summary>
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

        /// <summary>
        /// Starts at 0, which is silence on this scale, but the sound manager hears of a volume
        /// only when the property is set.
        /// </summary>
        private int _volumeBGM;
        private int _volumeSE;
        private int _volumeVoice;

        /// <summary>
        /// Saved as a number, so the order is part of the stored data: put new members at the end,
        /// or saved choices change their meaning.
        /// </summary>
        public enum SystemVoiceDownloadType
        {
            AlwaysNone,
            AlwaysDownload,
            Confirm,
        }

        /// <summary>
        /// Numbered differently from the voice choices: AlwaysDownload is 0 here and 1 there,
        /// Confirm is 1 here and 2 there. A number from one must not be used as the other.
        /// </summary>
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
                // Stored before the manager is asked for, so the choice is kept even when there is
                // none. In that case the volume has to be set again once the manager exists. The
                // value is not limited to 0 to 10 here.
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
        /// <summary>
        /// A plain number, unlike the enum in Option; the setter in the table casts it when it is
        /// loaded.
        /// </summary>
        public int ingameDirectionSkipType;
        public bool ingameCombinationAwakeningSkipMode;
        public int volumeBGM;
        public int volumeSE;
        public int volumeVoice;
        public int systemVoiceDownload;
        /// <summary>
        /// On unless the authored settings say otherwise, while a bool without a starting value is
        /// off.
        /// </summary>
        public bool systemVoiceDelete = true;
        public int systemStoryImgDownload;
        public bool systemStoryImgDelete = true;
        public bool systemNoticeFreeQuestPoint;
    }
}
