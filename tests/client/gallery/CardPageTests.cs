/*
 * Checks the numbers of cards in two ways. Two tests have a CardPage lay out a list or a deck and
 * compare the halved screen with a stored picture. The third draws nothing: it fills the page's
 * inventory and asks CardStatus for the numbers of each card. xUnit makes a new instance for each
 * test, so no test sees another's page.
 */
using System;
using System.Linq;
using proto;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>What a player makes of the numbers of the first cards.</summary>
public sealed class CardPageTests : IDisposable
{
    private readonly CardPage page = new();

    public void Dispose() => page.Dispose();

    [Fact]
    public void TheStrongestComeFirst()
    {
        page.ShowList("By power, the strongest first");
        StoredPictures.Compare("Cards", StoredPictures.Halve(page.Look()));
    }

    [Fact]
    public void ADeckIsWorthItsPairs()
    {
        page.ShowDeck(
            "A deck of six pairs",
            [700112001, 100111001, 100211001, 100311001, 500212001, 100411001],
            [200411001, 200111001, 200211001, 200311001, 200212001, 200112001]);
        StoredPictures.Compare("Deck", StoredPictures.Halve(page.Look()));
    }

    /// <summary>No number is 0, a new grade is worth more than all of the last, and so is a card of a higher rarity.</summary>
    [Fact]
    public void MoreIsMore()
    {
        page.Inventory.CreateInventory();
        var cards = page.Inventory.battleCardList.Concat<CardData>(page.Inventory.assistCardList).ToArray();
        foreach (var card in cards)
        {
            // The default status is all zeros, so the first comparison already demands five
            // numbers above 0.
            var last = default(CardData.Status);
            for (int grade = CardStatus.CardStatusRankMin; grade <= CardStatus.CardStatusRankMax(CardManager.CharacterType.Battle); grade++)
            {
                // No nodes come before all nodes, so a grade with none must still beat the grade
                // below it with all.
                foreach (long nodes in new[] { 0, CardStatus.MAX_NODE_FLAG })
                {
                    var now = CardStatus.CalcParamAll(card.row.key, card is AssistCardData, grade, nodes, card.limitBreakCount);
                    Assert.True(
                        now.str > last.str && now.inte > last.inte && now.vit > last.vit && now.mind > last.mind && now.dex > last.dex,
                        $"{CardUtility.GetCardFullName(card.row, true)} at grade {grade}");
                    last = now;
                }
            }
        }

        var power = cards.OfType<BattleCardData>().GroupBy(static card => card.item.rarity).OrderBy(static group => group.Key)
            .Select(static group => group.Average(static card => card.status.power)).ToArray();
        Assert.Equal((int)Rarity.Ur, power.Length);
        // Order sorts upwards, so this holds if no average falls from one rarity to the next.
        Assert.Equal(power.Order(), power);
    }
}
