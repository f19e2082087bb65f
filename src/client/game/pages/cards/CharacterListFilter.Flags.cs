/*
 * Translates between the numbers that the filter page uses and those that the card lists store.
 * The page's enums serve as indexes: a Filter or Sort value picks an entry in the tables here and
 * a toggle or row on the page, and a filter's bit is 1 shifted by its value. UpdateDisplay
 * converts stored values for the page, and Apply converts the player's choices back. Adding or
 * moving a value therefore means changing enum, table and page arrays together.
 */
using System;

namespace Paperlight;

/// <summary>What the page calls its choices, and what the lists of cards call them.</summary>
public partial class CharacterListFilter
{
    /// <summary>By <see cref="Sort"/>.</summary>
    private static readonly CardSort[] sorts =
    [
        CardSort.Available, CardSort.Rank, CardSort.Grade, CardSort.Rarity, CardSort.BaseRarity, CardSort.Power, CardSort.Selected,
        CardSort.Str, CardSort.Inte, CardSort.Vit, CardSort.Mind, CardSort.Time, CardSort.Element, CardSort.Arrow,
        CardSort.CharacterBonusValue, CardSort.Hp, CardSort.Dex,
    ];

    /// <summary>By <see cref="Filter"/>. Bonuses of events are no business of the lists.</summary>
    private static readonly CardFilterBit[] filters =
    [
        CardFilterBit.Red | CardFilterBit.RedEx, CardFilterBit.Blue | CardFilterBit.BlueEx, CardFilterBit.Green | CardFilterBit.GreenEx,
        CardFilterBit.Yellow | CardFilterBit.YellowEx, CardFilterBit.Purple | CardFilterBit.PurpleEx,
        CardFilterBit.Science, CardFilterBit.Magic, CardFilterBit.Other, CardFilterBit.None, CardFilterBit.None,
        CardFilterBit.CharacterBonus,
        CardFilterBit.FilterExElementEx, CardFilterBit.FilterExElementNormal, CardFilterBit.AwakenSkill, CardFilterBit.LimitBreak,
        CardFilterBit.Favorite,
    ];

    /// <summary>
    /// Each value is also a bit number and an index into filters, go_Filter and tgl_Filter. The
    /// last one is the count, 16, and matches the length of filters.
    /// </summary>
    public enum Filter
    {
        Red = 0,
        Blue = 1,
        Green = 2,
        Yellow = 3,
        Purple = 4,
        Science = 5,
        Magic = 6,
        Other = 7,
        EventBonusTrue = 8,
        EventBonusFalse = 9,
        CharacterBonus = 10,
        FilterExElementEx = 11,
        FilterExElementNormal = 12,
        AwakenSkill = 13,
        LimitBreak = 14,
        Favorite = 15,
        sizeof_Filter = 16,
    }

    /// <summary>Set for what is switched off, but for wishes: those are set when they are on.</summary>
    [Flags]
    public enum FilterBit : uint
    {
        None = 0,
        Red = 1 << Filter.Red,
        Blue = 1 << Filter.Blue,
        Green = 1 << Filter.Green,
        Yellow = 1 << Filter.Yellow,
        Purple = 1 << Filter.Purple,
        Science = 1 << Filter.Science,
        Magic = 1 << Filter.Magic,
        Other = 1 << Filter.Other,
        EventBonusTrue = 1 << Filter.EventBonusTrue,
        EventBonusFalse = 1 << Filter.EventBonusFalse,
        CharacterBonus = 1 << Filter.CharacterBonus,
        FilterExElementEx = 1 << Filter.FilterExElementEx,
        FilterExElementNormal = 1 << Filter.FilterExElementNormal,
        AwakenSkill = 1 << Filter.AwakenSkill,
        LimitBreak = 1 << Filter.LimitBreak,
        Favorite = 1 << Filter.Favorite,

        /// <summary>
        /// The bits of the five colours together, 1 + 2 + 4 + 8 + 16 = 31.
        /// </summary>
        ElementAll = Red | Blue | Green | Yellow | Purple,
        FactionAll = Science | Magic | Other,
        FilterExAll = FilterExElementEx | FilterExElementNormal,
    }

