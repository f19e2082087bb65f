using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Puts a clip together out of functions of the time in seconds, such as <see cref="Curve.Evaluate"/>.</summary>
public sealed class ClipBuilder
{
    private const float FrameRate = 30f;

    private readonly float length;
    private readonly bool loops;
    private readonly int frameCount;
    private readonly Track<string, Vector3> positions = new();
    private readonly Track<string, Quaternion> rotations = new();
    private readonly Track<string, Vector3> scales = new();
    private readonly Track<ValueTarget, float> values = new();
    private Vector3[] steps = [];
    private Quaternion[] turns = [];

    public ClipBuilder(float length, bool loops = false)
    {
        this.length = MathF.Max(length, 1f / FrameRate);
        this.loops = loops;
        frameCount = (int)MathF.Ceiling(this.length * FrameRate - 0.001f) + 1;
    }

    /// <summary>Paths lead from the animator's object down; the empty one is the object itself.</summary>
    public ClipBuilder Move(string path, Func<float, Vector3> position)
    {
        positions.Add(path, Sample(position));
        return this;
    }

    public ClipBuilder Turn(string path, Func<float, Quaternion> rotation)
    {
        rotations.Add(path, SampleRotation(rotation));
        return this;
    }

    public ClipBuilder Scale(string path, Func<float, Vector3> scale)
    {
        scales.Add(path, Sample(scale));
        return this;
    }

    /// <summary>
    /// A value of a component: a property or field such as "FieldOfView" or "Color.A", or one that the component offers by a name.
    /// For the object itself, without a component, it is "Active".
    /// </summary>
    public ClipBuilder Set(string path, string component, string name, Func<float, float> value)
    {
        values.Add(new ValueTarget(path, component, name), Sample(value));
        return this;
    }

    /// <summary>How the figure as a whole moves and turns, which an animator may apply to its object.</summary>
    public ClipBuilder Walk(Func<float, Vector3> step, Func<float, Quaternion> turn)
    {
        steps = Sample(step);
        turns = SampleRotation(turn);
        return this;
    }

    public AnimationClip Build(string name) => new()
    {
        Name = name,
        Length = length,
        Loops = loops,
        FrameCount = frameCount,
        Positions = positions.Build(frameCount),
        Rotations = rotations.Build(frameCount),
        Scales = scales.Build(frameCount),
        Values = values.Build(frameCount),
        Steps = steps,
        Turns = turns,
    };

    private T[] Sample<T>(Func<float, T> value)
    {
        var samples = new T[frameCount];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = value(length * i / (frameCount - 1));
        return samples;
    }

    /// <summary>Each rotation is written so that the way from the last one is the shorter.</summary>
    private Quaternion[] SampleRotation(Func<float, Quaternion> rotation)
    {
        var samples = Sample(rotation);
        for (int i = 1; i < samples.Length; i++)
        {
            if (Quaternion.Dot(samples[i - 1], samples[i]) < 0f)
                samples[i] = -samples[i];
        }

        return samples;
    }

    private sealed class Track<TTarget, T>
    {
        private readonly List<TTarget> targets = new();
        private readonly List<T[]> samples = new();

        internal void Add(TTarget target, T[] values)
        {
            targets.Add(target);
            samples.Add(values);
        }

        internal ClipChannel<TTarget, T> Build(int frameCount)
        {
            var frames = new T[frameCount * targets.Count];
            for (int i = 0; i < frames.Length; i++)
                frames[i] = samples[i % targets.Count][i / targets.Count];
            return new ClipChannel<TTarget, T>(targets.ToArray(), frames);
        }
    }
}
