using System;

namespace Paperlight;

/// <summary>The choices of the filter for torn pieces, as places of the bits in <see cref="LimitBreakItemFillterBit"/>.</summary>
public enum LimitBreakItemFillter
{
    RarityN,
    RarityR,
    RaritySR,
    Battle,
    Assist,
    sizeof_Filter,
}

/// <summary>What the list of torn pieces hides. A group whose bits are all set hides nothing.</summary>
[Flags]
public enum LimitBreakItemFillterBit
{
    RarityN = 1 << LimitBreakItemFillter.RarityN,
    RarityR = 1 << LimitBreakItemFillter.RarityR,
    RaritySR = 1 << LimitBreakItemFillter.RaritySR,
    RarityAll = RarityN | RarityR | RaritySR,
    Battle = 1 << LimitBreakItemFillter.Battle,
    Assist = 1 << LimitBreakItemFillter.Assist,
    SideAll = Battle | Assist,
}

/// <summary>
/// The choices of the filter for items that raise a grade, as places of the bits in <see cref="GrowItemFillterBit"/>. A colour stands
/// for what the item makes stronger: red for strength, blue for wit, green for patience, yellow for heart, purple for skill.
/// </summary>
public enum GrowItemFillter
{
    Red,
    Blue,
    Green,
    Yellow,
    Purple,

    /// <summary>Items that are not for one of them alone.</summary>
    Rainbow,
    Battle,
    Assist,
    Trade,
    sizeof_Filter,
}

/// <summary>What the list of items for a grade hides. A group whose bits are all set hides nothing.</summary>
[Flags]
public enum GrowItemFillterBit
{
    Red = 1 << GrowItemFillter.Red,
    Blue = 1 << GrowItemFillter.Blue,
    Green = 1 << GrowItemFillter.Green,
    Yellow = 1 << GrowItemFillter.Yellow,
    Purple = 1 << GrowItemFillter.Purple,
    Rainbow = 1 << GrowItemFillter.Rainbow,
    Battle = 1 << GrowItemFillter.Battle,
    Assist = 1 << GrowItemFillter.Assist,
    CharaAll = Battle | Assist,
    Trade = 1 << GrowItemFillter.Trade,
    GrowItemAll = Red | Blue | Green | Yellow | Purple | Rainbow | Trade,
}
