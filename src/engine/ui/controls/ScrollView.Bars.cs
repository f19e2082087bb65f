/*
 * Brings the scroll bars in line with the content once OnLateFrame has found a change. Each bar
 * gets its visibility, handle size and value first, and the viewport is fitted last because its
 * room depends on which bars are then seen. Everything is measured from view and bounds as the
 * last UpdateBounds left them.
 */
using System;
using System.Numerics;

namespace Engine;

public partial class ScrollView
{
    private void UpdateBars()
    {
        ShowBar(horizontalBar, HorizontalBarVisibility, 0);
        ShowBar(verticalBar, VerticalBarVisibility, 1);
        if (HorizontalBarVisibility == ScrollBarVisibility.AutoHideAndExpandViewport
            || VerticalBarVisibility == ScrollBarVisibility.AutoHideAndExpandViewport)
            FitViewport();
    }

    private void ShowBar(ScrollBar? bar, ScrollBarVisibility visibility, int axis)
    {
        if (bar == null)
            return;
        float length = bounds.Size[axis];
        float seen = view.Size[axis];
        // Permanent leaves the bar's active state alone. Otherwise a bar also hides when its axis
        // does not scroll.
        if (visibility != ScrollBarVisibility.Permanent)
            bar.SceneObject.SetActive((axis == 0 ? Horizontal : Vertical) && length > seen + 0.01f);
        // Pulled beyond an edge, the handle is pressed together.
        float beyond = MathF.Abs(GetOffset(Vector2.Zero)[axis]);
        // With 400 units of content, 200 seen and a pull of 50, the size is 150 / 400 = 0.375
        // instead of 0.5.
        bar.Size = length > 0f ? (seen - beyond) / length : 1f;
        // Set silently, or the bar would call ScrollHorizontally or ScrollVertically and move the
        // content again.
        bar.SetSilently(GetNormalized(axis));
    }

    /// <summary>Gives the viewport the whole rectangle but for the bars that are seen.</summary>
    private void FitViewport()
    {
        // The anchors below only fit a viewport directly under this scroll view.
        if (viewport == null || viewport.Parent != Transform)
            return;
        var room = Vector2.Zero;
        if (IsSeen(verticalBar))
            room.X = verticalBar!.RectTransform.Size.X + VerticalBarSpacing;
        if (IsSeen(horizontalBar))
            room.Y = horizontalBar!.RectTransform.Size.Y + HorizontalBarSpacing;
        viewport.AnchorMin = Vector2.Zero;
        viewport.AnchorMax = Vector2.One;
        viewport.OffsetMin = new Vector2(0f, room.Y);
        viewport.OffsetMax = new Vector2(-room.X, 0f);
    }

    private static bool IsSeen(ScrollBar? bar) => bar != null && bar.SceneObject.Active;
}
