/*
 * Moves and draws 10,000 particles through ParticleSystem and through a plain array, and has
 * Compare time the two. Setup fills the array, hands it to the system and samples the system's
 * curves into tables. ByHand then runs Move, which ages and shifts the particles, and Write, which
 * turns them into camera-facing quads for upload. Particles has the system do the same by
 * Simulate, Gather and Send.
 */
using System;
using System.Numerics;
using Engine;

namespace Paperlight.Benchmarks.Ground;

/// <summary>
/// 10,000 living particles that fall, turn, shrink and fade, beside a plain array of the same ones by hand that is measured for the
/// camera and sends the same bytes. They may take half as long again and allocate nothing.
/// </summary>
public class ParticlesBenchmark : PictureBenchmark
{
    private const int Count = 10_000;
    private const float Step = 1f / 30f;
    /// <summary>
    /// Far longer than the run: 800 calls of a thirtieth of a second age a particle by about 27
    /// seconds. Write walks the whole array and so counts on nobody dying.
    /// </summary>
    private const float Lifetime = 1e6f;

    private readonly Particle[] particles = new Particle[Count];
    private readonly DrawVertex[] vertices = new DrawVertex[Count * 4];
    /// <summary>
    /// 64 steps and both ends, which lets an age share from 0 to 1 serve as an index from 0 to 64.
    /// </summary>
    private readonly float[] sizes = new float[65];
    private readonly Color32[] colors = new Color32[65];
    /// <summary>
    /// So weak that the cloud hardly changes over the run, while the arithmetic is still done.
    /// </summary>
    private readonly Vector3 force = new(0f, -1e-6f, 0f);
    /// <summary>
    /// The corners of the box around the living particles, in the system's own space, measured anew
    /// by each Move.
    /// </summary>
    private Vector3 low;
    private Vector3 high;
    private ParticleSystem system = null!;
    private Geometry quads = null!;

    private protected override void Setup()
    {
        system = new SceneObject("Sparks").Add<ParticleSystem>();
        system.Transform.Position = new Vector3(0f, 0f, 10f);
        system.Stop();
        system.MaxCount = Count;
        system.SizeOverLife = new Curve(new CurveKey(0f, 1f), new CurveKey(1f, 0f));
        system.ColorOverLife = new Gradient();
        system.Force = force;
        system.Drag = 1e-6f;
        // A fixed seed, so that runs start from the same cloud.
        var random = new Random(1);
        for (int i = 0; i < Count; i++)
        {
            var place = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle());
            particles[i] = new Particle
            {
                Position = place,
                Velocity = place * 1e-3f,
                Rotation = new Vector3(0f, 0f, i),
                Spin = new Vector3(0f, 0f, 90f),
                Size = 0.1f,
                Lifetime = Lifetime,
                Color = Color32.White,
            };
        }

        system.SetParticles(particles);
        for (int i = 0; i < sizes.Length; i++)
            (sizes[i], colors[i]) = (system.SizeOverLife.Evaluate(i / 64f), system.ColorOverLife.Evaluate(i / 64f));
        quads = new Geometry();
        Host.Step(Step);
    }

    private protected override void Measure() => Compare("10,000 particles", ByHand, Particles);

    private void ByHand()
    {
        Move();
        Write();
        quads.SetVertices(vertices);
        Gpu.Gl.Finish();
    }

    private void Particles()
    {
        system.Simulate(Step);
        DrawList.Gather(Camera);
        system.Send();
        DrawList.Clear();
        Gpu.Gl.Finish();
    }

    private void Move()
    {
        // Survivors slide down over the dead: if particle 2 dies, particle 3 is stored at 2. As
        // kept is never above i, no unread particle is overwritten.
        int kept = 0;
        (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (int i = 0; i < particles.Length; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += Step;
            if (particle.Age >= particle.Lifetime)
                continue;
            // Velocity changes before the position, which therefore moves by the new velocity.
            particle.Velocity = particle.Velocity * (1f - 1e-6f * Step) + force * Step;
            particle.Position += particle.Velocity * Step;
            particle.Rotation += particle.Spin * Step;
            // The native forms may treat NaN and negative zero differently from one processor to
            // another, in return for speed.
            low = Vector3.MinNative(low, particle.Position);
            high = Vector3.MaxNative(high, particle.Position);
            if (kept != i)
                particles[kept] = particle;
            kept++;
        }
    }

    private void Write()
    {
        var place = system.Transform.LocalToWorld;
        var (right, up) = (Camera.Transform.Right, Camera.Transform.Up);
        for (int i = 0; i < particles.Length; i++)
        {
            ref readonly var particle = ref particles[i];
            // Half a lifetime gives 32. The cast rounds down and nothing is blended between two
            // samples.
            int step = (int)(particle.Age / particle.Lifetime * 64f);
            float size = particle.Size * sizes[step] * 0.5f;
            var (sine, cosine) = MathF.SinCos(particle.Rotation.Z * (MathF.PI / 180f));
            // Turns the camera's axes by the particle's angle: at 0 degrees x follows right and y
            // follows up, at 90 degrees x follows up and y follows left. Size was halved because
            // both are measured from the middle.
            var x = (right * cosine + up * sine) * size;
            var y = (up * cosine - right * sine) * size;
            var (own, tint) = (particle.Color, colors[step]);
            // Channels are multiplied before they are shifted, with red in the lowest byte and
            // alpha in the highest. A channel of 255 under a tint of 128 stays 128.
            uint color = (uint)(own.R * tint.R / 255 | own.G * tint.G / 255 << 8 | own.B * tint.B / 255 << 16 | own.A * tint.A / 255 << 24);
            var middle = Vector3.Transform(particle.Position, place);
            // Corners go lower left, lower right, upper left, upper right. The first needs no Uv,
            // since its default is zero.
            vertices[i * 4] = new DrawVertex { Place = middle - x - y, Color = color };
            vertices[i * 4 + 1] = new DrawVertex { Place = middle + x - y, Color = color, Uv = Vector2.UnitX };
            vertices[i * 4 + 2] = new DrawVertex { Place = middle - x + y, Color = color, Uv = Vector2.UnitY };
            vertices[i * 4 + 3] = new DrawVertex { Place = middle + x + y, Color = color, Uv = Vector2.One };
        }
    }
}
