using System;
using System.Collections.Generic;
using System.Linq;
using proto;

namespace Paperlight;

/// <summary>Lists of the chapters of a group and of the stories of a chapter, filled like those of groups; the last comes first.</summary>
public partial class StoryManager
{
    private const int LastChapter = 98;

    /// <summary>The middle number that stands for a chapter to come. Neither it nor the one before it is a chapter.</summary>
    private const int ComingSoon = 99;

    public Detail.MiddleItems middleItems { get; } = new();

    public Detail.SmallItems smallItems { get; } = new();

    /// <summary>A hard story is selected.</summary>
    public bool isHard => selectStoryId > 0 && StoryUtility.IsHard(selectStoryId);

    /// <summary>The story selected in the lists; 0 for none.</summary>
    public int selectStoryId { get; set; }

    private static bool IsPrologue => TutorialManager.isValid && TutorialManager.instance.isPrologue;

    /// <param name="category">The kind of story.</param>
    /// <param name="llll">The large number.</param>
    /// <param name="is_hard">What the entries count.</param>
    /// <param name="cb">Told at once.</param>
    /// <param name="is_coming_soon">Of the main and the original stories, one that is to come is shown after all are read.</param>
    /// <param name="types">See <see cref="TypeFilter"/>.</param>
    /// <param name="states">See <see cref="StateFilter"/>.</param>
    public void GetMiddleItems(
        int category, int llll, bool is_hard, Action<Detail.MiddleItems>? cb, bool is_coming_soon = false, int types = 0, int states = 0)
    {
        if (IsPrologue)
        {
            int story = OutGameSettings.instance.tutorial.StoryId;
            middleItems.SetArray([new(StoryId.CategoryId(story), StoryId.LargeId(story), StoryId.MiddleId(story), false)]);
        }
        else
        {
            int[] chapters = [.. OwnStories.OfGroup(category, llll)
                .Where(story => !IsTypeFilter(story.storyid, types) && !IsStateFilter(story, states))
                .Select(static story => StoryId.MiddleId(story.storyid)).Distinct().Where(static mm => mm < LastChapter)];
            var items = chapters.Order().Reverse().Select(mm => new Detail.MiddleItem(category, llll, mm, is_hard));
            if (is_coming_soon && chapters.Length > 0 && IsToBeContinued(StoryId.CreateStoryId(category, llll, chapters[0], 1)))
                items = items.Prepend(new Detail.MiddleItem(category, llll, ComingSoon, is_hard) { isComingSoon = true });
            middleItems.SetArray([.. items]);
        }

        cb?.Invoke(middleItems);
    }

    /// <summary>The stories of a chapter that are not hard. The events of a guild go on through all chapters from the given one.</summary>
    public void GetSmallItems(int category, int llll, int mm, Action<Detail.SmallItems>? cb, int types = 0, int states = 0)
    {
        if (IsPrologue)
        {
            FillSmall([new UserStoryInfo { storyid = OutGameSettings.instance.tutorial.StoryId }], cb);
            return;
        }

        int guild = category == (int)StoryType.Event ? StoryUtility.GetGuildRaidBookFlag(StoryId.BookId(category, llll, 0)) : 0;
        FillSmall(OwnStories.OfGroup(category, llll).Where(story => IsInChapter(story.storyid) && !StoryUtility.IsHard(story.storyid)
            && !IsTypeFilter(story.storyid, types) && !IsStateFilter(story, states)), cb);

        bool IsInChapter(int id) => StoryId.MiddleId(id) == mm
            || (StoryId.MiddleId(id) > mm && (guild & StoryUtility.GetGuildRaidBookFlag(StoryId.BookId(id))) != 0);
    }

    public void GetHardSmallItems(int category, int llll, int mm, Action<Detail.SmallItems>? cb) => FillSmall(
        OwnStories.OfGroup(category, llll).Where(story => StoryId.MiddleId(story.storyid) == mm && StoryUtility.IsHard(story.storyid)), cb);

    public void GetEventSmallItems(int llll, int mm, bool is_hard, Action<Detail.SmallItems>? cb) => FillSmall(
        OwnStories.OfGroup((int)StoryType.Event, llll)
            .Where(story => StoryId.MiddleId(story.storyid) == mm && StoryUtility.IsHard(story.storyid) == is_hard),
        cb);

    /// <summary>The place in the list of the chapter that the story belongs to; -1 for none.</summary>
    public int GetIndexMiddleList(int story_id) => Array.FindIndex(middleItems.datas, 0, middleItems.Count,
        item => StoryId.BookId(item.x, item.llll, item.mm) == StoryId.BookId(story_id));

    /// <summary>The place in the list of the story; -1 for none.</summary>
    public int GetIndexSmallList(int story_id) =>
        Array.FindIndex(smallItems.datas, 0, smallItems.Count, story => story.storyid == story_id);

    /// <summary>The player has cleared all that is out of the chapter, or of all chapters of the group, but for hard stories.</summary>
    public bool IsAllClearStory(int story_id, bool is_large)
    {
        var (category, llll, mm) = (StoryId.CategoryId(story_id), StoryId.LargeId(story_id), is_large ? -1 : StoryId.MiddleId(story_id));
        StoryUtility.GetStoryNum(category, llll, mm, 0, out int total, out _, out int clear, out _);
        return clear >= total;
    }

    /// <summary>The player has begun the series, or may.</summary>
    public bool IsUnlockSeries(int series) =>
        OwnStories.Find(StoryId.CreateSeriesTopStoryId(series)) is { } story && UserStoryInfoEx.IsOpen(story);

    private bool IsToBeContinued(int story) => (StoryType)StoryId.CategoryId(story) is StoryType.Main or StoryType.Original
        && StoryBookContainer.instance.Get(StoryId.BookId(story)) is { EndFlag: 0 } && IsAllClearStory(story, true);

    private void FillSmall(IEnumerable<UserStoryInfo> stories, Action<Detail.SmallItems>? cb)
    {
        smallItems.SetArray([.. stories.OrderByDescending(static story => story.storyid)]);
        cb?.Invoke(smallItems);
    }
}
