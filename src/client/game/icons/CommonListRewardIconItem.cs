using System;
using cache;
using Quarn;

namespace Paperlight;

/// <summary>A reward in a list that is hidden until it is given.</summary>
public class CommonListRewardIconItem : DynamicListItemBase
{
    public RewardIcon? itemIcon;

    /// <inheritdoc cref="CommonListItemIconItem.getRewardFunc"/>
    public Func<int, RewardSimple?>? getRewardFunc { get; set; }

    /// <summary>Whether an entry was given before.</summary>
    public Func<int, bool>? isOpenFunc { get; set; }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        if (itemIcon != null)
        {
            itemIcon.initialize();
            if (isOpenFunc?.Invoke(index) == true)
                itemIcon.Opened();
            RewardCell.Show(itemIcon.itemIcon!, getRewardFunc?.Invoke(index));
        }

        base.UpdateItem(index, x_index, y_index);
    }

    public void Open()
    {
        if (itemIcon != null)
            itemIcon.Open(true);
    }
}
