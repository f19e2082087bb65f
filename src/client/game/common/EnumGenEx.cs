using System;

namespace Paperlight;

/// <summary>Rules over the wire's enumerations.</summary>
public static partial class EnumGenEx
{
    private const int ExtraStep = ElementType.RedEx - ElementType.Red;

    /// <summary>The order in which players see the elements.</summary>
    public static readonly ElementType[] sortElements =
    [
        ElementType.None, ElementType.RedEx, ElementType.Red, ElementType.BlueEx, ElementType.Blue, ElementType.GreenEx, ElementType.Green,
        ElementType.YellowEx, ElementType.Yellow, ElementType.PurpleEx, ElementType.Purple,
    ];

    public static bool IsStatusupTicket(ItemType type) => type is >= ItemType.StatusupTicket and <= ItemType.StatusupTicketEvent;

    public static bool IsEvent(UserTitleCategory category) =>
        category is UserTitleCategory.Event or (>= UserTitleCategory.EventRaidRanking and <= UserTitleCategory.EventArenaClassTournament);

    public static bool IsEvent(GuildTitleCategory category) =>
        category is GuildTitleCategory.EventGuildBattleRanking or GuildTitleCategory.EventGuildBattleLeague;

    public static bool IsEx(ElementType element) => element is >= ElementType.RedEx and <= ElementType.PurpleEx;

    public static ElementType ToBaseElement(ElementType element) => IsEx(element) ? element - ExtraStep : element;

    public static ElementType ToExElement(ElementType element) =>
        element is >= ElementType.Red and <= ElementType.Purple ? element + ExtraStep : element;

    /// <summary>The element of a pair: an extra one only when both cards agree on it.</summary>
    public static ElementType ToCollaboElement(ElementType element, ElementType base_element)
    {
        if (!IsEx(element))
            return ToBaseElement(base_element);
        if (IsEx(base_element))
            return base_element;
        return ToBaseElement(element) == base_element ? element : base_element;
    }

    /// <summary>Where an element stands in <see cref="sortElements"/>; -1 for none of them.</summary>
    public static int GetSortID(ElementType element) => Array.IndexOf(sortElements, element);

    /// <summary>Which of the three ways of growing a faction has.</summary>
    public static int GrowIndex(Faction faction) => faction switch
    {
        Faction.Science => 1,
        Faction.Magic => 0,
        _ => 2,
    };
}
