using Paperlight;

namespace Skit;

/// <summary>"open_reward": shows what the player has got, and waits where that is a single thing.</summary>
public class OpenRewardCmd() : Command("open_reward")
{
    public override bool Exec(Reader reader)
    {
        if (RewardManager.isValid && RewardManager.instance.hasRewards)
            RewardManager.instance.ShowReward(null);
        return true;
    }

    public override bool Update() =>
        PageManager.isValid && PageManager.instance.IsOpenSystemContext()
            && PageManager.instance.systemContext?.hierarchy.last?.name == "SystemItemGet";
}
