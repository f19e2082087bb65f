using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A choice of a list that opens beside a control.</summary>
public class CommonPulldownListItem : DynamicListItemBase
{
    public TextEx? txt_Text;
    public ButtonEx? btn_Button;

    /// <summary>Marks what was chosen before.</summary>
    public SceneObject? go_Selected;

    public CommonPulldownList? parent { get; set; }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        if (btn_Button != null)
            btn_Button.clickEventID = index;
        TemplateParts.Write(txt_Text, parent != null ? parent.GetItemText(index) : "");
        TemplateParts.Show(go_Selected, parent != null && parent.IsSelected(index));
        base.UpdateItem(index, x_index, y_index);
    }
}
