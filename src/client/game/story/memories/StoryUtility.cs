namespace Paperlight;

/// <summary>Rules over stories and their books.</summary>
public static partial class StoryUtility
{
    private const int FirstHardNumber = 80;

    public static bool IsHard(int story_id) => IsHard4SS(StoryId.SmallId(story_id));

    public static bool IsHard4SS(int ss) => ss >= FirstHardNumber;

    public static bool IsScheduleAvailable(StoryBookContainer.Item? book_item) =>
        book_item is not null && ScheduleTags.IsReleased(book_item.scheduleTag);

    public static bool IsScheduleAvailableForBookId(int book_id) =>
        StoryBookContainer.instance != null && IsScheduleAvailable(StoryBookContainer.instance.Get(book_id));

    public static bool IsScheduleAvailable(int story_id) => IsScheduleAvailableForBookId(StoryId.BookId(story_id));
}
