/*
 * Searches the player's item rows from the front, by id, by id and parameter, or by the type that
 * ItemContainer gives for the id. A null list counts as empty, and a search without a match gives
 * null.
 */
using proto;

namespace Paperlight;

/// <summary>Finds what the player has, the first row that fits. Pieces of cards have the card as their parameter.</summary>
public static class UserItemInfoListEx
{
    /// <summary>
    /// Ignores the parameter, so where rows share an id the order of the list decides. HasItem
    /// tests the count of the row found here and does not add up several rows.
    /// </summary>
    public static UserItemInfo? FindItemByItemid(DiffResultDataManagerGen.UserItemInfoList? list, int item_id)
    {
        foreach (var item in list ?? [])
        {
            if (item.itemid == item_id)
                return item;
        }

        return null;
    }

    public static UserItemInfo? FindItemByItemid(DiffResultDataManagerGen.UserItemInfoList? list, int item_id, int param)
    {
        foreach (var item in list ?? [])
        {
            if (item.itemid == item_id && item.param == param)
                return item;
        }

        return null;
    }

    public static UserItemInfo? FindTypeParam(DiffResultDataManagerGen.UserItemInfoList? list, ItemType type, int param)
    {
        foreach (var item in list ?? [])
        {
            // The parameter is compared first, which spares the container lookup for other rows.
            // An id that the container does not know gives null, which equals no type, so the row
            // is passed over.
            if (item.param == param && ItemContainer.instance.Get(item.itemid)?.type == type)
                return item;
        }

        return null;
    }

    public static UserItemInfo? GetItemByKind(DiffResultDataManagerGen.UserItemInfoList? list, ItemType type)
    {
        foreach (var item in list ?? [])
        {
            if (ItemContainer.instance.Get(item.itemid)?.type == type)
                return item;
        }

        return null;
    }

    /// <summary>The player has at least so many, in one row.</summary>
    public static bool HasItem(DiffResultDataManagerGen.UserItemInfoList? list, int item_id, int count) =>
        FindItemByItemid(list, item_id) is { } item && item.num >= count;
}
