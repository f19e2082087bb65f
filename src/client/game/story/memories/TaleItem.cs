/*
 * Shows one tale of a list that is handed over in Init, which also adds the loader for the
 * pictures. UpdateItem then fills the row for an index and can be called again to show another
 * tale.
 */
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A tale among others: a picture, its name and a line about it.</summary>
public class TaleItem : DynamicListItemBase
{
    public ButtonEx btn_Read = null!;
    public TextEx txt_Title = null!;
    public TextEx txt_Note = null!;
    public RawImageEx img_Picture = null!;

    private List<Tale> tales = [];
    private AssetLoader? loader;

    public void Init(List<Tale> tales)
    {
        this.tales = tales;
        loader = SceneObject.Add<AssetLoader>();
    }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        base.UpdateItem(index, x_index, y_index);
        // The cast turns -1 into 4294967295, so one comparison rejects negative indexes and those
        // past the end; the row then keeps its contents.
        if ((uint)index >= (uint)tales.Count)
            return;
        var tale = tales[index];
        (btn_Read.clickEventName, btn_Read.clickEventID) = ("Read", tale.Id);
        (txt_Title.Content, txt_Note.Content) = (tale.Title, tale.Note);
        LoadSupportUtility.LoadTexture(loader, img_Picture, LoadSupportUtility.GetStoryChapterIconAssetPath(tale.Id), false);
    }

    public sealed record Tale(int Id, string Title, string Note);
}
