/*
 * Holds the modes of a battle that others ask for, and the enums they are given in. Create sets
 * isStandalone and isReplay before it calls Initialize, which then chooses outline, shift and
 * speed. The automatic modes are not kept here but read from the options with each call.
 */
namespace Paperlight;

/// <summary>The modes of the battle.</summary>
public partial class InGameManager
{
    public enum CAMERA_TYPE
    {
        NONE = 0,
        BATTLE_START = 1,
        DEFAULT = 2,
        PLACEMENT = 3,
        INTRO = 4,
        END = 5,
        OUT = 6,
        ENTRY = 7,
        COLLABO = 8,
    }

    /// <summary>
    /// Initialize casts the number saved under speedMode to this, so other numbers here would
    /// change what a saved one means.
    /// </summary>
    public enum InGameSpeedType
    {
        Default = 0,
        HighSpeed = 1,
        UltraSpeed = 2,
    }

    /// <summary>What the stage shows while others wait.</summary>
    public enum DirectionType
    {
        /// <summary>
        /// Its slot in directionCounter holds the sum of all kinds, so asking for None asks whether
        /// anything is shown.
        /// </summary>
        None = 0,
        Placement = 1,
        BattleStart = 2,
        CardActionSkill = 3,
        CardActionSpecial = 4,
        CardActionCollabo = 5,
        CardActionAttack = 6,
        CardActionDefence = 7,
        CardActionDefenceWait = 8,
        CardActionGuardBreak = 9,
        CardActionParam = 10,
        CardActionCondition = 11,
        CardActionConditionErase = 12,
        CardActionConditionDotDefence = 13,
        CardActionConditionDotDefenceWait = 14,
        CardActionConditionTrigger = 15,
        CardActionHeal = 16,
        CardActionEntry = 17,
        CardActionMove = 18,
        CardActionBreak = 19,
        CardActionAssistSkill = 20,
        PlayerDefence = 21,
        PlayerDamage = 22,
        FreeQuestDamage = 23,
        InitializeCharacter = 24,
        CombinationAwakening = 25,
        /// <summary>
        /// The length of directionCounter, whose slots 0 to 25 are the kinds above. A further kind
        /// would take 26 and move this to 27.
        /// </summary>
        Max = 26,
    }

    public bool isStandalone { get; private set; }

    public bool isReplay { get; private set; }

    public CAMERA_TYPE cameraType { get; set; }

    public InGameSpeedType gameSpeedType { get; set; }

    /// <summary>Characters have an edge around them.</summary>
    public bool enableOutline { get; set; } = true;

    /// <summary>Characters are drawn a little nearer than they stand.</summary>
    public bool enableZShift { get; set; } = true;

    /// <summary>Who directs those who fight; null while nobody does.</summary>
    public IBattleDirector? director { get; set; }

    public AutoModeType autoModeType => GlobalSettings.instance.option.ingameAutoModeType;

    public bool inheritAutoMode => GlobalSettings.instance.option.ingameInheritAutoMode;

    /// <summary>
    /// False without GlobalSettings, so that Initialize can ask at any time and falls back to the
    /// default speed.
    /// </summary>
    public bool inheritSpeedMode => GlobalSettings.isValid && GlobalSettings.instance.option.ingameInheritSpeedMode;

    public bool isSummonSending => false;

    public bool isSelfPhase => true;
}
