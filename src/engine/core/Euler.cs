/*
 * Converts between angles in degrees and quaternions, and builds rotations from directions.
 * ToRotation and FromRotation must keep the same order of axes, or angles would not survive the
 * way there and back. The methods share no state.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>Rotations as degrees about the three axes: z first, then x, then y.</summary>
public static class Euler
{
    private const float ToRadians = MathF.PI / 180f;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion ToRotation(float x, float y, float z) => ToRotation(new Vector3(x, y, z));

    /// <summary>Angles from 0 up to 360.</summary>
    public static Vector3 FromRotation(Quaternion rotation)
    {
        // Vectors are rows here, so the third row is where the z axis ends up; its y part is minus
        // the sine of x.
        var matrix = Matrix4x4.CreateFromQuaternion(rotation);
        float sine = Math.Clamp(-matrix.M32, -1f, 1f);
        float x = MathF.Asin(sine);
        // Within about a quarter of a degree of x = 90 or -90, y and z turn about the same line.
        // Then z is given as 0 and y takes up both: (90, 50, 20) comes back as (90, 30, 0).
        bool upright = MathF.Abs(sine) < 0.99999f;
        float y = upright ? MathF.Atan2(matrix.M31, matrix.M33) : MathF.Atan2(-matrix.M13, matrix.M11);
        float z = upright ? MathF.Atan2(matrix.M12, matrix.M22) : 0f;
        return new Vector3(Wrap(x), Wrap(y), Wrap(z));
    }

    /// <summary>The rotation whose z axis points along <paramref name="forward"/>.</summary>
    public static Quaternion Looking(Vector3 forward, Vector3 up)
    {
        forward = Vector3.Normalize(forward);
        var right = Vector3.Cross(up, forward);
        // Without a usable up, another is chosen; for a forward straight up or down it keeps right
        // at +X.
        if (right.LengthSquared() < 1e-10f)
            right = Vector3.Cross(MathF.Abs(forward.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(forward.Y) : Vector3.UnitY, forward);
        right = Vector3.Normalize(right);
        // The given up may lean; this one is square to both others.
        up = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0f,
            up.X, up.Y, up.Z, 0f,
            forward.X, forward.Y, forward.Z, 0f,
            0f, 0f, 0f, 1f));
    }

    /// <summary>The shortest rotation that turns one direction into another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        float lengths = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        if (!(lengths > 1e-12f))
            return Quaternion.Identity;
        // Cross product and this sum form a quaternion of half the angle, once normalized: X to Y
        // gives (0, 0, 0.707, 0.707), a quarter turn about z.
        float real = lengths + Vector3.Dot(from, to);
        if (real > 1e-6f * lengths)
            return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), real));

        // They are opposite: half a turn about anything that is square to them.
        var side = Vector3.Cross(from, MathF.Abs(from.X) < 0.7f * from.Length() ? Vector3.UnitX : Vector3.UnitY);
        return new Quaternion(Vector3.Normalize(side), 0f);
    }

    private static float Wrap(float radians)
    {
        float degrees = radians / ToRadians;
        // Tiny negatives from rounding become 0 instead of nearly 360; -90 becomes 270.
        return degrees < -1e-3f ? degrees + 360f : MathF.Max(degrees, 0f);
    }
}
