/*
 * Answers whether a story is hard from its number, and whether it is available from its book, so a
 * story id is first turned into a book id.
 */
namespace Paperlight;

/// <summary>Rules over stories and their books.</summary>
public static partial class StoryUtility
{
    public static bool IsHard(int story_id) => StoryId.IsHard(story_id);

    public static bool IsHard4SS(int ss) => StoryId.IsHardNumber(ss);

    public static bool IsScheduleAvailable(StoryBookContainer.Item? book_item) => book_item.IsReleased();

    public static bool IsScheduleAvailableForBookId(int book_id) => StoryBookContainer.instance.Get(book_id).IsReleased();

    public static bool IsScheduleAvailable(int story_id) => IsScheduleAvailableForBookId(StoryId.BookId(story_id));
}
