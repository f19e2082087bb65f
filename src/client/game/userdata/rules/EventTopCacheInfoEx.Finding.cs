using System;
using cache;
using proto;

namespace Paperlight;

/// <summary>Finds the parts of an event by what they are.</summary>
public static partial class EventTopCacheInfoEx
{
    /// <summary>Hands over each part of that type.</summary>
    /// <param name="info">The event that has them.</param>
    /// <param name="event_caches">The parts. Effects of the home page are of every type, and unknown kinds of none.</param>
    /// <param name="event_type">What they have to be.</param>
    /// <param name="cb">Takes them.</param>
    /// <param name="is_check_schedule">Only those that are on.</param>
    public static void MultiFind<M>(
        EventTopCacheInfo? info, M[]? event_caches, PyxEventType event_type, Action<M>? cb, bool is_check_schedule)
        where M : class
    {
        if (cb is null)
            return;
        foreach (var entry in event_caches ?? [])
        {
            if (IsOfType(entry, event_type, is_check_schedule))
                cb(entry);
        }
    }

    /// <summary>Hands over each part of that type which belongs to one event.</summary>
    public static void MultiFind<M>(
        EventTopCacheInfo info, int event_top_id, M[]? event_caches, PyxEventType event_type, Action<M>? cb, bool is_check_schedule)
        where M : class
    {
        if (info.event_topid == event_top_id)
            MultiFind(info, event_caches, event_type, cb, is_check_schedule);
    }

    private static bool IsOfType(object entry, PyxEventType type, bool isNow) => entry switch
    {
        EventHomeEffectCache => true,
        EventTotalBeatCache beat => beat.event_type == type,
        _ => GetEvent(entry) is { } part && part.event_type == type && (!isNow || ScheduleSimpleEx.Available(part.schedule)),
    };

    private static EventCache? GetEvent(object entry) => entry switch
    {
        EventCache part => part,
        EventStoryCache part => part.event_info,
        EventPointCache part => part.event_info,
        EventTrailerCache part => part.event_info,
        EventCardLimitBreakCache part => part.event_info,
        EventBossCache part => part.event_info,
        EventGachaBoxCache part => part.event_info,
        EventBattleBoostCache part => part.event_info,
        EventDungeonStageBoostCache part => part.event_info,
        EventQuestBattleBoostCache part => part.event_info,
        EventRaidBoostCache part => part.event_info,
        EventUIMissionCache part => part.event_info,
        EventSpecialMissionCache part => part.event_info,
        EventDungeonCache part => part.event_info,
        EventBonusCache part => part.event_info,
        EventGuildBattleCache part => part.event_info,
        EventExchangeStatusUpItemRateUpCache part => part.event_info,
        _ => null,
    };
}
