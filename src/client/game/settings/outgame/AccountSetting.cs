using Engine;

namespace Paperlight;

/// <summary>What the profile of a deleted player shows.</summary>
[Authored]
public class AccountSetting
{
    public string deleteUserID = "";
    public string deleteUserRank = "-";
    public string deleteUserTotalPower = "-";
    public string deleteUserLastLogin = "-";
    public string deleteUserProfile = "";
}
