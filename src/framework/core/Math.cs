using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Vector mathematics for effects and cameras, in part approximate for speed. No blend clamps its rate.</summary>
public static class Math
{
    public static bool NearEqual(Vector3 v0, Vector3 v1, float r) => Vector3.DistanceSquared(v0, v1) <= r * r;

    /// <summary>About 1 / √f, off by at most 0.2 %.</summary>
    public static float RSqrt(float f)
    {
        float y = BitConverter.Int32BitsToSingle(0x5F3759DF - (BitConverter.SingleToInt32Bits(f) >> 1));
        return y * (1.5f - 0.5f * f * y * y);
    }

    /// <summary>Scales to a length of about 1, in place.</summary>
    public static void Normalize(ref Vector3 v) => v *= RSqrt(v.LengthSquared());

    /// <summary>
    /// A rough distance without a square root, 0.92 of the true one along an axis. Effects are tuned to exactly these values.
    /// </summary>
    public static float Distance(Vector3 v1, Vector3 v2)
    {
        const float Scale = 100000f;
        var difference = Vector3.Abs(v1 - v2) * Scale;
        long ground = Hypotenuse((int)difference.X, (int)difference.Y);
        return Hypotenuse(ground, (int)difference.Z) / Scale;
    }

    public static Rect Lerp(Rect a, Rect b, float t)
    {
        var size = Lerp(a.Size, b.Size, t);
        return new Rect(Lerp(a.Center, b.Center, t) - size * 0.5f, size);
    }

    public static Bounds Lerp(Bounds a, Bounds b, float t) => new(Lerp(a.Center, b.Center, t), Lerp(a.Extents, b.Extents, t));

    public static Vector3 Lerp(Vector3 s, Vector3 e, float t) => s + (e - s) * t;

    public static Vector2 Lerp(Vector2 s, Vector2 e, float t) => s + (e - s) * t;

    /// <summary>How far to turn clockwise from one vector to the other, from 0 up to a full circle in radians.</summary>
    public static float CalcAngle(Vector2 v0, Vector2 v1)
    {
        float cosine = Vector2.Dot(v0, v1) / (v0.Length() * v1.Length());
        float angle = MathF.Acos(float.Clamp(cosine, -1f, 1f));
        return Vector2.Cross(v0, v1) > 0f ? MathF.Tau - angle : angle;
    }

    /// <summary>The control point with which <see cref="CalcSpline"/> passes through <paramref name="middle"/> half-way.</summary>
    public static Vector3 CalcWayOfSpline(Vector3 begin, Vector3 middle, Vector3 end)
    {
        var straight = Lerp(begin, end, 0.5f);
        return straight + (middle - straight) * 2f;
    }

    /// <summary>A point of the quadratic Bézier curve whose control point is <paramref name="middle"/>.</summary>
    public static Vector3 CalcSpline(Vector3 begin, Vector3 middle, Vector3 end, float t)
    {
        float rest = 1f - t;
        return begin * (rest * rest) + middle * (2f * t * rest) + end * (t * t);
    }

    /// <summary>A point of the cubic Bézier curve from <paramref name="s"/> to <paramref name="e"/>.</summary>
    /// <param name="s">The start.</param>
    /// <param name="e">The end.</param>
    /// <param name="p1">The control point near the start.</param>
    /// <param name="p2">The control point near the end.</param>
    /// <param name="t">The rate from 0 to 1.</param>
    public static Vector3 CalcBezier(Vector3 s, Vector3 e, Vector3 p1, Vector3 p2, float t)
    {
        var middle = Lerp(p1, p2, t);
        return Lerp(Lerp(Lerp(s, p1, t), middle, t), Lerp(middle, Lerp(p2, e, t), t), t);
    }

    public static Vector2 CalcBezier(Vector2 s, Vector2 e, Vector2 p1, Vector2 p2, float t) =>
        CalcBezier(s.ToVector3(), e.ToVector3(), p1.ToVector3(), p2.ToVector3(), t).ToVector2();

    /// <summary>The longer side counts 246/256, the shorter one 102/256.</summary>
    private static long Hypotenuse(long a, long b) => (long.Max(a, b) * 246 + long.Min(a, b) * 102) >> 8;
}
