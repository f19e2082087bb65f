using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Keeps a rectangle inside the part of the screen that nothing hides.</summary>
[UsesRect]
public class SafeAreaAnchors : Component, ISafeAreaHandler
{
    /// <summary>How much of what is hidden on this side is kept free: 0 for nothing, 1 for all.</summary>
    public float left = 1f;

    public float right = 1f;
    public float top = 1f;
    public float bottom = 1f;

    /// <summary>Fits the anchors. Whether that changed them.</summary>
    public bool Apply() => UIUtility.ApplySafeArea(RectTransform, UIUtility.safeArea, new Vector4(left, bottom, right, top));

    public virtual void OnSafeAreaChanged() => Apply();

    protected override void OnStarted() => Apply();
}
