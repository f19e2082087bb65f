using System;
using System.Collections.Generic;
using System.Linq;
using static Paperlight.ItemInventoryTop;

namespace Paperlight;

/// <summary>One of the lists in the bag. The manager keeps it, with an order of its own.</summary>
/// <param name="Entries">What is in it.</param>
/// <param name="Create">Fills it with what the player has.</param>
/// <param name="Arrange">Sorts and filters it as the player wants.</param>
/// <param name="Direction">Where the manager keeps whether it goes up or down.</param>
/// <param name="Sort">Where the manager keeps what it is sorted by.</param>
/// <param name="Texts">The group of texts for the choices.</param>
/// <param name="Choices">What it can be sorted by. The last one stands for any other kind.</param>
internal sealed record BagList(
    Func<ItemManager, IEnumerable<ItemData>> Entries,
    Action<ItemManager> Create,
    Action<ItemManager> Arrange,
    BagList.Field<ItemSortDir> Direction,
    BagList.Field<ItemSort> Sort,
    string Texts,
    params ItemSort[] Choices)
{
    /// <summary>By <see cref="ListType"/>.</summary>
    internal static readonly BagList[] all =
    [
        new(static items => items.itemDataList, static items => items.CreateItemDataList(), static items => items.SortItemDataList(),
            static items => ref items.itemSortDir, static items => ref items.itemSort,
            "item_inventory_sort_item", ItemSort.Common_ItemType, ItemSort.Common_Possession),
        new(static items => items.statusUpItemDataList, static items => items.CreateStatusUpItemDataList(),
            static items => items.SortStatusUpItemDataList(),
            static items => ref items.statusUpItemSortDir, static items => ref items.statusUpItemSort,
            "item_inventory_sort_statusup", ItemSort.StatusUp_GrowTarget, ItemSort.StatusUp_Lv, ItemSort.Common_Possession),
        // Pieces have a kind of their own for their number, but are stored with that of all lists.
        new(static items => items.limitBreakItemDataList, static items => items.CreateLimitBreakItemDataList(),
            static items => items.FilterSortLimitBreakItemDataList(),
            static items => ref items.limitBreakItemSortDir, static items => ref items.limitBreakItemSort,
            "item_inventory_sort_limit_break",
            ItemSort.LimitBreak_Chara, ItemSort.LimitBreak_Rarity, ItemSort.LimitBreak_CardType, ItemSort.Common_Possession),
    ];

    internal delegate ref T Field<T>(ItemManager items);

    /// <summary>The first one stands for any other kind: the page goes by the number of the event that opens it.</summary>
    internal static BagList Of(ListType type) => all.ElementAtOrDefault((int)type) ?? all[0];
}
