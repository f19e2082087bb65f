namespace Paperlight;

/// <summary>The entries of lists of stories. Below them are the player's stories themselves.</summary>
public static partial class Detail
{
    /// <summary>A group of books: a series, an organization, a character or an event.</summary>
    public sealed class LargeItem
    {
        public readonly int x;
        public readonly int llll;
        public readonly string title = "";
        public readonly bool isClear;
        public readonly int sortid;

        /// <summary>How the title is read, for lists that are sorted by it.</summary>
        public string ruby = "";

        /// <param name="x">The category.</param>
        /// <param name="llll">The large number.</param>
        /// <param name="is_clear">Nothing in it waits for the player.</param>
        public LargeItem(int x, int llll, bool is_clear)
        {
            (this.x, this.llll, isClear) = (x, llll, is_clear);
            if ((FindBook(StoryId.BookId(x, llll, 1)) ?? FindBook(StoryId.BookId(x, llll, 0))) is { } book)
                (title, sortid) = Describe(book);
            else if (PlayerData.Store?.event_top_cache is { } tops && tops.FindIndexByKeys(llll) is var place and >= 0
                && EventTopCacheInfoEx.GetEventStoryType(tops.datas[place]) == EventStoryType.World)
                title = tops.datas[place].name;
        }

        private static StoryBookContainer.Item? FindBook(int id) => StoryBookContainer.instance.Get(id);

        private static (string Title, int Place) Describe(StoryBookContainer.Item book) =>
            (book.title, book.sortid != 0 ? book.sortid : book.key);
    }

    /// <summary>A book, or the chapter of an event, and how far the player has come in it.</summary>
    public sealed class MiddleItem
    {
        public readonly int x;
        public readonly int llll;
        public readonly int mm;
        public readonly int total;
        public readonly int story_num;
        public readonly int clear_num;
        public readonly int comp_num;

        /// <summary>It stands for the next one, which is still to come.</summary>
        public bool isComingSoon;

        public MiddleItem(int x, int llll, int mm, bool is_hard)
        {
            (this.x, this.llll, this.mm) = (x, llll, mm);
            StoryUtility.GetStoryNum(x, llll, mm, is_hard ? 1 : 0, out total, out story_num, out clear_num, out comp_num);
        }
    }

    public sealed class LargeItems : Lenient.List<LargeItem>;

    public sealed class MiddleItems : Lenient.List<MiddleItem>;

    public sealed class SmallItems : Lenient.List<proto.UserStoryInfo>;
}
