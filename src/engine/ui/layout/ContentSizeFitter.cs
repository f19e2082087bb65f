/*
 * Sets the size of its own rectangle from the measured layout sizes, one axis for each call of
 * Fit. Enabling, a changed rectangle or a changed mode only marks the layout dirty; the resizing
 * itself happens in Fit.
 */
using System.Numerics;

namespace Engine;

/// <summary>Makes its own rectangle as large as its content wishes.</summary>
[UsesRect]
public class ContentSizeFitter : Component
{
    private FitMode horizontalFit;
    private FitMode verticalFit;

    [Authored]
    public FitMode HorizontalFit
    {
        get => horizontalFit;
        set => Set(ref horizontalFit, value);
    }

    [Authored]
    public FitMode VerticalFit
    {
        get => verticalFit;
        set => Set(ref verticalFit, value);
    }

    protected internal override void OnEnabled() => Layout.MarkDirty(RectTransform);

    protected internal override void OnRectChanged() => Layout.MarkDirty(RectTransform);

    internal void Fit(int axis)
    {
        var mode = axis == 0 ? horizontalFit : verticalFit;
        if (mode == FitMode.Unconstrained)
            return;
        var sizes = LayoutSizes.Of(RectTransform, axis);
        var size = RectTransform.Size;
        // Only this axis is replaced; the other keeps the size read just above.
        size[axis] = mode == FitMode.MinSize ? sizes.Min : sizes.Preferred;
        RectTransform.SetSize(size);
    }

    private void Set(ref FitMode field, FitMode value)
    {
        if (field == value)
            return;
        field = value;
        // While switched off the mode is merely stored, since OnEnabled marks the layout anyway.
        if (IsActiveAndEnabled)
            Layout.MarkDirty(RectTransform);
    }
}
