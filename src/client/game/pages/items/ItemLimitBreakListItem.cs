using Quarn;

namespace Paperlight;

/// <summary>Torn pieces that cards would become if they were taken apart.</summary>
public class ItemLimitBreakListItem : DynamicListItemBase
{
    public TemplateLinker lnk_ItemIcon = null!;

    private ItemIcon? itemIcon;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        bool isPiece = ItemInventoryTop.listType == ItemInventoryTop.ListType.LimitBreak;
        if (itemIcon != null && isPiece && ItemManager.instance.GetDismantleLimitBreakItemData(index) is { } piece)
        {
            itemIcon.SetParam(piece.itemID, piece.cardID, piece.num);
            itemIcon.Load();
        }

        base.UpdateItem(index, x_index, y_index);
    }

    /// <summary>An icon in a list is part of its row, and takes no touches of its own.</summary>
    internal static ItemIcon? TakeIcon(TemplateLinker linker)
    {
        var icon = TemplateParts.Take<ItemIcon>(linker);
        if (icon == null)
            return null;
        icon.SetInteractable(false);
        PyxUIUtility.SetRaycastTarget(icon.SceneObject, false);
        return icon;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        itemIcon = TakeIcon(lnk_ItemIcon);
    }
}
