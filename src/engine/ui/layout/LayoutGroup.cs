using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Places the active children of its rectangle.</summary>
[UsesRect]
public abstract class LayoutGroup : Component, ILayoutElement
{
    private Padding padding;
    private TextAnchor childAnchor;
    private LayoutSizes width;
    private LayoutSizes height;

    [Authored]
    public Padding Padding
    {
        get => padding;
        set => Set(ref padding, value);
    }

    /// <summary>Where the children sit when they do not fill the rectangle.</summary>
    [Authored]
    public TextAnchor ChildAnchor
    {
        get => childAnchor;
        set => Set(ref childAnchor, value);
    }

    public float MinWidth => width.Min;

    public float MinHeight => height.Min;

    public float PreferredWidth => width.Preferred;

    public float PreferredHeight => height.Preferred;

    public float FlexibleWidth => width.Flexible;

    public float FlexibleHeight => height.Flexible;

    public virtual int LayoutPriority => 0;

    /// <summary>The children that take part, in order.</summary>
    protected List<RectTransform> Children { get; } = new();

    internal void Measure(int axis)
    {
        if (axis == 0)
        {
            FindChildren();
            width = MeasureChildren(axis);
        }
        else
        {
            height = MeasureChildren(axis);
        }
    }

    internal void Arrange(int axis) => ArrangeChildren(axis);

    protected internal override void OnEnabled() => Layout.MarkDirty(RectTransform);

    protected internal override void OnDisabled() => Layout.MarkDirty(RectTransform);

    protected internal override void OnRectChanged() => Layout.MarkDirty(RectTransform);

    /// <summary>What the group needs for its children along an axis, padding included.</summary>
    protected abstract LayoutSizes MeasureChildren(int axis);

    protected abstract void ArrangeChildren(int axis);

    protected LayoutSizes GetSizes(int axis) => axis == 0 ? width : height;

    /// <summary>The anchor as a share along an axis, counted from the left or the top.</summary>
    protected float GetAnchorShare(int axis) => axis == 0 ? childAnchor.ToPivot().X : 1f - childAnchor.ToPivot().Y;

    /// <summary>Where children that need this much room begin, seen from the left or upper edge.</summary>
    protected float GetStart(int axis, float needed)
    {
        float spare = RectTransform.Size[axis] - padding.Along(axis) - needed;
        return padding.Before(axis) + spare * GetAnchorShare(axis);
    }

    /// <summary>Places a child along one axis, seen from the left or upper edge. Without a size it keeps its own.</summary>
    protected static void Place(RectTransform child, int axis, float start, float? size = null)
    {
        var (min, max) = (child.AnchorMin, child.AnchorMax);
        var position = child.AnchoredPosition;
        var delta = child.SizeDelta;
        float length = size ?? child.Size[axis];
        min[axis] = max[axis] = axis;
        delta[axis] = length;
        position[axis] = axis == 0 ? start + length * child.Pivot.X : -start - length * (1f - child.Pivot.Y);
        if (min == child.AnchorMin && max == child.AnchorMax && position == child.AnchoredPosition && delta == child.SizeDelta)
            return;
        child.SetPlace(min, max, child.Pivot, new Vector3(position, child.LocalPosition.Z), delta);
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsActiveAndEnabled)
            Layout.MarkDirty(RectTransform);
    }

    private void FindChildren()
    {
        Children.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i) is RectTransform { SceneObject.Active: true } child
                && child.SceneObject.Get<LayoutElement>() is not { IgnoresLayout: true, IsActiveAndEnabled: true })
                Children.Add(child);
        }
    }
}