    /// <summary>
    /// Indexes the rows, toggles and inputs for text as well as the stored texts, so the order must
    /// be the same in all of them.
    /// </summary>
    public enum TextFilter
    {
        Name = 0,
        SkillExplan = 1,
        SPExplan = 2,
        sizeof_TextFilter = 3,
    }

    /// <summary>
    /// Set for a text filter that is switched on, unlike FilterBit, where most bits stand for
    /// something switched off.
    /// </summary>
    [Flags]
    public enum TextFilterBit : uint
    {
        None = 0,
        Name = 1 << TextFilter.Name,
        SkillExplan = 1 << TextFilter.SkillExplan,
        SPExplan = 1 << TextFilter.SPExplan,
        All = Name | SkillExplan | SPExplan,
    }

    /// <summary>
    /// The value is the place in sorts and in go_Sort, and the index of the active switch in the
    /// sort panel.
    /// </summary>
    public enum Sort
    {
        Available = 0,
        Rank = 1,
        Grade = 2,
        Rarity = 3,
        BaseRarity = 4,
        Power = 5,
        Selected = 6,
        Str = 7,
        Inte = 8,
        Vit = 9,
        Mind = 10,
        Time = 11,
        Element = 12,
        Arrow = 13,
        CharacterBonusValue = 14,
        Hp = 15,
        Dex = 16,
        sizeof_Sort = 17,
    }

    /// <summary>Who belongs to both companies is hidden only with both.</summary>
    public static uint ConvFilterFlagsToCardManagerFilterFlags(uint flags)
    {
        var converted = CardFilterBit.None;
        // One page bit can become several card bits: flags of 1 give Red and RedEx. The two event
        // bonus places hold None, so bits 8 and 9 add nothing.
        for (int i = 0; i < filters.Length; i++)
            converted |= (flags >> i & 1) != 0 ? filters[i] : CardFilterBit.None;
        // HasFlag needs both bits here: 32 or 64 alone adds nothing, 96 adds the combined bit.
        if (((FilterBit)flags).HasFlag(FilterBit.Science | FilterBit.Magic))
            converted |= CardFilterBit.MagicAndScience;
        return (uint)converted;
    }

    public static uint ConvCardManagerFilterFlagsToFilterFlags(uint flags)
    {
        uint converted = 0;
        // One matching card bit is enough to set the page bit: Red without RedEx still gives bit
        // 0. Converting that back then sets both.
        for (int i = 0; i < filters.Length; i++)
            converted |= ((CardFilterBit)flags & filters[i]) != 0 ? 1u << i : 0;
        return converted;
    }

    /// <summary>
    /// Text bits are not translated, only masked, so a text filter must have the same bit on both
    /// sides.
    /// </summary>
    public static uint ConvTextFilterFlagsToCardManagerTextFilterFlags(uint flags) => flags & (uint)CardTextFilterBit.All;

    /// <summary>
    /// Drops the bits above the three known ones: 10 becomes 2.
    /// </summary>
    public static uint ConvCardManagerTextFilterFlagsToTextFilterFlags(uint flags) => flags & (uint)TextFilterBit.All;

    /// <summary>An unknown one counts as that by rank.</summary>
    public static int ConvSortToCardManagerSort(int sort) => (int)((uint)sort < (uint)sorts.Length ? sorts[sort] : CardSort.Rank);

    /// <inheritdoc cref="ConvSortToCardManagerSort"/>
    public static int ConvCardManagerSortToSort(int sort) =>
        Array.IndexOf(sorts, (CardSort)sort) is >= 0 and var found ? found : (int)Sort.Rank;

    /// <summary>The player wants only cards that have it. All others say what is seen.</summary>
    private static bool IsWish(Filter filter) =>
        filter is Filter.CharacterBonus or Filter.AwakenSkill or Filter.LimitBreak or Filter.Favorite;
}
