/*
 * Supplies what MemoriesBooks needs for the Original category: the builders, the names of the list
 * items and the background. The steps of the page itself come from the base class.
 */
namespace Paperlight;

/// <summary>The original stories, to be read again.</summary>
public sealed class MemoriesOriginalStory : MemoriesBooks
{
    protected override StoryType Category => StoryType.Original;

    protected override StoryListItem1.IBuilder ChapterBuilder { get; } = new MemoriesOriginalStoryMiddleBuilder();

    protected override StoryListItem1.IBuilder PartBuilder { get; } = new MemoriesOriginalStorySmallBuilder();

    protected override (string Chapter, string Part) Items => ("StoryOriginalTopListItem", "StoryOriginalChapterListItem");

    protected override void LoadBackground() => BackGroundManager.instance.LoadImageOriginalStoryBG(false);
}
