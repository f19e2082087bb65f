/*
 * Answers questions about a reward with chances by turning it into its simple form and handing
 * that to RewardSimpleEx, so both kinds of reward follow one set of rules.
 */
using cache;

namespace Paperlight;

/// <summary>Rules about rewards with what is known of their chances.</summary>
public static class RewardCommonEx
{
    public static RewardCommon Clone(RewardCommon reward)
    {
        // The simple form has no room for group, rate, rate2 and max, so the round trip makes a
        // new object without them and the next line copies them over.
        var copy = ConvertSimple(reward).convertCommon();
        (copy.group, copy.rate, copy.rate2, copy.max) = (reward.group, reward.rate, reward.rate2, reward.max);
        return copy;
    }

    public static RewardSimple ConvertSimple(RewardCommon reward) => new()
    {
        type = reward.type,
        id = reward.id,
        num = reward.num,
        param1 = reward.param1,
        param2 = reward.param2,
        param3 = reward.param3,
        rarity = reward.rarity,
    };

    /// <inheritdoc cref="RewardSimpleEx.IsSameReward"/>
    public static bool IsSameReward(RewardCommon reward1, RewardCommon reward2) =>
        RewardSimpleEx.IsSameReward(ConvertSimple(reward1), ConvertSimple(reward2));

    public static bool IsItemBox(RewardCommon reward) => RewardSimpleEx.IsItemBox(ConvertSimple(reward));
}
