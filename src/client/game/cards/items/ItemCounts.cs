using System.Collections.Generic;
using BagRows = proto.DiffResultDataManagerGen.UserItemInfoList;

namespace Paperlight;

/// <summary>
/// How much of everything is in the player's bag. Lists of cards ask this hundreds of times for one picture, so it is counted once after
/// each change. Where an item has several rows that mean the same, the first one counts.
/// </summary>
internal sealed class ItemCounts
{
    private readonly Dictionary<(int Item, int Param), int> counts = new();
    private long exp;
    private (BagRows? Bag, int Version, int Rows, ItemContainer? Items) counted;

    /// <param name="bag">The player's items.</param>
    /// <param name="item">What is looked for.</param>
    /// <param name="param">The card or grade that it has to be for, if that makes a difference.</param>
    public int Get(BagRows? bag, ItemContainer.Item item, int param)
    {
        Count(bag);
        return counts.GetValueOrDefault((item.key, item.IsBound() ? param : 0));
    }

    public long GetExp(BagRows? bag)
    {
        Count(bag);
        return exp;
    }

    private void Count(BagRows? bag)
    {
        var now = (bag, bag?.Version ?? 0, bag?.Count ?? 0, ItemContainer.instance);
        if (counted == now)
            return;
        counted = now;
        counts.Clear();
        exp = 0;
        foreach (var row in bag ?? [])
        {
            if (ItemContainer.instance.Get(row.itemid) is { } item && counts.TryAdd((item.key, item.IsBound() ? row.param : 0), row.num)
                && item.type == ItemType.CardAddExp)
                exp += (long)item.param1 * row.num;
        }
    }
}
