/*
 * Turns the player's stories in StoryManager.smallItems into list entries. Describe(int) finds the
 * played story and its table row, then hands both to the subclass's Describe, which chooses title,
 * icon and destination. Builders for playing lead to "ToAdventure" or "ToDeckSelect", those for
 * reading again to "ToStory". An entry is null when the index or the table row is missing.
 */
using proto;
using Quarn;
using static Paperlight.StoryListItem1;

namespace Paperlight;

/// <summary>The stories of a chapter.</summary>
public abstract class PartBuilder : StoryBuilder
{
    /// <summary>
    /// Series is added here from the story id, so subclasses need not set it.
    /// </summary>
    protected override StoryEntry? Describe(int index) =>
        StoryEntry.Get(StoryManager.instance.smallItems, index) is { } played && StoryContainerEx.Find(played.storyid) is { } story
            ? Describe(played, story) with { Series = StoryId.LargeId(played.storyid) }
            : null;

    protected abstract StoryEntry Describe(UserStoryInfo played, StoryContainer.Item story);

    /// <summary>
    /// A story with a battle gets no type mark; one that is only read is marked Story.
    /// </summary>
    protected static Type GetType(StoryContainer.Item story) => StoryContainerItemEx.HasBattle(story) ? Type.None : Type.Story;
}

/// <summary>Stories of a group or a character. One that is announced is not among them.</summary>
public sealed class MainStoryChapterBuilder : PartBuilder
{
    private const int Announced = 99;

    /// <summary>
    /// The small part of the id is checked before the table is consulted, so an id ending in part
    /// 99 gives null even if it has a row.
    /// </summary>
    protected override StoryEntry? Describe(int index) =>
        StoryEntry.Get(StoryManager.instance.smallItems, index) is { } played && StoryId.SmallId(played.storyid) == Announced
            ? null
            : base.Describe(index);

    protected override StoryEntry Describe(UserStoryInfo played, StoryContainer.Item story) =>
        new(StoryEntry.PartTitle(story), LoadSupportUtility.GetStoryChapterIconAssetPath(StoryEntry.Image(story)), "ToAdventure", story.key)
        {
            IsOpen = UserStoryInfoEx.IsOpen(played), Type = GetType(story),
        };
}

/// <summary>Stories of an event. Those of guilds are not numbered.</summary>
public sealed class EventChapterBuilder : PartBuilder
{
    /// <summary>
    /// Also used by the event builders for covers that have no image.
    /// </summary>
    internal const int NoImage = 999999999;

    protected override StoryEntry Describe(UserStoryInfo played, StoryContainer.Item story)
    {
        // The guild flag is asked for only when the id is that of an event. Such stories show
        // their main title without the part title.
        bool isOfGuild = StoryId.IsEvent(story.key) && StoryUtility.GetGuildRaidBookFlag(StoryId.BookId(story.key)) != 0;
        var icon = LoadSupportUtility.GetEventListTmbAssetPath(story.imageid > 0 ? story.imageid : NoImage);
        return new StoryEntry(isOfGuild ? story.main : StoryEntry.PartTitle(story), icon, "ToAdventure", story.key)
        {
            IsOpen = UserStoryInfoEx.IsOpen(played), Type = GetType(story),
        };
    }
}

/// <summary>Original stories, to be played.</summary>
public sealed class OriginalStoryChapterBuilder : PartBuilder
{
    protected override StoryEntry Describe(UserStoryInfo played, StoryContainer.Item story)
    {
        var icon = LoadSupportUtility.GetOriginalStoryChapterIconAssetPath(StoryEntry.Image(story));
        // A story with a battle goes by way of the deck; the others start at once.
        string leads = StoryContainerItemEx.HasBattle(story) ? "ToDeckSelect" : "ToAdventure";
        return new StoryEntry(StoryEntry.PartTitle(story), icon, leads, story.key)
        { IsOpen = UserStoryInfoEx.IsOpen(played), Type = GetType(story) };
    }
}

/// <summary>Parts of the main story, to be read again. The prologue is in no table.</summary>
public class MemoriesMainStorySmallBuilder : PartBuilder
{
    /// <summary>
    /// The prologue has to be caught before the base, which would look for its row, find none and
    /// return null. Its own id serves as both image number and story id.
    /// </summary>
    protected override StoryEntry? Describe(int index) =>
        StoryEntry.Get(StoryManager.instance.smallItems, index) is { storyid: var id } && StoryId.CategoryId(id) == (int)StoryType.Tutorial
            ? Describe(Utility.Text("memories_mainstory", 2), id, id)
            : base.Describe(index);

    protected override StoryEntry Describe(UserStoryInfo played, StoryContainer.Item story) =>
        Describe(story.main, StoryEntry.Image(story), story.key);

    /// <summary>
    /// The one point where original stories differ; title and destination are shared.
    /// </summary>
    protected virtual AssetPath GetIcon(int image) => LoadSupportUtility.GetStoryChapterIconAssetPath(image);

    /// <summary>
    /// Both the prologue and ordinary parts end here. Unlike the builders for playing, it does not
    /// set IsOpen from the player's state, and the type is Story even where the story has a battle.
    /// </summary>
    private StoryEntry Describe(string title, int image, int id) => new(title, GetIcon(image), "ToStory", id) { Type = Type.Story };
}

/// <summary>Original stories, to be read again.</summary>
public sealed class MemoriesOriginalStorySmallBuilder : MemoriesMainStorySmallBuilder
{
    protected override AssetPath GetIcon(int image) => LoadSupportUtility.GetOriginalStoryChapterIconAssetPath(image);
}

/// <summary>All other stories, to be read again.</summary>
public sealed class MemoriesExtraSmallBuilder : PartBuilder
{
    protected override StoryEntry Describe(UserStoryInfo played, StoryContainer.Item story)
    {
        // Encores take a part title and an event picture, other stories their main title and a
        // story cover. Whether either is open is decided by IsOpenExtra, not by the IsOpen used
        // for playing.
        bool isEncore = StoryId.CategoryId(story.key) == (int)StoryType.Reproduce;
        int image = StoryEntry.Image(story);
        return new StoryEntry(
            isEncore ? StoryEntry.PartTitle(story) : story.main,
            isEncore ? LoadSupportUtility.GetEventListTmbAssetPath(image) : LoadSupportUtility.GetStoryCoverIconAssetPath(image),
            "ToStory",
            story.key)
        { IsOpen = UserStoryInfoEx.IsOpenExtra(played, out _) };
    }
}
