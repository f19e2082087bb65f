namespace Paperlight;

/// <summary>Reads the ids of guilds' titles, which are made like those of players.</summary>
public static class GuildTitleId
{
    public static GuildTitleCategory Category(int id) => (GuildTitleCategory)UserTitleId.Category(id);

    public static int Group(int id) => UserTitleId.Group(id);

    public static Rarity RarityType(int id) => (Rarity)UserTitleId.RarityType(id);

    public static int Idx(int id) => UserTitleId.Idx(id);
}
