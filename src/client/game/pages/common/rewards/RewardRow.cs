using cache;
using Quarn;

namespace Paperlight;

/// <summary>One reward in a list: its picture, its name with how many there are, and what it is.</summary>
public class RewardRow : DynamicListItemBase
{
    public ItemIcon? icn_Item;
    public TextEx? txt_Name;
    public TextEx? txt_Info;

    /// <summary>All entries of the list.</summary>
    public RewardCommon[] rewards { get; set; } = [];

    /// <summary>What is said of them in place of what they are.</summary>
    public string[] messages { get; set; } = [];

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        base.UpdateItem(index, x_index, y_index);
        if ((uint)index < (uint)rewards.Length)
            Show(RewardCommonEx.ConvertSimple(rewards[index]), index < messages.Length ? messages[index] : null);
    }

    private void Show(RewardSimple reward, string? message)
    {
        var manager = RewardManager.instance;
        if (icn_Item != null)
        {
            icn_Item.SetParam(reward, isShowNum: false);
            icn_Item.Load();
        }

        string name = manager.GetRewardName(reward);
        if (txt_Name != null)
            txt_Name.Content = reward.num > 1 ? Utility.Text("item_num", 1, name, reward.num) : name;
        if (txt_Info != null)
            txt_Info.Content = message ?? Describe(reward);
    }

    /// <summary>What an item says of itself; for anything else what its kind is.</summary>
    internal static string Describe(RewardSimple reward) =>
        reward.type is RewardType.Item or RewardType.ItemStatusupTicket && ItemContainer.instance.Get(reward.id) is { } item
            ? item.description
            : RewardManager.instance.GetRewardDescription(reward);
}
