using System;
using System.Numerics;

namespace Engine;

/// <summary>Where the player's ears are.</summary>
public readonly record struct Listener(Vector3 Position, Vector3 Forward, Vector3 Up)
{
    /// <summary>The main camera's place.</summary>
    public static Listener Current => Camera.Main.Alive is { } camera
        ? new Listener(
            camera.Transform.Position,
            Vector3.Transform(Vector3.UnitZ, camera.Transform.Rotation),
            Vector3.Transform(Vector3.UnitY, camera.Transform.Rotation))
        : new Listener(Vector3.Zero, Vector3.UnitZ, Vector3.UnitY);

    /// <summary>How a sound from somewhere arrives that is loudest up to one distance, and silent from another.</summary>
    public Hearing Hear(Vector3 place, float nearest, float furthest)
    {
        var way = place - Position;
        float distance = way.Length();
        float range = MathF.Max(furthest - nearest, 1e-3f);
        float left = 1f - Math.Clamp((distance - nearest) / range, 0f, 1f);
        if (distance < 1e-4f)
            return new Hearing(left * left, 0f);
        // Close by, a sound is all around; further off it comes from its side, but never from one ear alone.
        float side = Vector3.Dot(way / distance, Vector3.Normalize(Vector3.Cross(Up, Forward)));
        return new Hearing(left * left, 0.8f * side * MathF.Min(1f, distance / MathF.Max(nearest, 1e-3f)));
    }
}

/// <summary>How loud a sound arrives, from 0 to 1, and from which side, from -1 to 1.</summary>
public readonly record struct Hearing(float Gain, float Pan);
