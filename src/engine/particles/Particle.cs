using System.Numerics;

namespace Engine;

/// <summary>One of the things that a <see cref="ParticleSystem"/> throws about, in the system's own space or in the world.</summary>
public record struct Particle
{
    public Vector3 Position;

    /// <summary>Units in a second.</summary>
    public Vector3 Velocity;

    /// <summary>Degrees about the three axes, seen from the side it turns to.</summary>
    public Vector3 Rotation;

    /// <summary>Degrees in a second.</summary>
    public Vector3 Spin;
    public float Size;

    /// <summary>Seconds since it began to live.</summary>
    public float Age;

    /// <summary>Seconds until it is gone.</summary>
    public float Lifetime;
    public Color32 Color;

    /// <summary>Where it begins in the rounds of a picture with cells.</summary>
    public float FirstCell;
}
