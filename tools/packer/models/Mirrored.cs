using System.Numerics;

namespace Paperlight.Packer;

/// <summary>
/// Turns what was made for a right-handed space into the engine's left-handed one. The x axis is mirrored, so that up stays up and a
/// figure that faced the viewer still does.
/// </summary>
internal static class Mirrored
{
    internal static Vector3 Place(Vector3 place) => place with { X = -place.X };

    internal static Quaternion Rotation(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    internal static Matrix4x4 Matrix(in Matrix4x4 matrix)
    {
        var mirror = Matrix4x4.CreateScale(-1f, 1f, 1f);
        return mirror * matrix * mirror;
    }

    /// <summary>Texture coordinates that were counted from the upper left.</summary>
    internal static Vector2 Uv(Vector2 uv) => uv with { Y = 1f - uv.Y };
}
