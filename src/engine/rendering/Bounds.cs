using System.Numerics;

namespace Engine;

/// <summary>An upright box, from its middle to its faces.</summary>
public record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public readonly Vector3 Min => Center - Extents;

    public readonly Vector3 Max => Center + Extents;

    public readonly Vector3 Size => Extents * 2f;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) * 0.5f, (max - min) * 0.5f);

    /// <summary>The smallest box around both.</summary>
    public readonly Bounds Include(Bounds other) => FromCorners(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly Bounds Include(Vector3 point) => FromCorners(Vector3.Min(Min, point), Vector3.Max(Max, point));

    /// <summary>The upright box around this one after it was moved, turned and scaled.</summary>
    public readonly Bounds Transform(in Matrix4x4 matrix)
    {
        var x = Vector3.Abs(new Vector3(matrix.M11, matrix.M12, matrix.M13)) * Extents.X;
        var y = Vector3.Abs(new Vector3(matrix.M21, matrix.M22, matrix.M23)) * Extents.Y;
        var z = Vector3.Abs(new Vector3(matrix.M31, matrix.M32, matrix.M33)) * Extents.Z;
        return new Bounds(Vector3.Transform(Center, matrix), x + y + z);
    }

    /// <summary>From a place to the nearest point of the box; 0 inside.</summary>
    public float DistanceTo(Vector3 place) => Vector3.Distance(place, Vector3.Clamp(place, Min, Max));
}
