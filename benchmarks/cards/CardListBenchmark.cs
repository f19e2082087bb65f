/*
 * Times three ways of asking CardInventoryManager for a sorted and filtered list, with PlainLoop
 * as the yardstick. Setup loads the tables, fills the player's store, adds the managers and builds
 * the list once; from that list it makes the PlainCard array, so both sides work on the same
 * cards. The three inventory benchmarks differ only in what they clear before CreateInventory, and
 * they share one inventory, which each leaves filled for the next call.
 */
using System;
using System.Linq;
using BenchmarkDotNet.Attributes;
using Engine;
using Paperlight.Benchmarks.Tables;
using proto;

namespace Paperlight.Benchmarks.Cards;

/// <summary>
/// The list of a player with 2,000 cards, sorted by power without the red ones: made anew, seen again, and the same formulas in one
/// plain loop over arrays that know all about each card.
/// </summary>
[MemoryDiagnoser]
public class CardListBenchmark
{
    private const int Cards = 2000;

    private readonly DiffResultDataManager store = new();
    private readonly ServerConstInfo constants = new()
    {
        user_rank_max = 120, card_status_type_node_rate = 40,
        card_power_hp_rate = 5000, card_power_attack_rate = 60000, card_power_defence_rate = 40000,
        card_power_dex_rate = 11000, card_power_dex_rate2 = 50000,
        card_power_normal_skill_rate = 80000, card_power_special_skill_rate = 150000, card_power_potential_skill_rate = 50000,
    };

    private CardInventoryManager inventory = null!;
    private PlainCard[] plain = [];

    [GlobalSetup]
    public void Setup()
    {
        foreach (var table in LargeTable.ReadSources())
            table._SetInstance();
        PlayerData.Store = store;
        store.SetMemberByName("_server_const", constants);
        var root = new SceneObject("cards");
        root.Add<OutGameSettings>();
        root.Add<ItemManager>();
        root.Add<CardManager>();
        root.Add<DeckManager>();
        inventory = root.Add<CardInventoryManager>();
        var kinds = BattleCardContainer.instance.items;
        // The remainders spread the cards over many states while staying in range: ranks run from
        // 1 to 120, limit breaks from 1 to 6. The node flags take each pattern of five bits; card
        // 37 gets 37 % 32 = 5, which sets the nodes 0 and 2.
        store.user_battle_card.SetList([.. Enumerable.Range(1, Cards).Select(id => new UserBattleCardInfo
        {
            battle_card_uniqid = id, battle_cardid = kinds[id % kinds.Length].key, card_grow_rank = id % 120 + 1,
            card_grow_status_rank = id % 10 + 1, card_grow_statusup_node_flag = id % 32, card_grow_limit_break_count = (sbyte)(id % 6 + 1),
            card_grow_skill_rank1 = id % 100, card_grow_skill_rank2 = 1,
            card_grow_awaken_status_str_int_idx = 1, card_grow_awaken_status_vit_idx = 1,
            card_grow_awaken_status_mind_idx = 1, card_grow_awaken_status_hp_idx = 1,
        })]);
        store.user_chara.SetList(
            [.. CharaContainer.instance.items.Select(static chara => new UserCharaInfo { charaid = chara.key, chara_rank = 30 })]);
        inventory.inventoryType = CardInventoryManager.InventoryType.Profile;
        inventory.sortBattle = CardSort.Power;
        // This flag takes red cards out of the list; PlainLoop skips the same element by hand.
        inventory.filterFlags = (uint)CardFilterBit.Red;
        inventory.CreateInventory();
        // Comes after the list is made, because the constructor of PlainCard compares its own
        // result with the power already worked out for the card and throws if they differ.
        plain = [.. inventory.battleCardList.Select(card => new PlainCard(card, constants))];
    }

    [Benchmark(Baseline = true)]
    public int PlainLoop()
    {
        var shown = new int[plain.Length];
        int[] powers = new int[plain.Length];
        int count = 0;
        for (int i = 0; i < plain.Length; i++)
        {
            // Without and with awakening, and twice in a pair.
            int power = 0;
            for (int version = 0; version < 4; version++)
                power = plain[i].CalcPower(constants, version > 0);
            // Red cards are left out only after their power has been worked out, so their cost
            // counts too.
            if (plain[i].Element == ElementType.Red)
                continue;
            (shown[count], powers[count]) = (i, -power);
            count++;
        }

        Array.Sort(powers, shown, 0, count);
        return shown[0];
    }

    [Benchmark]
    public int MakeAnew()
    {
        inventory.Clear();
        inventory.CreateInventory();
        return inventory.battleInventoryDataList.Count;
    }

    [Benchmark]
    public int Sort()
    {
        inventory.ClearInventory();
        inventory.CreateInventory();
        return inventory.battleInventoryDataList.Count;
    }

    /// <summary>
    /// Nothing is cleared first, so this is the cost of asking again while the list and its order
    /// are unchanged.
    /// </summary>
    [Benchmark]
    public int SeeAgain()
    {
        inventory.CreateInventory();
        return inventory.battleInventoryDataList.Count;
    }
}
