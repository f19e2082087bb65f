/*
 * Turns living particles into quads, four vertices each, for the renderer to draw. The setters of
 * the size curve and the colour gradient sample them into tables, and Build looks each particle's
 * value up by the share of its life that has passed. For each particle Build then gets its two
 * edge directions from Turn and its part of the picture from FindCell. It reads the particles and
 * Count that the simulation keeps, and Bounds relies on the largestShare worked out here.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>How particles look while they live.</summary>
public sealed partial class ParticleSystem
{
    // Curves and gradients are read once, and particles look their value up.
    private const int Steps = 64;

    /// <summary>
    /// One entry more than Steps, so that a life of exactly 1 has its own, at index 64.
    /// </summary>
    private readonly float[] sizes = new float[Steps + 1];
    private readonly Color32[] colors = new Color32[Steps + 1];
    private Curve? sizeOverLife;
    private Gradient? colorOverLife;
    private float largestShare = 1f;

    [Authored]
    public ParticleFacing Facing { get; set; }

    /// <summary>How many times as long as wide they are.</summary>
    [Authored]
    public float Stretch { get; set; } = 1f;

    /// <summary>What their size is multiplied by, from 0 at the start to 1 at the end. It is read when it is set.</summary>
    [Authored]
    public Curve? SizeOverLife
    {
        get => sizeOverLife;
        set
        {
            sizeOverLife = value;
            // Starts from 0 so that a smaller curve also shrinks Bounds, which multiplies the
            // largest particle size by this.
            largestShare = 0f;
            for (int i = 0; i <= Steps; i++)
            {
                // A curve without keys counts as 1 throughout, the same as none.
                sizes[i] = value is { Key.Length: > 0 } ? value.Evaluate(i / (float)Steps) : 1f;
                largestShare = MathF.Max(largestShare, sizes[i]);
            }
        }
    }

    /// <summary>What their colour is multiplied by. It is read when it is set.</summary>
    [Authored]
    public Gradient? ColorOverLife
    {
        get => colorOverLife;
        set
        {
            colorOverLife = value;
            for (int i = 0; i <= Steps; i++)
                colors[i] = value is null ? Color32.White : value.Evaluate(i / (float)Steps);
        }
    }

    /// <summary>How many cells the picture has across; they follow one another from the upper left.</summary>
    [Authored]
    public int Columns { get; set; } = 1;

    [Authored]
    public int Rows { get; set; } = 1;

    /// <summary>How often each shows all cells in its life; with 0 it keeps one of them.</summary>
    [Authored]
    public float CellRounds { get; set; } = 1f;

    private protected override int Build(in ViewAxes view)
    {
        var vertices = Room(Count);
        var place = Transform.LocalToWorld;
        var scale = Transform.WorldScale;
        var axes = Facing == ParticleFacing.System ? ViewAxes.Of(Transform) : view;
        // The scale goes into the axes here, so Turn must keep their lengths.
        axes = axes with { Right = axes.Right * scale.X, Up = axes.Up * scale.Y, Forward = axes.Forward * scale.Z };
        bool hasCells = Columns * Rows > 1;
        for (int i = 0; i < Count; i++)
        {
            ref readonly var particle = ref particles[i];
            float life = particle.Age / particle.Lifetime;
            // With Age 2.5 of Lifetime 5 this is entry 32. The clamp keeps the index inside the
            // tables for particles given to SetParticles with an age past their lifetime.
            int step = Math.Clamp((int)(life * Steps), 0, Steps);
            // Half the size, since corners lie on both sides of the middle. The table holds zeros
            // until the setter has run, hence the null check.
            float size = particle.Size * 0.5f * (sizeOverLife is null ? 1f : sizes[step]);
            var middle = StaysInWorld ? particle.Position : Vector3.Transform(particle.Position, place);
            var (right, up) = Turn(particle, axes, place);
            right *= size;
            up *= size * Stretch;
            uint color = colorOverLife is null ? Pack(particle.Color) : Multiply(particle.Color, colors[step]);
            var uv = hasCells ? FindCell(particle, life) : new Vector4(0f, 0f, 1f, 1f);
            var quad = vertices.Slice(i * 4, 4);
            quad[0] = new DrawVertex { Place = middle - right - up, Color = color, Uv = new Vector2(uv.X, uv.Y) };
            quad[1] = new DrawVertex { Place = middle + right - up, Color = color, Uv = new Vector2(uv.Z, uv.Y) };
            quad[2] = new DrawVertex { Place = middle - right + up, Color = color, Uv = new Vector2(uv.X, uv.W) };
            quad[3] = new DrawVertex { Place = middle + right + up, Color = color, Uv = new Vector2(uv.Z, uv.W) };
        }

        return Count;
    }

    private static uint Pack(Color32 color) => color.R | (uint)color.G << 8 | (uint)color.B << 16 | (uint)color.A << 24;

    /// <summary>
    /// Each channel is a share of 255, rounded down: 128 times 128 gives 64, and 255 leaves the
    /// other unchanged.
    /// </summary>
    private static uint Multiply(Color32 left, Color32 right) =>
        (uint)(left.R * right.R / 255 | left.G * right.G / 255 << 8 | left.B * right.B / 255 << 16 | left.A * right.A / 255 << 24);

    private (Vector3 Right, Vector3 Up) Turn(in Particle particle, in ViewAxes axes, in Matrix4x4 place)
    {
        if (Facing == ParticleFacing.Way)
        {
            var way = StaysInWorld ? particle.Velocity : Vector3.TransformNormal(particle.Velocity, place);
            var across = Vector3.Cross(way, axes.Forward);
            // A particle that stands still or flies along the line of sight has no usable sideways
            // direction, so it falls through to its own rotation.
            if (across.LengthSquared() > 1e-12f)
                return (Vector3.Normalize(across) * axes.Right.Length(), Vector3.Normalize(way) * axes.Up.Length());
        }

        if (particle.Rotation == Vector3.Zero)
            return (axes.Right, axes.Up);
        if (particle.Rotation.X == 0f && particle.Rotation.Y == 0f)
        {
            // The common turn within the picture's plane needs no quaternion: at 90 degrees right
            // becomes the old up, and up the old left.
            var (sine, cosine) = MathF.SinCos(particle.Rotation.Z * (MathF.PI / 180f));
            return (axes.Right * cosine + axes.Up * sine, axes.Up * cosine - axes.Right * sine);
        }

        var turn = Euler.ToRotation(particle.Rotation);
        return (Along(Vector3.Transform(Vector3.UnitX, turn), axes), Along(Vector3.Transform(Vector3.UnitY, turn), axes));
    }

    private static Vector3 Along(Vector3 way, in ViewAxes axes) => axes.Right * way.X + axes.Up * way.Y + axes.Forward * way.Z;

    private Vector4 FindCell(in Particle particle, float life)
    {
        int count = Columns * Rows;
        // The remainder wraps further rounds. With 4 columns, 2 rows, one round and life 0.3, 2.4
        // becomes cell 2: u from 0.5 to 0.75, v from 0.5 to 1, as rows count from the top.
        int cell = (int)((particle.FirstCell + life * CellRounds) * count) % count;
        var (row, column) = Math.DivRem(cell, Columns);
        var size = new Vector2(1f / Columns, 1f / Rows);
        return new Vector4(column * size.X, 1f - (row + 1) * size.Y, (column + 1) * size.X, 1f - row * size.Y);
    }
}
