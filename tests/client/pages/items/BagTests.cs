/*
 * Opens the bag on a stage with its own tables and store, and checks sorting, filtering, the
 * details of an item and the choice after a sale. Open and Tap act on the main context and then
 * call Rest, which steps frames until pages and pictures are quiet, so the checks read a finished
 * page. The sort and filter settings live in ItemManager, the items in the store behind
 * PlayerData, and the constructor sets up both before a test opens the bag.
 */
using System;
using System.Diagnostics;
using System.Linq;
using System.Threading;
using Engine;
using Paperlight.Tests.MasterData;
using Paperlight.Tests.Shell;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.Items;

/// <summary>The player's bag as it is shipped: ten candles, some ink and torn pieces of three cards.</summary>
public sealed class BagTests : IDisposable
{
    private const string Sold = "ItemInventorySold";

    private readonly Screens screens = new();
    private readonly DiffResultDataManager store = new();
    /// <summary>
    /// The two inks differ in level, and the three cards in character, rarity or kind, so that an
    /// order can be told by its first entry.
    /// </summary>
    private readonly TableSet tables = new TableSet()
        .Add("item.csv", ["key,name,image,type,price,statusup_param,material_lv",
            .. Enumerable.Range(1, 10).Select(static id => $"{id},Candle {id},11,Stamina,5,,"),
            "21,Red ink,31,Statusup,8,Str,3", "22,Blue ink,32,Statusup,8,Vit,1", "30,Torn piece,7,CardLimitBreak,1,,"])
        .Add("battlecard.csv", "key,charaid,rarity", "100111001,1,Sr", "100211001,2,N")
        .Add("assistcard.csv", "key,charaid,rarity", "200111001,1,N")
        .Add("chara.csv", "key,name,kana", "1,Suzu,すず", "2,Kaede,かえで")
        .Add("charaalias.csv", "key,name")
        .Add("string.json", """
            { "item_inventory_sort_item": { "0": "Kind", "1": "Number" }, "item_inventory_sort_statusup": { "0": "Side", "1": "Level", "2": "Number" },
              "item_inventory_sort_limit_break": { "0": "Character", "1": "Rarity", "2": "Kind", "3": "Number" },
              "limit_break_item_name": { "1": "Piece of {0}" }, "card_name": { "1": "{0}" }, "card_type": { "0": "Battle", "1": "Assist" }, "statusup_param": { "1": "Strength" } }
            """);

    private readonly PageStage stage;

    public BagTests()
    {
        stage = new PageStage(screens);
        // A page of the test's own is added to the shipped scene, so that something can lie over
        // the bag while its items are sold.
        var scene = stage.Manager.sceneContainer.scenes.First(static scene => scene!.name == "ItemInventory")!;
        scene.pages = [.. scene.pages,
            new PageData { name = Sold, guid = PageData.GetGuid(Sold), className = nameof(NotedPage), popup = true }];
        PlayerData.Store = store;
        // Candle n is there 10 + n times, so candle 10, with 20, leads by number. The torn pieces
        // share item id 30 and differ in the card id given as param.
        store.user_item.SetList(
        [
            .. Enumerable.Range(1, 10).Select(static id => Item(id, id, 10 + id)), Item(21, 21, 1), Item(22, 22, 7),
            Item(31, 30, 5, 100111001), Item(32, 30, 9, 100211001), Item(33, 30, 7, 200111001),
        ]);
        stage.Root.Add<InstantiateManager>();
        stage.Root.Add<AssetLoadManager>().LoadInternalManifest(false, false);
        stage.Root.Add<GlobalSettings>();
        stage.Root.Add<CardManager>();
        stage.Root.Add<ItemManager>();
        stage.Root.Add<RewardManager>();
    }

    private static ItemManager Manager => ItemManager.instance;

    private ItemInventoryTop Bag => stage.Main.FindPage<ItemInventoryTop>()!;

    private Transform Top => stage.Main.topPage!.Transform;

    public void Dispose()
    {
        // The store is static, so it is let go before it is disposed, and the next test does not
        // meet it.
        PlayerData.Store = null;
        store.Dispose();
        tables.Dispose();
        stage.Dispose();
    }

    /// <summary>The last choice is what stands first then.</summary>
    [Theory]
    [InlineData(ItemInventoryTop.ListType.Item, 1, ItemSort.Common_Possession, "Candle 10")]
    [InlineData(ItemInventoryTop.ListType.Item, 0, ItemSort.Common_ItemType, "Candle 10")]
    [InlineData(ItemInventoryTop.ListType.StatusUp, 0, ItemSort.StatusUp_GrowTarget, "Blue ink")]
    [InlineData(ItemInventoryTop.ListType.StatusUp, 1, ItemSort.StatusUp_Lv, "Red ink")]
    [InlineData(ItemInventoryTop.ListType.StatusUp, 2, ItemSort.Common_Possession, "Blue ink")]
    [InlineData(ItemInventoryTop.ListType.LimitBreak, 0, ItemSort.LimitBreak_Chara, "Piece of Suzu")]
    [InlineData(ItemInventoryTop.ListType.LimitBreak, 1, ItemSort.LimitBreak_Rarity, "Piece of Suzu")]
    [InlineData(ItemInventoryTop.ListType.LimitBreak, 2, ItemSort.LimitBreak_CardType, "Piece of Suzu")]
    [InlineData(ItemInventoryTop.ListType.LimitBreak, 3, ItemSort.Common_Possession, "Piece of Suzu")]
    public void EachListIsSortedAsThePlayerWantsAndRemembersIt(ItemInventoryTop.ListType list, int choice, ItemSort stored, string first)
    {
        // The name shown is that of the selected item, so applying an order must also select what
        // now stands first. By level this is the red ink with 3 against 1, by number the blue one
        // with 7 against 1.
        Open(list);
        Tap("Sort");
        Tap($"Box/Body/Choices/{choice + 1}");
        Tap("Box/Body/Buttons/Apply");
        Assert.Equal((first, "ItemInventoryTop"), (Bag.txt_ItemName.Content, stage.Main.hierarchy.last!.name));
        Assert.Equal(stored, list switch
        {
            ItemInventoryTop.ListType.StatusUp => Manager.statusUpItemSort,
            ItemInventoryTop.ListType.LimitBreak => Manager.limitBreakItemSort,
            _ => Manager.itemSort,
        });
        // The sheet is opened a second time to see whether it shows the stored choice. Single
        // demands that exactly one visible toggle is on; those a list does not use are inactive
        // and pass as off.
        Tap("Sort");
        Assert.Equal(choice,
            Enumerable.Range(0, 4).Single(
                index => Top.Find($"Box/Body/Choices/{index + 1}")!.SceneObject is { Active: true } toggle && toggle.Get<Toggle>()!.IsOn));
    }

