using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Turns particles to each camera that draws them.</summary>
public class ParticleBillboard : ParticleTurner
{
    /// <summary>They keep how far they are turned in the picture.</summary>
    public bool enableRotateZ;

    private readonly Func<ParticleSystem, Particle, Quaternion?> turn;
    private Quaternion facing;

    public ParticleBillboard()
    {
        turn = Turn;
    }

    protected override void OnBeforeDraw(Camera camera)
    {
        facing = camera.Transform.Rotation;
        TurnAll(turn);
    }

    private Quaternion? Turn(ParticleSystem system, Particle particle) =>
        enableRotateZ ? facing * Euler.ToRotation(0f, 0f, particle.Rotation.Z) : facing;
}
