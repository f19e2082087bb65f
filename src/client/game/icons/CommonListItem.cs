using System.Numerics;
using cache;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A reward in a list: its picture, its name with how many there are, and perhaps a message.</summary>
public class CommonListItem : DynamicListItemBase
{
    public ItemIcon? icn_Item;
    public TextEx? txt_Name;
    public TextEx? txt_Message;

    /// <summary>Where the name stands above a message, and where it stands alone.</summary>
    public Vector2[] namePoss = [];

    /// <summary>All entries of the list.</summary>
    public RewardCommon[] rewards { get; set; } = [];

    /// <summary>What is said of each; null where nothing is said of any.</summary>
    public string[]? messages { get; set; }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        if ((uint)index < (uint)rewards.Length)
            Show(RewardCommonEx.ConvertSimple(rewards[index]), messages is null ? null : index < messages.Length ? messages[index] : "");
        base.UpdateItem(index, x_index, y_index);
    }

    private void Show(RewardSimple reward, string? message)
    {
        if (icn_Item != null)
        {
            icn_Item.SetParam(reward, isShowNum: false);
            icn_Item.Load();
        }

        if (txt_Name != null)
        {
            string name = RewardManager.instance.GetRewardName(reward);
            txt_Name.Content = reward.num > 0 && reward.type != RewardType.Stamp ? Utility.Text("item_num", 1, name, reward.num) : name;
            int place = message is null ? 1 : 0;
            if (place < namePoss.Length)
                txt_Name.RectTransform.AnchoredPosition = namePoss[place];
        }

        TemplateParts.Show(txt_Message, message is not null);
        TemplateParts.Write(txt_Message, message ?? "");
    }
}
