/*
 * Compares refreshing the bag page with sorting its rows and filling its icons by hand. Open
 * starts the game, replaces the item table and the player's items with 1,000 made-up ones, opens
 * the page and makes loose icons from its template. Both benchmarks end with a step of the host,
 * so the frame that follows the change is counted on either side.
 */
using System;
using System.Linq;
using BenchmarkDotNet.Attributes;
using Engine;
using Paperlight.Tests.Story;
using proto;

namespace Paperlight.Benchmarks.Items;

/// <summary>
/// The bag with 1,000 different things, looked through anew, beside the same rows sorted in one array and as many icons filled by hand. It
/// may take twice as long.
/// </summary>
[MemoryDiagnoser]
public class OpenBag
{
    private const int Things = 1000;

    private Theatre theatre = null!;
    private ItemInventoryTop bag = null!;
    private ItemIcon[] icons = [];

    [GlobalSetup]
    public void Open()
    {
        theatre = new Theatre(false);
        OfflineManager.instance.InitializeUserData();
        // Picture numbers are read from the item table before the import below replaces it. At
        // least one is needed, because the rows pick theirs by remainder.
        var pictures = ItemContainer.instance.items.Select(static item => item.image).Where(static image => image > 0).Distinct().ToArray();
        string rows = string.Join(
            '\n', Enumerable.Range(1, Things)
                .Select(id => $"{id},Thing {id},{pictures[id % pictures.Length]},{(id % 3 == 0 ? "Stamina" : "TradeTicket")}"));
        ((Quarn.ISingletonAsset)new TableImporter().Import("item.csv", "key,name,image,type\n" + rows)!)._SetInstance();
        // Amounts run from 1 to 50: thing 1 has 8, thing 50 has 1.
        PlayerData.Store!.user_item.SetList(
            [.. Enumerable.Range(1, Things).Select(static id => new UserItemInfo { uniqid = id, itemid = id, num = id * 7 % 50 + 1 })]);

        PageManager.instance.mainContext!.Change("ItemInventoryTop");
        // The page change takes several frames, so the bag can be fetched only once it is the last
        // page and nothing is changing.
        theatre.WaitFor("the bag",
            static () => PageManager.instance is { isChanging: false, mainContext.hierarchy.last.name: "ItemInventoryTop" });
        theatre.Run(1f);
        bag = PageManager.instance.mainContext.FindPage<ItemInventoryTop>()!;
        // As many icons as the list now holds, and one more. ByHand reads a row for each, so the
        // number must not exceed the 1,000 rows.
        icons = [.. Enumerable.Range(0, bag.scr_ItemList.GetItemList().Count + 1).Select(_ =>
            EngineObject.Instantiate(bag.lnk_ItemIcon.templateObject!, bag.Transform).Get<ItemIcon>()!)];
    }

    [GlobalCleanup]
    public void Close() => theatre.Dispose();

    [Benchmark(Baseline = true)]
    public void ByHand()
    {
        var rows = PlayerData.Store!.user_item.Select(static row => (Row: row, Item: ItemContainer.instance.Get(row.itemid)!)).ToArray();
        // The operands are swapped for a falling order, by type and then by key. Keys are unique,
        // so the unstable sort can give only one result.
        Array.Sort(rows, static (a, b) => a.Item.type != b.Item.type
            ? b.Item.type.CompareTo(a.Item.type) : b.Item.key.CompareTo(a.Item.key));
        for (int i = 0; i < icons.Length; i++)
        {
            icons[i].SetParam(rows[i].Item.key, RewardType.Item, rows[i].Row.num, 0);
            icons[i].Load();
        }

        theatre.Host.Step();
    }

    [Benchmark]
    public void Bag()
    {
        // The item data is made anew first, so that the list update and the selection work on
        // fresh rows.
        ItemManager.instance.CreateItemDataList();
        bag.UpdateItemList(true);
        bag.SelectItem(0);
        theatre.Host.Step();
    }
}
