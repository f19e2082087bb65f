using System;
using System.Collections.Generic;

namespace Paperlight;

/// <summary>Selects stories by the numbers in their ids. A negative number means any.</summary>
public static class StoryContainerEx
{
    /// <summary>The row of a story; null also while there is no table.</summary>
    public static StoryContainer.Item? Find(int story_id) => StoryContainer.instance.Get(story_id);

    /// <param name="self">The table.</param>
    /// <param name="x">The category. If negative, the numbers after it do not count either.</param>
    /// <param name="llll">The large number.</param>
    /// <param name="mm">The middle number.</param>
    /// <param name="hard">0 for those that are not hard, above 0 for hard ones.</param>
    /// <param name="is_schedule">Only stories whose book is out.</param>
    public static StoryContainer.Item[] Gets(this StoryContainer? self, int x, int llll, int mm, int hard, bool is_schedule)
    {
        var rows = self.Rows();
        if (x < 0)
            return Array.FindAll(rows, story => IsSchedule(story.key, is_schedule));

        // Rows ascend by their ids, so that those of a chapter stand together.
        int chapter = llll < 0 ? -1 : mm;
        int first = StoryId.CreateStoryId(x, int.Max(llll, 0), int.Max(chapter, 0), 0);
        var found = new List<StoryContainer.Item>();
        for (int i = FindPlace(rows, first); i < rows.Length; i++)
        {
            var story = rows[i];
            if (!IsCategory(story.key, x) || !IsLarge(story.key, llll) || !IsMiddle(story.key, chapter))
                break;
            if (IsMiddle(story.key, mm) && IsHard(story.key, hard) && IsSchedule(story.key, is_schedule))
                found.Add(story);
        }

        return [.. found];
    }

    public static StoryContainer.Item[] Gets(
        this StoryContainer? self, StoryType story_type, int llll, int mm, int hard, bool is_schedule) =>
        self.Gets((int)story_type, llll, mm, hard, is_schedule);

    public static bool IsCategory(int story_id, int x) => StoryId.CategoryId(story_id) == x;

    public static bool IsLarge(int story_id, int llll) => llll < 0 || StoryId.LargeId(story_id) == llll;

    public static bool IsMiddle(int story_id, int mm) => mm < 0 || StoryId.MiddleId(story_id) == mm;

    public static bool IsHard(int story_id, int hard) => hard < 0 || StoryId.IsHard(story_id) == (hard != 0);

    public static bool IsSchedule(int story_id, bool is_schedule) => StoryBookContainerEx.IsSchedule(StoryId.BookId(story_id), is_schedule);

    /// <summary>Where the first row is that has this id or a higher one.</summary>
    private static int FindPlace(StoryContainer.Item[] items, int id)
    {
        var (start, end) = (0, items.Length);
        while (start < end)
        {
            int middle = (start + end) / 2;
            if (items[middle].key < id)
                start = middle + 1;
            else
                end = middle;
        }

        return start;
    }
}
