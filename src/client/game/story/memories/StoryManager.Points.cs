using System;
using System.Globalization;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The points that original stories cost.</summary>
public partial class StoryManager
{
    public const string SHOW_ORIGINAL_STORY_POINT_NOTICE_FLAG = "ShowOriginalStoryPointNoticeFlag";
    public const string SHOW_ORIGINAL_STORY_POINT_NOTICE_TIME = "ShowOriginalStoryPointNoticeTime";

    /// <summary>The fewest that the player has had since the start; -1 before they change.</summary>
    public int beforeStoryOriginalPoint { get; set; } = -1;

    private static UserLimitedPointInfo? OriginalPoints =>
        UserLimitedPointInfoListEx.FindPoint(null, LimitedPointType.StoryOriginalChallengePoint, 0);

    /// <summary>How often the player can play for so many points; for a negative number, for those held now.</summary>
    public int GetStoryOriginalPlayPoint(int points = -1)
    {
        int cost = PlayerData.Store?.server_const?.story_original_challenge_point_need_stamina ?? 0;
        return cost > 0 ? (points < 0 ? GetStoryOriginalStamina() : points) / cost : 0;
    }

    public int GetStoryOriginalStamina() => OriginalPoints?.point ?? 0;

    /// <summary>What one play takes.</summary>
    public int GetStoryOriginalNeedPoint(bool is_hard) => PlayerData.Store?.server_const is not { } costs ? 0
        : is_hard ? costs.story_original_need_challenge_point_hard : costs.story_original_need_challenge_point_normal;

    public void GetStoryOriginalHardPlayCountRemain(int story_id, out int remain, out int max) =>
        UserLimitedPointInfoListEx.GetPointAndPointMax(
            null, LimitedPointType.StoryOriginalHardModePlay, story_id, true, out remain, out max);

    /// <summary>In words, how long it is until the points are whole again.</summary>
    public string GetStoryOriginalPointResetRemain()
    {
        if (OriginalPoints is not { } points)
            return Utility.Text("story_original_reset_remain", 2);
        long seconds = long.Max(points.point_next_time - UnixTime.Now, 0);
        return Utility.Text("story_original_reset_remain", 1, seconds / 3600, seconds / 60 % 60, seconds % 60);
    }

    /// <summary>Called while the store still holds the old row. When the player can play more often, the next visit says so.</summary>
    public virtual void OnUpdateUserLimitedPointInfoList(UserLimitedPointInfo data, UserLimitedPointInfo modify)
    {
        if (data.type != LimitedPointType.StoryOriginalChallengePoint)
            return;
        beforeStoryOriginalPoint = int.Min(beforeStoryOriginalPoint < 0 ? data.point : beforeStoryOriginalPoint, modify.point);
        if (GetStoryOriginalPlayPoint(modify.point) > GetStoryOriginalPlayPoint(data.point))
            Preferences.Set(SHOW_ORIGINAL_STORY_POINT_NOTICE_FLAG, 1);
    }

    public bool IsShowStoryOriginalChallengePointNotice() =>
        beforeStoryOriginalPoint >= 0 && GetStoryOriginalPlayPoint(beforeStoryOriginalPoint) < GetStoryOriginalPlayPoint();

    /// <summary>Says that the player can play more often, at most once a day.</summary>
    /// <param name="cb">Told what closed the notice; null when there was none.</param>
    public void ShowOriginalStoryPointNotice(Action<PageEvent?>? cb)
    {
        bool isDue = Preferences.GetInt(SHOW_ORIGINAL_STORY_POINT_NOTICE_FLAG) > 0;
        if (isDue)
            Preferences.Set(SHOW_ORIGINAL_STORY_POINT_NOTICE_FLAG, 0);
        if (!isDue || SvTime.IsSameDateToday(ReadNoticeTime()))
        {
            cb?.Invoke(null);
            return;
        }

        Preferences.Set(SHOW_ORIGINAL_STORY_POINT_NOTICE_TIME, SvTime.Now.Ticks.ToString(CultureInfo.InvariantCulture));
        PageManager.instance.OpenSystemPage("SystemStoryOriginalPointNotice", ev => cb?.Invoke(ev), "");
    }

    private static DateTime ReadNoticeTime()
    {
        string stored = Preferences.GetText(SHOW_ORIGINAL_STORY_POINT_NOTICE_TIME);
        return long.TryParse(stored, NumberStyles.None, CultureInfo.InvariantCulture, out long ticks) && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime(ticks)
            : default;
    }
}
