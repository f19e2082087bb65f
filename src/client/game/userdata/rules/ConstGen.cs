namespace Paperlight;

/// <summary>How many groups, rarities and titles a title's id has room for.</summary>
public static class ConstGen
{
    public const int UserTitleIdGroupLNum = 1000;
    public const int UserTitleIdGroupMNum = 10;
    public const int UserTitleIdGroupSNum = 1000;
}
