/*
 * Checks how ItemManager counts owned items and how CardManager finds what a grade costs.
 * StoredPlayer supplies the tables and the store, each test replaces the lists it needs in that
 * store, and the managers are then asked for the result. The type given to an item in item.csv
 * decides whether the param of a stored entry matters.
 */
using System;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>What the player owns, and whether it is enough.</summary>
public sealed class OwnedItemTests : IDisposable
{
    private const int Piece = 30;
    private const int Ticket = 40;
    private const int Stone = 50;

    /// <summary>
    /// The two card tables are joined by the word strong: the card names it as its statusTypeName,
    /// and the costs are listed under it.
    /// </summary>
    private readonly StoredPlayer player = new StoredPlayer()
        .Add("item.csv", "key,type", $"{Piece},CardLimitBreak", $"{Ticket},StatusupTicketBattle", $"{Stone},Statusup")
        .Add("battlecard.csv", "key,statusTypeName", "100111001,strong")
        .Add("cardstatusrankneeditem.json",
            """{ "strong": [{ "statusRank": 2, "rankupItemId": 50, "rankupNum": 3, "itemId5": 40, "num5": 7 }] }""");
    private readonly ItemManager items = new SceneObject("items").Add<ItemManager>();

    public void Dispose() => player.Dispose();

    /// <summary>
    /// A piece counts for the card in its param, so param 0 gives 0 and not the sum 7. A ticket
    /// counts for the grade in its param, and a stone ignores the param. Item 99 is stored nine
    /// times but has no row in item.csv, which makes it 0.
    /// </summary>
    [Theory]
    [InlineData(Piece, 100111001, 2)]
    [InlineData(Piece, 100211001, 5)]
    [InlineData(Piece, 0, 0)]
    [InlineData(Ticket, 3, 1)]
    [InlineData(Ticket, 4, 0)]
    [InlineData(Stone, 0, 9)]
    [InlineData(Stone, 8, 9)]
    [InlineData(99, 0, 0)]
    public void PiecesAndTicketsCountForTheirCardOrGradeOnly(int item, int param, int count)
    {
        player.Store.user_item.SetList(
        [
            new() { uniqid = 1, itemid = Piece, param = 100111001, num = 2 },
            new() { uniqid = 2, itemid = Piece, param = 100211001, num = 5 },
            new() { uniqid = 3, itemid = Ticket, param = 3, num = 1 }, new() { uniqid = 4, itemid = Stone, num = 9 },
            new() { uniqid = 5, itemid = 99, num = 9 },
        ]);
        Assert.Equal(count, items.GetHaveNum(item, param));
    }

    /// <summary>
    /// An end 23 hours ahead is marked, while one a full 24 hours ahead, one already past or an
    /// entry with count 0 is not. The first entry has no limit and must not be marked either.
    /// </summary>
    [Theory]
    [InlineData(23, 1, true)]
    [InlineData(24, 1, false)]
    [InlineData(23, 0, false)]
    [InlineData(-1, 1, false)]
    public void WhatIsLostWithinADayIsMarked(int hours, int count, bool expected)
    {
        var end = SvTime.Now.AddHours(hours);
        player.Store.user_item.SetList(
            [new() { uniqid = 1, itemid = Stone, num = 1 },
                new() { uniqid = 2, itemid = Stone, num = count, limit_time = [(uint)UnixTime.ToUnixTime(end)] }]);
        Assert.Equal(expected, items.IsProximityItem());
    }

    /// <summary>
    /// Grade 0 stands for the card's own rank, here 2, and finds the same row as grade 2. Step 0
    /// reads rankupItemId and step 5 reads itemId5. A step or grade without an entry gives item 0
    /// and count 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0, Stone, 3)]
    [InlineData(2, 5, Ticket, 7)]
    [InlineData(2, 6, 0, 0)]
    [InlineData(3, 0, 0, 0)]
    public void AGradeTakesItsItems(int grade, int step, int item, int count)
    {
        var cards = items.SceneObject.Add<CardManager>();
        player.Store.user_battle_card.SetList([new() { battle_card_uniqid = 7, battle_cardid = 100111001, card_grow_status_rank = 2 }]);
        var need = cards.GetCardStatusRankNeedItem(7, CardManager.CharacterType.Battle, grade);
        Assert.Equal((item, count), (cards.GetNeedItemId(need, step), cards.GetNeedItemNum(need, step)));
    }
}
