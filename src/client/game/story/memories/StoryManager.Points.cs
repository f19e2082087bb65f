using Engine;
using proto;

namespace Paperlight;

/// <summary>The points that original stories cost.</summary>
public partial class StoryManager
{
    public const string SHOW_ORIGINAL_STORY_POINT_NOTICE_FLAG = "ShowOriginalStoryPointNoticeFlag";

    /// <summary>The fewest that the player has had since the start; -1 before they change.</summary>
    public int beforeStoryOriginalPoint { get; set; } = -1;

    /// <summary>How often the player can play for so many points; for a negative number, for those held now.</summary>
    public int GetStoryOriginalPlayPoint(int points = -1)
    {
        int cost = PlayerData.Store?.server_const?.story_original_challenge_point_need_stamina ?? 0;
        return cost > 0 ? (points < 0 ? GetStoryOriginalStamina() : points) / cost : 0;
    }

    public int GetStoryOriginalStamina() =>
        UserLimitedPointInfoListEx.FindPoint(null, LimitedPointType.StoryOriginalChallengePoint, 0)?.point ?? 0;

    /// <summary>Called while the store still holds the old row. When the player can play more often, the next visit says so.</summary>
    public virtual void OnUpdateUserLimitedPointInfoList(UserLimitedPointInfo data, UserLimitedPointInfo modify)
    {
        if (data.type != LimitedPointType.StoryOriginalChallengePoint)
            return;
        beforeStoryOriginalPoint = int.Min(beforeStoryOriginalPoint < 0 ? data.point : beforeStoryOriginalPoint, modify.point);
        if (GetStoryOriginalPlayPoint(modify.point) > GetStoryOriginalPlayPoint(data.point))
            Preferences.Set(SHOW_ORIGINAL_STORY_POINT_NOTICE_FLAG, 1);
    }
}
