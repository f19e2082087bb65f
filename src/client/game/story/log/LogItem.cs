/*
 * Shows one row of the log, taken by index from the shared items. UpdateItem hands the row to
 * Show, which writes the name and words, sets up the voice button and has ShowFace request the
 * pictures. These come through callbacks, when the object may already stand for another row, so
 * the path last asked for is kept for each image and Put drops a picture of any other name.
 */
using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Something that was said, with the face of who said it.</summary>
public class LogItem : DynamicListItemBase
{
    public TextEx? txt_Name;
    public TextEx? txt_Label;
    public SceneObject? go_Character;
    public SplitAlphaImage? img_Base;
    public SplitAlphaImage? img_Diff;

    /// <summary>Has the voice heard again.</summary>
    public ButtonEx? go_Voice;

    private string lastLoadImgPath = "";
    private string lastLoadImgDiffPath = "";

    public Lenient.List<StoryText.Item>? items { get; set; }

    /// <summary>The first figure of this name; 0 when there is none.</summary>
    public static int GetIdByName(string name) =>
        Array.Find(StoryCharacterContainer.instance.items, figure => figure.name == name)?.key ?? 0;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        // As uint, -1 becomes 4294967295, so one comparison rejects an index below zero as well as
        // one past the end.
        if (items is not null && (uint)index < (uint)items.Count)
            Show(items.datas[index]);
        base.UpdateItem(index, x_index, y_index);
    }

    private void Show(StoryText.Item row)
    {
        TemplateParts.Write(txt_Name, row.name);
        if (txt_Label != null)
            txt_Label.Content = row.message;
        if (go_Voice != null)
        {
            // Rows without a voice hide the button. The click carries the row's key, by which the
            // log page finds the row again.
            go_Voice.SceneObject.SetActive(row.voice != 0);
            (go_Voice.clickEventName, go_Voice.clickEventID) = ("Voice", row.key);
        }

        // A row without a figure of its own is looked up by its name; if that gives 0 too, the
        // face is hidden.
        ShowFace(row.charaid > 0 ? row.charaid : GetIdByName(row.name), row.facial);
    }

    /// <summary>The picture of a row that is not shown any more comes too late.</summary>
    private void ShowFace(int figure, int face)
    {
        if (go_Character == null || img_Base is not { } head || img_Diff is not { } expression)
            return;
        // Hidden until its own picture arrives, or the expression of the previous row would lie
        // over the new face.
        expression.SceneObject.SetActive(false);
        go_Character.SetActive(figure != 0);
        if (figure == 0 || SkitScripter.current.Alive is not { } scripter)
            return;
        LoadSupportUtility.LoadChara8FacialIcon(
            scripter.loader,
            head,
            ref lastLoadImgPath,
            (name, sprite, alpha) => Put(head, sprite, alpha, name == lastLoadImgPath),
            expression,
            ref lastLoadImgDiffPath,
            (name, sprite, alpha) => Put(expression, sprite, alpha, name == lastLoadImgDiffPath),
            figure,
            face);
    }

    private static void Put(SplitAlphaImage image, Sprite? sprite, Texture? alpha, bool isWanted)
    {
        if (image == null || !isWanted || sprite == null)
            return;
        image.spriteData = new ImageEx.SpriteData(sprite, alpha);
        image.Enabled = true;
        image.SceneObject.SetActive(true);
    }
}
