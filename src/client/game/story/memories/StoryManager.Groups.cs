using System;
using System.Collections.Generic;
using System.Linq;
using cache;
using proto;

namespace Paperlight;

/// <summary>
/// Lists of the groups that the player's stories belong to. The manager has one such list, which is filled anew each time; whoever
/// asks is told at once.
/// </summary>
public partial class StoryManager
{
    public Detail.LargeItems largeItems { get; } = new();

    /// <summary>By their numbers.</summary>
    public void GetLargeItems(int category, Action<Detail.LargeItems>? cb) => FillLarge(
        OwnStories.OfCategory(category).Select(static story => StoryId.LargeId(story.storyid)).Distinct().Order()
            .Select(llll => new Detail.LargeItem(category, llll, true)),
        cb);

    /// <summary>The books in which characters train, by their numbers. Told null when none is out; the list stays as it is then.</summary>
    public void GetGrowLargeItems(Action<Detail.LargeItems?>? cb)
    {
        int[] books =
            [.. StoryBookContainer.instance.Gets(StoryType.Grow, -1, -1, true).Select(static book => StoryId.LargeIdForBookId(book.key))];
        if (books.Length == 0)
            cb?.Invoke(null);
        else
            FillLarge(books.Order().Select(static llll => new Detail.LargeItem((int)StoryType.Grow, llll, true)), cb);
    }

    /// <summary>Events that have something to play: those that run first, then those that are over, then those to come.</summary>
    public void GetEventLargeItems(Action<Detail.LargeItems>? cb, bool is_main_schedule)
    {
        FillLarge(
            (PlayerData.Store?.event_top_cache ?? []).Where(HasGames).DistinctBy(static top => top.event_topid)
                .Where(top => ScheduleSimpleEx.Available(is_main_schedule ? top.main_schedule : top.schedule))
                .OrderBy(GetPhase).ThenBy(static top => top.sort_order).ThenByDescending(static top => top.main_schedule.start_time)
                .ThenBy(static top => top.event_topid)
                .Select(static top => new Detail.LargeItem((int)StoryType.Event, top.event_topid, true)),
            cb);

        static int GetPhase(EventTopCacheInfo top) => SvTime.Available(top.main_schedule.start_time, top.main_schedule.end_time) ? 0
            : SvTime.Available(top.main_schedule.start_time) ? 2 : 1;

        static bool HasGames(EventTopCacheInfo top) => Array.Exists<Array?>(
            [top.stories, top.raids, top.guild_battles, top.worlds, top.recapture_battle, top.arena_classes, top.vote],
            static part => part is { Length: > 0 });
    }

    /// <summary>The characters that the player has, by their numbers or, in the tabs for that, by their names.</summary>
    public void GetCharacterStoryLargeItems(int category, TitleFilter filter, Action<Detail.LargeItems>? cb) =>
        FillByName(category, filter, CardManager.instance.isHaveCharacter, GetCharacterReading, cb);

    /// <summary>The organizations that the side stories are about, sorted in the same way.</summary>
    public void GetSideStoryLargeItems(int category, TitleFilter filter, Action<Detail.LargeItems>? cb) =>
        FillByName(category, filter, static _ => true, GetOrganizationReading, cb);

    /// <summary>The last first. Of all events of guilds of one kind, and of each league, there is one.</summary>
    public void GetEventStoryLargeItems(int category, Action<Detail.LargeItems>? cb)
    {
        var (guilds, leagues) = (0, 0);
        var found = new List<int>();
        foreach (int book in OwnStories.OfCategory(category).Select(static story => StoryId.BookId(story.storyid)))
        {
            if (StoryBookContainer.instance.Get(book) is null)
                continue;
            int guild = StoryUtility.GetGuildRaidBookFlag(book);
            int league = StoryUtility.GetArenaLeagueBookFlag(book);
            if ((guild & guilds) != 0 || (league & leagues) != 0)
                continue;
            (guilds, leagues) = (guilds | guild, leagues | league);
            found.Add(StoryId.LargeIdForBookId(book));
        }

        var items = found.Distinct().Select(llll => new Detail.LargeItem(category, llll, true));
        FillLarge(items.OrderByDescending(static item => item.sortid), cb);
    }

    /// <summary>The place in the list of the group that the story belongs to; -1 for none.</summary>
    public int GetIndexLargeList(int story_id) => Array.FindIndex(largeItems.datas, 0, largeItems.Count,
        item => item.x == StoryId.CategoryId(story_id) && item.llll == StoryId.LargeId(story_id));

    private void FillByName(
        int category, TitleFilter filter, Func<int, bool> isShown, Func<int, string?> getReading, Action<Detail.LargeItems>? cb)
    {
        var items = new List<Detail.LargeItem>();
        var groups = OwnStories.OfCategory(category).GroupBy(static story => StoryId.LargeId(story.storyid));
        foreach (var group in groups.OrderBy(static group => group.Key))
        {
            string? reading = getReading(group.Key);
            var stories = group.Where(story => IsInTab(story, reading, filter)).ToArray();
            if (stories.Length > 0 && isShown(group.Key))
                items.Add(new Detail.LargeItem(category, group.Key, Array.Exists(stories, IsWaiting)) { ruby = reading ?? "" });
        }

        FillLarge(IsByName(filter) ? items.OrderBy(static item => FoldedText.GetSortKey(item.ruby), StringComparer.Ordinal) : items, cb);

        static bool IsWaiting(UserStoryInfo story) => UserStoryInfoEx.IsOpen(story) && !UserStoryInfoEx.IsClear(story);
    }

    private void FillLarge(IEnumerable<Detail.LargeItem> items, Action<Detail.LargeItems>? cb)
    {
        largeItems.SetArray([.. items]);
        cb?.Invoke(largeItems);
    }
}
