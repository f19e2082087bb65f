using System.Numerics;

namespace Engine;

/// <summary>
/// A rectangle on a canvas. Its edges keep to the <see cref="AnchorMin"/> and <see cref="AnchorMax"/> of the parent's
/// rectangle; <see cref="SizeDelta"/> is what it is larger than they are apart.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 anchorMin = new(0.5f);
    private Vector2 anchorMax = new(0.5f);
    private Vector2 pivot = new(0.5f);
    private Vector2 anchoredPosition;
    private Vector2 anchorPoint;
    private Vector2 sizeDelta = new(100f);
    private Vector2 size = new(100f);
    private float depth;

    [Authored]
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value);
    }

    [Authored]
    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value);
    }

    [Authored]
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            pivot = value;
            Refresh();
            RefreshChildren();
            if (SceneObject.ActiveInScene)
                SceneObject.CallHook(Hook.RectChanged);
        }
    }

    /// <summary>The pivot's place, seen from the anchors.</summary>
    [Authored]
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            anchoredPosition = value;
            PlaceAt(new Vector3(anchorPoint + value, depth));
        }
    }

    [Authored]
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Set(ref sizeDelta, value);
    }

    /// <summary>The lower left corner, seen from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            sizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
            Refresh();
        }
    }

    /// <summary>The upper right corner, seen from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            sizeDelta += change;
            AnchoredPosition += change * pivot;
            Refresh();
        }
    }

    public Vector2 Size => size;

    /// <summary>The rectangle in its own space, where the pivot is (0, 0).</summary>
    public Rect Rect => new(-pivot * size, size);

    public override Vector3 LocalPosition
    {
        get => base.LocalPosition;
        set
        {
            depth = value.Z;
            anchoredPosition = new Vector2(value.X, value.Y) - anchorPoint;
            base.LocalPosition = value;
        }
    }

    /// <summary>Sets the size whatever the anchors are.</summary>
    public void SetSize(Vector2 value) => SizeDelta = value - ParentSize() * (anchorMax - anchorMin);

    /// <summary>Keeps the four edges at the same distance from the parent's.</summary>
    public void Stretch(float margin = 0f)
    {
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        anchoredPosition = Vector2.Zero;
        sizeDelta = new Vector2(-2f * margin);
        Refresh();
    }

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(System.Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = TransformPoint(new Vector3(rect.XMin, rect.YMin, 0f));
        corners[1] = TransformPoint(new Vector3(rect.XMin, rect.YMax, 0f));
        corners[2] = TransformPoint(new Vector3(rect.XMax, rect.YMax, 0f));
        corners[3] = TransformPoint(new Vector3(rect.XMax, rect.YMin, 0f));
    }

    /// <summary>Works out size and place anew, and then those of the rectangles that hang on this one.</summary>
    internal void Refresh()
    {
        var parentSize = ParentSize();
        var newSize = parentSize * (anchorMax - anchorMin) + sizeDelta;
        anchorPoint = AnchorPoint();
        PlaceAt(new Vector3(anchorPoint + anchoredPosition, depth));
        if (newSize == size)
            return;
        size = newSize;
        MarkMoved();
        RefreshChildren();
        if (SceneObject.ActiveInScene)
            SceneObject.CallHook(Hook.RectChanged);
    }

    internal override void OnPlaced() => Refresh();

    internal override void OnSwitched(bool nowOn) => Layout.MarkDirty(this);

    internal override void OnChildrenChanged()
    {
        base.OnChildrenChanged();
        Layout.MarkDirty(this);
    }

    /// <summary>Sets everything at once, below a parent whose own place is known.</summary>
    internal void SetPlace(Vector2 newAnchorMin, Vector2 newAnchorMax, Vector2 newPivot, Vector3 position, Vector2 newSizeDelta)
    {
        anchorMin = newAnchorMin;
        anchorMax = newAnchorMax;
        pivot = newPivot;
        anchoredPosition = new Vector2(position.X, position.Y);
        depth = position.Z;
        sizeDelta = newSizeDelta;
        Refresh();
    }

    internal override void CopyPlace(Transform from)
    {
        base.CopyPlace(from);
        var rect = (RectTransform)from;
        anchorMin = rect.anchorMin;
        anchorMax = rect.anchorMax;
        pivot = rect.pivot;
        anchoredPosition = rect.anchoredPosition;
        anchorPoint = rect.anchorPoint;
        sizeDelta = rect.sizeDelta;
        size = rect.size;
        depth = rect.depth;
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Refresh();
    }

    private void RefreshChildren()
    {
        for (int i = 0; i < ChildCount; i++)
        {
            if (GetChild(i) is RectTransform child)
                child.Refresh();
        }
    }

    private Vector2 ParentSize() => Parent is RectTransform above ? above.size : Vector2.Zero;

    private Vector2 AnchorPoint()
    {
        if (Parent is not RectTransform above)
            return Vector2.Zero;
        var anchor = anchorMin + (anchorMax - anchorMin) * pivot;
        return (anchor - above.pivot) * above.size;
    }
}
