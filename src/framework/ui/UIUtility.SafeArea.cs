using System;
using System.Numerics;
using Engine;

namespace Quarn;

public static partial class UIUtility
{
    /// <summary>Answers in place of the device.</summary>
    public static Func<Rect>? getSafeAreaFunc { get; set; }

    /// <summary>The part of the screen that nothing hides, in pixels from the lower left.</summary>
    public static Rect safeArea => getSafeAreaFunc is { } ask ? ask() : Screen.SafeArea;

    public static bool ApplySafeArea(RectTransform? rect) => ApplySafeArea(rect, safeArea, Vector4.One);

    /// <summary>
    /// Fits the anchors to the safe area, side by side by these shares: left, bottom, right, top. Whether that changed them.
    /// </summary>
    public static bool ApplySafeArea(RectTransform? rect, Rect safe, Vector4 shares)
    {
        if (rect == null)
            return false;
        var min = Vector2.Zero;
        var max = Vector2.One;
        if (safe.Width > 0f && safe.Height > 0f)
        {
            var screen = realScreenSize;
            min = safe.Position * new Vector2(shares.X, shares.Y) / screen;
            max = Vector2.One - (screen - safe.Position - safe.Size) * new Vector2(shares.Z, shares.W) / screen;
        }

        bool changed = false;
        if (Vector2.DistanceSquared(rect.AnchorMin, min) >= Tolerance)
        {
            rect.AnchorMin = min;
            changed = true;
        }

        if (Vector2.DistanceSquared(rect.AnchorMax, max) >= Tolerance)
        {
            rect.AnchorMax = max;
            changed = true;
        }

        return changed;
    }
}
