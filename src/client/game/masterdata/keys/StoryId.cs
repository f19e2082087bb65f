namespace Paperlight;

/// <summary>
/// Packs and reads story ids: the category in front, then four digits of the large number, two of the middle and two of the small
/// one. Without the small number it is the id of a book.
/// </summary>
public static partial class StoryId
{
    private const int FirstHardNumber = 80;

    public static int CreateStoryId(int x, int llll, int mm, int ss) => x * 100000000 + llll * 10000 + mm * 100 + ss;

    public static int CategoryId(int story_id) => story_id / 100000000;

    public static int GetStoryType(int story_id) => CategoryId(story_id);

    public static int LargeId(int story_id) => story_id / 10000 % 10000;

    public static int SeriesId(int story_id) => LargeId(story_id);

    public static int MiddleId(int story_id) => story_id / 100 % 100;

    public static int SmallId(int story_id) => story_id % 100;

    public static int BookId(int story_id) => story_id / 100;

    public static int BookId(int x, int llll, int mm) => x * 1000000 + llll * 100 + mm;

    public static int CategoryIdForBookId(int book_id) => book_id / 1000000 % 100;

    public static int LargeIdForBookId(int book_id) => book_id / 100 % 10000;

    public static int MiddleIdForBookId(int book_id) => book_id % 100;

    public static int LargeIdForSeriesId(int series_id) => series_id % 10000;

    /// <summary>The first story of a series of the main story.</summary>
    public static int CreateSeriesTopStoryId(int llll) => CreateStoryId((int)StoryType.Main, llll, 1, 1);

    public static int EventId(int llll, int mm) => llll * 100 + mm;

    public static int EventTopId(int llll) => llll;

    public static bool IsMainStory(int story_id) => CategoryId(story_id) == (int)StoryType.Main;

    public static bool IsEvent(int story_id) => CategoryId(story_id) == (int)StoryType.Event;

    public static bool IsOriginal(int story_id) => CategoryId(story_id) == (int)StoryType.Original;

    /// <summary>A hard one of any kind.</summary>
    public static bool IsHard(int story_id) => IsHardNumber(SmallId(story_id));

    public static bool IsHardNumber(int ss) => ss >= FirstHardNumber;

    /// <summary>A hard one of the main story.</summary>
    public static bool IsStoryHard(int story_id) => IsMainStory(story_id) && IsHard(story_id);
}
