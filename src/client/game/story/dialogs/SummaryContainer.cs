namespace Paperlight;

/// <summary>What happens in a story, in a few words.</summary>
public static class SummaryContainer
{
    /// <summary>Null when nobody has written it.</summary>
    public static string? Get(int key)
    {
        string? summary = StoryId.CategoryId(key) switch
        {
            1 or 10 or 11 => StorySummaryContainer.instance.Get(key)?.summary,
            2 => SideSummaryContainer.instance.Get(key)?.summary,
            4 => EventSummaryContainer.instance.Get(key)?.summary,
            5 => CharaSummaryContainer.instance.Get(key)?.summary,
            _ => null,
        };
        return string.IsNullOrEmpty(summary) ? null : summary;
    }
}
