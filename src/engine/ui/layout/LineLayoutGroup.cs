using System;

namespace Engine;

/// <summary>Places its children one after another.</summary>
public abstract class LineLayoutGroup : LayoutGroup
{
    private float spacing;
    private bool controlsWidth = true;
    private bool controlsHeight = true;
    private bool expandsWidth = true;
    private bool expandsHeight = true;

    [Authored]
    public float Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    /// <summary>Whether the group sets the widths of its children; otherwise they keep their own.</summary>
    [Authored]
    public bool ControlsWidth
    {
        get => controlsWidth;
        set => Set(ref controlsWidth, value);
    }

    [Authored]
    public bool ControlsHeight
    {
        get => controlsHeight;
        set => Set(ref controlsHeight, value);
    }

    /// <summary>Whether the children share spare room even if none asks for it.</summary>
    [Authored]
    public bool ExpandsWidth
    {
        get => expandsWidth;
        set => Set(ref expandsWidth, value);
    }

    [Authored]
    public bool ExpandsHeight
    {
        get => expandsHeight;
        set => Set(ref expandsHeight, value);
    }

    /// <summary>0 for a row, 1 for a column.</summary>
    private protected abstract int LineAxis { get; }

    protected override LayoutSizes MeasureChildren(int axis)
    {
        float margins = Padding.Along(axis);
        if (axis != LineAxis)
        {
            var widest = default(LayoutSizes);
            foreach (var child in Children)
            {
                var sizes = GetChildSizes(child, axis);
                widest = new LayoutSizes(
                    MathF.Max(widest.Min, sizes.Min), MathF.Max(widest.Preferred, sizes.Preferred),
                    MathF.Max(widest.Flexible, sizes.Flexible));
            }

            return widest with { Min = widest.Min + margins, Preferred = widest.Preferred + margins };
        }

        float gaps = Math.Max(0, Children.Count - 1) * spacing;
        var sum = new LayoutSizes(margins + gaps, margins + gaps, 0f);
        foreach (var child in Children)
        {
            var sizes = GetChildSizes(child, axis);
            sum = new LayoutSizes(sum.Min + sizes.Min, sum.Preferred + sizes.Preferred, sum.Flexible + sizes.Flexible);
        }

        return sum;
    }

    protected override void ArrangeChildren(int axis)
    {
        if (axis == LineAxis)
            ArrangeAlong(axis);
        else
            ArrangeAcross(axis);
    }

    private bool Controls(int axis) => axis == 0 ? controlsWidth : controlsHeight;

    private LayoutSizes GetChildSizes(RectTransform child, int axis)
    {
        float own = child.Size[axis];
        var sizes = Controls(axis) ? LayoutSizes.Of(child, axis) : new LayoutSizes(own, own, 0f);
        bool expands = axis == 0 ? expandsWidth : expandsHeight;
        return expands ? sizes with { Flexible = MathF.Max(sizes.Flexible, 1f) } : sizes;
    }

    private void ArrangeAcross(int axis)
    {
        float room = RectTransform.Size[axis] - Padding.Along(axis);
        foreach (var child in Children)
        {
            var sizes = GetChildSizes(child, axis);
            float taken = Math.Clamp(room, sizes.Min, MathF.Max(sizes.Min, sizes.Flexible > 0f ? room : sizes.Preferred));
            PlaceIn(child, axis, GetStart(axis, taken), taken);
        }
    }

    /// <summary>Between their smallest and their preferred sizes the children grow alike; beyond, by their flexible shares.</summary>
    private void ArrangeAlong(int axis)
    {
        var all = GetSizes(axis);
        float room = RectTransform.Size[axis];
        float growth = all.Preferred > all.Min ? Math.Clamp((room - all.Min) / (all.Preferred - all.Min), 0f, 1f) : 0f;
        float spare = MathF.Max(0f, room - all.Preferred);
        float share = all.Flexible > 0f ? spare / all.Flexible : 0f;
        float at = all.Flexible > 0f && spare > 0f ? Padding.Before(axis) : GetStart(axis, all.Preferred - Padding.Along(axis));
        if (room < all.Preferred)
            at = Padding.Before(axis);
        foreach (var child in Children)
        {
            var sizes = GetChildSizes(child, axis);
            float taken = sizes.Min + (sizes.Preferred - sizes.Min) * growth + sizes.Flexible * share;
            PlaceIn(child, axis, at, taken);
            at += taken + spacing;
        }
    }

    /// <summary>A child that keeps its size sits in its room where the anchor says.</summary>
    private void PlaceIn(RectTransform child, int axis, float start, float room)
    {
        if (Controls(axis))
            Place(child, axis, start, room);
        else
            Place(child, axis, start + (room - child.Size[axis]) * GetAnchorShare(axis));
    }
}
