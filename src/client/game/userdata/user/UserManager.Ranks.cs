using System;

namespace Paperlight;

/// <summary>The player's rank, the way to the next one, and how a new one is shown.</summary>
public partial class UserManager
{
    /// <summary>The stamina that comes back by itself at the player's rank.</summary>
    public int GetMaxStamina() => RankRow(status?.rank)?.maxStamina ?? 0;

    /// <summary>From 0 at the beginning of the rank to 1 at the next; 1 when there is no next.</summary>
    public float ExpRate()
    {
        if (status is null || RankRow(status.rank) is not { } current || RankRow(status.rank + 1) is not { } next)
            return 1f;
        return (float)(status.total_exp - current.totalExp) / (next.totalExp - current.totalExp);
    }

    /// <summary>The rank that much experience reaches; null below the first.</summary>
    public UserRankContainer.Item? GetUserRank(int exp)
    {
        UserRankContainer.Item? reached = null;
        foreach (var rank in UserRankContainer.instance.Rows())
        {
            if (rank.totalExp > exp)
                break;
            reached = rank;
        }
        return reached;
    }

    /// <summary>Shows a rank reached since the last time, and that a campaign has ended with it.</summary>
    public void ShowRankup(Action? cb)
    {
        if (rankup is not { } rank)
        {
            cb?.Invoke();
            return;
        }
        GameScreens.Current.Message("CommonLevelUp", "", () =>
        {
            var target = EventTopCacheInfoEx.GetEndPLvSupportCampaignRank(PlayerData.Store?.event_top_cache, beforeRank, rank);
            if (target < 0)
                Finish();
            else
                GameScreens.Current.Message("CommonCampaignInfomation", Utility.Text("plv_support_campaign", 2, rank, target), Finish);
        });

        void Finish()
        {
            rankup = null;
            cb?.Invoke();
        }
    }

    private static UserRankContainer.Item? RankRow(int? rank) =>
        rank is { } key ? UserRankContainer.instance.Get(key) : null;
}
