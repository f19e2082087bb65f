namespace Engine;

/// <summary>States sizes for the layout that its object takes part in. -1 leaves a size to the other components.</summary>
[UsesRect]
public class LayoutElement : Component, ILayoutElement
{
    private bool ignoresLayout;
    private float minWidth = -1f;
    private float minHeight = -1f;
    private float preferredWidth = -1f;
    private float preferredHeight = -1f;
    private float flexibleWidth = -1f;
    private float flexibleHeight = -1f;
    private int layoutPriority = 1;

    /// <summary>The group above leaves the object where it is.</summary>
    [Authored]
    public bool IgnoresLayout
    {
        get => ignoresLayout;
        set => Set(ref ignoresLayout, value);
    }

    [Authored]
    public float MinWidth
    {
        get => minWidth;
        set => Set(ref minWidth, value);
    }

    [Authored]
    public float MinHeight
    {
        get => minHeight;
        set => Set(ref minHeight, value);
    }

    [Authored]
    public float PreferredWidth
    {
        get => preferredWidth;
        set => Set(ref preferredWidth, value);
    }

    [Authored]
    public float PreferredHeight
    {
        get => preferredHeight;
        set => Set(ref preferredHeight, value);
    }

    [Authored]
    public float FlexibleWidth
    {
        get => flexibleWidth;
        set => Set(ref flexibleWidth, value);
    }

    [Authored]
    public float FlexibleHeight
    {
        get => flexibleHeight;
        set => Set(ref flexibleHeight, value);
    }

    [Authored]
    public int LayoutPriority
    {
        get => layoutPriority;
        set => Set(ref layoutPriority, value);
    }

    protected internal override void OnEnabled() => Layout.MarkDirty(RectTransform);

    protected internal override void OnDisabled() => Layout.MarkDirty(RectTransform);

    private void Set<T>(ref T field, T value)
    {
        if (System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsActiveAndEnabled)
            Layout.MarkDirty(RectTransform);
    }
}
