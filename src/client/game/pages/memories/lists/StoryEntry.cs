using Quarn;

namespace Paperlight;

/// <summary>What a list of stories shows of one entry.</summary>
/// <param name="Title">Its name.</param>
/// <param name="Icon">Its picture.</param>
/// <param name="Event">What a tap on it sends.</param>
/// <param name="Id">What that is about.</param>
public readonly record struct StoryEntry(string Title, AssetPath Icon, string Event, int Id)
{
    /// <summary>It can be tapped.</summary>
    public bool IsOpen { get; init; } = true;

    public StoryListItem1.Type Type { get; init; }

    /// <summary>The series of the main story that it is marked with, where there are several; 0 for none.</summary>
    public int Series { get; init; }

    /// <summary>An entry of a list, or none beyond its end. Lists are filled anew while their items are still shown.</summary>
    internal static T? Get<T>(Lenient.List<T>? list, int index) where T : class =>
        list is not null && (uint)index < (uint)list.Count ? list.datas[index] : null;

    /// <summary>The number of a row's picture.</summary>
    internal static int Image(StoryBookContainer.Item book) => book.imageid > 0 ? book.imageid : book.key;

    /// <inheritdoc cref="Image(StoryBookContainer.Item)"/>
    internal static int Image(StoryContainer.Item story) => story.imageid > 0 ? story.imageid : story.key;

    internal static StoryBookContainer.Item? FindBook(int category, int llll, int mm) =>
        StoryBookContainer.instance.Get(StoryId.BookId(category, llll, mm));

    /// <summary>A story as it is called among those of its chapter.</summary>
    internal static string PartTitle(StoryContainer.Item story) => Utility.Text("story_title", 3, StoryId.SmallName(story.key), story.main);
}
