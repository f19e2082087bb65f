using proto;

namespace Paperlight;

/// <summary>The books in which characters train. Each can be played so many times a day.</summary>
public partial class StoryManager
{
    public GrowBookType GetStoryGrowBookType(int book_id) => GetGrowBookType(book_id);

    public int GetStoryGrowBookId(GrowBookType type) => GetGrowBookId(type);

    public int GetStoryGrowRemainPlayCount(GrowBookType type) => GetStoryGrowRemainPlayCount(GetGrowBookId(type));

    public int GetStoryGrowRemainPlayCount(int book_id)
    {
        GetStoryGrowPlayCount(book_id, out int remain, out _);
        return remain;
    }

    public void GetStoryGrowPlayCount(int book_id, out int remain, out int max) =>
        UserLimitedPointInfoListEx.GetPointAndPointMax(null, LimitedPointType.StoryBookGrowPlay, book_id, true, out remain, out max);

    public bool IsStoryGrowOpen(GrowBookType type) => IsStoryGrowOpen(GetGrowBookId(type));

    /// <summary>One of the book's stories is open. Fills the list of stories.</summary>
    public bool IsStoryGrowOpen(int book_id)
    {
        GetSmallItems((int)StoryType.Grow, StoryId.LargeIdForBookId(book_id), StoryId.MiddleIdForBookId(book_id), null);
        foreach (var story in smallItems)
        {
            if (UserStoryInfoEx.IsOpen(story))
                return true;
        }

        return false;
    }
}
