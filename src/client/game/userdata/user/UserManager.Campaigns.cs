/*
 * Tells which event bonuses apply at this moment to a part of the game, a book or a story, and how
 * large a discount is. The public queries walk RunningEvents, the stored events whose schedule is
 * open, and read the store and the player's status without changing either. The yes-or-no queries
 * return at the first event that settles the matter, so the order of the stored events can count,
 * while the rate queries add up over the events. Some cases go by an event's first battle boost
 * alone, others search the whole list. Without a store there are no events, and the answers are
 * false or 0.
 */
using System;
using System.Linq;
using cache;
using proto;

namespace Paperlight;

/// <summary>
/// What events change for a while about the game's other parts: more experience, less breath, cheaper growth. Some are for beginners or
/// for players up to some rank. A <c>seriesid</c> is here the large number of its stories, and 0 stands for any book or series.
/// </summary>
public partial class UserManager
{
    /// <summary>Something is better than usual, whatever the player's rank.</summary>
    public bool IsCampaign(ContentType content_type, bool is_hard, int bookid, int seriesid, bool is_extra)
    {
        foreach (var top in RunningEvents())
        {
            if (content_type == ContentType.Trial)
                return false;
            var first = First(top.battle_boosts);
            // The first boost without a rank limit settles event stories here, and later events
            // are not asked. For the types in IsOfOneBook a given book must have a story, and for
            // the free first clear one that is not cleared yet; other types count for any book. A
            // boost with a rank limit falls to the false arm below, because
            // IsTargetUserRankBattleBoostCampaign answers for it.
            if (content_type == ContentType.StoryEvent && first is { story_type: StoryType.Event } ofEvent && !IsForRank(ofEvent))
                return bookid == 0 || !IsOfOneBook(ofEvent)
                    || IsExistEventStory(bookid, GetType(ofEvent) == PyxEventType.BattleBoostFirstClearStaminaZero);
            // Main and original stories search all boosts, while growth stories go by the first.
            // In the main story a boost of type Main fits any book and one from Side to Limit fits
            // none; the rest must name the series or the book. A false here only moves on to the
            // next event.
            bool applies = content_type switch
            {
                ContentType.StoryMain =>
                    Exists(top.battle_boosts, boost => IsHard(boost, is_hard) && !IsForRank(boost) && IsFirstClearOpen(boost, is_hard)
                    && IsForStories(boost, bookid, seriesid)),
                ContentType.StoryGrow => first is { story_type: StoryType.Grow } && !IsForRank(first),
                ContentType.StoryEvent => false,
                ContentType.Quest => top.quest_battle_boosts is [_, ..],
                ContentType.Dungeon => top.dungeon_stage_boosts is [_, ..],
                ContentType.Chara => top.cut_card_grow_costs is [_, ..] || top.event_beginners is [{ cut_card_grow_costs: [_, ..] }, ..],
                ContentType.StoryOriginal =>
                    Exists(top.battle_boosts, boost => boost.story_type == StoryType.Original && IsHard(boost, is_hard)),
                _ => top.battle_boosts is not null || top.dungeon_stage_boosts is not null || top.quest_battle_boosts is not null,
            };
            if (applies)
                return true;
        }

        return false;
    }

    /// <summary>Something is better than usual for players up to some rank, of whom this one is.</summary>
    public bool IsTargetUserRankBattleBoostCampaign(ContentType content_type, bool is_hard, int bookid, int seriesid)
    {
        foreach (var top in RunningEvents())
        {
            if (content_type is ContentType.Trial or ContentType.StoryOriginal)
                return false;
            // Becomes null when the first boost has no rank limit or the player is above it, so
            // the arms below need not check the rank again. The main story does its own check,
            // because it searches all boosts and a later one may fit.
            var first = First(top.battle_boosts) is { } boost && IsForPlayer(boost) ? boost : null;
            if (content_type == ContentType.StoryEvent && first is { story_type: StoryType.Event })
                return IsForEventStory(first, bookid);
            bool applies = content_type switch
            {
                ContentType.StoryMain => Exists(
                    top.battle_boosts, boost => IsHard(boost, is_hard) && IsForPlayer(boost) && IsForStories(boost, bookid, seriesid)),
                ContentType.StoryGrow => first is { story_type: StoryType.Grow },
                ContentType.StoryEvent or ContentType.Quest or ContentType.Dungeon => false,
                _ => first is not null,
            };
            if (applies)
                return true;
        }

        return false;
    }

