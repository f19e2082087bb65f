using Engine;

namespace Paperlight;

/// <summary>Choices beside the control that asked. A tap chooses and closes; whoever taps beside them keeps the choice of before.</summary>
public class CommonPulldownScrollList : CommonPulldownList
{
    private int? marked;

    protected override int reached => marked ?? selectIndex;

    public override bool IsSelected(int index) => index == itemOffset + reached;

    protected override void Choose(int entry)
    {
        selectIndex = entry;
        PostEvent("[BACK]");
    }

    /// <summary>Marks it and keeps it in the middle, as far as the list goes.</summary>
    protected override void Reach(int entry)
    {
        marked = entry;
        var row = (RectTransform)lst_List!.settings.itemTemplate!.Transform;
        lst_List.FocusIndex(entry + itemOffset - (int)(lst_List.RectTransform.Rect.Size.Y / row.Size.Y) / 2, true);
        lst_List.UpdateAllItem(true);
    }

    protected override void Take() => Choose(reached);

    protected override int GetAnswer() => selectIndex;
}
