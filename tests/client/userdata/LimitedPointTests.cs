/*
 * Checks how limited points refill with time, how an unused kind gets its ceiling, and which item
 * is offered to refill them. DeviceClock replaces the game's clock, so tests move time by
 * assigning Utc instead of waiting. The store is static and must be in place before points are
 * looked up by type; Dispose restores both.
 */
using System;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

public sealed class LimitedPointTests : IDisposable
{
    /// <summary>
    /// The same moment as the device's starting time, so the seconds in a test row count from the
    /// refill that is due at T.
    /// </summary>
    private const uint T = 1_700_000_000;
    private readonly DeviceClock device = new(9, "2023-11-14T22:13:20");

    public LimitedPointTests() => PlayerData.Store = new DiffResultDataManagerGen();

    public void Dispose()
    {
        device.Dispose();
        PlayerData.Store!.Dispose();
        PlayerData.Store = null;
    }

    /// <summary>
    /// Stored are 5 of 10 points, with 300 seconds to a step. One second before T, four more steps
    /// follow the next, hence 1 + 4 * 300 = 1201. Part of an interval counts as well: 150 seconds
    /// after T with steps of 2 gives 5 + 2 + 1 = 8, and 100 seconds into a step of 5 gives 1.67,
    /// rounded down to 1. The huge last row must stop at the ceiling instead of overflowing.
    /// </summary>
    [Theory]
    [InlineData(-1, 1, 5, 1, 1201)]
    [InlineData(0, 1, 6, 300, 1200)]
    [InlineData(299, 1, 6, 1, 901)]
    [InlineData(1200, 1, 10, 0, 0)]
    [InlineData(150, 2, 8, 150, 150)]
    [InlineData(-200, 5, 6, 200, 200)]
    [InlineData(2_000_000_000, 2_000_000_000, 10, 0, 0)]
    public void PointsComeBackStepByStep(int seconds, int step, int point, int remain, int remainFull)
    {
        device.Utc += TimeSpan.FromSeconds(seconds);
        var stamina = new UserLimitedPointInfo
        {
            point = 5,
            point_max = 10,
            point_next_time = T,
            interval_sec = 300,
            interval_point = step,
        };
        Assert.Equal((point, remain, remainFull),
            (UserLimitedPointInfoEx.Point(stamina), UserLimitedPointInfoEx.Remain(stamina), UserLimitedPointInfoEx.RemainFull(stamina)));
    }

    /// <summary>
    /// The clock stands at T. A row above its ceiling keeps its 12 points and waits for nothing. A
    /// next time that has come fills the row to 10, but zero means that no refill is due, though it
    /// too lies in the past.
    /// </summary>
    [Theory]
    [InlineData(12, T + 60, 12, 0)]
    [InlineData(3, T + 60, 3, 60)]
    [InlineData(3, T, 10, 0)]
    [InlineData(3, 0, 3, 0)]
    public void ARowWithoutStepsComesBackWhole(int stored, uint next, int point, int remain)
    {
        var info = new UserLimitedPointInfo { point = stored, point_max = 10, point_next_time = next };
        Assert.Equal((point, remain, remain),
            (UserLimitedPointInfoEx.Point(info), UserLimitedPointInfoEx.Remain(info), UserLimitedPointInfoEx.RemainFull(info)));
    }

    [Fact]
    public void AKindNeverUsedIsFullOnceTheServerToldItsCeiling()
    {
        Assert.Equal((0, 0), PointAndMax(LimitedPointType.StoryOriginalHardModePlay));
        PlayerData.Store!.SetMemberByName("_server_const", new ServerConstInfo { limited_point_story_hard_mode_play_max = 4 });
        Assert.Equal((3, 3), PointAndMax(LimitedPointType.StoryOriginalHardModePlay));
        Assert.Equal((4, 4), PointAndMax(LimitedPointType.StoryHardModePlay));
        PlayerData.Store.user_limited_point.Add(new UserLimitedPointInfo
        {
            type = LimitedPointType.StoryHardModePlay,
            id = 7,
            point = 1,
            extra_point = 2,
            point_max = 4,
            point_next_time = T,
        });
        // The row's next time has come, so its 1 point returns to the full 4, and the 2 extra
        // points go on top without raising the ceiling.
        Assert.Equal((6, 4), PointAndMax(LimitedPointType.StoryHardModePlay));
    }

    [Fact]
    public void TheItemOfferedIsTheFirstPreferredOneThatIsHeld()
    {
        // Item 10 is preferred but has no number held, so 20 is next. Item 30 is plentiful but
        // listed for extra points alone, and must not be offered here.
        PlayerData.Store!.user_item.SetList(
            [new() { uniqid = 1, itemid = 30, num = 99 }, new() { uniqid = 2, itemid = 10 }, new() { uniqid = 3, itemid = 20, num = 1 }]);
        var info = new UserLimitedPointInfo { add_point_itemids = [10, 20], add_extra_point_itemids = [30] };
        Assert.Equal(20, UserLimitedPointInfoEx.AddPointItem(info)!.itemid);
        Assert.Null(UserLimitedPointInfoEx.AddPointItem(new UserLimitedPointInfo()));
    }

    private static (int, int) PointAndMax(LimitedPointType type)
    {
        // With null for the list, the rows come from the player's store. The 7 has to match the id
        // of the row that the test adds.
        UserLimitedPointInfoListEx.GetPointAndPointMax(null, type, 7, true, out var point, out var max);
        return (point, max);
    }
}
