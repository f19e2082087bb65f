using System;
using proto;
using Quarn.Collections;

namespace Paperlight;

/// <summary>Rules over the events that the player's data knows.</summary>
public static partial class EventTopCacheInfoEx
{
    /// <summary>
    /// The highest rank at which a running experience campaign ends and which the player has just passed; -1 for none.
    /// </summary>
    public static int GetEndPLvSupportCampaignRank(List<EventTopCacheInfo>? list, int before_rank, int after_rank)
    {
        var highest = -1;
        foreach (var top in list ?? [])
        {
            if (top.battle_boosts is not [{ target_user_rank: [var target, ..] } boost, ..])
                continue;
            if (boost.event_info.event_type == PyxEventType.BattleBoostExpUser && before_rank <= target && target < after_rank
                && ScheduleSimpleEx.Available(top.main_schedule))
                highest = Math.Max(highest, target);
        }
        return highest;
    }
}
