using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Leads the player to one part of the page below. What they do with it happens there.</summary>
public partial class Choice
{
    /// <summary>With its sign. It is seen as a whole also where it points into something large.</summary>
    private const float ArrowLength = 112f;

    private static readonly PropertyName holeLeft = "_HoleLeft";
    private static readonly PropertyName holeTop = "_HoleTop";
    private static readonly PropertyName holeRight = "_HoleRight";
    private static readonly PropertyName holeBottom = "_HoleBottom";

    /// <summary>The copies that are shown.</summary>
    private readonly List<Transform> modals = new();

    /// <summary>What is not seen on its own page while its copy is shown.</summary>
    private SceneObject? originObject;

    /// <summary>A copy of a part, which takes the touch for it.</summary>
    public void Init(SceneObject part)
    {
        ClearModals();
        if (btn_Dummy == null || rt_Dummy == null)
            return;
        btn_Dummy.SceneObject.SetActive(true);
        btn_Dummy.Interactable = false;
        CopyTransform(part.RectTransform, rt_Dummy, false);
        var copy = Copy(part, rt_Dummy);
        Point(copy);
        SetButtonContext(part.GetInChildren<ButtonEx>(true), copy.SceneObject.GetInChildren<ButtonEx>(true));
        Hide(part);
    }

    /// <summary>A copy of a switch. Changing it changes the switch and closes this.</summary>
    public void Init(ToggleEx toggle)
    {
        ClearModals();
        var copy = Copy(toggle.SceneObject, toggle.Transform);
        copy.SetParent(Transform);
        Point(copy);
        if (copy.SceneObject.Get<ToggleEx>() is { } own)
        {
            own.IsOn = toggle.IsOn;
            own.ValueChanged = value =>
            {
                toggle.IsOn = value;
                OnSelect();
                SceneObject.SetActive(false);
            };
        }

        Hide(toggle.SceneObject);
    }

    /// <summary>A copy of a part that only is to be seen. Without a timer a touch anywhere closes it.</summary>
    public void InitObject(SceneObject part, bool is_timer)
    {
        ClearModals();
        var copy = Copy(part, part.Transform);
        copy.SetParent(Transform);
        Point(copy);
        if (btn_Dummy != null && rt_Dummy != null)
        {
            btn_Dummy.SceneObject.SetActive(true);
            CopyTransform(RectTransform, rt_Dummy, true);
            rt_Dummy.SetAsLastSibling();
            btn_Dummy.clickEventName = is_timer ? "" : "modal:dummy";
        }

        Hide(part);
    }

    /// <summary>A hole over a part, through which it is seen. The touch goes to its button.</summary>
    public void InitMask(SceneObject part) => InitMask(part.RectTransform, part.GetInChildren<ButtonEx>(true));

    public void InitMask(RectTransform rect, ButtonEx? button)
    {
        ClearModals();
        if (button == null || btn_Dummy == null || rt_Dummy == null)
            return;
        btn_Dummy.SceneObject.SetActive(true);
        CopyTransform(rect, rt_Dummy, true);
        SetHole(rt_Dummy.TransformPoint(new Vector3(rt_Dummy.Rect.Center, 0f)), rt_Dummy.Size * rt_Dummy.LocalScale.ToVector2());
        Frame(rt_Dummy);
        SetButtonContext(button, btn_Dummy);
    }

    /// <summary>A hole at a place of the world. Touches go to the pages below.</summary>
    public void InitMask(float x, float y, float z, float width, float height)
    {
        ClearModals();
        if (img_Choice != null)
            img_Choice.TakesPointers = false;
        SetHole(new Vector3(x, y, z), new Vector2(width, height));
    }

    /// <summary>Only the arrow, above a point of the screen or, near the upper edge, below it.</summary>
    public void InitArrow(float x, float y, float height, SkitArrow.TextType type)
    {
        ClearModals();
        SetArrowType(type);
        if (img_Choice != null)
            img_Choice.Enabled = false;
        if (Screen.TryGetLocalPoint(RectTransform, new Vector2(x, y), UISystemManager.instance.uiCamera, out var local))
            SetArrow(local, height);
    }

    public void InitArrow(float x, float y, bool reverse, SkitArrow.TextType type)
    {
        InitArrow(x, y, 0f, type);
        if (reverse && arrow != null)
            arrow.Reverse(true);
    }

    public void SetArrowType(SkitArrow.TextType type)
    {
        if (arrow != null)
            arrow.SetTextType(type);
    }

