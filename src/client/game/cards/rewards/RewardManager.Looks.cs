using cache;
using Quarn;

namespace Paperlight;

/// <summary>What a reward looks like and is called, and how much of it the player has.</summary>
public partial class RewardManager
{
    private const int VoteTicketText = 997;
    private const int GiftCrystalText = 998;
    private const int CrystalText = 999;

    /// <summary>Every kind has a picture, if only that of a parcel.</summary>
    public string GetRewardIconPath(RewardType type, int rewardId, int param) => RewardKinds.Get(type).Icon(rewardId, param);

    public AssetPath GetRewardIconAssetPath(RewardType type, int rewardId, int param) => new(GetRewardIconPath(type, rewardId, param));

    /// <summary>The number of an item's picture; 0 for an unknown item.</summary>
    public int GetItemImageByID(int item_id) => ItemContainer.instance.Get(item_id)?.image ?? 0;

    /// <summary>Empty for kinds that players do not get to see.</summary>
    public string GetRewardName(RewardType type, int rewardId, int num, int param) => RewardKinds.Get(type).Name(rewardId, param);

    public string GetRewardName(RewardSimple? reward) =>
        reward is null ? "" : GetRewardName(reward.type, reward.id, reward.num, reward.param1);

    public string GetRewardName(RewardCommon? reward) => GetRewardName(ConvertSimple(reward));

    /// <summary>-1 for what cannot be counted.</summary>
    public long GetRewardHaveNum(RewardSimple? reward) =>
        reward is null ? -1 : RewardKinds.Get(reward.type).Held(reward.type, reward.id, reward.param1);

    public string GetRewardDescription(RewardType type, int rewardId, int param) => Utility.Text("reward_description", type switch
    {
        RewardType.MoneyVoteTicket => VoteTicketText,
        RewardType.PaypointFree when param != 0 => rewardId == GlobalSettings.instance.paypointIcon ? CrystalText : GiftCrystalText,
        _ => (int)type,
    });

    public string GetRewardDescription(RewardSimple? reward) =>
        reward is null ? "" : GetRewardDescription(reward.type, reward.id, reward.param1);
}
