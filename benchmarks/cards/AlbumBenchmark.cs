using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Paperlight.Benchmarks.Tables;
using proto;
using Quarn;

namespace Paperlight.Benchmarks.Cards;

/// <summary>
/// The album of a player with 1,000 cards, sorted by power. To fill it may take half as long again as sorting its cards and giving them
/// places by hand; a frame in which it scrolls may take a quarter of one at 60 a second, which is 4.2 milliseconds.
/// </summary>
public sealed class AlbumBenchmark : CardScrollBenchmark
{
    private const int FirstCard = 100111001;
    private const int KeyLength = 9;

    private readonly List<CardInventoryManager.InventoryData> places = [];
    private BattleCardData[] cards = [];

    private protected override string Cell => "characterlistitem";

    private static CardInventoryManager Inventory => CardInventoryManager.instance;

    private protected override void Setup()
    {
        base.Setup();
        Inventory.inventoryType = CardInventoryManager.InventoryType.List;
        Inventory.sortBattle = CardSort.Power;
        Inventory.Clear();
        Inventory.CreateInventory();
        cards = Inventory.battleCardList.AsSpan().ToArray();
    }

    /// <summary>An album has one place for each kind of card, so there have to be as many.</summary>
    private protected override void ChangeTables()
    {
        string[] lines = File.ReadAllLines(LargeTable.Find("battlecard.csv"));
        var kinds = Enumerable.Range(0, Cards).Select(i => $"{FirstCard + i}{lines[1 + i % (lines.Length - 1)][KeyLength..]}");
        ((ISingletonAsset)new TableImporter().Import("battlecard.csv", string.Join('\n', kinds.Prepend(lines[0])))!)._SetInstance();
    }

    private protected override void Measure()
    {
        Compare("sorting", ByHand, Album);
        base.Measure();
    }

    private void ByHand()
    {
        var sorted = (BattleCardData[])cards.Clone();
        Array.Sort(sorted, static (a, b) =>
        {
            int order = b.status.power.CompareTo(a.status.power);
            order = order != 0 ? order : a.item.charaid.CompareTo(b.item.charaid);
            return order != 0 ? order : b.item.key.CompareTo(a.item.key);
        });
        places.Clear();
        foreach (var card in sorted)
            places.Add(new CardInventoryManager.InventoryData { battleCardData = card });
    }

    private void Album()
    {
        Inventory.ClearInventory();
        Inventory.CreateInventory();
    }
}