    [Fact]
    public void InkTellsItsPriceAndWhatItRaised()
    {
        Open(ItemInventoryTop.ListType.StatusUp);
        // Index 1 is the red ink, because the blue one comes first in the order the list starts
        // with.
        Bag.SelectItem(1);
        Assert.Equal(("8", "Strength", "3", true),
            (Bag.txt_SalePrice!.Content, Bag.txt_GrowTarget!.Content, Bag.txt_MaterialLevel!.Content, Bag.go_StatusupInfo!.Active));
    }

    /// <summary>What is sold has to be chosen first, and then something else is there in its place.</summary>
    [Theory]
    [InlineData(9, 1, 8)]
    [InlineData(3, 1, 3)]
    [InlineData(9, 10, -1)]
    public void TheNextThingIsChosenWhereTheListBecameShorter(int chosen, int gone, int next)
    {
        Open(ItemInventoryTop.ListType.Item);
        Bag.SelectItem(chosen);
        // The list is scrolled to its end on purpose; the position has to be the same after the
        // page underneath has been shown again.
        Bag.scr_ItemList.VerticalNormalizedPosition = 0f;
        stage.Main.Change(Sold);
        Rest();
        // Only the sold candles are handed over, with a count of 0; the others stay in the store,
        // which the length of the list confirms below.
        store.user_item.SetList([.. Enumerable.Range(1, gone).Select(static id => Item(id, id, 0))]);
        stage.Main.SendEvent("[BACK]");
        Rest();
        // Just the first Count entries of datas belong to the list, so the array is cut there
        // before it is compared.
        string[] left = [.. Manager.itemDataList.datas.Take(Manager.itemDataList.Count).Select(static entry => entry!.GetName())];
        Assert.Equal(10 - gone, left.Length);
        // With index 9 chosen and one candle gone, nine are left and the choice moves to 8, the
        // new end. Index 3 still exists and is kept. When all ten are gone, the view of the item
        // gives way to the text for an empty bag.
        Assert.Equal((next >= 0, next < 0), (Bag.go_ItemView.Active, Bag.go_NoItemText.Active));
        if (next >= 0)
            Assert.Equal((left[next], 0f), (Bag.txt_ItemName.Content, Bag.scr_ItemList.VerticalNormalizedPosition));
    }

    [Theory]
    [InlineData("1 4", 22u, "Piece of Kaede")]
    [InlineData("3 4", 19u, "Piece of Suzu")]
    [InlineData("1 2 3 4 5", 0u, "Piece of Suzu")]
    [InlineData("", 31u, "Piece of Suzu")]
    public void TornPiecesAreFiltered(string shown, uint hidden, string first)
    {
        Open(ItemInventoryTop.ListType.LimitBreak);
        Tap("Sort");
        // Filter n stands for the bit 1 << (n - 1), and a tapped one is cleared from the hidden
        // flags. Of 31, filters 1 and 4 take away 1 and 8, which leaves 22. Without a tap all 31
        // remain set, and yet pieces are listed. RemoveEmptyEntries turns the empty text into no
        // taps at all.
        foreach (string filter in shown.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Tap($"Box/Body/Filters/{filter}");
        Tap("Box/Body/Buttons/Apply");
        Assert.Equal((hidden, first), (Manager.limitBreakFilterFlags, Bag.txt_ItemName.Content));
    }

    private static UserItemInfo Item(int number, int id, int count, int param = 0) =>
        new() { uniqid = number, itemid = id, num = count, param = param };

    private void Open(ItemInventoryTop.ListType list)
    {
        var ev = (PageEvent?)PageEvent.Get(null, "ToItem", (int)list);
        stage.Main.Change("ItemInventoryTop", ev);
        // The event is released only after Change has been given it.
        PageEvent.Release(ref ev);
        Rest();
    }

    private void Tap(string part)
    {
        // The part is searched on whatever page is on top now, as a tap may have opened or closed
        // the sheet since the last one.
        stage.Tap(Top.Find(part)!);
        Rest();
    }

    /// <summary>Pictures come in their own time.</summary>
    private void Rest()
    {
        var limit = Stopwatch.StartNew();
        // Five quiet frames in a row are wanted at the start. A busy frame sets the counter to 0
        // and the loop makes it 1, so four more quiet ones suffice after that. The time limit
        // makes a page that never rests fail.
        for (int quiet = 0; quiet < 5; quiet++)
        {
            Assert.True(limit.Elapsed.TotalSeconds < 10);
            Thread.Sleep(1);
            stage.Host.Step();
            if (stage.Main.isBusyTotal || AssetLoadManager.instance.isLoading)
                quiet = 0;
        }
    }
}
