/*
 * Describes groups of side stories and places of the map as entries for a list. Groups come from
 * StoryManager.largeItems and need a book for their title and cover, while places come from
 * SpotManager and carry their own name.
 */
namespace Paperlight;

/// <summary>The groups that side stories belong to.</summary>
public class SideStoryMiddleBuilder : StoryBuilder
{
    protected override StoryEntry? Describe(int index) =>
        StoryEntry.Get(StoryManager.instance.largeItems, index) is { } group && StoryEntry.FindBook(group.x, group.llll, 1) is { } book
            ? new StoryEntry(book.title, LoadSupportUtility.GetStoryCoverIconAssetPath(StoryEntry.Image(book)), "Story", group.llll)
            : null;
}

/// <summary>The characters who have stories of their own.</summary>
public sealed class CharacterStoryMiddleBuilder : SideStoryMiddleBuilder;

/// <summary>The places of the map.</summary>
public sealed class MemoriesSpotStoryMiddleBuilder : StoryBuilder
{
    protected override StoryEntry? Describe(int index)
    {
        if (!SpotManager.isValid || StoryEntry.Get(SpotManager.instance.spotMemoriesShowList, index) is not { } spot)
            return null;
        // The cover's number is a story id made of the place's key, with 0 for chapter and part.
        var icon = LoadSupportUtility.GetStoryCoverIconAssetPath(StoryId.CreateStoryId((int)StoryType.Spot, spot.key, 0, 0));
        // Leads on by index, as the next page looks the place up by its position.
        return new StoryEntry(spot.name, icon, "ToSpotStorySelect", index);
    }
}
