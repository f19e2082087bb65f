namespace Paperlight;

/// <summary>One of the things of a <see cref="SampleList"/>, hidden until it is given.</summary>
public class SampleBox : RewardIconListItem
{
    public override void ShowIcon(int index)
    {
        if (icon is { itemIcon: { } item } && (uint)index < (uint)rewards.Length)
            RewardCell.Show(item, rewards[index]);
    }
}
