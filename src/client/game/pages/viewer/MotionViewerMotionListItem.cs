/*
 * Writes the name of the motion at the item's index on a button, and gives the button that index
 * so that a tap tells which motion to play.
 */
using Quarn;

namespace Paperlight;

/// <summary>A motion that the card has.</summary>
public class MotionViewerMotionListItem : DynamicListItemBase, IMotionViewerItem
{
    public ButtonEx btn_Button = null!;
    public TextEx txt_MotionName = null!;

    public MotionViewer viewer { get; set; } = null!;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        btn_Button.clickEventID = index;
        txt_MotionName.Content = viewer.GetMotionName(index) ?? "";
        base.UpdateItem(index, x_index, y_index);
    }
}
