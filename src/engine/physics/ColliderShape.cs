using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// A collider in the world: a line from end to end or a turned box, and everything that is not farther from it than the radius.
/// </summary>
internal readonly struct ColliderShape
{
    private readonly Vector3 start;
    private readonly Vector3 end;
    private readonly float radius;

    // Only of boxes, whose middle is the start.
    private readonly Quaternion rotation;
    private readonly Vector3 half;
    private readonly bool isBox;

    private ColliderShape(Vector3 start, Vector3 end, float radius)
    {
        (this.start, this.end, this.radius) = (start, end, radius);
        rotation = Quaternion.Identity;
    }

    private ColliderShape(Vector3 center, Quaternion rotation, Vector3 half)
    {
        (start, end, this.rotation, this.half) = (center, center, rotation, half);
        isBox = true;
    }

    internal static ColliderShape Sphere(Vector3 center, float radius) => new(center, center, radius);

    internal static ColliderShape Capsule(Vector3 start, Vector3 end, float radius) => new(start, end, radius);

    internal static ColliderShape Box(Vector3 center, Quaternion rotation, Vector3 half) => new(center, rotation, half);

    internal bool Touches(in ColliderShape other)
    {
        if (isBox && other.isBox)
            return BoxesTouch(this, other);
        return isBox ? other.DistanceTo(this, Vector3.Zero, out _, out _) <= 0f : DistanceTo(other, Vector3.Zero, out _, out _) <= 0f;
    }

    /// <summary>
    /// Moves this, which is no box, along a direction of length 1 until it meets the other. The distance between the two is a
    /// convex function of the way, so that Newton's method comes close to the first contact without ever passing it.
    /// </summary>
    internal bool Sweep(in ColliderShape target, Vector3 direction, float longest, out RayHit hit)
    {
        const int MostSteps = 32;
        const float Precision = 1e-5f;
        hit = default;
        float way = 0f;
        var normal = -direction;
        for (int i = 0; i < MostSteps; i++)
        {
            float gap = DistanceTo(target, direction * way, out var away, out var point);
            if (away != Vector3.Zero)
                normal = away;
            if (gap <= (i == 0 ? 0f : Precision * (1f + way)))
            {
                hit = new RayHit(point, way == 0f ? -direction : normal, way, null);
                return true;
            }

            float approach = -Vector3.Dot(normal, direction);
            if (approach <= 1e-7f)
                return false;
            way += gap / approach;
            if (way > longest)
                return false;
        }

        return false;
    }

    /// <summary>
    /// The gap between this, shifted, and another shape; negative when they overlap. With the place on the other's surface that
    /// is nearest, and the direction from there to this; none when they are too close to tell.
    /// </summary>
    private float DistanceTo(in ColliderShape other, Vector3 shift, out Vector3 normal, out Vector3 point)
    {
        var (own, its) = other.isBox
            ? NearestOnBox(start + shift, end + shift, other)
            : NearestOnLines(start + shift, end + shift, other.start, other.end);
        var between = own - its;
        float length = between.Length();
        normal = length > 1e-4f ? between / length : Vector3.Zero;
        point = its + normal * other.radius;
        return length - radius - other.radius;
    }

    private static (Vector3 OnFirst, Vector3 OnSecond) NearestOnLines(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var (first, second, apart) = (b - a, d - c, a - c);
        float firstLength = first.LengthSquared(), secondLength = second.LengthSquared();
        float across = Vector3.Dot(first, second), alongFirst = Vector3.Dot(first, apart), alongSecond = Vector3.Dot(second, apart);
        float parallel = firstLength * secondLength - across * across;
        float s = parallel > 1e-9f ? Math.Clamp((across * alongSecond - alongFirst * secondLength) / parallel, 0f, 1f) : 0f;
        float t = secondLength > 1e-9f ? (across * s + alongSecond) / secondLength : 0f;
        if (t is < 0f or > 1f || secondLength <= 1e-9f)
        {
            t = Math.Clamp(t, 0f, 1f);
            s = firstLength > 1e-9f ? Math.Clamp((across * t - alongFirst) / firstLength, 0f, 1f) : 0f;
        }

        return (a + first * s, c + second * t);
    }

    private static (Vector3 OnLine, Vector3 OnBox) NearestOnBox(Vector3 a, Vector3 b, in ColliderShape box)
    {
        var toBox = Quaternion.Conjugate(box.rotation);
        var (start, end) = (Vector3.Transform(a - box.start, toBox), Vector3.Transform(b - box.start, toBox));
        var limit = box.half;
        float low = 0f, high = start == end ? 0f : 1f;

        // The distance along the line has a single lowest place, which is closed in upon.
        while (high - low > 1e-5f)
        {
            float first = low + (high - low) / 3f, second = high - (high - low) / 3f;
            if (Away(first) <= Away(second))
                high = second;
            else
                low = first;
        }

        var own = Vector3.Lerp(start, end, (low + high) * 0.5f);
        var its = Vector3.Clamp(own, -limit, limit);
        return (Vector3.Transform(own, box.rotation) + box.start, Vector3.Transform(its, box.rotation) + box.start);

        float Away(float share)
        {
            var at = Vector3.Lerp(start, end, share);
            return Vector3.DistanceSquared(at, Vector3.Clamp(at, -limit, limit));
        }
    }

    /// <summary>Boxes are apart when they are so along one of their axes or of what is square to two of them.</summary>
    private static bool BoxesTouch(in ColliderShape left, in ColliderShape right)
    {
        var leftAxes = Matrix4x4.CreateFromQuaternion(left.rotation);
        var rightAxes = Matrix4x4.CreateFromQuaternion(right.rotation);
        for (int i = 0; i < 3; i++)
        {
            if (AreApart(left, right, Axis(leftAxes, i)) || AreApart(left, right, Axis(rightAxes, i)))
                return false;
            for (int j = 0; j < 3; j++)
            {
                if (AreApart(left, right, Vector3.Cross(Axis(leftAxes, i), Axis(rightAxes, j))))
                    return false;
            }
        }

        return true;
    }

    private static bool AreApart(in ColliderShape left, in ColliderShape right, Vector3 axis) =>
        axis.LengthSquared() > 1e-8f
            && MathF.Abs(Vector3.Dot(left.start - right.start, axis)) > left.ReachAlong(axis) + right.ReachAlong(axis);

    private static Vector3 Axis(in Matrix4x4 axes, int index) => new(axes[index, 0], axes[index, 1], axes[index, 2]);

    private float ReachAlong(Vector3 axis) => Vector3.Dot(Vector3.Abs(Vector3.Transform(axis, Quaternion.Conjugate(rotation))), half);
}
