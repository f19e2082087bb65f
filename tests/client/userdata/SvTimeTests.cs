/*
 * Checks the game's calendar against a device clock that is set to a chosen zone and moment. The
 * constructor puts a store with the hour of the day change into the static PlayerData.Store, which
 * the time functions need, and Dispose takes it away again. Each test then sets a DeviceClock, and
 * some push it one second further to stand on both sides of a limit.
 */
using System;
using System.Linq;
using cache;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

public sealed class SvTimeTests : IDisposable
{
    public SvTimeTests()
    {
        PlayerData.Store = new DiffResultDataManagerGen();
        PlayerData.Store.SetMemberByName("_server_const", new ServerConstInfo { date_change_hour = 4 });
    }

    public void Dispose()
    {
        PlayerData.Store!.Dispose();
        PlayerData.Store = null;
    }

    /// <summary>The day changes at 04:00 in the server's zone, nine hours ahead of UTC.</summary>
    [Theory]
    [InlineData(9, "04:00", "03:59")]
    [InlineData(0, "19:00", "18:59")]
    [InlineData(5.5, "00:30", "00:29")]
    [InlineData(-8, "11:00", "10:59")]
    [InlineData(14, "09:00", "08:59")]
    public void TheGameDayChangesAtOneMomentInEveryZone(double zone, string first, string last)
    {
        // 04:00 at nine hours ahead is 19:00 UTC, so this is one second before the change. In a
        // zone of 5.5 hours the same moment reads 00:30.
        using var device = new DeviceClock(zone, "2024-02-28T18:59:59");
        Assert.Equal(1, SvTime.GetRemainDateChangeTime());
        device.Utc += TimeSpan.FromSeconds(1);
        // At the change itself a whole day remains, told as 24 hours and not as 0.
        Assert.Equal(24 * 60 * 60, SvTime.GetRemainDateChangeTime(out var h, out var m, out var s));
        Assert.Equal((24, 0, 0), (h, m, s));

        var start = SvTime.Now;
        Assert.Equal(first, start.ToString("HH:mm"));
        Assert.Equal(start, SvTime.GetDateStartTime(start));
        // The last second of the game day still belongs to the same start, although the calendar
        // date may have changed on the way.
        Assert.Equal(start, SvTime.GetDateStartTime(start.AddDays(1).AddSeconds(-1)));
        Assert.Equal(start.AddDays(1), SvTime.GetDateEndTime(start));
        Assert.False(SvTime.IsSameDate(start, start.AddSeconds(-1)));
        Assert.True(SvTime.IsSameDate(start, start.AddDays(1).AddMinutes(-1)));
        SvTime.GetLocalDateChange1MinAgoTime(out h, out m);
        Assert.Equal(last, $"{h:00}:{m:00}");
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(-5, 0, true)]
    [InlineData(1000, 0, true)]
    [InlineData(1001, 0, false)]
    [InlineData(0, 1000, false)]
    [InlineData(0, 1001, true)]
    [InlineData(1000, 1001, true)]
    [InlineData(5, long.MaxValue, true)]
    public void APeriodHoldsItsStartAndNotItsEnd(long start, long end, bool isAvailable)
    {
        // The clock stands at second 1000. A start of 1000 has begun, an end of 1000 is over, and
        // an end of 0 means that there is none.
        using var device = new DeviceClock(-3, "1970-01-01T00:16:40");
        Assert.Equal(isAvailable, ScheduleSimpleEx.Available(start, end));
    }

    [Fact]
    public void SchedulesWithoutAnEndStandBehindThoseWithOneAndBeforeTheClosed()
    {
        using var device = new DeviceClock(9, "1970-01-01T00:01:40");
        // Now is second 100, so 50 is closed. The open ones come by their nearest end, 200 before
        // 300, then the one without an end.
        long[] ends = [50, 300, 0, 200];
        var sorted = ends.Select(end => new ScheduleSimple { start_time = 1, end_time = end }).ToList();
        sorted.Sort(ScheduleSimpleEx.CompareTo);
        Assert.Equal([200, 300, 0, 50], sorted.Select(schedule => schedule.end_time));
    }

    [Theory]
    [InlineData(long.MaxValue, 253370764799)]
    [InlineData(long.MinValue, -62135596800)]
    [InlineData(1700000000, 1700000000)]
    public void TimesOutOfRangeBecomeTheLastOnes(long time, long expected)
    {
        using var device = new DeviceClock(0, "2024-01-01T00:00:00");
        // The upper limit is 365 days below the last second that DateTime can hold, the end of the
        // year 9998. The lower one is DateTime.MinValue.
        Assert.Equal(expected, UnixTime.ToUnixTime(UnixTime.FromUnixTime(time)));
        Assert.Equal(253370764799, UnixTime.ToUnixTime(DateTime.MaxValue));
        // Nothing is compared here: the two calls pass when they do not throw at the ends of the
        // range.
        SvTime.GetDateStartTime(DateTime.MinValue);
        SvTime.GetDateEndTime(DateTime.MaxValue);
    }

    [Fact]
    public void ABeginnersEventLastsItsDaysFromTheTutorialsEnd()
    {
        var beginner = new EventBeginnerCache
        {
            panel_missions = [new() { type_info = { param = 3 } }, new() { type_info = { param = 7 } }],
        };
        using var device = new DeviceClock(9, "2024-01-08T02:59:59");
        // There is no tutorial record yet, so the event has not begun.
        Assert.False(ScheduleSimpleEx.Available(beginner));
        // 12:00 at nine hours ahead is 03:00 UTC. The 7 of the missions counts and not the 3, so
        // the event ends on 8 January at 03:00 UTC, one second after the clock's time.
        PlayerData.Store!.SetMemberByName("_user_tutorial", new UserTutorialInfo { prologue_finish_time = "2024-01-01 12:00:00" });
        Assert.True(ScheduleSimpleEx.Available(beginner));
        device.Utc += TimeSpan.FromSeconds(1);
        Assert.False(ScheduleSimpleEx.Available(beginner));
        // Without missions there is no number of days, and the event is not available.
        Assert.False(ScheduleSimpleEx.Available(new EventBeginnerCache()));
    }
}
