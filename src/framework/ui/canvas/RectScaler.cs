using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Scales content that was made for one size to its rectangle.</summary>
[UsesRect]
public class RectScaler : Component
{
    public Vector2 referenceSize = new(100f);
    public Mode scaleMode;

    private Vector2 lastSize;

    public enum Mode
    {
        /// <summary>All of the content is inside.</summary>
        FitIn = 0,

        /// <summary>The content covers everything.</summary>
        FitOut = 1,
    }

    public void UpdateScale() => UpdateScale(true);

    /// <summary>Unless forced only when the size has changed and the component is on.</summary>
    public void UpdateScale(bool force)
    {
        var size = RectTransform.Size;
        if (size.X <= 0f || size.Y <= 0f)
            return;
        if (!force && (!IsActiveAndEnabled || Vector2.DistanceSquared(size, lastSize) < UIUtility.Tolerance))
            return;
        lastSize = size;
        var rate = size / referenceSize;
        float scale = scaleMode == Mode.FitIn ? float.Min(rate.X, rate.Y) : float.Max(rate.X, rate.Y);
        Transform.LocalScale = new Vector3(scale, scale, 1f);
    }

    protected override void OnStarted() => UpdateScale(false);

    protected override void OnRectChanged() => UpdateScale(false);
}
