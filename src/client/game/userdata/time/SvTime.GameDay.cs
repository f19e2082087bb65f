using System;

namespace Paperlight;

/// <summary>The game day: it begins at the server's change hour, wherever the device is.</summary>
public static partial class SvTime
{
    private const int MinutesPerHour = 60;
    private const int MinutesPerDay = 24 * MinutesPerHour;

    /// <summary>Hour of the server's zone.</summary>
    public static int GetDateChangeHour() => PlayerData.Store?.server_const?.date_change_hour ?? ServerZone.DateChangeHour;

    /// <summary>Minutes that the device's clock is ahead of the server's zone.</summary>
    public static int GetLocalTimeDiff() =>
        (int)(Device.LocalTimeZone.GetUtcOffset(Device.GetUtcNow()) - ServerOffset).TotalMinutes;

    public static int GetLocalTimeDiff(out int h, out int m) => Split(GetLocalTimeDiff(), out h, out m);

    /// <summary>Minute of the device's day at which the game day changes.</summary>
    public static int GetLocalDateChangeTime() => MinuteOfDay(GetDateChangeHour() * MinutesPerHour + GetLocalTimeDiff());

    public static int GetLocalDateChangeTime(out int h, out int m) => Split(GetLocalDateChangeTime(), out h, out m);

    public static int GetLocalDateChange1MinAgoTime(out int h, out int m) =>
        Split(MinuteOfDay(GetLocalDateChangeTime() - 1), out h, out m);

    public static bool IsSameDate(DateTime time1, DateTime time2) => GetDateStartTime(time1) == GetDateStartTime(time2);

    public static bool IsSameDateToday(DateTime time) => IsSameDate(Now, time);

    public static DateTime GetDateStartTime(DateTime time)
    {
        var change = TimeSpan.FromMinutes(GetLocalDateChangeTime());
        return Shift(Shift(time, -change).Date, change);
    }

    public static DateTime GetDateEndTime(DateTime time) => GetDateStartTime(Shift(time, TimeSpan.FromDays(1)));

    /// <summary>A wall-clock time of the server's zone on the device's clock.</summary>
    public static DateTime ToLocalTime(DateTime time) => Shift(time, TimeSpan.FromMinutes(GetLocalTimeDiff()));

    /// <summary>Seconds until the next game day.</summary>
    public static int GetRemainDateChangeTime()
    {
        var now = NowLocal;
        var change = now.Date.AddHours(GetDateChangeHour());
        if (now >= change)
            change = change.AddDays(1);
        return (int)(change - now).TotalSeconds;
    }

    public static int GetRemainDateChangeTime(out int h, out int m, out int s)
    {
        var seconds = GetRemainDateChangeTime();
        var left = TimeSpan.FromSeconds(seconds);
        (h, m, s) = ((int)left.TotalHours, left.Minutes, left.Seconds);
        return seconds;
    }

    private static int MinuteOfDay(int minutes) => (minutes % MinutesPerDay + MinutesPerDay) % MinutesPerDay;

    private static int Split(int minutes, out int h, out int m)
    {
        (h, m) = Math.DivRem(minutes, MinutesPerHour);
        return minutes;
    }
}
