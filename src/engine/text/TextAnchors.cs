using System.Numerics;

namespace Engine;

public static class TextAnchors
{
    /// <summary>The anchor as a share of the rectangle, from its lower left corner.</summary>
    public static Vector2 ToPivot(this TextAnchor anchor) => new((int)anchor % 3 * 0.5f, 1f - (int)anchor / 3 * 0.5f);
}
