using System;
using cache;
using proto;

namespace Paperlight;

/// <summary>The days of an event and the battles that they bring. Days begin at the server's change hour, and their numbers at 1.</summary>
public static partial class EventTopCacheInfoEx
{
    /// <summary>Which day of the event it is. One that opened before the change hour is on day 0 until then.</summary>
    public static int TodayCount(EventTopCacheInfo info)
    {
        if (info.main_schedule is null)
            return 0;
        var now = SvTime.NowLocal;
        int days = (now.Date - UnixTime.FromUnixTimeToJapan(info.main_schedule.start_time).Date).Days;
        return now.Hour < SvTime.GetDateChangeHour() ? days : days + 1;
    }

    /// <summary>When the guilds fight on a day; today for a day of 0. All times are 0 without such battles.</summary>
    public static ScheduleSimple GetGuildBattleBossSchedule(EventTopCacheInfo info, int day)
    {
        if (info.guild_battles is not [var battle, ..])
            return new ScheduleSimple();
        if (day < 1)
            day = TodayCount(info);
        if (GetLimit(battle, day) is { } limit)
            return new ScheduleSimple { start_time = limit.start_time, end_time = limit.end_time };
        if (info.main_schedule is null)
            return new ScheduleSimple();
        var opening = UnixTime.FromUnixTimeToJapan(info.main_schedule.start_time);
        return new ScheduleSimple
        {
            start_time = day == 1 ? info.main_schedule.start_time : ToUnixTime(ChangeOf(opening, day - 1)),
            end_time = ToUnixTime(ChangeOf(opening, day)),
        };
    }

    /// <summary>The rest of that day, in which the guilds do not fight. All times are 0 on days without one.</summary>
    public static ScheduleSimple GetGuildBattleRestSchedule(EventTopCacheInfo info, int day)
    {
        if (day < 1)
            day = TodayCount(info);
        if (info.guild_battles is not [var battle, ..] || GetLimit(battle, day) is not { } limit)
            return new ScheduleSimple();
        var rest = UnixTime.FromUnixTimeToJapan(limit.end_time).AddMinutes(1);
        return new ScheduleSimple
        {
            start_time = ToUnixTime(rest.Date.AddHours(rest.Hour)),
            end_time = ToUnixTime(ChangeOf(UnixTime.FromUnixTimeToJapan(limit.start_time), 1).AddMinutes(-1)),
        };
    }

    /// <summary>The battles of a league that are on, or come next. Null while the event is not held.</summary>
    /// <param name="info">The event.</param>
    /// <param name="state">What the players do then; none for any.</param>
    /// <param name="is_next_only">Passes over battles that have yet to begin.</param>
    public static EventArenaClassScheduleCache? GetArenaLeagueSchedule(EventTopCacheInfo info, ArenaClassState state, bool is_next_only) =>
        Array.Find(GetArenaLeagueSchedules(info, state), entry => (state, is_next_only) switch
        {
            (_, true) => ScheduleStartEndSimpleEx.Available(entry.schedule) && IsNotOver(entry.schedule),
            (ArenaClassState.None, _) => ScheduleStartEndSimpleEx.Available(entry.schedule),
            _ => ScheduleStartEndSimpleEx.Available(entry.schedule) || IsNotOver(entry.schedule),
        });

    /// <summary>The first battles of a league that have yet to begin.</summary>
    public static EventArenaClassScheduleCache? GetArenaLeagueNextSchedule(EventTopCacheInfo info, ArenaClassState state) =>
        Array.Find(GetArenaLeagueSchedules(info, state), static entry => SvTime.Available(entry.schedule.start_time));

    /// <summary>The battles of a league by their place among those of the same state.</summary>
    public static EventArenaClassScheduleCache? GetArenaLeagueScheduleForIndex(EventTopCacheInfo info, int index, ArenaClassState state) =>
        GetArenaLeagueSchedules(info, state) is var entries && (uint)index < (uint)entries.Length ? entries[index] : null;

    private static EventArenaClassScheduleCache[] GetArenaLeagueSchedules(EventTopCacheInfo info, ArenaClassState state) =>
        info.arena_classes is [{ schedules: { } entries }, ..] && IsHeld(info)
            ? Array.FindAll(entries, entry => state == ArenaClassState.None || entry.state == state)
            : [];

    private static bool IsNotOver(ScheduleStartEndSimple schedule) => SvTime.Now <= UnixTime.FromUnixTime(schedule.end_time);

    private static ScheduleStartEndSimple? GetLimit(EventGuildBattleCache battle, int day) =>
        battle.boss_schedules is { } days && day >= 1 && day <= days.Length && days[day - 1].battle_limit_schedule is [var limit, ..]
            ? limit : null;

    /// <summary>The change of the game day, some days after a time of the server's clock.</summary>
    private static DateTime ChangeOf(DateTime time, int days) => time.Date.AddDays(days).AddHours(SvTime.GetDateChangeHour());

    private static long ToUnixTime(DateTime serverTime) => UnixTime.ToUnixTime(UnixTime.FromJapanToUnixDateTime(serverTime));
}
