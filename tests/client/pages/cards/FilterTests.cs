/*
 * Checks the conversions between the flags and orders of the filter page and those that the card
 * lists use, there and back. The two sides do not match one to one, so some choices gain flags on
 * the way and others are lost.
 */
using System;
using System.Linq;
using Xunit;
using static Paperlight.CharacterListFilter;

namespace Paperlight.Tests.Pages.Cards;

/// <summary>What the player chooses is what the lists are told, and what the page shows when it is opened again.</summary>
public sealed class FilterTests
{
    private const FilterBit Exclusions = FilterBit.ElementAll | FilterBit.FactionAll | FilterBit.FilterExAll;

    /// <summary>
    /// Red also sets RedEx, and Magic with Science adds a flag for cards that are both.
    /// EventBonusTrue has no counterpart, so nothing comes back.
    /// </summary>
    [Theory]
    [InlineData(FilterBit.Red, CardFilterBit.Red | CardFilterBit.RedEx)]
    [InlineData(FilterBit.Science, CardFilterBit.Science)]
    [InlineData(FilterBit.Magic | FilterBit.Science, CardFilterBit.Magic | CardFilterBit.Science | CardFilterBit.MagicAndScience)]
    [InlineData(FilterBit.AwakenSkill | FilterBit.Favorite, CardFilterBit.AwakenSkill | CardFilterBit.Favorite)]
    [InlineData(FilterBit.EventBonusTrue, CardFilterBit.None, FilterBit.None)]
    [InlineData(Exclusions, CardFilterBit.ElementAll | CardFilterBit.FactionAll | CardFilterBit.FilterExAll)]
    public void ChoicesAreKeptAsTheListsKnowThem(FilterBit page, CardFilterBit stored, FilterBit? back = null)
    {
        Assert.Equal(stored, (CardFilterBit)ConvFilterFlagsToCardManagerFilterFlags((uint)page));
        // Without a value for back the choice must return unchanged.
        Assert.Equal(back ?? page, (FilterBit)ConvCardManagerFilterFlagsToFilterFlags((uint)stored));
    }

    [Fact]
    public void EveryOrderIsFoundAgain()
    {
        Assert.All(Enumerable.Range(0, (int)Sort.sizeof_Sort), sort =>
        {
            int stored = ConvSortToCardManagerSort(sort);
            // Compared by name, because the same order may have different numbers in the two
            // enums.
            Assert.Equal(((Sort)sort).ToString(), ((CardSort)stored).ToString());
            Assert.Equal(sort, ConvCardManagerSortToSort(stored));
        });
        // Orders that the page does not offer, and numbers outside the enum, fall back to Rank.
        Assert.All([(int)CardSort.Challenged, (int)CardSort.CharacterBonus, 99, -1],
            static sort => Assert.Equal((int)Sort.Rank, ConvCardManagerSortToSort(sort)));
        Assert.Equal((int)CardSort.Rank, ConvSortToCardManagerSort((int)Sort.sizeof_Sort));
    }
}
