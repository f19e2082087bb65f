using proto;

namespace Paperlight;

/// <summary>What kind of book a story belongs to, and how far the player has come in a chapter.</summary>
public static partial class StoryUtility
{
    private const int TrialSeries = 100;

    public static bool IsTrial(int story_id) =>
        StoryId.CategoryId(story_id) == (int)StoryType.Other && StoryId.LargeId(story_id) == TrialSeries;

    /// <summary>A bit for the raid of guilds, their preliminaries or their league; 0 for any other book.</summary>
    public static int GetGuildRaidBookFlag(int book_id) => book_id switch
    {
        StoryManager.STORY_GUILDRAID_BOOKID_P or >= StoryManager.STORY_GUILDRAID_BOOKID_S and <= StoryManager.STORY_GUILDRAID_BOOKID_E => 1,
        StoryManager.STORY_GUILDPRELIMINARY_BOOKID_P
            or >= StoryManager.STORY_GUILDPRELIMINARY_BOOKID_S and <= StoryManager.STORY_GUILDPRELIMINARY_BOOKID_E => 2,
        StoryManager.STORY_GUILDRAIDLEAGUE_BOOKID_P
            or >= StoryManager.STORY_GUILDRAIDLEAGUE_BOOKID_S and <= StoryManager.STORY_GUILDRAIDLEAGUE_BOOKID_E => 4,
        _ => 0,
    };

    /// <summary>A bit for the league or its tournament; 0 for any other book.</summary>
    public static int GetArenaLeagueBookFlag(int book_id) => book_id switch
    {
        StoryManager.STORY_ARENALEAGUE_BOOKID_P => 1,
        StoryManager.STORY_ARENALEAGUETOURNAMENT_BOOKID_P => 2,
        _ => 0,
    };

    /// <summary>Counts the stories of a chapter that are out.</summary>
    /// <param name="x">The category.</param>
    /// <param name="llll">The large number.</param>
    /// <param name="mm">The middle number.</param>
    /// <param name="hard">0 for those that are not hard, 1 for hard ones, -1 for all.</param>
    /// <param name="total">All.</param>
    /// <param name="story">Those that the player has cleared and that had no battle.</param>
    /// <param name="clear">Those that the player has cleared.</param>
    /// <param name="complete">Those in which nothing is left to reach.</param>
    public static void GetStoryNum(int x, int llll, int mm, int hard, out int total, out int story, out int clear, out int complete)
    {
        (total, story, clear, complete) = (0, 0, 0, 0);
        foreach (var row in StoryContainer.instance.Gets(x, llll, mm, hard, true))
        {
            total++;
            if (OwnStories.Find(row.key) is not { } played)
                continue;
            if (UserStoryInfoEx.IsClear(played))
            {
                clear++;
                story += StoryContainerItemEx.HasBattle(row) ? 0 : 1;
            }

            complete += UserStoryInfoEx.IsComplete(played) ? 1 : 0;
        }
    }

    /// <summary>What stands above the summary of a story and above what was said in it.</summary>
    public static string GetSummaryTitle(int story_id)
    {
        if (story_id <= 0)
            return Utility.Text("skit_log_title", 3);
        bool isMemories = StoryManager.isValid && StoryManager.instance.isMemories;
        var row = StoryContainerEx.Find(story_id);
        int chapter = StoryId.MiddleId(story_id);
        return ((StoryType)StoryId.CategoryId(story_id), row) switch
        {
            (StoryType.Main, { } main) when isMemories => Utility.Text("skit_summary_title", 3, chapter, main.main),
            (StoryType.Main, _) when !isMemories => Utility.Text("skit_summary_title", 1, chapter, StoryId.SmallName(story_id)),
            (StoryType.Event, { } raid) when GetGuildRaidBookFlag(StoryId.BookId(story_id)) != 0 => raid.main,
            (StoryType.Spot, { } spot) => spot.sub,
            (StoryType.Tutorial, _) when isMemories => Utility.Text("skit_log_title", 1),
            (StoryType.Other, { sub.Length: > 0 } other) => other.sub,
            _ => Utility.Text("skit_summary_title", 2, StoryId.SmallName(story_id)),
        };
    }
}
