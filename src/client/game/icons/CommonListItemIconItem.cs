using System;
using cache;
using Quarn;

namespace Paperlight;

/// <summary>A reward in a list, as an icon alone.</summary>
public class CommonListItemIconItem : DynamicListItemBase
{
    public ItemIcon? itemIcon;

    /// <summary>Gives the reward of an entry; null for an empty place.</summary>
    public Func<int, RewardSimple?>? getRewardFunc { get; set; }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        if (itemIcon != null)
            RewardCell.Show(itemIcon, getRewardFunc?.Invoke(index));
        base.UpdateItem(index, x_index, y_index);
    }
}
