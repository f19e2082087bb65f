using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Turns each particle of the system on the same object, whose particles stand as the system does.</summary>
public abstract class ParticleTurner : QuarnSceneBase
{
    private const int Spare = 16;

    private ParticleSystem? ps;
    private Particle[] particles = new Particle[32];

    /// <summary>Gives the way that a particle is to face, in the world.</summary>
    protected void TurnAll(Func<ParticleSystem, Particle, Quaternion?> turn)
    {
        if (ps == null)
            ps = Get<ParticleSystem>();
        if (ps == null || ps.Count == 0)
            return;
        if (particles.Length < ps.Count)
            particles = new Particle[ps.Count + Spare];
        var living = particles.AsSpan(0, ps.GetParticles(particles));
        var toSystem = Quaternion.Inverse(ps.Transform.Rotation);
        foreach (ref var particle in living)
        {
            if (turn(ps, particle) is { } rotation)
                particle.Rotation = Euler.FromRotation(toSystem * rotation);
        }

        ps.SetParticles(living);
    }
}
