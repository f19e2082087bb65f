using Quarn;

namespace Paperlight;

/// <summary>The chapters of a series, each with the name and the cover of its book.</summary>
public abstract class ChapterBuilder : StoryBuilder
{
    protected override StoryEntry? Describe(int index)
    {
        if (StoryEntry.Get(StoryManager.instance.middleItems, index) is not { } chapter)
            return null;
        if (chapter.mm <= 0)
            return Mark(Utility.Text("memories_mainstory", 1), StoryId.CreateStoryId(chapter.x, chapter.llll, chapter.mm, 0));
        return StoryEntry.FindBook(chapter.x, chapter.llll, chapter.mm) is { } book
            ? Mark(Utility.Text("story_title", 1, chapter.mm, book.Main), StoryEntry.Image(book))
            : null;

        StoryEntry Mark(string title, int image)
        {
            var (name, id) = GetEvent(chapter, index);
            return new StoryEntry(title, LoadSupportUtility.GetStoryCoverIconAssetPath(image), name, id) { Series = chapter.llll };
        }
    }

    protected abstract (string Name, int Id) GetEvent(Detail.MiddleItem chapter, int index);
}

/// <summary>The main story, to be read again. What came before its first chapter has no book.</summary>
public class MemoriesMainStoryMiddleBuilder : ChapterBuilder
{
    protected override (string Name, int Id) GetEvent(Detail.MiddleItem chapter, int index) => ("Chapter", index);
}

/// <summary>The original stories, to be read again.</summary>
public sealed class MemoriesOriginalStoryMiddleBuilder : MemoriesMainStoryMiddleBuilder;

/// <summary>The main story, to be played.</summary>
public class MainStoryMiddleBuilder : ChapterBuilder
{
    protected override (string Name, int Id) GetEvent(Detail.MiddleItem chapter, int index) => ("Story", chapter.mm);
}

/// <summary>The original stories, to be played.</summary>
public sealed class OriginalStoryMiddleBuilder : MainStoryMiddleBuilder;