    /// <summary>By how much the growth of cards is cheaper.</summary>
    public int GetCutCardGrowCostRate(EventCutCardGrowCostType type, bool is_beginner_only)
    {
        int rate = 0;
        // Rates of several events add up. An event whose beginner period is over for this player
        // drops out whole, with the part that is meant for everybody too.
        foreach (var top in RunningEvents().Where(IsForBeginner))
        {
            if (!is_beginner_only)
                rate += (top.cut_card_grow_costs ?? []).Where(IsMeant).Sum(static cost => cost.rate);
            // Only the first beginner entry is read, and each of its costs has days of its own.
            // With 10 for everybody and 20 for beginners the event adds 30, or 20 when
            // is_beginner_only is set.
            if (top.event_beginners is [{ cut_card_grow_costs: { } costs }, ..])
                rate += costs.Where(cost => IsWithinDays(cost.type_info) && IsMeant(cost.data)).Sum(static cost => cost.data.rate);
        }

        return rate;

        // Both the event type and the kind of cost must match; a cost without event_info never
        // does.
        bool IsMeant(EventCutCardGrowCostCache cost) =>
            cost.event_info?.event_type == PyxEventType.CutCardGrowCost && cost.cut_cost_type == type;
    }

    /// <summary>By how much less breath stories take.</summary>
    public int GetCutStaminaRate(ContentType content_type, bool is_hard, int bookid)
    {
        if (content_type is not (ContentType.StoryMain or ContentType.StoryEvent))
            return 0;
        int rate = 0;
        foreach (var top in RunningEvents().Where(IsForBeginner))
        {
            var first = First(top.battle_boosts);
            // A first boost of another type, or of the other difficulty in the main story, rules
            // out the whole event, its beginner boosts included. An event without battle boosts
            // goes on, since its beginner boosts may still count.
            if (first is not null
                && (GetType(first) != PyxEventType.CutStamina || (content_type == ContentType.StoryMain && !IsHard(first, is_hard))))
                continue;
            var beginners = top.event_beginners is [{ battle_boosts: { } boosts }, ..] ? boosts : [];
            var open = beginners.Where(boost => GetType(boost.data) == PyxEventType.CutStamina && IsWithinDays(boost.type_info))
                .Select(static boost => boost.data);
            if (content_type == ContentType.StoryMain)
            {
                // Adds the rate of the first boost only, once, even when it is another boost in
                // the list that names the book.
                if (first is not null && IsForStories(first, top.battle_boosts, bookid))
                    rate += first.rate;
                // The book is looked for in all beginner boosts, also those whose days are over,
                // but only the open ones add their rate. Two open ones of 10 and 20, of which just
                // one names the book, therefore give 30 when neither has a type that decides by
                // itself.
                var all = Array.ConvertAll(beginners, static boost => boost.data);
                rate += open.Where(boost => IsHard(boost, is_hard) && IsForStories(boost, all, bookid)).Sum(static boost => boost.rate);
                continue;
            }

            // The first boost may be null here; the null-conditional test drops it together with
            // boosts for other kinds of story.
            foreach (var boost in open.Prepend(first).Where(static boost => boost?.story_type == StoryType.Event))
            {
                // The test depends on the book alone, so it fails before anything has been added,
                // and returning 0 loses no rate from an earlier event.
                if (bookid != 0 && !IsExistEventStory(bookid, false))
                    return 0;
                rate += boost!.rate;
            }
        }

        return rate;
    }

    /// <summary>The story takes no breath until it has been cleared once.</summary>
    public bool IsStaminaZeroCampaign(ContentType content_type, bool is_hard, int storyid)
    {
        if (content_type is not (ContentType.StoryMain or ContentType.StoryEvent))
            return false;
        // A story without a record counts as not cleared and goes on to the events.
        if (PlayerData.Store?.user_story is { } stories && stories.FindIndexByKeys(storyid) is var place and >= 0
            && UserStoryInfoEx.IsClear(stories.datas[place]))
            return false;
        int book = StoryId.BookId(storyid);
        foreach (var top in RunningEvents())
        {
            // Only the first boost can make an event free of breath; the same type further down
            // the list is passed over.
            if (First(top.battle_boosts) is not { } boost || GetType(boost) != PyxEventType.BattleBoostFirstClearStaminaZero)
                continue;
            // An event story is settled by the first fitting event, whereas a main story that does
            // not fit goes on to the next one.
            if (content_type == ContentType.StoryEvent && boost.story_type == StoryType.Event)
                return book == 0 || IsExistEventStory(book, true);
            if (content_type == ContentType.StoryMain && IsHard(boost, is_hard) && IsForStories(boost, top.battle_boosts, book))
                return true;
        }

        return false;
    }

    /// <summary>
    /// Filtered lazily, so a caller that returns early checks no further schedules.
    /// </summary>
    private static System.Collections.Generic.IEnumerable<EventTopCacheInfo> RunningEvents() =>
        PlayerData.Store?.event_top_cache.Where(static top => ScheduleSimpleEx.Available(top.schedule)) ?? [];

    private static EventBattleBoostCache? First(EventBattleBoostCache[]? boosts) => boosts is [var first, ..] ? first : null;

