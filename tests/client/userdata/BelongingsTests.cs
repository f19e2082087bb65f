/*
 * Changes the starter set in OfflineSettings between starts of the game and checks what a player
 * with a save is given. Each round restarts the game, calls Grow and then GoHome, which deals out
 * what is new and fills Store. The game remembers what it has given and not just what is owned, so
 * things that were spent or removed do not come back. Players with a copy from a server get only
 * what was added to the set afterwards.
 */
using System;
using System.IO;
using System.Linq;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

/// <summary>The starter set grows while players have their saves.</summary>
public sealed class BelongingsTests : IDisposable
{
    private const int OfThisDevice = -1;

    private readonly Game game = new();

    private static OfflineManager Manager => OfflineManager.instance;

    private static DiffResultDataManagerGen Store => PlayerData.Store!;

    private static OfflineSettings.PlayerData Start => OfflineSettings.instance.playerData;

    public void Dispose() => game.Dispose();

    /// <summary>New things stand between those that were there, and the first start cannot remember them.</summary>
    [Fact]
    public void WhatNewPlayersHaveReachesTheOthersOnceAndEveryCardKeepsItsNumber()
    {
        game.Host.ExpectsErrors = true;
        Manager.GoHome();
        for (var start = 0; start < 4; start++)
        {
            game.Restart();
            Grow();
            // The first of the four starts cannot write, so the second has to give the same things
            // again with the same numbers. The two after it must add nothing.
            Manager.saves.BeforeStep = start == 0 ? static () => throw new IOException("full") : null;
            Manager.GoHome();
            // Cards are matched by id and count, not by place. The set now has two of 100111001,
            // which are 1 and 3, and two of 100211001, of which only 2 was there, so 5 and 6 are
            // new. Battle and assist cards share one row of numbers: 4 and 7 are assist cards.
            Assert.Equal(
                ["1 100111001", "2 100211001", "3 100111001", "5 100511001", "6 100211001"],
                Store.user_battle_card.Select(card => $"{card.battle_card_uniqid} {card.battle_cardid}"));
            Assert.Equal(["4 200311001", "7 200111001"],
                Store.user_assist_card.Select(card => $"{card.assist_card_uniqid} {card.assist_cardid}"));
            // Both copies of the grown card 100211001 are grown, the old 2 as well as the new 6.
            Assert.Equal([false, true, false, false, true], Store.user_battle_card.Select(card => card.card_grow_limit_break_count > 1));
            // Characters come with their cards: 100511001 brings 5, and 200311001 brings 3.
            Assert.Equal([1, 2, 3, 5], Store.user_chara.Select(chara => chara.charaid));
            // Items are told apart by id and parameter together, and one without a number counts
            // as 1.
            Assert.Equal(["9 0 5", "9 2 1", "9 3 4"], Bag());
            Assert.Equal([5, 4], Store.user_user_title.Select(title => title.user_titleid));
            Assert.Equal([1000101], Store.user_costume.Select(costume => costume.costumeid));
            Assert.Equal((5, 2), (Store.user_status!.battle_card_num, Store.user_status.assist_card_num));
            Assert.Equal((0, 1000101), (Store.user_status.favorite_cardid1, Store.user_status.favorite_costumeid1));
        }
    }

    /// <summary>A card and an item are gone, another card was levelled, and its owner lives at home.</summary>
    [Fact]
    public void WhatThePlayerSpentRemovedOrChangedStaysSo()
    {
        Start.items = [new() { id = 9, number = 5 }, new() { id = 8 }];
        Manager.GoHome();
        Manager.SaveFavoriteCharas([new FavoriteCharaInfo { idx = 0, charaid = 2, cardid = 100211001 }]);
        var belongings = Json.Read<Belongings>(Manager.ReadFile(OfflineManager.KEY_OFFLINE_USER_BELONGINGS));
        belongings.owned.user_battle_card_infos = belongings.owned.user_battle_card_infos[..2];
        belongings.owned.user_battle_card_infos[1].card_grow_rank = 30;
        belongings.owned.user_assist_card_infos = [];
        belongings.owned.user_item_infos = [new() { uniqid = 1, itemid = 9, num = 2 }];
        // The file is changed behind the game's back, so the changes count only after the restart.
        Manager.WriteFile(OfflineManager.KEY_OFFLINE_USER_BELONGINGS, Json.Write(belongings));
        for (var start = 0; start < 2; start++)
        {
            game.Restart();
            Grow();
            // It has to come after Grow, which sets items of its own.
            Start.items = [new() { id = 9, number = 8 }, new() { id = 8 }];
            Manager.GoHome();
            Assert.Equal(["1 1", "2 30", "5 1", "6 1"],
                Store.user_battle_card.Select(card => $"{card.battle_card_uniqid} {card.card_grow_rank}"));
            Assert.Equal([7], Store.user_assist_card.Select(card => card.assist_card_uniqid));
            // Of item 9 five were given and two are left. The set now says eight, so three more
            // come: 2 + 3 = 5. Item 8 was given before and stays away.
            Assert.Equal(["9 0 5"], Bag());
            // A player who has chosen someone for home does not get the favourite costume of the
            // set.
            Assert.Equal((100211001, 0), (Store.user_status!.favorite_cardid1, Store.user_status.favorite_costumeid1));
        }
    }

    /// <summary>They had what there was; what comes after the service nobody else can give them.</summary>
    [Fact]
    public void WhoeverWasOnAServerIsGivenOnlyWhatCameAfterIt()
    {
        game.ServiceRuns = true;
        game.Restart();
        Manager.SaveUserData(SaveTests.Copy(7, "Mio", 2));
        Manager.GoHome();
        game.ServiceRuns = false;
        for (var start = 0; start < 4; start++)
        {
            game.Restart();
            if (start > 1)
                Grow();
            Manager.GoHome();
            // The first two starts without the service give nothing, though the set has a card 3.
            // Only 5 and 6, which Grow adds, come later.
            Assert.Equal(start > 1 ? [1, 2, 5, 6] : [1, 2], Store.user_battle_card.Select(card => card.battle_card_uniqid));
            Assert.Equal(start > 1 ? 3 : 0, Store.user_item.Count);
        }

        // The server's next copy is all that counts.
        Manager.SaveUserData(SaveTests.Copy(7, "Mio", 3));
        Manager.GoHome();
        // The cards 5 and 6 that were given offline are gone again with the new copy.
        Assert.Equal([1, 2, 3], Store.user_battle_card.Select(card => card.battle_card_uniqid));
    }

    private static string[] Bag() => [.. Store.user_item.Select(item => $"{item.itemid} {item.param} {item.num}")];

    /// <summary>
    /// The new card stands first, so that matching by place would fail. Call it before GoHome,
    /// which reads the set.
    /// </summary>
    private static void Grow()
    {
        Start.battleCards = [100511001, 100111001, 100211001, 100111001, 100211001];
        Start.assistCards = [200111001, 200311001];
        Start.grownCards = [100211001];
        Start.userTitles = [4, 5];
        Start.items = [new() { id = 9, number = 5 }, new() { id = 9, parameter = 2 }, new() { id = 9, parameter = 3, number = 4 }];
        Start.costumes = [1000101];
        Start.favorites = [1000101];
    }
}
