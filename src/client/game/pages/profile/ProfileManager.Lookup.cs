/*
 * Makes the sentence that tells where a title is earned. GetUserTitleLookupText finds the lookup
 * row of the title and lets its content type choose the sentence; for stories, GetStoryName first
 * puts a name together. Titles without a lookup row get their own info text instead.
 */
using cache;
using proto;

namespace Paperlight;

/// <summary>How titles are earned.</summary>
public partial class ProfileManager
{
    private const string Texts = "usertitle_lookup";

    /// <summary>For what cannot be told any more.</summary>
    private const int SomewhereElse = 99;

    private const char WideSpace = '\u3000';

    public string GetUserTitleLookupText(int id, int param)
    {
        // Only this way out uses param, which goes into the title's info text.
        if (UserTitleLookupContainer.instance.Get(id) is not { } lookup)
            return GetUserTitleInfoText(UserTitleContainer.instance.Get(id), param);
        // A story whose name comes back null fails its condition and falls to the last arm, like a
        // content type that is not listed.
        return lookup.contentType switch
        {
            ContentType.Home or ContentType.Myroom or ContentType.Arena or ContentType.Shop or ContentType.Gacha or ContentType.Chara
                or ContentType.Spot or ContentType.Presentbox or ContentType.ArenaTrinity => Tell(lookup.contentType, null),
            ContentType.StoryMain or ContentType.StorySide or ContentType.StoryGrow or ContentType.StoryEvent or ContentType.StoryOriginal
                when GetStoryName(lookup.contentType, lookup.contentid) is { } name => Tell(lookup.contentType, name),
            _ => Utility.Text(Texts, SomewhereElse),
        };
    }

    /// <summary>The texts are numbered like what there is to do, from 1.</summary>
    private static string Tell(ContentType content, string? name) => Utility.Text(Texts, (int)content + 1, name);

    /// <summary>Null for a story, or a book, that there is not.</summary>
    private static string? GetStoryName(ContentType content, int id)
    {
        if (StoryContainerEx.Find(id) is not { } story)
            return null;
        // These two need only the chapter number, so they return before the book is looked up and
        // work without one.
        if (content is ContentType.StoryGrow or ContentType.StoryEvent)
            return Utility.Text("story_chapter_name", 3, story.main);
        if (StoryBookContainer.instance.Get(StoryId.BookId(id)) is not { } book)
            return null;
        // Nothing of the book is written here, yet a side story without one has already returned
        // null above.
        if (content == ContentType.StorySide)
            return Utility.Text("story_chapter_name", 2, StoryId.SmallName(id), story.main);
        string chapter = Utility.Text("story_chapter_name", 1, book.volume, StoryId.SmallName(id), story.main);
        if (content == ContentType.StoryOriginal)
            return Utility.Text("story_type_name", 10) + WideSpace + chapter;
        // Without a StoryManager the chapter stands alone, with no series in front.
        bool hasSeries = StoryManager.isValid && StoryManager.instance.isMultiSeries;
        return hasSeries ? Utility.Text("story_series_name", StoryId.LargeIdForBookId(book.key)) + WideSpace + chapter : chapter;
    }
}
