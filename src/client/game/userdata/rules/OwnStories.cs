using System;
using System.Collections.Generic;
using System.Linq;
using proto;

namespace Paperlight;

/// <summary>Finds the player's stories by the numbers in their ids. Without any data there are none.</summary>
public static class OwnStories
{
    private static readonly RowIndex<UserStoryInfo, int> byId = new(static story => story.storyid);

    private static IEnumerable<UserStoryInfo> All => PlayerData.Store?.user_story ?? [];

    /// <summary>The player's record of a story; null for none.</summary>
    public static UserStoryInfo? Find(int id) => byId.Find(PlayerData.Store?.user_story, id);

    public static IEnumerable<UserStoryInfo> OfCategory(int category) => All.Where(story => StoryId.CategoryId(story.storyid) == category);

    public static IEnumerable<UserStoryInfo> OfGroup(int category, int llll) =>
        OfCategory(category).Where(story => StoryId.LargeId(story.storyid) == llll);

    public static bool Exists(Func<UserStoryInfo, bool> isMeant)
    {
        foreach (var story in PlayerData.Store?.user_story ?? [])
        {
            if (isMeant(story))
                return true;
        }

        return false;
    }

    /// <param name="category">The kind of story; 0 for any, as with the other two numbers.</param>
    /// <param name="llll">Its large number.</param>
    /// <param name="mm">Its middle number.</param>
    /// <param name="isStamina">Only stories that cost breath.</param>
    /// <param name="isNotClear">Only stories that are not cleared.</param>
    public static bool Exists(int category, int llll, int mm, bool isStamina, bool isNotClear) => Exists(
        story => IsIn(story.storyid, category, llll, mm)
            && (!isNotClear || !UserStoryInfoEx.IsClear(story)) && (!isStamina || CostsStamina(story)));

    /// <summary>Something that costs breath is not cleared: of a kind of story, else of a series, else of a book, else of all.</summary>
    public static bool IsNotAllClear(bool? isHard, StoryType kind, int series, int book) => Exists(story => (kind, series, book) switch
    {
        ( >= StoryType.Main and <= StoryType.Limit, _, _) => StoryId.GetStoryType(story.storyid) == (int)kind,
        (_, > 0, _) => StoryId.LargeId(story.storyid) == StoryId.LargeIdForSeriesId(series),
        (_, _, > 0) => StoryId.BookId(story.storyid) == book,
        _ => true,
    } && CostsStamina(story) && (isHard is null || StoryId.IsHard(story.storyid) == isHard) && !UserStoryInfoEx.IsClear(story));

    private static bool IsIn(int story, int category, int llll, int mm) =>
        (category <= 0 || StoryId.CategoryId(story) == category) && (llll <= 0 || StoryId.LargeId(story) == llll)
            && (mm <= 0 || StoryId.MiddleId(story) == mm);

    private static bool CostsStamina(UserStoryInfo story) => StoryContainer.instance.Get(story.storyid) is { stamina: > 0 };
}
