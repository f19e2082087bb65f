using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Has particles look where they fly.</summary>
[ExecutionOrder(UpdateOrder.Modifier)]
public class ParticleLookAtVelocity : ParticleTurner
{
    /// <summary>What is up for them; without a length the object's own upward way.</summary>
    public Vector3 upwards = Vector3.UnitY;

    /// <summary>Those that spin wind themselves on as they age.</summary>
    public bool screwRotation;

    private readonly Func<ParticleSystem, Particle, Quaternion?> turn;

    public ParticleLookAtVelocity()
    {
        turn = Turn;
    }

    protected override void OnLateFrame() => TurnAll(turn);

    private Quaternion? Turn(ParticleSystem system, Particle particle)
    {
        var way = system.StaysInWorld ? particle.Velocity : Transform.TransformDirection(particle.Velocity);
        if (way == Vector3.Zero)
            return null;
        var rotation = Euler.Looking(way, upwards.LengthSquared() < 1e-10f ? Transform.Up : upwards);
        if (particle.Spin is not { X: 0f, Y: 0f, Z: not 0f and var spin })
            return rotation;
        return rotation * Euler.ToRotation(0f, 0f, screwRotation ? spin * (particle.Lifetime - particle.Age + 1f) : spin);
    }
}
