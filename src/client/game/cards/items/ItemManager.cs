using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The items that the player owns.</summary>
public partial class ItemManager : SceneSingleton<ItemManager>
{
    private static readonly TimeSpan Soon = TimeSpan.FromDays(1);

    /// <summary>The player owns something that is lost within a day.</summary>
    public bool IsProximityItem()
    {
        foreach (var item in PlayerData.Store?.user_item ?? [])
        {
            if (item.num > 0 && item.limit_time is [var end, ..] && SvTime.Remain(end, out var remain) && remain < Soon)
                return true;
        }

        return false;
    }

    /// <summary>Opens the details of the item whose icon sent the event.</summary>
    public void OpenItemDatail(PageEvent ev) => Log.Warning("Items have no page of details yet.");
}
