using System.Numerics;

namespace Quarn;

/// <summary>
/// Exact tests whether segments, points and triangles meet. With <c>is_hit_same_line</c> touching counts, and so do two segments
/// on one line, overlapping or not.
/// </summary>
public static class HitUtility
{
    public static bool IsHitLineToLine(Vector2 a, Vector2 b, Vector2 c, Vector2 d, bool is_hit_same_line = true) =>
        IsApart(Side(a, b, c), Side(a, b, d), is_hit_same_line) && IsApart(Side(c, d, a), Side(c, d, b), is_hit_same_line);

    /// <summary>Whether two lines meet, and where a-b is crossed; (0, 0) without a hit.</summary>
    public static bool CalcHitPosLineToLine(out Vector2 pos, Vector2 a, Vector2 b, Vector2 c, Vector2 d, bool is_hit_same_line = true)
    {
        pos = Vector2.Zero;
        if (!IsHitLineToLine(a, b, c, d, is_hit_same_line))
            return false;
        float fromA = Side(c, d, a);
        float whole = fromA - Side(c, d, b);
        pos = whole == 0f ? a : Math.Lerp(a, b, fromA / whole);
        return true;
    }

    public static bool IsHitPointToTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c, bool is_hit_same_line = true)
    {
        float ab = Side(a, b, p), bc = Side(b, c, p), ca = Side(c, a, p);
        return is_hit_same_line
            ? (ab >= 0f && bc >= 0f && ca >= 0f) || (ab <= 0f && bc <= 0f && ca <= 0f)
            : (ab > 0f && bc > 0f && ca > 0f) || (ab < 0f && bc < 0f && ca < 0f);
    }

    public static bool IsHitLineToTriangle(Vector2 p1, Vector2 p2, Vector2 a, Vector2 b, Vector2 c, bool is_hit_same_line = true) =>
        IsHitPointToTriangle(p1, a, b, c, is_hit_same_line)
        || IsHitLineToLine(p1, p2, a, b, is_hit_same_line)
        || IsHitLineToLine(p1, p2, b, c, is_hit_same_line)
        || IsHitLineToLine(p1, p2, c, a, is_hit_same_line);

    /// <summary>Not reported when a-b-c lies wholly inside d-e-f.</summary>
    public static bool IsHitTriangleToTriangle(
        Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 e, Vector2 f, bool is_hit_same_line = true) =>
        IsHitLineToTriangle(e, d, a, b, c, is_hit_same_line)
        || IsHitLineToTriangle(d, f, a, b, c, is_hit_same_line)
        || IsHitLineToTriangle(f, e, a, b, c, is_hit_same_line);

    /// <summary>On which side of the line a-b the point lies; 0 on the line.</summary>
    private static float Side(Vector2 a, Vector2 b, Vector2 point) => Vector2.Cross(b - a, point - a);

    private static bool IsApart(float side1, float side2, bool touching) => touching ? side1 * side2 <= 0f : side1 * side2 < 0f;
}
