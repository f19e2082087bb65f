namespace Paperlight;

/// <summary>Reads the ids of players' titles: the category in front, then three digits of the group, one of the rarity and three of the title.</summary>
public static class UserTitleId
{
    private const int GroupCount = 1000;
    private const int RarityCount = 10;
    private const int IndexCount = 1000;

    public static UserTitleCategory Category(int id) => (UserTitleCategory)(id / IndexCount / RarityCount / GroupCount);

    public static int Group(int id) => id / IndexCount / RarityCount % GroupCount;

    public static int RarityType(int id) => id / IndexCount % RarityCount;

    public static int Idx(int id) => id % IndexCount;

    public static int CreateUserTitleId(UserTitleCategory category, int group, int rarity, int index) =>
        (((int)category * GroupCount + group) * RarityCount + rarity) * IndexCount + index;
}
