using cache;
using Quarn;

namespace Paperlight;

/// <summary>What list cells have in common that show a reward as an icon alone.</summary>
internal static class RewardCell
{
    /// <summary>Shows it with its number; an empty place for none.</summary>
    internal static void Show(ItemIcon icon, RewardSimple? reward)
    {
        if (reward is null)
        {
            icon.ShowEmpty();
            return;
        }

        bool hasParam = reward.type is RewardType.MoneyEventPoint or RewardType.MoneyEventGachaOmnivo or RewardType.MoneyWorldPoint
            or RewardType.MoneyRecapture or RewardType.MoneyEventGachaOmnivoChallenge or RewardType.Item or RewardType.ItemStatusupTicket;
        icon.SetParam(reward.id, reward.type, reward.num, hasParam ? reward.param1 : 0);
        icon.Load();
        icon.ShowBackGround(reward.type != RewardType.Stamp);
    }
}