    /// <summary>Puts a rectangle where another one is on the screen, and back among the children of this.</summary>
    private void CopyTransform(RectTransform from, RectTransform to, bool withSize)
    {
        to.SetParent(from, false);
        to.AnchorMin = to.AnchorMax = to.Pivot = new Vector2(0.5f);
        if (withSize)
            to.SizeDelta = from.Size;
        (to.LocalRotation, to.LocalScale) = (Quaternion.Identity, Vector3.One);
        to.LocalPosition = new Vector3(from.Rect.Center, 0f);
        to.SetParent(Transform);
    }

    private RectTransform Copy(SceneObject part, Transform parent)
    {
        // In their groups the copies of switches would switch them off.
        using var loan = Temporary.Borrow<Toggle>(out var toggles);
        part.GetAllInChildren(toggles, true);
        var groups = toggles.ConvertAll(static toggle => toggle.Group);
        toggles.ForEach(static toggle => toggle.Group = null);
        var copy = Instantiate(part, parent).RectTransform;
        for (int i = 0; i < groups.Count; i++)
            toggles[i].Group = groups[i];
        copy.AnchorMin = copy.AnchorMax = copy.Pivot = new Vector2(0.5f);
        copy.SizeDelta = part.RectTransform.Size;
        copy.LocalScale = Vector3.One;
        copy.LocalPosition = parent == part.Transform ? new Vector3(part.RectTransform.Rect.Center, 0f) : Vector3.Zero;
        modals.Add(copy);
        return copy;
    }

    private void Point(RectTransform at)
    {
        Frame(at);
        var middle = RectTransform.InverseTransformPoint(at.TransformPoint(new Vector3(at.Rect.Center, 0f)));
        SetArrow(new Vector2(middle.X, middle.Y), at.Size.Y);
    }

    private void Frame(RectTransform around)
    {
        if (frame == null)
            return;
        frame.SceneObject.SetActive(true);
        CopyTransform(around, frame, true);
    }

    private void SetArrow(Vector2 middle, float height)
    {
        if (rt_Arrow == null)
            return;
        rt_Arrow.SceneObject.SetActive(true);
        float farthest = RectTransform.Size.Y / 2f - ArrowLength;
        var (top, bottom) = (middle.Y + height / 2f, middle.Y - height / 2f);
        // What leaves no room below has the words of the story over its lower end.
        bool isBelow = top > RectTransform.Size.Y / 4f && bottom > -farthest;
        if (arrow != null)
            arrow.Reverse(isBelow);
        rt_Arrow.AnchoredPosition = middle with { Y = isBelow ? bottom : float.Min(top, farthest) };
    }

    /// <param name="place">Its middle, in the world.</param>
    /// <param name="size">In units of the canvas.</param>
    private void SetHole(Vector3 place, Vector2 size)
    {
        var whole = RectTransform.Size;
        var point = UISystemManager.instance.uiCamera.WorldToScreen(place);
        var middle = new Vector2(point.X, point.Y) / Screen.Size * whole;
        SetArrow(middle - whole / 2f, size.Y);
        CutHole(new Rect((middle - size / 2f) / whole, size / whole));
    }

    /// <summary>In shares of the screen, from its lower left.</summary>
    private void CutHole(Rect hole)
    {
        if (img_Choice is not { Material: { } material })
            return;
        material.SetFloat(holeLeft, hole.XMin);
        material.SetFloat(holeTop, hole.YMax);
        material.SetFloat(holeRight, hole.XMax);
        material.SetFloat(holeBottom, hole.YMin);
    }

    /// <summary>Has a button tell the story what to pass on to the page of another one.</summary>
    private static void SetButtonContext(ButtonEx? source, ButtonEx? target)
    {
        if (source == null || target == null)
            return;
        var page = source.SceneObject.GetInParents<PageBase>(true);
        if (page == null)
            page = PageManager.instance.mainContext?.topPage;
        if (page is { hierarchyData: { context: { } context } data })
            target.clickEventName = $"modal:{context.name};{data.name};{source.clickEventName};{source.clickEventID}";
    }

    private void Hide(SceneObject part)
    {
        originObject = part;
        SetSeen(part, false);
    }

    private void ShowOrigin()
    {
        if (originObject != null)
            SetSeen(originObject, true);
        originObject = null;
    }

    private static void SetSeen(SceneObject part, bool on)
    {
        using var loan = Temporary.Borrow<Graphic>(out var graphics);
        part.GetAllInChildren(graphics, true);
        foreach (var graphic in graphics)
            graphic.Renderer.Alpha = on ? 1f : 0f;
    }
}
