/*
 * Works out the power of decks that bring their own card records and stats, so nothing is looked
 * up among the player's cards. The first test sets HP as the only source of power and compares one
 * pair, then a deck of two such pairs. The second checks which element a pair has.
 */
using System;
using cache;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>Decks that came with other records: those of other players, and those of the past.</summary>
public sealed class ForeignDeckTests : IDisposable
{
    private const int Red = 100100001;
    private const int RedPartner = 200100001;
    private const int PurplePartner = 200200001;

    private readonly CardGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Power is HP here. The fighter has 100, the partner 50, and a pair of one element twice as much.</summary>
    [Theory]
    [InlineData(Red, RedPartner, false, 300)]
    [InlineData(Red, RedPartner, true, 150)]
    [InlineData(Red, PurplePartner, false, 150)]
    [InlineData(0, RedPartner, false, 50)]
    [InlineData(Red, 0, false, 100)]
    public void APairIsWorthMoreWhenItsElementsMatch(int fighter, int partner, bool isHistory, int power)
    {
        (game.Constants.card_power_hp_rate, game.Constants.card_pair_bonus_rate_hp) = (10000, 20000);
        // Both statuses are filled in each row, so a side with card number 0 shows that the number
        // decides: its HP is ignored. Matching elements give (100 + 50) × 2 = 300, and history
        // leaves the doubling out.
        var pair = new BattleDeckCardCache
        {
            battle_card = new() { battle_cardid = fighter },
            battle_card_status = new() { hp_rank1 = 100 },
            assist_card = new() { assist_cardid = partner },
            assist_card_status = new() { hp_rank1 = 50 },
        };
        Assert.Equal(power, BattleDeckCardCacheEx.Total(pair, isHistory));
        if (!isHistory)
            Assert.Equal((2 * power, 0), (BattleDeckCacheEx.Total(new() { cards = [pair, pair] }), BattleDeckCacheEx.Total(new())));
    }

    /// <summary>
    /// With equal colours the pair is RedEx though only one side is. Otherwise the second gives the
    /// colour, and Ex remains only if both have it.
    /// </summary>
    [Theory]
    [InlineData(ElementType.RedEx, ElementType.Red, ElementType.RedEx)]
    [InlineData(ElementType.RedEx, ElementType.BlueEx, ElementType.BlueEx)]
    [InlineData(ElementType.RedEx, ElementType.Blue, ElementType.Blue)]
    [InlineData(ElementType.Red, ElementType.BlueEx, ElementType.Blue)]
    public void APairHasAnExtraElementOnlyWhereBothAgree(ElementType one, ElementType other, ElementType expected) =>
        Assert.Equal(expected, EnumGenEx.ToCollaboElement(one, other));
}
