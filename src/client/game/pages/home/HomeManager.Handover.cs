using System.Collections.Generic;
using cache;
using proto;

namespace Paperlight;

/// <summary>
/// What has happened since the player was last at home. Whoever hears of it puts it here, and the pages that tell of it take it
/// from here.
/// </summary>
public partial class HomeManager
{
    public Quarn.Collections.List<EventData> eventDatas { get; } = new();

    public Quarn.Collections.List<EventTopCacheInfo> eventInformations { get; } = new();

    public Quarn.Collections.List<EventTopCacheInfo> guildCampaignInformations { get; } = new();

    public Quarn.Collections.List<EventTopCacheInfo> plvSupportCampaignInformations { get; } = new();

    public Quarn.Collections.List<EventTopCacheInfo> worldEventRewardInformations { get; } = new();

    public Quarn.Collections.List<GuildCampaignReward> guildCampaignResult { get; } = new();

    public Quarn.Collections.List<GachaPointResetInfo> gachaPointResetInfoList { get; } = new();

    public Quarn.Collections.List<RankingResultInfo> guildBattleTotalRanks { get; } = new();

    public Quarn.Collections.List<RankingResultInfo> guildBattleDailyGuildRanks { get; } = new();

    public Quarn.Collections.List<RankingResultInfo> guildBattleDailyMemberRanks { get; } = new();

    public Quarn.Collections.List<RankingResultInfo> guildTournamentTotalResults { get; } = new();

    public Quarn.Collections.List<EventGuildBattlePreliminaryCeremonyInfo> preliminaryCeremonyInfos { get; } = new();

    public Quarn.Collections.List<EventGuildBattleGroupCeremonyInfo> groupCeremonyInfos { get; } = new();

    public Quarn.Collections.List<EventGuildBattleGroupCeremonyInfo> groupCeremonyInfosForRewards { get; } = new();

    public Quarn.Collections.List<EventGuildBattleLeagueCeremonyInfo> leagueCeremonyInfos { get; } = new();

    /// <summary>How the player did in the league.</summary>
    public Quarn.Collections.List<EventArenaClassCeremonyInfo> arenaLeagueCeremonyInfos { get; } = new();

    public Quarn.Collections.List<EventArenaClassTournamentGroupCeremonyInfo> arenaLeagueTournamentDailyCeremonyInfos { get; } = new();

    public Quarn.Collections.List<EventArenaClassTournamentCeremonyInfo> arenaLeagueTournamentCeremonyInfos { get; } = new();

    public Quarn.Collections.List<RankingResultInfo> arenaLeagueTournamentTotalResults { get; } = new();

    public Quarn.Collections.List<ArenaClassClassResetInfo> arenaClassResetInfo { get; } = new();

    public Quarn.Collections.List<EventVoteCeremonyInfo> voteCeremonyInfos { get; } = new();

    public struct EventData
    {
        public EventTopCacheInfo eventTopInfo;
        public EventCache? eventInfo;
        public ScheduleSimple schedule;
        public bool enable;
        public bool isTrailer;
    }

    public struct GuildCampaignReward
    {
        public PyxEventType event_type;
        public RewardCommon[] rewards;
    }

    /// <summary>Those that are open come first, then those that began first.</summary>
    /// <param name="beginnersFirst">Events for beginners come before all others, as long as the player has not learnt what events are.</param>
    public sealed class EventDataSort(bool beginnersFirst) : IComparer<EventData>
    {
        public int Compare(EventData a, EventData b) => Order(a).CompareTo(Order(b));

        private (bool, bool, long) Order(EventData data) =>
            (beginnersFirst && !IsForBeginners(data.eventTopInfo), !ScheduleSimpleEx.Available(data.schedule), data.schedule.start_time);

        private static bool IsForBeginners(EventTopCacheInfo top) =>
            top.event_beginners is [{ panel_missions: [_, ..] } or { battle_boosts: [_, ..] } or { cut_card_grow_costs: [_, ..] }, ..]
            || top.panel_missions is [_, ..] || top.quizzes is [_, ..];
    }
}
