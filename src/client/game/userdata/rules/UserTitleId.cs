using static Paperlight.ConstGen;

namespace Paperlight;

/// <summary>
/// Reads the ids of players' titles: the category in front, then three digits of the group, one of the rarity and three of the title.
/// </summary>
public static class UserTitleId
{
    public static UserTitleCategory Category(int id) =>
        (UserTitleCategory)(id / UserTitleIdGroupSNum / UserTitleIdGroupMNum / UserTitleIdGroupLNum);

    public static int Group(int id) => id / UserTitleIdGroupSNum / UserTitleIdGroupMNum % UserTitleIdGroupLNum;

    public static int RarityType(int id) => id / UserTitleIdGroupSNum % UserTitleIdGroupMNum;

    public static int Idx(int id) => id % UserTitleIdGroupSNum;

    public static int CreateUserTitleId(UserTitleCategory category, int group, int rarity, int index) =>
        (((int)category * UserTitleIdGroupLNum + group) * UserTitleIdGroupMNum + rarity) * UserTitleIdGroupSNum + index;
}
