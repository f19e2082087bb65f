using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Throws small pictures about. It takes the full scale of its parents: on a canvas all its lengths are the canvas's units.
/// Switched off with its object it forgets everything, and starts anew when that comes back.
/// </summary>
public sealed partial class ParticleSystem : ShapeRenderer
{
    private const float SimulatedStep = 1f / 30f;

    private Particle[] particles = [];
    private int activation = -1;
    private ParticleReach reach = ParticleReach.None;

    /// <summary>Seconds of one round.</summary>
    [Authored]
    public float Duration { get; set; } = 5f;

    [Authored]
    public bool Loops { get; set; } = true;

    /// <summary>Seconds before the first round.</summary>
    [Authored]
    public float StartDelay { get; set; }

    [Authored]
    public float Speed { get; set; } = 1f;

    [Authored]
    public bool PlaysAutomatically { get; set; } = true;

    /// <summary>Particles stay where they are in the world when the system moves.</summary>
    [Authored]
    public bool StaysInWorld { get; set; }

    [Authored]
    public int MaxCount { get; set; } = 1000;

    /// <summary>Whether new particles come.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether anything is still to be seen, or to come.</summary>
    public bool IsAlive => IsPlaying || Count > 0;

    /// <summary>How many are living.</summary>
    public int Count { get; private set; }

    public override Bounds Bounds
    {
        get
        {
            if (Count == 0)
                return new Bounds(Transform.Position, default);
            var bounds = Bounds.FromCorners(reach.Low, reach.High);
            if (!StaysInWorld)
                bounds = bounds.Transform(Transform.LocalToWorld);
            var scale = Vector3.Abs(Transform.WorldScale);
            float widest = reach.Largest * largestShare * MathF.Max(1f, Stretch);
            return bounds with { Extents = bounds.Extents + new Vector3(widest * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z))) };
        }
    }

    /// <summary>Begins the first round, unless it is playing already.</summary>
    public void Play()
    {
        if (IsPlaying)
            return;
        IsPlaying = true;
        time = -StartDelay;
        owed = 0f;
    }

    /// <summary>No more particles come; the living play out.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>Takes the living away.</summary>
    public void Clear()
    {
        Count = 0;
        reach = ParticleReach.None;
    }

    /// <summary>Lets some out at once, whether it is playing or not.</summary>
    public void Emit(int count)
    {
        count = Math.Min(count, MaxCount - Count);
        if (count <= 0)
            return;
        Reserve(Count + count);
        for (int i = 0; i < count; i++)
        {
            ref var made = ref particles[Count++];
            made = Make();
            reach.Include(made.Position, made.Size);
        }
    }

    /// <summary>Copies the living, oldest first, and gives their number.</summary>
    public int GetParticles(Span<Particle> into)
    {
        int count = Math.Min(Count, into.Length);
        particles.AsSpan(0, count).CopyTo(into);
        return count;
    }

    /// <summary>Puts these in place of all the living.</summary>
    public void SetParticles(ReadOnlySpan<Particle> from)
    {
        Reserve(from.Length);
        from.CopyTo(particles);
        Count = from.Length;
        reach = ParticleReach.None;
        foreach (ref readonly var particle in from)
            reach.Include(particle.Position, particle.Size);
    }

    /// <summary>Lets time pass at once.</summary>
    public void Simulate(float seconds)
    {
        // In short steps, or all that came in the meantime would be of the same age.
        for (; seconds > SimulatedStep; seconds -= SimulatedStep)
            Advance(SimulatedStep);
        Advance(seconds);
    }

    internal override void OnSwitched(bool nowOn)
    {
        if (!nowOn && !SceneObject.ActiveInScene)
            Forget();
        if (nowOn && activation != SceneObject.Activation)
        {
            activation = SceneObject.Activation;
            Forget();
            if (PlaysAutomatically)
                Play();
        }

        base.OnSwitched(nowOn);
    }

    private protected override void Advance(float seconds)
    {
        seconds *= Speed;
        Move(seconds);
        if (IsPlaying)
            Emit(seconds);
    }

    private void Forget()
    {
        Stop();
        Clear();
    }

    /// <summary>The order stays as it is, or pictures that overlap would flicker.</summary>
    private void Move(float seconds)
    {
        var push = Force * seconds;
        if (StaysInWorld)
            push *= Transform.WorldScale;
        float slowed = MathF.Max(0f, 1f - Drag * seconds);
        int kept = 0;
        var all = particles.AsSpan(0, Count);
        var around = ParticleReach.None;
        for (int i = 0; i < all.Length; i++)
        {
            ref var particle = ref all[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Lifetime)
                continue;
            var velocity = particle.Velocity * slowed + push;
            var position = particle.Position + velocity * seconds;
            (particle.Velocity, particle.Position) = (velocity, position);
            particle.Rotation += particle.Spin * seconds;
            around.Include(position, particle.Size);
            if (kept != i)
                all[kept] = particle;
            kept++;
        }

        (Count, reach) = (kept, around);
    }

    private void Reserve(int count)
    {
        if (particles.Length < count)
            Array.Resize(ref particles, Math.Max(count, Math.Min(particles.Length * 2, MaxCount)));
    }
}
