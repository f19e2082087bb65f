namespace Paperlight;

/// <summary>Fills the items of a list from what it says of an entry. One that there is not leaves its item as it is.</summary>
public abstract class StoryBuilder : StoryListItem1.IBuilder
{
    public void Build(StoryListItem1 item, int index, int x_index, int y_index)
    {
        if (StoryManager.isValid && item != null && Describe(index) is { } entry)
            item.Show(entry);
    }

    protected abstract StoryEntry? Describe(int index);
}