    private static bool Exists(EventBattleBoostCache[]? boosts, Predicate<EventBattleBoostCache> isMeant) =>
        Array.Exists(boosts ?? [], isMeant);

    /// <summary>
    /// Null when event_info is missing, which equals no event type: such a boost fails each test
    /// for a type and passes each test against one.
    /// </summary>
    private static PyxEventType? GetType(EventBattleBoostCache boost) => boost.event_info?.event_type;

    /// <summary>
    /// The comparison with 1 binds first, so a boost fits exactly one difficulty: 0 fits normal
    /// only, 1 or more hard only.
    /// </summary>
    private static bool IsHard(EventBattleBoostCache boost, bool isHard) => boost.is_hard >= 1 == isHard;

    private static bool IsForRank(EventBattleBoostCache boost) => boost.target_user_rank is [_, ..];

    /// <summary>
    /// The first entry is the highest rank allowed, inclusive: with 30, rank 30 is in and 31 is
    /// out. Without a status the comparison with null is false, so nobody is in.
    /// </summary>
    private bool IsForPlayer(EventBattleBoostCache boost) => boost.target_user_rank is [var last, ..] && status?.rank <= last;

    /// <summary>Events without days for beginners are for everybody.</summary>
    private static bool IsForBeginner(EventTopCacheInfo top) =>
        top.event_beginners is not [var beginner, ..] || ScheduleSimpleEx.Available(beginner);

    private static bool IsWithinDays(EventBeginnerApplyingTypeInfoCache type) =>
        ScheduleSimpleEx.GetBeginnerPeriod(type.param) is { IsAvailable: true };

    /// <summary>What is free for the first time needs something that has not been cleared.</summary>
    private static bool IsFirstClearOpen(EventBattleBoostCache boost, bool isHard) => GetType(
        boost) != PyxEventType.BattleBoostFirstClearStaminaZero
        || OwnStories.IsNotAllClear(isHard, boost.story_type, boost.story_seriesid, boost.story_bookid);

    private static bool IsExistEventStory(int book, bool isNotClear) => OwnStories.Exists(
        (int)StoryType.Event, StoryId.LargeIdForBookId(book), StoryId.MiddleIdForBookId(book), true, isNotClear);

    /// <summary>It counts for the books of the event that have stories.</summary>
    private static bool IsOfOneBook(EventBattleBoostCache boost) => GetType(boost) is PyxEventType.BattleBoostExpUser
        or PyxEventType.BoostFavoriteCharaExpRate or PyxEventType.BattleBoostFirstClearStaminaZero;

    /// <summary>The one for players up to a rank, in a book of an event or in any that is open.</summary>
    private static bool IsForEventStory(EventBattleBoostCache boost, int book)
    {
        // Goes by main_schedule, not by the schedule that RunningEvents checks, so a running event
        // may still be left out here.
        var open = (PlayerData.Store?.event_top_cache ?? []).Where(static top => ScheduleSimpleEx.Available(top.main_schedule));
        if (book == 0)
            return open.Any(static top => OwnStories.Exists((int)StoryType.Event, top.event_topid, 0, true, false));
        if (GetType(boost) != PyxEventType.BattleBoostExpUser)
            return true;
        int id = StoryId.LargeIdForBookId(book);
        // An event that the store does not know passes; a known one must be open. The store cannot
        // be null here, because the caller got its boost from a stored event.
        return IsExistEventStory(book, false)
            && (PlayerData.Store!.event_top_cache.FindIndexByKeys(id) < 0 || open.Any(top => top.event_topid == id));
    }

    /// <summary>For the whole main story, else for a series, else for a book.</summary>
    private static bool IsForStories(
        EventBattleBoostCache boost, int book, int series) => (boost.story_type, boost.story_seriesid, boost.story_bookid) switch
        {
            (StoryType.Main, _, _) => true,
            ( >= StoryType.Side and <= StoryType.Limit, _, _) => false,
            (_, >= 1 and var only, _) => series == 0 || series == StoryId.LargeIdForSeriesId(only),
            (_, _, >= 1 and var only) => (series < 1 || series == StoryId.LargeIdForBookId(only)) && (book == 0 || book == only),
            _ => false,
        };

    /// <summary>For the whole main story, else for a series or a book, which any of the boosts may name.</summary>
    private static bool IsForStories(EventBattleBoostCache boost, EventBattleBoostCache[] all, int book) => boost.story_type switch
    {
        StoryType.Main => true,
        >= StoryType.Side and <= StoryType.Limit => false,
        _ => Array.Exists(all, other => other.story_seriesid >= 1
            ? StoryId.LargeIdForSeriesId(other.story_seriesid) == (book == 0 ? 0 : StoryId.LargeIdForBookId(book))
            : other.story_bookid >= 1 && (book == 0 || book == other.story_bookid)),
    };
}
