using System;

namespace Paperlight;

/// <summary>How long ago something was, and how long it still lasts.</summary>
public static class TimeSpanEx
{
    /// <summary>In whole days, else whole hours, else whole minutes.</summary>
    public static string AgoText(TimeSpan span)
    {
        if (span.TotalDays >= 1)
            return Utility.GetAgoDText((int)span.TotalDays);
        return span.TotalHours >= 1 ? Utility.GetAgoHText((int)span.TotalHours) : Utility.GetAgoMText((int)span.TotalMinutes);
    }

    public static string RemainText(TimeSpan span) => Utility.GetRemainTimeText(span.Days, span.Hours, span.Minutes);

    public static string RemainTimeDHMSText(TimeSpan span) =>
        Utility.GetRemainTimeDHMSText(span.Days, span.Hours, span.Minutes, span.Seconds);

    /// <summary>Days count as 24 hours each.</summary>
    public static string RemainTimeHMSText(TimeSpan span) =>
        Utility.GetRemainTimeHMSText(span.Hours + 24 * span.Days, span.Minutes, span.Seconds);

    /// <summary>Leaves the days out.</summary>
    public static string RemainTimeHMText(TimeSpan span) => Utility.GetRemainTimeHMText(span.Hours, span.Minutes);
}
