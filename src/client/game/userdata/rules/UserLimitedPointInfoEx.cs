using System;
using proto;

namespace Paperlight;

/// <summary>
/// A point that comes back by itself: the row tells what it was at the last change, and the clock tells the rest. A row
/// without an interval comes back whole.
/// </summary>
public static class UserLimitedPointInfoEx
{
    public static bool Executable(UserLimitedPointInfo info) => (long)info.point + info.extra_point > 0;

    /// <summary>The points of this moment. Part of an interval already gives its share when a step is worth several points.</summary>
    public static int Point(UserLimitedPointInfo info)
    {
        if (info.point >= info.point_max || info.point_next_time == 0)
            return info.point;
        if (!HasSteps(info))
            return UnixTime.Now >= info.point_next_time ? info.point_max : info.point;
        var gained = (long)((double)Math.Max(Elapsed(info), 0) / info.interval_sec * info.interval_point);
        return (int)Math.Min(info.point + gained, info.point_max);
    }

    /// <summary>Seconds until the next step; 0 when none is due.</summary>
    public static int Remain(UserLimitedPointInfo info)
    {
        if (info.point_next_time == 0 || Point(info) >= info.point_max)
            return 0;
        return Seconds(HasSteps(info)
            ? info.interval_sec - Elapsed(info) % info.interval_sec
            : info.point_next_time - UnixTime.Now);
    }

    /// <summary>Seconds until nothing is missing.</summary>
    public static int RemainFull(UserLimitedPointInfo info)
    {
        long next = Remain(info);
        var missing = (long)info.point_max - Point(info);
        if (!HasSteps(info) || missing <= info.interval_point)
            return (int)next;
        var steps = (missing + info.interval_point - 1) / info.interval_point;
        return Seconds(next + info.interval_sec * (steps - 1));
    }

    /// <summary>The item that the player would use first to get points back, or null.</summary>
    public static UserItemInfo? AddPointItem(UserLimitedPointInfo info)
    {
        int[] preferred = [.. info.add_point_itemids ?? [], .. info.add_extra_point_itemids ?? []];
        foreach (var itemid in preferred)
        {
            foreach (var item in PlayerData.Store?.user_item ?? [])
            {
                if (item.itemid == itemid && item.num > 0)
                    return item;
            }
        }
        return null;
    }

    private static bool HasSteps(UserLimitedPointInfo info) => info.interval_point != 0 && info.interval_sec != 0;

    /// <summary>Seconds since one interval before the next step was due.</summary>
    private static long Elapsed(UserLimitedPointInfo info) => UnixTime.Now - info.point_next_time + info.interval_sec;

    private static int Seconds(long seconds) => (int)Math.Clamp(seconds, int.MinValue, int.MaxValue);
}
