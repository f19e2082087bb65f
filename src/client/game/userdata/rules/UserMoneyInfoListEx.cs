using proto;

namespace Paperlight;

/// <summary>The player's money by kind. Money of an event has the event's id as its parameter, other money 0.</summary>
public static class UserMoneyInfoListEx
{
    public static UserMoneyInfo? FindMoenyByRewardType(Lenient.List<UserMoneyInfo>? items, RewardType reward_type, int param)
    {
        foreach (var money in items ?? [])
        {
            if (money.type == reward_type && money.param == param)
                return money;
        }
        return null;
    }
}
