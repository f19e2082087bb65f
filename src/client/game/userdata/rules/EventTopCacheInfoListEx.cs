using System;
using cache;
using proto;

namespace Paperlight;

/// <summary>Finds events among all that the player's data knows.</summary>
public static class EventTopCacheInfoListEx
{
    /// <summary>What guilds are rewarded for while an event of that type is open; null for nothing.</summary>
    public static EventGuildEncourageCache? GetEventGuildEncourage(DiffResultDataManagerGen.EventTopCacheInfoList? list, PyxEventType event_type) =>
        FindEncourage(GetEventGuildEncourageTopCache(list, event_type), event_type);

    /// <summary>The event that rewards it.</summary>
    public static EventTopCacheInfo? GetEventGuildEncourageTopCache(DiffResultDataManagerGen.EventTopCacheInfoList? list, PyxEventType event_type)
    {
        foreach (var top in list ?? [])
        {
            if (FindEncourage(top, event_type) is not null && ScheduleSimpleEx.Available(top.main_schedule))
                return top;
        }

        return null;
    }

    /// <inheritdoc cref="EventTopCacheInfoEx.IsShowEventBossHp"/>
    public static bool IsShowEventBossHpByEventTopId(
        DiffResultDataManagerGen.EventTopCacheInfoList? list, int event_top_id, bool default_return_value) =>
        list?.FindIndexByKeys(event_top_id) is { } place and >= 0 ? EventTopCacheInfoEx.IsShowEventBossHp(list.datas[place]) : default_return_value;

    private static EventGuildEncourageCache? FindEncourage(EventTopCacheInfo? top, PyxEventType type) =>
        Array.Find(top?.guild_encourage ?? [], entry => entry.event_info?.event_type == type);
}
