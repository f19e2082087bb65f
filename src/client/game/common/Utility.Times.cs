using System;

namespace Paperlight;

/// <summary>Stretches of time as players read them.</summary>
public static partial class Utility
{
    public const int TIME_SEC = 1;
    public const int TIME_MIN = 60 * TIME_SEC;
    public const int TIME_HOUR = 60 * TIME_MIN;
    public const int TIME_DAY = 24 * TIME_HOUR;

    /// <summary>Only the largest part that is not 0.</summary>
    public static string GetRemainTimeText(int d, int h, int m) => (d, h) switch
    {
        ( > 0, _) => Text("remain", 1, d),
        (_, > 0) => Text("remain", 2, h),
        _ => Text("remain", 3, Math.Max(m, 0)),
    };

    public static string GetRemainTimeDHMSText(int d, int h, int m, int s) => Text("remain", 10, d, h, m, s);

    public static string GetRemainTimeHMSText(int h, int m, int s) => Text("remain", 11, h, m, s);

    public static string GetRemainTimeHMText(int h, int m) => Text("remain", 12, h, m);

    public static string GetAgoMText(int m) => Text("ago_time", 1, m);

    public static string GetAgoHText(int h) => Text("ago_time", 2, h);

    public static string GetAgoDText(int d) => Text("ago_time", 3, d);

    /// <summary>How often the game day has changed after one moment and up to the other.</summary>
    public static int GetProgressDay(DateTime s_time, DateTime e_time)
    {
        SvTime.GetLocalDateChangeTime(out int h, out int m);
        long change = new TimeSpan(h, m, 0).Ticks;
        return int.Max(0, Day(e_time) - Day(s_time));

        int Day(DateTime time) => (int)((time.Ticks - change + TimeSpan.TicksPerDay) / TimeSpan.TicksPerDay);
    }

    /// <inheritdoc cref="GetProgressDay(DateTime, DateTime)"/>
    public static int GetProgressDay(long s_time, long e_time) =>
        GetProgressDay(UnixTime.FromUnixTime(s_time), UnixTime.FromUnixTime(e_time));

    /// <summary>A text of the text table with its arguments; empty when there is none.</summary>
    internal static string Text(string key, int number, params ReadOnlySpan<object?> args) =>
        StringContainer.instance == null ? "" : StringContainer.instance.Format(key, number, args);
}
