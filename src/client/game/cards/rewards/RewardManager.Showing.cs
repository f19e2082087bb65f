using System;
using cache;
using Quarn;

namespace Paperlight;

/// <summary>Shows what waits. Rewards that come while the player reads stay for the next time.</summary>
public partial class RewardManager
{
    /// <inheritdoc cref="ShowReward(string, Action?, string?, string?, bool, bool)"/>
    public void ShowReward(
        Action? cb, string? title = null, string? sub_title = null, bool isPlayerLvMaxWarn = false, bool isPondriWarn = true) =>
            ShowReward(Utility.Text("item_get", 1), cb, title, sub_title, isPlayerLvMaxWarn, isPondriWarn);

    /// <summary>All at once. Tells when the player has seen them, and at once when there are none.</summary>
    public void ShowReward(
        string message, Action? cb, string? title = null, string? sub_title = null, bool isPlayerLvMaxWarn = false,
        bool isPondriWarn = true)
    {
        RewardCommon[] shown = rewards.AsSpan().ToArray();
        if (shown is [])
            cb?.Invoke();
        else if (shown is [var only])
            PageManager.instance.OpenSystemReward(message, only, Seen, title, sub_title, isPlayerLvMaxWarn, isPondriWarn);
        else
            PageManager.instance.OpenSystemRewards(message, shown, Seen, title, sub_title, isPlayerLvMaxWarn, isPondriWarn);

        void Seen()
        {
            foreach (var reward in shown)
                rewards.Remove(reward);
            cb?.Invoke();
        }
    }

    /// <summary>Each card first, alone, and then everything together.</summary>
    public void ShowReward2(Action? cb) => ShowCardGet(0, cb);

    public void ShowCardGet(Action? cb) => ShowCardGet(0, cb);

    /// <summary>Each card from one place on, alone, and then everything together.</summary>
    public void ShowCardGet(int index, Action? cb)
    {
        while (index < rewards.Count && !IsCard(rewards.datas[index]))
            index++;
        if (index >= rewards.Count)
        {
            ShowReward(cb);
            return;
        }

        var ev = (PageEvent?)PageEvent.Get(null, null, rewards.datas[index].id);
        PageManager.instance.systemContext?.Change("CommonGetCharacter", ev, _ => ShowCardGet(index + 1, cb));
        PageEvent.Release(ref ev);
    }

    private static bool IsCard(RewardCommon reward) => reward.type is RewardType.BattleCard or RewardType.AssistCard;
}
