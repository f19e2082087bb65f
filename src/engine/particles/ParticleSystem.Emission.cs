using System;
using System.Numerics;

namespace Engine;

/// <summary>How particles begin. Where two numbers are given, each takes one between them.</summary>
public sealed partial class ParticleSystem
{
    private readonly Random random = new(1);
    private float time;
    private float owed;

    /// <summary>How many come in a second.</summary>
    [Authored]
    public float Rate { get; set; } = 10f;

    [Authored]
    public ParticleBurst[] Bursts { get; set; } = [];

    /// <summary>The box in which they begin.</summary>
    [Authored]
    public Vector3 Area { get; set; }

    /// <summary>Only what lies in the ellipsoid inside the box.</summary>
    [Authored]
    public bool IsRound { get; set; }

    /// <summary>How many degrees their way may lean from the system's own upward axis: 180 for all directions.</summary>
    [Authored]
    public float Spread { get; set; } = 25f;

    /// <summary>They keep to the plane in which they begin, as on a canvas.</summary>
    [Authored]
    public bool IsFlat { get; set; }

    [Authored]
    public Vector2 Lifetime { get; set; } = new(5f, 5f);

    /// <summary>Units in a second.</summary>
    [Authored]
    public Vector2 StartSpeed { get; set; } = new(5f, 5f);

    [Authored]
    public Vector2 StartSize { get; set; } = new(1f, 1f);

    /// <summary>Degrees about the three axes, between this and <see cref="StartRotationTo"/>.</summary>
    [Authored]
    public Vector3 StartRotation { get; set; }

    [Authored]
    public Vector3 StartRotationTo { get; set; }

    /// <summary>Degrees in a second, between this and <see cref="SpinTo"/>.</summary>
    [Authored]
    public Vector3 Spin { get; set; }

    [Authored]
    public Vector3 SpinTo { get; set; }

    /// <summary>Each begins in one of its colours.</summary>
    [Authored]
    public Gradient StartColor { get; set; } = new();

    /// <summary>What speeds all up, in units and seconds.</summary>
    [Authored]
    public Vector3 Force { get; set; }

    /// <summary>The share of its speed that each loses in a second.</summary>
    [Authored]
    public float Drag { get; set; }

    /// <summary>Lets out what is due between the last moment and one some seconds later.</summary>
    private void Emit(float seconds)
    {
        float from = MathF.Max(time, 0f);
        time += seconds;
        if (time <= from)
            return;
        float end = Loops ? time : MathF.Min(time, Duration);
        owed += Rate * MathF.Max(end - from, 0f);
        int due = (int)(owed + Time.Rounding);
        owed -= due;
        foreach (var burst in Bursts)
            due += burst.Count * (RoundsBefore(end, burst.Time) - RoundsBefore(from, burst.Time));
        if (!Loops && time >= Duration - Time.Rounding)
            Stop();
        Emit(due);
    }

    /// <summary>How often a moment of the round has come before this time.</summary>
    private int RoundsBefore(float now, float moment)
    {
        if (now <= moment)
            return 0;
        return Loops && Duration > 0f ? (int)MathF.Ceiling((now - moment) / Duration) : 1;
    }

    private Particle Make()
    {
        var particle = new Particle
        {
            Position = PickPlace(),
            Velocity = PickWay() * Pick(StartSpeed),
            Rotation = Vector3.Lerp(StartRotation, StartRotationTo, random.NextSingle()),
            Spin = Vector3.Lerp(Spin, SpinTo, random.NextSingle()),
            Size = Pick(StartSize),
            Lifetime = Pick(Lifetime),
            Color = StartColor.Evaluate(random.NextSingle()),
            FirstCell = CellRounds > 0f ? 0f : random.NextSingle(),
        };
        if (StaysInWorld)
        {
            particle.Position = Transform.TransformPoint(particle.Position);
            particle.Velocity = Vector3.TransformNormal(particle.Velocity, Transform.LocalToWorld);
        }

        return particle;
    }

    private float Pick(Vector2 range) => range.X + (range.Y - range.X) * random.NextSingle();

    private Vector3 PickPlace()
    {
        if (Area == Vector3.Zero)
            return Vector3.Zero;
        Vector3 share;
        do
            share = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 2f - Vector3.One;
        while (IsRound && share.LengthSquared() > 1f);
        return share * Area * 0.5f;
    }

    private Vector3 PickWay()
    {
        float widest = Math.Clamp(Spread, 0f, 180f) * MathF.PI / 180f;
        if (IsFlat)
        {
            var (x, y) = MathF.SinCos((random.NextSingle() * 2f - 1f) * widest);
            return new Vector3(x, y, 0f);
        }

        // Evenly over the part of the sphere that the cone cuts out.
        float up = 1f - random.NextSingle() * (1f - MathF.Cos(widest));
        float aside = MathF.Sqrt(MathF.Max(0f, 1f - up * up));
        var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(aside * cosine, up, aside * sine);
    }
}
