namespace Paperlight;

/// <summary>Books whose numbers have a meaning.</summary>
public partial class StoryManager
{
    public const int STORY_GROW_BOOKID = 3000000;
    public const int STORY_GROW_RANK_BOOKID = 3210100;
    public const int STORY_GROW_MONEY_BOOKID = 3210200;
    public const int STORY_GROW_POTENTIAL_BOOKID = 3210300;

    // Events of guilds have a range of books, from _S to _E, and one book beside it.
    public const int STORY_GUILDRAID_BOOKID_S = 4100000;
    public const int STORY_GUILDRAID_BOOKID_E = 4149999;
    public const int STORY_GUILDRAID_BOOKID_P = 4190001;
    public const int STORY_GUILDPRELIMINARY_BOOKID_S = 4150000;
    public const int STORY_GUILDPRELIMINARY_BOOKID_E = 4169999;
    public const int STORY_GUILDPRELIMINARY_BOOKID_P = 4190101;
    public const int STORY_GUILDRAIDLEAGUE_BOOKID_S = 4170000;
    public const int STORY_GUILDRAIDLEAGUE_BOOKID_E = 4189999;
    public const int STORY_GUILDRAIDLEAGUE_BOOKID_P = 4190201;
    public const int STORY_ARENALEAGUE_BOOKID_P = 4190301;
    public const int STORY_ARENALEAGUETOURNAMENT_BOOKID_P = 4190401;

    // The middle numbers of an event's books.
    public const int EVENT_STORY_MIDDLE_NUM = 1;
    public const int EVENT_BATTLE_MIDDLE_NUM = 2;
    public const int EVENT_BOSS_MIDDLE_NUM = 3;

    /// <summary>What a growth story pays in.</summary>
    public enum GrowBookType
    {
        Rank = 0,
        Money = 1,
        Potential = 2,
        Max = 3,
    }

    public static int GetGrowBookId(GrowBookType type) => type switch
    {
        GrowBookType.Potential => STORY_GROW_POTENTIAL_BOOKID,
        GrowBookType.Money => STORY_GROW_MONEY_BOOKID,
        _ => STORY_GROW_RANK_BOOKID,
    };

    public static GrowBookType GetGrowBookType(int book_id) => book_id switch
    {
        STORY_GROW_POTENTIAL_BOOKID => GrowBookType.Potential,
        STORY_GROW_MONEY_BOOKID => GrowBookType.Money,
        _ => GrowBookType.Rank,
    };
}
