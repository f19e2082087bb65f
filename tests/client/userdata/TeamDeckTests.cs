using System;
using System.Linq;
using cache;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

/// <summary>Decks of three teams, and the large formations for dungeons.</summary>
public sealed class TeamDeckTests : IDisposable
{
    /// <summary>
    /// Made before the constructor's body runs, so the player is there when CardManager is added.
    /// </summary>
    private readonly StoredPlayer player = new();

    public TeamDeckTests()
    {
        new SceneObject("game").Add<CardManager>();
    }

    public void Dispose() => player.Dispose();

    [Fact]
    public void AnAssistCardNeverStandsAlone()
    {
        // Team 1 holds the cards 201 to 206 with the assistants 251 to 256. Giving only three
        // cards empties the other slots, and each emptied slot loses its assistant. The 999 is for
        // a slot without a battle card and is not taken.
        var deck = MakeDeck();
        UserDeckTrinityInfoEx.SetBattleCardUniqIDs(deck, 1, [201, 0, 203]);
        UserDeckTrinityInfoEx.SetAssistCardUniqID(deck, 1, 1, 999);
        Assert.Equal([201, 0, 203, 0, 0, 0], UserDeckTrinityInfoEx.GetBattleCardUniqIDs(deck, 1));
        Assert.Equal([251, 0, 253, 0, 0, 0], UserDeckTrinityInfoEx.GetAssistCardUniqIDs(deck, 1));
        // Team 3 stands for all three teams in a row when reading: index 7 is slot 1 of team 1,
        // card 202. Writing to team 3 changes nothing, as the check of team 0 below shows.
        Assert.Equal((18, 202L),
            (UserDeckTrinityInfoEx.GetBattleCardUniqIDs(MakeDeck(), 3).Length,
                UserDeckTrinityInfoEx.GetBattleCardUniqID(MakeDeck(), 3, 7)));
        UserDeckTrinityInfoEx.SetBattleCardUniqID(deck, 3, 0, 5);
        Assert.Equal([101, 102, 103, 104, 105, 106], UserDeckTrinityInfoEx.GetBattleCardUniqIDs(deck, 0));
    }

    /// <summary>Pairs are named by their battle cards. A 0 among the HP is a defeated pair.</summary>
    [Theory]
    [InlineData("1 2 3 4 0 0", "0 5 0 7 0 0", "2 4 1 3 0 0", "5 7 0 0 0 0")]
    [InlineData("1 0 3 4 5 0", "0 0 6 0 8 0", "3 0 5 1 4 0", "6 0 8 0 0 0")]
    [InlineData("1 2 3 0 0 0", "4 5 0 0 0 0", null, null)]
    [InlineData("1 2 3 0 0 0", "0 0 0 0 0 0", null, null)]
    public void TheDefeatedStepBackWithTheirAssistants(string cards, string hps, string? sorted, string? sortedHps)
    {
        var deck = new UserDeckTrinityInfo { keeps = [new(), Keep(Read(hps))] };
        // Each assistant is ten times its battle card, so a pair that was torn apart shows at
        // once, and an empty slot stays 0.
        UserDeckTrinityInfoEx.SetCardUniqIDs(deck, 1, Read(cards), Array.ConvertAll(Read(cards), id => id * 10));
        Assert.Equal(sorted is not null, UserDeckTrinityInfoEx.Sort(deck, 1));
        Assert.Equal(sorted ?? cards, string.Join(' ', UserDeckTrinityInfoEx.GetBattleCardUniqIDs(deck, 1)));
        Assert.Equal(UserDeckTrinityInfoEx.GetBattleCardUniqIDs(deck, 1).Select(id => id * 10),
            UserDeckTrinityInfoEx.GetAssistCardUniqIDs(deck, 1));
        Assert.Equal(sortedHps ?? hps, string.Join(' ', UserDeckTrinityInfoEx.GetHps(deck, 1)!));
        // A second sort finds nothing more to move.
        Assert.False(UserDeckTrinityInfoEx.Sort(deck, 1));
    }

    [Fact]
    public void ACopyFightsItsOwnBattles()
    {
        var deck = MakeDeck();
        (deck.name, deck.select_deck_idx) = ("three", [1, 2]);
        deck.keeps = [new(), Keep([1, 2, 3, 4, 5, 6]), Keep([0, 0, 0, 0, 0, 0], DeckTrinityCantUseReason.AllDestroyed)];
        var copy = UserDeckTrinityInfoEx.Clone(deck);
        // GetHps hands out the copy's own array, so this write goes into the copy. The HP of 1
        // read from the deck below shows that the two do not share it.
        UserDeckTrinityInfoEx.GetHps(copy, 1)![0] = 99;
        Assert.Equal((1L, "three", 1, true),
            (UserDeckTrinityInfoEx.GetHp(deck, 1, 0), copy.name, UserDeckTrinityInfoEx.UsedNum(copy),
                UserDeckTrinityInfoEx.IsAllDead(copy, 2)));
        // Unlike the HP, the selection is shared between the deck and its copy, so a change inside
        // that array shows in both.
        Assert.Same(deck.select_deck_idx, copy.select_deck_idx);
        Assert.Equal(UserDeckTrinityInfoEx.GetAssistCardUniqIDs(deck, 3), UserDeckTrinityInfoEx.GetAssistCardUniqIDs(copy, 3));
        // A deck without battle records gets a copy without them, not one with empty records.
        Assert.Null(UserDeckTrinityInfoEx.Clone(MakeDeck()).keeps);
    }

