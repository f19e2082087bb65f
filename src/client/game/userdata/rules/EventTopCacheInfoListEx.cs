using System;
using cache;
using proto;

namespace Paperlight;

/// <summary>Finds events among all that the player's data knows.</summary>
public static class EventTopCacheInfoListEx
{
    /// <summary>What guilds are rewarded for while an event of that type is open; null for nothing.</summary>
    public static EventGuildEncourageCache? GetEventGuildEncourage(
        DiffResultDataManagerGen.EventTopCacheInfoList? list, PyxEventType event_type) =>
            FindEncourage(GetEventGuildEncourageTopCache(list, event_type), event_type);

    /// <summary>The event that rewards it.</summary>
    public static EventTopCacheInfo? GetEventGuildEncourageTopCache(
        DiffResultDataManagerGen.EventTopCacheInfoList? list, PyxEventType event_type)
    {
        foreach (var top in list ?? [])
        {
            if (FindEncourage(top, event_type) is not null && ScheduleSimpleEx.Available(top.main_schedule))
                return top;
        }

        return null;
    }

    /// <summary>The first event with stories that is on; 0 for none.</summary>
    public static int GetAvailableStoryId() => GetAvailableId(static top => top.stories);

    /// <summary>The first raid that is on; 0 for none.</summary>
    public static int GetAvailableRaidId() => GetAvailableId(static top => top.raids);

    /// <summary>The first battle of guilds that is on; 0 for none.</summary>
    public static int GetAvailableGuildId() => GetAvailableId(static top => top.guild_battles);

    /// <inheritdoc cref="EventTopCacheInfoEx.IsShowEventBossHp"/>
    public static bool IsShowEventBossHpByEventTopId(
        DiffResultDataManagerGen.EventTopCacheInfoList? list, int event_top_id, bool default_return_value) =>
        list?.FindIndexByKeys(event_top_id) is { } place and >= 0
            ? EventTopCacheInfoEx.IsShowEventBossHp(list.datas[place]) : default_return_value;

    private static int GetAvailableId(Func<EventTopCacheInfo, Array?> part)
    {
        foreach (var top in PlayerData.Store?.event_top_cache ?? [])
        {
            if (part(top) is { Length: > 0 } && ScheduleSimpleEx.Available(top.schedule))
                return top.event_topid;
        }

        return 0;
    }

    private static EventGuildEncourageCache? FindEncourage(EventTopCacheInfo? top, PyxEventType type) =>
        Array.Find(top?.guild_encourage ?? [], entry => entry.event_info?.event_type == type);
}
