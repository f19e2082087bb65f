/*
 * Runs a choice control whose list exists only while it is open. A click leads to Open, which
 * copies the template, fills the copy with one item for each option, and lays a blocker over the
 * root canvas just behind it. A choice, a press on the blocker, the back key or switching the
 * control off all end in Close, which destroys both objects. The choice itself goes through Set,
 * which refreshes the caption and calls ValueChanged only when the visible value changes.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Shows one choice, and a list of all when it is clicked. The list is a copy of an inactive template below the control,
/// which holds a <see cref="DropDownItem"/> to copy for each choice.
/// </summary>
public class DropDown : Selectable, IPointerClick, IBackKey
{
    /// <summary>
    /// Stays within the 0 to 31999 that Canvas.SortingOrder allows. The blocker takes 29999, one
    /// below, so the list is drawn over it.
    /// </summary>
    private const int ListOrder = 30000;

    private readonly List<DropDownItem> items = new();
    /// <summary>
    /// May lie outside the options, so read it through Value, which clamps it on each read.
    /// </summary>
    private int value;
    private SceneObject? list;
    private SceneObject? blocker;

    /// <summary>Call <see cref="ShowChoice"/> after changing it.</summary>
    [Authored]
    public List<DropDownOption> Options { get; set; } = new();

    /// <summary>The index of the choice.</summary>
    [Authored]
    public int Value
    {
        get => Allow(value);
        set => Set(value);
    }

    [Authored]
    public RectTransform? Template { get; set; }

    [Authored]
    public Text? Caption { get; set; }

    [Authored]
    public Image? CaptionPicture { get; set; }

    public Action<int>? ValueChanged { get; set; }

    public bool IsOpen => list != null;

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsActiveAndEnabled && IsInteractable)
            Open();
    }

    public virtual bool OnBackKey()
    {
        if (!IsOpen)
            return false;
        Close();
        return true;
    }

    /// <summary>Shows the present choice on the control itself.</summary>
    public void ShowChoice()
    {
        var chosen = Options.Count > 0 ? Options[Value] : null;
        if (Caption != null)
            Caption.Content = chosen is null ? "" : chosen.Text;
        if (CaptionPicture != null)
        {
            CaptionPicture.Sprite = chosen?.Picture;
            CaptionPicture.Enabled = CaptionPicture.Sprite != null;
        }
    }

    public void Open()
    {
        // FillIn relies on this check, as it uses the item it finds in the copy without testing
        // for null.
        if (IsOpen || Template == null || Template.SceneObject.GetInChildren<DropDownItem>(true) == null)
            return;
        var canvas = GetInParents<Canvas>();
        if (canvas == null)
            return;
        var copy = Instantiate(Template.SceneObject, Template.Parent);
        list = copy;
        copy.Name = "List";
        copy.SetActive(true);
        PutInFront(copy, canvas, ListOrder);
        FillIn(copy);
        blocker = MakeBlocker(canvas.Root);
        // Has to follow FillIn, which settles the height that is measured here.
        KeepInSight(copy.RectTransform, canvas.Root.RectTransform);
    }

    public void Close()
    {
        items.Clear();
        Destroy(list);
        Destroy(blocker);
        list = blocker = null;
    }

    protected internal override void OnCreated()
    {
        if (Template != null)
            Template.SceneObject.SetActive(false);
        ShowChoice();
    }

    protected internal override void OnDisabled()
    {
        // The blocker hangs below the root canvas, not below this control, so it would stay and go
        // on taking presses if it were not destroyed here.
        Close();
        base.OnDisabled();
    }

    private static void PutInFront(SceneObject target, Canvas over, int order)
    {
        // The camera goes by the layer of each canvas.
        target.Layer = over.SceneObject.Layer;
        var canvas = target.Get<Canvas>();
        if (canvas == null)
            canvas = target.Add<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingOrder = order;
        if (target.Get<GraphicRaycaster>() == null)
            target.Add<GraphicRaycaster>();
    }

    /// <summary>Turns the list up when it would hang over the lower edge and there is more room above.</summary>
    private static void KeepInSight(RectTransform shown, RectTransform whole)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        shown.GetWorldCorners(corners);
        // How far the list's lower edge lies under that of the canvas, in canvas units: with YMin
        // at -300 and the list ending at -350 it is 50. Zero or less means that it fits.
        float below = whole.Rect.YMin - whole.InverseTransformPoint(corners[0]).Y;
        if (below <= 0f || shown.Parent is not RectTransform control)
            return;
        float height = shown.Size.Y;
        control.GetWorldCorners(corners);
        // It turns only if its whole height fits above the control's upper edge. With that edge at
        // 100, a height of 150 and YMax at 300, it reaches 250 and turns; otherwise it keeps
        // hanging down.
        if (whole.InverseTransformPoint(corners[1]).Y + height > whole.Rect.YMax)
            return;
        // Mirrors the placing about the parent's middle: a list with anchors at 0 and pivot at 1
        // hangs from the lower edge, and with anchors at 1 and pivot at 0 it stands on the upper
        // one.
        shown.AnchorMin = shown.AnchorMin with { Y = 1f - shown.AnchorMin.Y };
        shown.AnchorMax = shown.AnchorMax with { Y = 1f - shown.AnchorMax.Y };
        shown.AnchoredPosition = shown.AnchoredPosition with { Y = -shown.AnchoredPosition.Y };
        shown.Pivot = shown.Pivot with { Y = 1f - shown.Pivot.Y };
    }

    private void Set(int wanted)
    {
        // Both comparisons use the clamped value. Setting 3 before there are options stores 3, but
        // Value stays 0, so nothing is called; once enough options are there, Value gives 3 and
        // OnCreated shows it.
        int before = Value;
        // Templates may give the value before the options.
        value = WasCreated ? Allow(wanted) : wanted;
        if (Value == before)
            return;
        ShowChoice();
        ValueChanged?.Invoke(Value);
    }

    /// <summary>
    /// Without options the upper bound is 0, not -1, which Math.Clamp would reject by throwing.
    /// </summary>
    private int Allow(int wanted) => Math.Clamp(wanted, 0, Math.Max(0, Options.Count - 1));

    private void FillIn(SceneObject copy)
    {
        var model = copy.GetInChildren<DropDownItem>(true)!;
        var content = (RectTransform)model.Transform.Parent!;
        float height = model.RectTransform.Size.Y;
        // What the content has beyond one item, kept whatever the number of options: an item of 20
        // in a content of 28 leaves 8, so three options make it 68.
        float margins = content.Size.Y - height;
        for (int i = 0; i < Options.Count; i++)
        {
            // The model itself serves as the first item and moves by 0, so each later copy starts
            // from its place and goes down by its index times the height.
            var item = i == 0 ? model : Instantiate(model, content);
            item.Name = $"Item {i}: {Options[i].Text}";
            item.SceneObject.SetActive(true);
            item.RectTransform.AnchoredPosition -= new Vector2(0f, height * i);
            Show(item, i);
            items.Add(item);
        }

        if (Options.Count == 0)
            model.SceneObject.SetActive(false);
        content.SetSize(new Vector2(content.Size.X, height * Options.Count + margins));
        // A list that is shorter than the template's is as high as it needs to be.
        var whole = copy.RectTransform;
        float spare = (content.Parent is RectTransform view ? view.Size.Y : whole.Size.Y) - content.Size.Y;
        if (spare > 0f)
            whole.SetSize(whole.Size - new Vector2(0f, spare));
    }

    private void Show(DropDownItem item, int index)
    {
        var option = Options[index];
        if (item.Text != null)
            item.Text.Content = option.Text;
        if (item.Picture != null)
        {
            item.Picture.Sprite = option.Picture;
            item.Picture.Enabled = option.Picture != null;
        }

        if (item.Toggle == null)
            return;
        // Set silently, so that marking the present choice does not count as choosing. The handler
        // ignores the toggle's new state, so pressing the present choice again closes the list as
        // well.
        item.Toggle.SetSilently(index == Value);
        item.Toggle.ValueChanged = _ => Choose(index);
    }

    private void Choose(int index)
    {
        // Closed first, so handlers of ValueChanged find the list gone and may open it again.
        Close();
        Value = index;
    }

    /// <summary>Takes every press beside the list, and closes it.</summary>
    private SceneObject MakeBlocker(Canvas root)
    {
        var made = new SceneObject("Blocker", root.Transform, true);
        made.RectTransform.Stretch();
        PutInFront(made, root, ListOrder - 1);
        made.Add<ClickCatcher>();
        var button = made.Add<Button>();
        button.Transition = ControlTransition.None;
        button.Clicked = Close;
        return made;
    }
}
