using cache;

namespace Paperlight;

/// <summary>Rules about rewards as lists give them.</summary>
public static class RewardSimpleEx
{
    public static RewardSimple Clone(RewardSimple reward) => RewardCommonEx.ConvertSimple(reward.convertCommon());

    /// <summary>The reward as other lists give it, with nothing known of its chances.</summary>
    public static RewardCommon convertCommon(this RewardSimple simple) => new()
    {
        type = simple.type,
        id = simple.id,
        num = simple.num,
        param1 = simple.param1,
        param2 = simple.param2,
        param3 = simple.param3,
        rarity = simple.rarity,
    };

    /// <summary>One heap could hold both: pieces of one card, tickets for one grade, or else whatever has the same id.</summary>
    public static bool IsSameReward(RewardSimple reward1, RewardSimple reward2) =>
        reward1.type == reward2.type && reward1.id == reward2.id
            && (reward1.param1 == reward2.param1 || !IsBound(reward1.type, reward1.id));

    /// <summary>Nothing tells them apart.</summary>
    public static bool IsEqualReward(RewardSimple reward1, RewardSimple reward2) =>
        (reward1.type, reward1.id, reward1.num, reward1.param1, reward1.param2, reward1.param3, reward1.rarity)
        == (reward2.type, reward2.id, reward2.num, reward2.param1, reward2.param2, reward2.param3, reward2.rarity);

    public static bool IsItemBox(RewardSimple reward) =>
        reward.type == RewardType.Item && ItemContainer.instance.Get(reward.id) is { type: ItemType.ItemBox };

    private static bool IsBound(RewardType type, int id) =>
        type is RewardType.Item or RewardType.ItemStatusupTicket && ItemContainer.instance.Get(id).IsBound();
}
