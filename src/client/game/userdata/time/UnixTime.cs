using System;

namespace Paperlight;

/// <summary>Unix seconds to date-times of the device's zone and back. What lies out of range becomes the range's end.</summary>
public static class UnixTime
{
    public static readonly DateTime UnixEpoch = DateTime.UnixEpoch;

    /// <summary>9998-12-31 23:59:59, which leaves room to count on from there.</summary>
    public const long MaxUnixTime = 253370764799;

    /// <summary>0001-01-01 00:00:00.</summary>
    public const long MinUnixTime = -62135596800;

    public static long Now => ToUnixTime(SvTime.Now);

    /// <summary>A time that does not say so is one of the device's zone.</summary>
    public static long ToUnixTime(DateTime t) =>
        Math.Clamp((SvTime.ToUtc(t) - UnixEpoch).Ticks / TimeSpan.TicksPerSecond, MinUnixTime, MaxUnixTime);

    public static DateTime FromUnixTime(long unix_time) => SvTime.FromUtc(Utc(unix_time));

    /// <summary>The wall clock of the server's zone.</summary>
    public static DateTime FromUnixTimeToJapan(long unix_time) => SvTime.Shift(Utc(unix_time), SvTime.ServerOffset);

    /// <summary>A wall-clock time of the server's zone back to UTC.</summary>
    public static DateTime FromJapanToUnixDateTime(DateTime t) => SvTime.Shift(t, -SvTime.ServerOffset);

    public static string AgoTextFromUnixTime(long unix_time) => TimeSpanEx.AgoText(SvTime.Now - FromUnixTime(unix_time));

    private static DateTime Utc(long unix_time) => UnixEpoch.AddSeconds(Math.Clamp(unix_time, MinUnixTime, MaxUnixTime));
}
