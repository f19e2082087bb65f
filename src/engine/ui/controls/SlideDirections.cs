using System.Numerics;

namespace Engine;

internal static class SlideDirections
{
    /// <summary>0 for x, 1 for y.</summary>
    internal static int Axis(this SlideDirection direction) => direction >= SlideDirection.BottomToTop ? 1 : 0;

    internal static bool IsReversed(this SlideDirection direction) => direction is SlideDirection.RightToLeft or SlideDirection.TopToBottom;

    /// <summary>
    /// Anchors a rectangle to a part of its parent's length, given as shares from where the value begins, and to its whole breadth.
    /// </summary>
    internal static void Stretch(this SlideDirection direction, RectTransform rect, float from, float to)
    {
        if (direction.IsReversed())
            (from, to) = (1f - to, 1f - from);
        var min = Vector2.Zero;
        var max = Vector2.One;
        min[direction.Axis()] = from;
        max[direction.Axis()] = to;
        rect.AnchorMin = min;
        rect.AnchorMax = max;
    }
}