    [Fact]
    public void ALegionIsCopiedWithItsGaps()
    {
        var legion = MakeLegion("1 2 0 4 0 6");
        legion.sp_gauge = 30;
        UserLegionInfoEx.SetOrderIndexs(legion, [3, 0, 1]);
        var copy = UserLegionInfoEx.Clone(legion);
        Assert.Equal(Json.Write(legion), Json.Write(copy));
        // The slots 2 and 4 have no card and so no assistant either, before and after copying.
        Assert.Equal([10, 20, 0, 40, 0, 60], UserLegionInfoEx.GetAssistCardUniqIDs(copy)[..6]);
    }

    [Fact]
    public void AssistCardsAreGivenToThoseWhoAreThere()
    {
        var legion = MakeLegion("1 0 3");
        // The assistants go to the filled slots in turn, so 8 skips the empty slot 1.
        UserLegionInfoEx.SetAssistCardUniqIDs(legion, [7, 8]);
        Assert.Equal([7, 0, 8], UserLegionInfoEx.GetAssistCardUniqIDs(legion)[..3]);
    }

    /// <summary>Six fight, the others wait. The order is told by the cards.</summary>
    [Theory]
    [InlineData("1 2 3 4 5 6 7 8", "0 9 9 9 9 9 0 9", "2 3 4 5 6 8 7 1")]
    [InlineData("1 2 3 4 5 6 7", "9 9 9 9 9 9 0", null)]
    [InlineData("1 2", "0 0", null)]
    public void WhoCanStillFightStepsUp(string cards, string hps, string? sorted)
    {
        var legion = MakeLegion(cards);
        UserLegionInfoEx.SetHps(legion, Read(hps));
        Assert.Equal(sorted is not null, UserLegionInfoEx.Sort(legion));
        Assert.Equal(sorted ?? cards, Order(legion));
    }

    [Theory]
    [InlineData("1 2 3 4 5 6 0 8 0 10", true, "1 2 3 4 5 6 8 10")]
    [InlineData("1 0 3 4 5 6 7", false, "1 3 4 5 6 7")]
    public void ThoseWhoWaitCloseUpWithTheirAssistants(string cards, bool isMoved, string order)
    {
        var legion = MakeLegion(cards);
        Assert.Equal(isMoved, UserLegionInfoEx.StuffUpAhead(legion));
        Assert.Equal(order, Order(legion));
        Assert.Equal(UserLegionInfoEx.GetBattleCardUniqIDsFull(legion).Select(id => id * 10),
            UserLegionInfoEx.GetAssistCardUniqIDsFull(legion));
        // Slot 6 holds 8 after the move. In the other case slot 1 is still empty.
        Assert.Equal(isMoved ? 8 : 0, UserLegionInfoEx.GetBattleCardUniqID(legion, isMoved ? 6 : 1));
    }

    [Fact]
    public void ADungeonShowsFifteenSlots()
    {
        var legion = new UserLegionInfo();
        // Clear sets each slot's order to its own number, which is why slot 29 gives 29 below.
        UserLegionInfoEx.Clear(legion);
        UserLegionInfoEx.SetBattleCardUniqID(legion, 20, 5);
        Assert.Equal((5L, 20, 29),
            (UserLegionInfoEx.GetBattleCardUniqID(legion, 20), UserLegionInfoEx.FindBattleCard(legion, 5),
                UserLegionInfoEx.GetOrderIndex(legion, 29)));
        // The same record is read again as a dungeon's. Slot 20 is now out of reach: no card, no
        // place, an HP of -1, and with no card in sight the legion counts as defeated.
        legion.legion_type = LegionType.Dungeon;
        Assert.Equal((0L, -1, -1L, true),
            (UserLegionInfoEx.GetBattleCardUniqID(legion, 20), UserLegionInfoEx.FindBattleCard(legion, 5),
                UserLegionInfoEx.GetHp(legion, 20), UserLegionInfoEx.IsAllDead(legion)));
    }

    private static UserDeckTrinityInfo MakeDeck()
    {
        var deck = new UserDeckTrinityInfo();
        for (int team = 0; team < 3; team++)
        {
            // The teams begin at 101, 201 and 301, and an assistant is its battle card plus 50.
            long first = 100 * team + 101;
            UserDeckTrinityInfoEx.SetCardUniqIDs(deck, team, Range(first), Range(first + 50));
        }

        return deck;

        static long[] Range(long first) => [first, first + 1, first + 2, first + 3, first + 4, first + 5];
    }

    private static UserLegionInfo MakeLegion(string cards)
    {
        var legion = new UserLegionInfo();
        UserLegionInfoEx.Clear(legion);
        long[] ids = Read(cards);
        // The assistants are given without gaps, because SetCardUniqIDs deals them out to the
        // filled slots only.
        UserLegionInfoEx.SetCardUniqIDs(legion, ids, [.. ids.Where(id => id != 0).Select(id => id * 10)]);
        return legion;
    }

    /// <summary>
    /// Follows the order from slot to slot and names the card in each. Empty slots are left out, so
    /// a gap does not show here.
    /// </summary>
    private static string Order(UserLegionInfo legion) => string.Join(
        ' ', UserLegionInfoEx.GetOrderIndexs(legion).Select(slot => UserLegionInfoEx.GetBattleCardUniqID(legion, slot))
            .Where(id => id != 0));

    private static BattleKeepPlayerDeckCache Keep(long[] hps, DeckTrinityCantUseReason reason = DeckTrinityCantUseReason.None) =>
        new() { keep = [new() { hp_cards = hps, cant_use_reason = reason }] };

    /// <summary>
    /// Needs single spaces and at least one number, since an empty piece makes long.Parse throw.
    /// </summary>
    private static long[] Read(string numbers) => Array.ConvertAll(numbers.Split(' '), long.Parse);
}
