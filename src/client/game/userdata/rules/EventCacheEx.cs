using cache;
using proto;

namespace Paperlight;

/// <summary>Rules over the parts of events. A part's id is that of its event with two digits behind it.</summary>
public static class EventCacheEx
{
    private const int PartCount = 100;

    public static int GetTopID(EventCache cache) => EventIdToEventTopId(cache.eventid);

    public static int EventIdToEventTopId(int eventid) => eventid / PartCount;

    public static int GetIndex(EventCache cache) => cache.eventid % PartCount;

    /// <summary>The first thing that the player has of those that open it; null for none.</summary>
    public static UserItemInfo? UnlockItem(EventCache cache)
    {
        foreach (int itemid in cache.unlock_itemids ?? [])
        {
            if (UserItemInfoListEx.HasItem(PlayerData.Store?.user_item, itemid, 1))
                return UserItemInfoListEx.FindItemByItemid(PlayerData.Store?.user_item, itemid);
        }

        return null;
    }
}
