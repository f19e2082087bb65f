using System;
using proto;

namespace Paperlight;

/// <summary>
/// The server's clock, which is the device's own, set anew by every reply. Times are those of the device's zone unless a
/// name says otherwise.
/// </summary>
public static partial class SvTime
{
    private static DateTime svTime;
    private static DateTime localTime;
    private static double localRealTime;

    public static DateTime Now => svTime + (DeviceNow - localTime);

    /// <summary>The wall clock of the server's zone.</summary>
    public static DateTime NowLocal => Shift(ToUtc(Now), ServerOffset);

    /// <summary>Does not follow when the player changes the device's date after the last reply.</summary>
    public static DateTime NowReal => svTime.AddSeconds(Math.Truncate(Engine.Time.Realtime - localRealTime));

    /// <summary>The device's clock and zone.</summary>
    internal static TimeProvider Device { get; set; } = TimeProvider.System;

    internal static TimeSpan ServerOffset => TimeSpan.FromHours(ServerZone.UtcOffsetHours);

    private static DateTime DeviceNow => FromUtc(Device.GetUtcNow().UtcDateTime);

    /// <summary>From here on every reply sets the clock.</summary>
    public static void Init()
    {
        SocialsvProtoGen.onCommonResultRecvCall -= onCommonResultRecvCall;
        SocialsvProtoGen.onCommonResultRecvCall += onCommonResultRecvCall;
    }

    public static void onCommonResultRecvCall(CommonResultReceiveData? data)
    {
        if (data is not null)
            Setup(data.server_time);
    }

    /// <summary>The server's own time does not count: the device keeps the time.</summary>
    public static void Setup(long sv_time)
    {
        svTime = localTime = DeviceNow;
        localRealTime = Engine.Time.Realtime;
    }

    public static bool Available(long end) => Available(UnixTime.FromUnixTime(end));

    public static bool Available(DateTime end) => end > Now;

    public static bool AvailableReal(long end) => UnixTime.FromUnixTime(end) > NowReal;

    /// <summary>Open from the start up to the second before the end.</summary>
    public static bool Available(long start, long end) => Available(UnixTime.FromUnixTime(start), UnixTime.FromUnixTime(end));

    public static bool Available(DateTime start, DateTime end) => IsWithin(Now, start, end);

    public static bool AvailableReal(long start, long end) =>
        IsWithin(NowReal, UnixTime.FromUnixTime(start), UnixTime.FromUnixTime(end));

    /// <summary>The time left, negative once passed; true while there is some.</summary>
    public static bool Remain(long end, out TimeSpan remain)
    {
        remain = UnixTime.FromUnixTime(end) - Now;
        return Available(end);
    }

    /// <inheritdoc cref="Remain"/>
    public static bool RemainReal(long end, out TimeSpan remain)
    {
        remain = UnixTime.FromUnixTime(end) - NowReal;
        return AvailableReal(end);
    }

    internal static DateTime ToUtc(DateTime time) =>
        time.Kind == DateTimeKind.Utc ? time : Shift(time, -Device.LocalTimeZone.GetUtcOffset(Unspecified(time)));

    internal static DateTime FromUtc(DateTime time) => Unspecified(TimeZoneInfo.ConvertTimeFromUtc(time, Device.LocalTimeZone));

    /// <summary>Stops at the first and the last time there is.</summary>
    internal static DateTime Shift(DateTime time, TimeSpan by) =>
        new(Math.Clamp(time.Ticks + by.Ticks, DateTime.MinValue.Ticks, DateTime.MaxValue.Ticks), time.Kind);

    private static DateTime Unspecified(DateTime time) => DateTime.SpecifyKind(time, DateTimeKind.Unspecified);

    private static bool IsWithin(DateTime now, DateTime start, DateTime end) => now >= start && end > now;
}
