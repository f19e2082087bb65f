using System;
using System.Collections.Generic;
using System.Linq;
using cache;

namespace Paperlight;

/// <summary>The times of a schedule: from start to end, and within that open until closing.</summary>
public static partial class ScheduleSimpleEx
{
    public static bool Available(long start_time, long end_time) => new Period(start_time, end_time).IsAvailable;

    public static bool Available(ScheduleSimple schedule) => Whole(schedule).IsAvailable;

    /// <summary>
    /// Whether the player is still within the days that a beginner's event lasts, counted from the end of the tutorial.
    /// </summary>
    public static bool Available(EventBeginnerCache cache) => GetBeginnerPeriod(cache) is { IsAvailable: true };

    public static bool HasPeriod(long start_time, long end_time) => new Period(start_time, end_time).IsSet;

    public static bool HasPeriod(ScheduleSimple schedule) => Whole(schedule).IsSet;

    public static bool IsOpen(ScheduleSimple schedule) => Available(schedule.open_time, schedule.close_time);

    /// <summary>After closing and still before the end.</summary>
    public static bool IsAdditional(ScheduleSimple schedule) => Available(schedule.close_time, schedule.end_time);

    public static int CompareTo(ScheduleSimple a, ScheduleSimple b) => Whole(a).CompareTo(Whole(b));

    /// <summary>0 on the game day of the start.</summary>
    public static int GetNowDays(ScheduleSimple schedule) => Whole(schedule).DaysUntil(SvTime.Now);

    public static int GetTotalDays(ScheduleSimple schedule) => Whole(schedule).DaysUntil(Whole(schedule).EndTime);

    public static bool IsLastDay(ScheduleSimple schedule) => SvTime.IsSameDateToday(Whole(schedule).EndTime);

    public static bool IsOver(ScheduleSimple schedule) => !SvTime.Available(schedule.end_time);

    /// <summary>Those days; null for an event that has none, and before the end of the tutorial.</summary>
    internal static Period? GetBeginnerPeriod(EventBeginnerCache cache)
    {
        var days = Types(cache).Where(type => type.type == EventBeginnerApplyingType.AfterTutorialEnd)
            .Select(type => type.param).DefaultIfEmpty(-1).Max();
        return days < 0 ? null : GetBeginnerPeriod(days);
    }

    /// <summary>So many days from the end of the tutorial; null before it.</summary>
    internal static Period? GetBeginnerPeriod(int days) =>
        DateTimeEx.TryRead(PlayerData.Store?.user_tutorial?.prologue_finish_time, out var start)
            ? new Period(UnixTime.ToUnixTime(start), UnixTime.ToUnixTime(SvTime.Shift(start, TimeSpan.FromDays(days))))
            : null;

    private static Period Whole(ScheduleSimple schedule) => new(schedule.start_time, schedule.end_time);

    private static IEnumerable<EventBeginnerApplyingTypeInfoCache> Types(EventBeginnerCache cache) =>
        (cache.battle_boosts ?? []).Select(boost => boost.type_info)
        .Concat((cache.cut_card_grow_costs ?? []).Select(cost => cost.type_info))
        .Concat((cache.panel_missions ?? []).Select(mission => mission.type_info));
}
