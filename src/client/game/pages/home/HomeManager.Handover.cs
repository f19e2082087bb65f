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
    public Lenient.List<EventData> eventDatas { get; } = new();

    public Lenient.List<EventTopCacheInfo> eventInformations { get; } = new();

    public Lenient.List<EventTopCacheInfo> guildCampaignInformations { get; } = new();

    public Lenient.List<EventTopCacheInfo> plvSupportCampaignInformations { get; } = new();

    public Lenient.List<EventTopCacheInfo> worldEventRewardInformations { get; } = new();

    public Lenient.List<GuildCampaignReward> guildCampaignResult { get; } = new();

    public Lenient.List<GachaPointResetInfo> gachaPointResetInfoList { get; } = new();

    public Lenient.List<RankingResultInfo> guildBattleTotalRanks { get; } = new();

    public Lenient.List<RankingResultInfo> guildBattleDailyGuildRanks { get; } = new();

    public Lenient.List<RankingResultInfo> guildBattleDailyMemberRanks { get; } = new();

    public Lenient.List<RankingResultInfo> guildTournamentTotalResults { get; } = new();

    public Lenient.List<EventGuildBattlePreliminaryCeremonyInfo> preliminaryCeremonyInfos { get; } = new();

    public Lenient.List<EventGuildBattleGroupCeremonyInfo> groupCeremonyInfos { get; } = new();

    public Lenient.List<EventGuildBattleGroupCeremonyInfo> groupCeremonyInfosForRewards { get; } = new();

    public Lenient.List<EventGuildBattleLeagueCeremonyInfo> leagueCeremonyInfos { get; } = new();

    /// <summary>How the player did in the league.</summary>
    public Lenient.List<EventArenaClassCeremonyInfo> arenaLeagueCeremonyInfos { get; } = new();

    public Lenient.List<EventArenaClassTournamentGroupCeremonyInfo> arenaLeagueTournamentDailyCeremonyInfos { get; } = new();

    public Lenient.List<EventArenaClassTournamentCeremonyInfo> arenaLeagueTournamentCeremonyInfos { get; } = new();

    public Lenient.List<RankingResultInfo> arenaLeagueTournamentTotalResults { get; } = new();

    public Lenient.List<ArenaClassClassResetInfo> arenaClassResetInfo { get; } = new();

    public Lenient.List<EventVoteCeremonyInfo> voteCeremonyInfos { get; } = new();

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
    /// <param name="beginnersFirst">Events for beginners come before all others, as long as the player has not learnt what events
    /// are.</param>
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
