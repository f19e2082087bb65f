using System;

namespace Paperlight;

/// <summary>Choices by which lists of cards are narrowed, by their bits in <see cref="CardFilterBit"/>.</summary>
public enum CardFilter
{
    Red,
    Blue,
    Green,
    Yellow,
    Purple,
    Science,
    Magic,
    MagicAndScience,
    Other,
    CharacterBonus,
    AttackTypePhysical,
    AttackTypeMagical,
    RedEx,
    BlueEx,
    GreenEx,
    YellowEx,
    PurpleEx,
    FilterExElementEx,
    FilterExElementNormal,
    AwakenSkill,
    LimitBreak,
    Favorite,
}

/// <summary>
/// Elements, factions and kinds of attack are hidden when their bits are set, unless those of the whole group are. The last three
/// hide what does not have them.
/// </summary>
[Flags]
public enum CardFilterBit : uint
{
    None = 0,
    Red = 1 << CardFilter.Red,
    Blue = 1 << CardFilter.Blue,
    Green = 1 << CardFilter.Green,
    Yellow = 1 << CardFilter.Yellow,
    Purple = 1 << CardFilter.Purple,
    Science = 1 << CardFilter.Science,
    Magic = 1 << CardFilter.Magic,
    MagicAndScience = 1 << CardFilter.MagicAndScience,
    Other = 1 << CardFilter.Other,
    CharacterBonus = 1 << CardFilter.CharacterBonus,
    AttackTypePhysical = 1 << CardFilter.AttackTypePhysical,
    AttackTypeMagical = 1 << CardFilter.AttackTypeMagical,
    RedEx = 1 << CardFilter.RedEx,
    BlueEx = 1 << CardFilter.BlueEx,
    GreenEx = 1 << CardFilter.GreenEx,
    YellowEx = 1 << CardFilter.YellowEx,
    PurpleEx = 1 << CardFilter.PurpleEx,
    FilterExElementEx = 1 << CardFilter.FilterExElementEx,
    FilterExElementNormal = 1 << CardFilter.FilterExElementNormal,
    AwakenSkill = 1 << CardFilter.AwakenSkill,
    LimitBreak = 1 << CardFilter.LimitBreak,
    Favorite = 1 << CardFilter.Favorite,

    ElementAll = Red | Blue | Green | Yellow | Purple | RedEx | BlueEx | GreenEx | YellowEx | PurpleEx,
    FactionAll = Science | Magic | MagicAndScience | Other,
    AttackTypeAll = AttackTypePhysical | AttackTypeMagical,
    FilterExAll = FilterExElementEx | FilterExElementNormal,
}
