using System;
using cache;
using proto;

namespace Paperlight;

/// <summary>
/// Rules over the events that the player's data knows. An event is announced, then open, then its rewards can still be had: its schedule
/// spans all three, its main schedule the one in the middle.
/// </summary>
public static partial class EventTopCacheInfoEx
{
    public static bool IsAvailable(EventTopCacheInfo info) => ScheduleSimpleEx.Available(info.schedule);

    /// <summary>Announced, but not open yet.</summary>
    public static bool IsNotice(EventTopCacheInfo info) =>
        ScheduleSimpleEx.Available(info.schedule.start_time, info.main_schedule.start_time);

    public static bool IsOpen(EventTopCacheInfo info) => ScheduleSimpleEx.Available(info.main_schedule);

    /// <summary>Open, or over while its rewards can still be had.</summary>
    public static bool IsHeld(EventTopCacheInfo info) => ScheduleSimpleEx.Available(info.main_schedule.start_time, info.schedule.end_time);

    /// <summary>Over while its rewards can still be had.</summary>
    public static bool IsAdditional(EventTopCacheInfo info) =>
        ScheduleSimpleEx.Available(info.main_schedule.end_time, info.schedule.end_time);

    /// <summary>Over, for however long.</summary>
    public static bool IsAfter(EventTopCacheInfo info) => ScheduleSimpleEx.Available(info.main_schedule.end_time, 0);

    /// <summary>
    /// When a new player may take part. Null for an event that is not for beginners, and without a tutorial to count from.
    /// </summary>
    public static ScheduleSimple? GetEventBeginnerSchedule(EventTopCacheInfo info)
    {
        if (info.event_beginners is not [var beginner, ..] || ScheduleSimpleEx.GetBeginnerPeriod(beginner) is not { } period)
            return null;
        long start = Math.Max(period.Start, info.schedule.start_time);
        long end = info.schedule.end_time > 0 ? Math.Min(period.End, info.schedule.end_time) : period.End;
        return new ScheduleSimple { start_time = start, end_time = end, open_time = start, close_time = end };
    }

    /// <summary>An event that is several things at once counts as the first of these.</summary>
    public static EventStoryType GetEventStoryType(EventTopCacheInfo? info) => info switch
    {
        null => EventStoryType.None,
        { guild_battles: [{ preliminary: [_, ..] }, ..] } => EventStoryType.GuildPreliminary,
        { guild_battles: [{ guild_battle_type: GuildBattleType.EventRaidLeague }, ..] } => EventStoryType.GuildLeague,
        { guild_battles: [_, ..] } => EventStoryType.GuildRaid,
        { panel_missions: [_, ..] } or { event_beginners: [{ panel_missions: [_, ..] }, ..] } => EventStoryType.PanelMission,
        { raids: [_, ..] } => EventStoryType.Raid,
        { stories: [_, ..] } => EventStoryType.Story,
        { worlds: [_, ..] } => EventStoryType.World,
        {
            guild_encourage: [{ event_info.event_type: PyxEventType.GuildEncourageJoin or PyxEventType.GuildEncourageIncreaseMember },
            ..]
        } =>
            EventStoryType.GuildEncourage,
        { guild_login: [_, ..] } => EventStoryType.GuildLoginBonus,
        { recapture_battle: [_, ..] } => EventStoryType.RecaptureBattle,
        { arena_classes: [_, ..] } => EventStoryType.ArenaLeague,
        { battle_boosts: [{ target_user_rank: [_, ..] }, ..] } => EventStoryType.PLvSupport,
        { vote_category: [_, ..] } => EventStoryType.CharacterAward,
        { quizzes: [_, ..] } => EventStoryType.Quiz,
        { limited_daily_gachas: [_, ..] } => EventStoryType.Roulette,
        _ => EventStoryType.None,
    };

    /// <summary>The pictures of the cards that stand for the event.</summary>
    public static Lenient.EquatableValueList<int> GetEventTopCardImageIDs(EventTopCacheInfo? info)
    {
        var images = new Lenient.EquatableValueList<int>();
        foreach (var story in info?.stories ?? [])
        {
            foreach (int card in story?.top_cardids ?? [])
            {
                if (card != 0)
                    images.Add(CardId.GetImageId(card));
            }
        }

        return images;
    }

    public static bool IsValidStory(EventTopCacheInfo? info) => info is not null
        && (Array.Exists(info.stories ?? [], static story => story?.event_info?.event_type == PyxEventType.Story)
            || Array.Exists(info.story_republishes ?? [], static story => story?.event_info?.event_type == PyxEventType.StoryRepublish));

    /// <summary>The strength that its enemy has left is shown to all.</summary>
    public static bool IsShowEventBossHp(EventTopCacheInfo? info) => info?.bosses is [{ is_not_save_hp: 0 }, ..];

    /// <summary>The campaign for players up to some rank; null for none.</summary>
    public static EventBattleBoostCache? GetTargetUserRankBattleBoostCache(EventTopCacheInfo info) =>
        info.battle_boosts is [{ target_user_rank: [_, ..] } boost, ..] ? boost : null;

    /// <summary>The last rank for which that campaign is; -1 for none.</summary>
    public static int GetTargetUserRankFromBattleBoostCache(EventTopCacheInfo info) =>
        GetTargetUserRankBattleBoostCache(info)?.target_user_rank[0] ?? -1;

    /// <summary>
    /// The highest rank at which a running experience campaign ends and which the player has just passed; -1 for none.
    /// </summary>
    public static int GetEndPLvSupportCampaignRank(Lenient.List<EventTopCacheInfo>? list, int before_rank, int after_rank)
    {
        var highest = -1;
        foreach (var top in list ?? [])
        {
            if (GetTargetUserRankBattleBoostCache(top) is { event_info.event_type: PyxEventType.BattleBoostExpUser } boost
                && boost.target_user_rank[0] is var target && before_rank <= target && target < after_rank
                && ScheduleSimpleEx.Available(top.main_schedule))
                highest = Math.Max(highest, target);
        }
        return highest;
    }
}
