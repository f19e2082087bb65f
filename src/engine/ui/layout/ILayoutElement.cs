namespace Engine;

/// <summary>
/// Tells a layout how large its object would like to be, in units. -1 means no opinion: the next one on the same object is asked,
/// higher priorities first.
/// </summary>
public interface ILayoutElement
{
    float MinWidth { get; }

    float MinHeight { get; }

    float PreferredWidth { get; }

    float PreferredHeight { get; }

    /// <summary>The share of spare room it takes.</summary>
    float FlexibleWidth { get; }

    float FlexibleHeight { get; }

    int LayoutPriority { get; }
}
