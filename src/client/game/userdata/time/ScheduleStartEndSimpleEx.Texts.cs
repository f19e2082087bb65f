/*
 * Writes the start and end of a schedule as text, by turning it into a Period with Whole and
 * leaving templates and date formats to that type. Callers pass their own patterns or choose
 * numbered ones from the text table.
 */
using cache;

namespace Paperlight;

/// <summary>How a schedule is written. Formats with a number stand in the text table.</summary>
public static partial class ScheduleStartEndSimpleEx
{
    /// <summary>
    /// The start fills {0} and the end {1}; without an end format both use the start's.
    /// </summary>
    public static string ToString(ScheduleStartEndSimple schedule, string format, string datetime_s_format,
        string? datetime_e_format = null) =>
        Whole(schedule).ToString(format, datetime_s_format, datetime_e_format);

    public static string GetTermString(ScheduleStartEndSimple schedule, int format_no) => Whole(schedule).TermString(format_no, format_no);

    /// <summary>
    /// Turns the flag into a format number, 2 with the year and 1 without, for the overload above.
    /// </summary>
    public static string GetTermString(ScheduleStartEndSimple schedule, bool is_year = false) =>
        GetTermString(schedule, Period.DateFormat(is_year));

    /// <summary>
    /// An alias of GetTermString that makes no conversion to local time.
    /// </summary>
    public static string GetLocalTermString(ScheduleStartEndSimple schedule, bool is_year = false) => GetTermString(schedule, is_year);

    /// <summary>
    /// Differs from GetTermString in its template, 2 in place of 1.
    /// </summary>
    public static string GetEventTermString(ScheduleStartEndSimple schedule, bool is_year = false) =>
        Whole(schedule).EventTermString(is_year);

    /// <summary>Only when it begins.</summary>
    public static string GetEventNoticeTermString(ScheduleStartEndSimple schedule, bool is_year = false, bool is_color = false) =>
        Whole(schedule).NoticeTermString(is_year, is_color);

    /// <summary>The end never tells its year.</summary>
    public static string GetEndYearOmittedTermString(ScheduleStartEndSimple schedule, bool is_year = false) =>
        Whole(schedule).TermString(Period.DateFormat(is_year), Period.DateFormat(isYear: false));
}
