/*
 * Answers questions about a schedule's times, mostly by building a Period with Whole, so that
 * unset times are treated alike. The checks for what is over ask SvTime directly.
 */
using cache;

namespace Paperlight;

/// <summary>The times of a schedule that has only a start and an end.</summary>
public static partial class ScheduleStartEndSimpleEx
{
    /// <summary>
    /// A side of 0 or below is open: (500, 0) has no end, and (0, 0) is always available.
    /// </summary>
    public static bool Available(long start_time, long end_time) => new Period(start_time, end_time).IsAvailable;

    public static bool Available(ScheduleStartEndSimple schedule) => Whole(schedule).IsAvailable;

    /// <summary>
    /// One time above 0 is enough, so (0, 500) has a period and (0, 0) has none.
    /// </summary>
    public static bool HasPeriod(long start_time, long end_time) => new Period(start_time, end_time).IsSet;

    public static bool HasPeriod(ScheduleStartEndSimple schedule) => Whole(schedule).IsSet;

    /// <summary>
    /// Two schedules that are both unavailable compare as equal, whatever their times.
    /// </summary>
    public static int CompareTo(ScheduleStartEndSimple a, ScheduleStartEndSimple b) => Whole(a).CompareTo(Whole(b));

    /// <summary>0 on the game day of the start.</summary>
    public static int GetNowDays(ScheduleStartEndSimple schedule) => Whole(schedule).DaysUntil(SvTime.Now);

    /// <summary>
    /// Counts changes of game day, so a start and end on the same game day give 0.
    /// </summary>
    public static int GetTotalDays(ScheduleStartEndSimple schedule) => Whole(schedule).DaysUntil(Whole(schedule).EndTime);

    public static bool IsLastDay(ScheduleStartEndSimple schedule) => SvTime.IsSameDateToday(Whole(schedule).EndTime);

    /// <summary>
    /// Passes the raw time on, without Period's rule for unset times.
    /// </summary>
    public static bool IsOver(ScheduleStartEndSimple schedule) => !SvTime.Available(schedule.end_time);

    public static bool IsStartOver(ScheduleStartEndSimple schedule) => !SvTime.Available(schedule.start_time);

    private static Period Whole(ScheduleStartEndSimple schedule) => new(schedule.start_time, schedule.end_time);
}
