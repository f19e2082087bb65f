/*
 * Gives names to the numbers that events carry as parameters, one enum for each choice. Since data
 * holds the bare numbers, a member may be renamed in code, but a changed or reused value would
 * alter what existing events do. C# casts any number to an enum without a check, so code that
 * reads one has to expect values with no member.
 */
namespace Paperlight;

/// <summary>What the numbers of events choose from. Data stores the values.</summary>
public partial class ProceduralEventFormat
{
    public enum MoveToTargetStart_SetType
    {
        Speed = 0,
        Time = 1,
    }

    public enum MoveToTargetStart_TargetType
    {
        TargetPoint = 0,
        StartPoint = 1,
    }

    /// <summary>
    /// Its first two numbers agree with those of MoveToTargetStart_SetType, but the types are
    /// separate and need a cast between them.
    /// </summary>
    public enum RotateToTargetStart_SetType
    {
        Speed = 0,
        Time = 1,
    }

    /// <summary>
    /// Has one choice more than its counterpart for moving: ResetPoint.
    /// </summary>
    public enum RotateToTargetStart_TargetType
    {
        TargetPoint = 0,
        StartPoint = 1,
        ResetPoint = 2,
    }

    public enum SetEndDirectionOption_Type
    {
        ShakeCamera = 0,
    }

    /// <summary>
    /// Grouped by hundreds, such as 300 to 302 for attacks. No member is 0, so a default value
    /// names no voice.
    /// </summary>
    public enum PlayVoice_Type
    {
        Entry = 100,
        AttackSmall = 300,
        AttackMiddle = 301,
        AttackLarge = 302,
        DamageSmall = 400,
        DamageMiddle = 401,
        DamageLarge = 402,
        DamageDown = 403,
        DebuffInfluence = 600,
        Withdraw = 700,
        Win = 800,
        Lose = 801,
        Skill = 1000,
        Skill2 = 1001,
        Special1 = 1200,
        Special2 = 1201,
        Special2Next = 1202,
        CombinationSpecial1 = 1203,
        CombinationSpecial2 = 1204,
        CombinationSpecial2Next = 1205,
    }

    public enum SetModelVisible_Type
    {
        Self = 0,
        All = 1,
        Target = 2,
        MemberSelf = 3,
        MemberOther = 4,
        SubChara = 5,
    }

    public enum SetAlphaFade_Type
    {
        In = 0,
        Out = 1,
    }

    public enum SetCharaLightLimit_Type
    {
        Default = 0,
        Entry = 1,
        Buff = 2,
        SkillSet = 3,
        Win = 4,
        Collabo = 5,
        Debuff = 6,
    }

    /// <summary>
    /// A default value is Default, not None, which has to be given as -1.
    /// </summary>
    public enum Camera_Type
    {
        None = -1,
        Default = 0,
        PresetFar = 1,
        PresetSelf = 2,
        PresetMemberSelf = 3,
        PresetTarget = 4,
        Win = 100,
        WinLoop = 101,
        Skill_set = 200,
        Entry_0 = 300,
        Entry_1 = 301,
        Entry_2 = 302,
        Entry_3 = 303,
        RunGame_Down = 1000,
        RunGame_DownLoop = 1001,
        FuncDebuff = 3000,
        FuncSkill0_Start = 3001,
        FuncSkill0_End = 3002,
    }

    public enum ShakeCamera_Type
    {
        Default = 0,
        Parameter = 100,
    }

    public enum ChangeShaderQuality_Type
    {
        Up = 0,
        Down = 1,
        Reset = 2,
    }

    public enum Fog_Type
    {
        Default = 0,
        Custom = 1,
    }
}
