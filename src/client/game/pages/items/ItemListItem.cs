using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>One thing in the list of the bag.</summary>
public class ItemListItem : DynamicListItemBase
{
    public TemplateLinker lnk_ItemIcon = null!;
    public ButtonEx btn_Button = null!;

    /// <summary>Lies around the chosen thing.</summary>
    public SceneObject? go_Selected;

    private ItemIcon? itemIcon;

    /// <summary>Knows whether the entry at a place is the chosen one.</summary>
    public Func<int, bool>? isSelected { get; set; }

    public void ShowSelected() => TemplateParts.Show(go_Selected, isSelected?.Invoke(nowIndex) == true);

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        btn_Button.clickEventID = index;
        if (itemIcon != null && ItemInventoryTop.GetEntry(index) is { } entry)
            ItemInventoryTop.SetIcon(itemIcon, entry, entry.num);
        base.UpdateItem(index, x_index, y_index);
        ShowSelected();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        itemIcon = ItemLimitBreakListItem.TakeIcon(lnk_ItemIcon);
    }
}
