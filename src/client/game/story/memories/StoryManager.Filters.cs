using proto;

namespace Paperlight;

/// <summary>Which stories a list shows.</summary>
public partial class StoryManager
{
    /// <summary>Tabs of the lists of characters and organizations. The last three go by how a name is read.</summary>
    public enum TitleFilter
    {
        New,
        All,
        AToSa,
        TaToHa,
        MaToWa,
    }

    /// <summary>Given as bits, 1 shifted by the value. No bits let everything pass.</summary>
    public enum TypeFilter
    {
        Story,
        StoryAndBattle,
        Battle,
    }

    /// <inheritdoc cref="TypeFilter"/>
    public enum StateFilter
    {
        New,
        Open,
        Close,
    }

    /// <summary>Whether the filter keeps the story out.</summary>
    public static bool IsTypeFilter(int story_id, int bits)
    {
        if (bits == 0)
            return false;
        if (StoryContainerEx.Find(story_id) is not { } story)
            return true;
        return (StoryContainerItemEx.HasStory(story), StoryContainerItemEx.HasBattle(story)) switch
        {
            (true, false) => !Has(bits, TypeFilter.Story),
            (true, true) => !Has(bits, TypeFilter.StoryAndBattle),
            (false, true) => !Has(bits, TypeFilter.Battle),
            _ => false,
        };

        static bool Has(int bits, TypeFilter type) => (bits & 1 << (int)type) != 0;
    }

    /// <inheritdoc cref="IsTypeFilter"/>
    public static bool IsStateFilter(UserStoryInfo? story, int bits)
    {
        if (bits == 0)
            return false;
        const int New = 1 << (int)StateFilter.New;
        const int Open = 1 << (int)StateFilter.Open;
        const int Close = 1 << (int)StateFilter.Close;
        return story is null || (bits & (UserStoryInfoEx.IsNew(story) ? New | Open : UserStoryInfoEx.IsOpen(story) ? Open : Close)) == 0;
    }

    /// <summary>A story of the kind is in that tab.</summary>
    public bool IsExistStory(int category, TitleFilter filter) => OwnStories.Exists(story => StoryId.CategoryId(story.storyid) == category
        && IsInTab(story, IsByName(filter) ? GetReading(story.storyid) : null, filter));

    /// <summary>A new story of the kind is in that tab. Of events, only those that are told count.</summary>
    public bool IsExistNewStory(int category, TitleFilter filter) => OwnStories.Exists(story => IsNewOf(story, category)
        && (!IsByName(filter) || IsInTab(story, GetReading(story.storyid), filter)));

    /// <inheritdoc cref="IsExistNewStory(int, TitleFilter)"/>
    public bool IsExistNewStory(int category, int llll) => OwnStories.Exists(story => StoryId.LargeId(story.storyid) == llll
        && IsNewOf(story, category) && UserStoryInfoEx.IsOpen(story) && !UserStoryInfoEx.IsClear(story));

    private static bool IsNewOf(UserStoryInfo story, int category) =>
        StoryId.CategoryId(story.storyid) == category && UserStoryInfoEx.IsNew(story)
        && (category != (int)StoryType.Event || StoryId.MiddleId(story.storyid) == EVENT_STORY_MIDDLE_NUM);

    private static bool IsByName(TitleFilter filter) => filter is not (TitleFilter.New or TitleFilter.All);

    private static bool IsInTab(UserStoryInfo story, string? reading, TitleFilter filter) => filter switch
    {
        TitleFilter.New => UserStoryInfoEx.IsNew(story),
        TitleFilter.All => true,
        _ => reading is not null && GetTab(reading) == filter,
    };

    /// <summary>Null for a name that is in none of the three.</summary>
    private static TitleFilter? GetTab(string reading) => (FoldedText.Fold(reading) is { Length: > 0 } folded ? folded[0] : ' ') switch
    {
        >= 'A' and <= 'L' or >= 'ァ' and <= 'ゾ' => TitleFilter.AToSa,
        >= 'M' and <= 'R' or >= 'タ' and <= 'ポ' => TitleFilter.TaToHa,
        >= 'S' and <= 'Z' or >= 'マ' and <= 'ン' => TitleFilter.MaToWa,
        _ => null,
    };

    /// <summary>What a story is sorted by. Null for a character that the player does not have, and where the tables know nothing.</summary>
    private static string? GetReading(int story) => (StoryType)StoryId.CategoryId(story) switch
    {
        StoryType.Side => GetOrganizationReading(StoryId.LargeId(story)),
        StoryType.Chara when !CardManager.instance.isHaveCharacter(StoryId.LargeId(story)) => null,
        StoryType.Chara => GetCharacterReading(StoryId.LargeId(story)),
        _ => StoryBookContainer.instance.Get(StoryId.BookId(story))?.title,
    };

    private static string? GetOrganizationReading(int id) => CharaOrganizationContainer.instance.Get(id)?.ruby;

    private static string? GetCharacterReading(int id) =>
        CharaContainer.instance.Get(id) is { } row ? row.kana.Length > 0 ? row.kana : row.name : null;
}
