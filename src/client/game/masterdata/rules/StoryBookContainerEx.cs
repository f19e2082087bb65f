/*
 * Filters the book table in one pass: Gets keeps a row if it passes the release check and the
 * number checks, in table order, and gives an empty array when none match.
 */
using System;

namespace Paperlight;

/// <summary>Selects books by the numbers in their ids. A negative number means any.</summary>
public static class StoryBookContainerEx
{
    /// <inheritdoc cref="StoryContainerEx.Gets(StoryContainer, int, int, int, int, bool)"/>
    public static StoryBookContainer.Item[] Gets(this StoryBookContainer? self, int x, int llll, int mm, bool is_schedule) =>
        Array.FindAll(self.Rows(), book => IsSchedule(book.key, is_schedule)
            && (x < 0 || (IsCategory(book.key, x) && IsLarge(book.key, llll) && IsMiddle(book.key, mm))));

    public static StoryBookContainer.Item[] Gets(this StoryBookContainer? self, StoryType story_type, int llll, int mm, bool is_schedule) =>
        self.Gets((int)story_type, llll, mm, is_schedule);

    /// <summary>
    /// Has no "any" case, so Gets must test for a negative x before it asks.
    /// </summary>
    public static bool IsCategory(int book_id, int x) => StoryId.CategoryIdForBookId(book_id) == x;

    public static bool IsLarge(int book_id, int llll) => llll < 0 || StoryId.LargeIdForBookId(book_id) == llll;

    public static bool IsMiddle(int book_id, int mm) => mm < 0 || StoryId.MiddleIdForBookId(book_id) == mm;

    /// <summary>
    /// Looks the book up in the shared instance, not in the table given to Gets. An id without a
    /// row counts as not released.
    /// </summary>
    public static bool IsSchedule(int book_id, bool is_schedule) => !is_schedule || StoryBookContainer.instance.Get(book_id).IsReleased();

    public static bool IsReleased(this StoryBookContainer.Item? book) => book is not null && ScheduleTags.IsReleased(book.scheduleTag);
}
