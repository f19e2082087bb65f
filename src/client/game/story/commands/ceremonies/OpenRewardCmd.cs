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

    /// <summary>The page takes a moment to come.</summary>
    public override bool Update() =>
        PageManager.isValid && PageManager.instance.systemContext is { } dialogs
            && (dialogs.isChanging || dialogs.hierarchy.last?.name == "SystemItemGet");
}
