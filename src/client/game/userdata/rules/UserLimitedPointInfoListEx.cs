/*
 * Tells how many points of a limited kind are left and how many there can be. GetPointAndPointMax
 * first asks FindPoint for the player's row and, without one, takes the ceiling from the server's
 * constants through FullCount.
 */
using proto;

namespace Paperlight;

/// <summary>The player's limited points by kind.</summary>
public static class UserLimitedPointInfoListEx
{
    private const int StoryOriginalHardModePlayMax = 3;

    /// <summary>Always looks into the player's own list.</summary>
    public static UserLimitedPointInfo? FindPoint(DiffResultDataManagerGen.UserLimitedPointInfoList? list, LimitedPointType type, int id)
    {
        var points = PlayerData.Store?.user_limited_point;
        // The key is type and id together. A missing list gives null and a failed search a
        // negative index; both fail the pattern and end as null.
        return points?.FindIndexByKeys(type, id) is { } place and >= 0 ? points.datas[place] : null;
    }

    /// <summary>What is left of a kind and its ceiling. A kind that was never used is full.</summary>
    public static void GetPointAndPointMax(DiffResultDataManagerGen.UserLimitedPointInfoList? list, LimitedPointType type, int id,
        bool isNow, out int remainPoint, out int pointMax, bool isEvent = false)
    {
        if (FindPoint(list, type, id) is { } info)
        {
            // With isNow the points regained since the last change are counted; otherwise the
            // stored number stands. Extra points come on top and are not capped, so 5 points and 2
            // extra under a ceiling of 5 give 7.
            remainPoint = (isNow ? UserLimitedPointInfoEx.Point(info) : info.point) + info.extra_point;
            pointMax = info.point_max;
            return;
        }
        // Before the player's data has arrived both numbers are 0, which reads as nothing left.
        remainPoint = pointMax = PlayerData.Store?.server_const is { } constants ? FullCount(constants, type, isEvent) : 0;
    }

    /// <summary>
    /// The guarded arm must precede the plain one for the same kind, which would otherwise take
    /// event calls too. For other kinds isEvent changes nothing, and a kind not listed has a
    /// ceiling of 0.
    /// </summary>
    private static int FullCount(ServerConstInfo constants, LimitedPointType type, bool isEvent) => type switch
    {
        LimitedPointType.StoryHardModePlay when isEvent => constants.limited_point_event_story_hard_mode_play_max,
        LimitedPointType.StoryHardModePlay => constants.limited_point_story_hard_mode_play_max,
        LimitedPointType.StoryBookGrowPlay => constants.limited_point_story_book_grow_play_max,
        LimitedPointType.EventBossVeryHardModePlay => constants.limited_point_event_boss_very_hard_mode_play_max,
        LimitedPointType.StoryOriginalHardModePlay => StoryOriginalHardModePlayMax,
        _ => 0,
    };
}
