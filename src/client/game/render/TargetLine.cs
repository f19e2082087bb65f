using System;
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Leads the one particle of the system on the same object along an arc to its target, where it stays.</summary>
public partial class TargetLine : Component
{
    /// <summary>Half a circle, as the arcs were tuned.</summary>
    private const float HalfTurn = 3.14f;

    private readonly Particle[] particles = new Particle[1];
    private ParticleSystem? system;
    private float execTime;

    public Settings? settings { get; private set; }

    public void Setup(Settings settings)
    {
        this.settings = settings;
        execTime = 1f / Time.TargetFrameRate;
        Enabled = true;
    }

    protected override void OnFrame()
    {
        if (settings is null)
            return;
        if (system == null)
            system = Get<ParticleSystem>();
        execTime += Time.Delta;
        float t = settings.moveTime == 0f ? 1f : float.Clamp(execTime / settings.moveTime, 0f, 1f);
        var place = Vector3.Lerp(settings.startPosition, settings.endPosition, t);
        place.Y += settings.arcHeight * MathF.Sin(t * HalfTurn);
        if (system == null || system.GetParticles(particles) == 0)
            return;
        particles[0].Position = system.StaysInWorld ? place : system.Transform.InverseTransformPoint(place);
        system.SetParticles(particles);
    }

    [Authored]
    public class Settings
    {
        public Vector3 startPosition;
        public Vector3 endPosition;

        /// <summary>In seconds.</summary>
        public float moveTime = 0.5f;

        /// <summary>How far the middle of the way lies above a straight line.</summary>
        public float arcHeight = 1f;
    }
}
