using System;

namespace Paperlight;

/// <summary>The three lists. The manager keeps them; each has entries and an order of its own.</summary>
public partial class ItemInventoryTop
{
    internal static ItemManager Items => ItemManager.instance;

    private static ref ItemSortDir Direction
    {
        get
        {
            switch (listType)
            {
                case ListType.StatusUp:
                    return ref Items.statusUpItemSortDir;
                case ListType.LimitBreak:
                    return ref Items.limitBreakItemSortDir;
                default:
                    return ref Items.itemSortDir;
            }
        }
    }

    /// <summary>An entry of the list that is shown; null when there is none at that place.</summary>
    internal static ItemData? GetEntry(int index) => (uint)index >= (uint)CountEntries() ? null : listType switch
    {
        ListType.StatusUp => Items.statusUpItemDataList.datas[index],
        ListType.LimitBreak => Items.limitBreakItemDataList.datas[index],
        _ => Items.itemDataList.datas[index],
    };

    /// <summary>Has an icon show an entry, with its number unless that is 0.</summary>
    internal static void SetIcon(ItemIcon icon, ItemData entry, int number)
    {
        int param = entry switch
        {
            LimitBreakItemData piece => piece.cardID,
            StatusUpItemData => -1,
            _ => entry.info!.param,
        };
        icon.SetParam(entry.item!.key, RewardType.Item, number, param);
        icon.Load();
    }

    private static int CountEntries() => listType switch
    {
        ListType.StatusUp => Items.statusUpItemDataList.Count,
        ListType.LimitBreak => Items.limitBreakItemDataList.Count,
        _ => Items.itemDataList.Count,
    };

    private static void CreateAllLists()
    {
        foreach (var type in Enum.GetValues<ListType>())
            CreateList(type);
    }

    private static void CreateList(ListType type)
    {
        switch (type)
        {
            case ListType.StatusUp:
                Items.CreateStatusUpItemDataList();
                break;
            case ListType.LimitBreak:
                Items.CreateLimitBreakItemDataList();
                break;
            default:
                Items.CreateItemDataList();
                break;
        }
    }

    private static void SortList()
    {
        switch (listType)
        {
            case ListType.StatusUp:
                Items.SortStatusUpItemDataList();
                break;
            case ListType.LimitBreak:
                Items.FilterSortLimitBreakItemDataList();
                break;
            default:
                Items.SortItemDataList();
                break;
        }
    }
}
