/*
 * Writes the times of a schedule as text. Most methods turn the schedule into a Period with Whole
 * and let it choose the template and format the dates; those for a single time format it directly.
 * Patterns are either passed in by the caller or picked from the text table by number.
 */
using System;
using cache;

namespace Paperlight;

/// <summary>How a schedule is written. Formats with a number stand in the text table.</summary>
public static partial class ScheduleSimpleEx
{
    /// <summary>
    /// The format takes the start as {0} and the end as {1}. With "{0} - {1}" and "M/d", May 3 to
    /// May 10 becomes "5/3 - 5/10". A null or empty end format falls back to the start's.
    /// </summary>
    public static string ToString(ScheduleSimple schedule, string format, string datetime_s_format, string? datetime_e_format = null) =>
        Whole(schedule).ToString(format, datetime_s_format, datetime_e_format);

    /// <summary>
    /// Only {0} is supplied, so a format that also names {1} makes string.Format throw.
    /// </summary>
    public static string ToString(long time, string format, string datetime_format) =>
        string.Format(DateTimeEx.CultureInfo, format, DateTimeEx.GetString(UnixTime.FromUnixTime(time), datetime_format));

    public static string ToStartString(ScheduleSimple schedule, string format, string datetime_format) =>
        ToString(schedule.start_time, format, datetime_format);

    public static string ToEndString(ScheduleSimple schedule, string format, string datetime_format) =>
        ToString(schedule.end_time, format, datetime_format);

    /// <summary>
    /// Start and end share the one date format, set into the default template 1.
    /// </summary>
    public static string GetTermString(ScheduleSimple schedule, int format_no) => Whole(schedule).TermString(format_no, format_no);

    /// <summary>
    /// Date format 2 is used with the year, 1 without it.
    /// </summary>
    public static string GetTermString(ScheduleSimple schedule, bool is_year = false) =>
        GetTermString(schedule, Period.DateFormat(is_year));

    /// <summary>
    /// Gives the same text as GetTermString; no time zone is converted here.
    /// </summary>
    public static string GetLocalTermString(ScheduleSimple schedule, bool is_year = false) => GetTermString(schedule, is_year);

    public static string GetEventTermString(ScheduleSimple schedule, bool is_year = false) => Whole(schedule).EventTermString(is_year);

    /// <summary>Only when it begins.</summary>
    public static string GetEventNoticeTermString(ScheduleSimple schedule, bool is_year = false, bool is_color = false) =>
        Whole(schedule).NoticeTermString(is_year, is_color);

    /// <summary>The end never tells its year.</summary>
    public static string GetEndYearOmittedTermString(ScheduleSimple schedule, bool is_year = false) =>
        Whole(schedule).TermString(Period.DateFormat(is_year), Period.DateFormat(isYear: false));
}
