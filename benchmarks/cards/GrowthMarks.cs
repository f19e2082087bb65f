/*
 * Measures CardManager.IsGrowup over all cards against a loop over plain arrays. Setup writes
 * small tables as text and imports them, fills the player's store, and only then adds the managers
 * that read both. The array held repeats the bag's counts for ByHand, whose arithmetic depends on
 * the numbers chosen in the tables, so a change to one has to be made in the other as well.
 */
using System;
using System.Linq;
using BenchmarkDotNet.Attributes;
using Engine;
using proto;
using Quarn;

namespace Paperlight.Benchmarks.Cards;

/// <summary>
/// Whether each of 500 cards can grow, with 300 items in the bag, beside the same questions asked of arrays made for them. Nothing can be
/// afforded, so that every question is asked. It may take 5 % of a frame, 833 µs, and leave no garbage.
/// </summary>
[MemoryDiagnoser]
public class GrowthMarks
{
    private const int Cards = 500;
    private const int Items = 300;
    private const int FirstCard = 100100000;
    /// <summary>
    /// How many of an item each step asks for. The bag holds at most 6 of a kind, so the answer is
    /// always no and no check ends early with a yes.
    /// </summary>
    private const int Missing = 1000;

    private EngineHost host = null!;
    private CardManager manager = null!;
    private UserBattleCardInfo[] cards = [];
    private int[] held = [];

    [GlobalSetup]
    public void Setup()
    {
        host = new EngineHost();
        // Every thirtieth item gives experience, which is why ByHand walks 30, 60 and so on up to
        // 300. Together the bag holds 33 of them, worth 1 each, far below the 100,000 that rank 2
        // asks for.
        Import(
            "item.csv",
            ["key,type,param1", .. Enumerable.Range(1, Items).Select(id => $"{id},{(id % 30 == 0 ? "CardAddExp" : "Statusup")},1")]);
        Import("battlecard.csv",
            ["key,charaid,rarity,statusTypeName,skillid1,potentialSkillid1",
                .. Enumerable.Range(0, Cards).Select(i => $"{FirstCard + i},{i % 50 + 1},R,kind{i % 9},1,1")]);
        Import("chara.csv", ["key,faction", .. Enumerable.Range(1, 50).Select(id => $"{id},Magic")]);
        Import("cardstatusrank.json", ["""{ "1": [{ "rarity": "N" }, { "rarity": "R" }], "2": [{ "rarity": "R" }] }"""]);
        Import("cardstatusrankneeditem.json", ["{" + string.Join(',', Enumerable.Range(0, 9).Select(WriteNeed)) + "}"]);
        Import("cardrank.csv", ["key,totalExp", "1,0", "2,100000"]);
        Import("cardlimitbreakcost.csv", ["key,needNum1,needNum2", $"R,{Missing},{Missing}"]);
        Import("cardskillrankcost.csv", ["key,useMoney", "1,100", "2,100"]);
        Import("cardpotentialskillrankcost.json",
            [$$"""{ "Magic": { "1": { "itemid": 9, "num": {{Missing}} }, "2": { "itemid": 9 } } }"""]);

        var store = PlayerData.Store = new DiffResultDataManagerGen();
        cards = [.. Enumerable.Range(0, Cards).Select(i => new UserBattleCardInfo
        {
            battle_card_uniqid = i + 1, battle_cardid = FirstCard + i, card_grow_rank = 1, card_grow_status_rank = 1,
            card_grow_limit_break_count = 2,
        })];
        store.user_battle_card.SetList(cards);
        store.user_item.SetList([.. Enumerable.Range(1, Items).Select(id => new UserItemInfo { uniqid = id, itemid = id, num = id % 7 })]);
        store.SetMemberByName("_user_status", new UserStatusInfo { rank = 50 });
        store.SetMemberByName("_server_const", new ServerConstInfo { card_status_rank_max = 9 });
        // The extra zero in front lets an item's id serve as its index.
        held = [0, .. Enumerable.Range(1, Items).Select(id => id % 7)];

        var game = new SceneObject("game");
        manager = game.Add<CardManager>();
        game.Add<ItemManager>();
        game.Add<TutorialManager>();
        game.Add<UserManager>().GetUserOffline();
    }

    [GlobalCleanup]
    public void Cleanup()
    {
        PlayerData.Store = null;
        host.Dispose();
    }

    /// <summary>
    /// Asks about the potential skill's item 9, then experience, then the five status nodes, and
    /// returns 0 with these tables.
    /// </summary>
    [Benchmark(Baseline = true)]
    public int ByHand()
    {
        int exp = 0;
        for (int id = 30; id <= Items; id += 30)
            exp += held[id];
        int count = 0;
        for (int i = 0; i < cards.Length; i++)
        {
            var card = cards[i];
            bool canGrow = held[9] >= Missing || exp >= 100000 - card.card_grow_exp;
            // A set bit means that the node is already taken. The item's number follows WriteNeed:
            // card 10 is of kind 1, so its third node (step 2) needs item 1 * 5 + 2 + 1 = 8. The
            // |= keeps all five steps running whatever the earlier ones found.
            for (int step = 0; step < 5; step++)
                canGrow |= (card.card_grow_statusup_node_flag >> step & 1) == 0 && held[i % 9 * 5 + step + 1] >= Missing;
            count += canGrow ? 1 : 0;
        }

        return count;
    }

    [Benchmark]
    public int IsGrowup()
    {
        int count = 0;
        foreach (var card in cards)
            count += manager.IsGrowup(card.battle_cardid, card.battle_card_uniqid) ? 1 : 0;
        return count;
    }

    /// <summary>
    /// Gives each kind five items of its own in a row: kind 2 needs the items 11 to 15. ByHand
    /// works out the same numbers, so both must change together.
    /// </summary>
    private static string WriteNeed(int kind) =>
        $$"""
        "kind{{kind}}": [{ "statusRank": 1, {{string.Join(", ", Enumerable.Range(1, 5).Select(step => $"\"itemId{step}\": {kind * 5 + step}, \"num{step}\": {Missing}"))}} }]
        """;

    private static void Import(string file, string[] lines) =>
        ((ISingletonAsset)new TableImporter().Import(file, string.Join('\n', lines))!)._SetInstance();
}
