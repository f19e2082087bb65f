using System;

namespace Engine;

/// <summary>Voices that go through the same effects.</summary>
public sealed class Bus
{
    internal readonly float[] left = new float[Mixer.BlockLength];
    internal readonly float[] right = new float[Mixer.BlockLength];

    /// <summary>How much of it goes out. One that is taken away fades first.</summary>
    internal Ramp share = new(1f);

    private readonly SoundEffect[] effects;

    /// <param name="effects">In the order in which the sound passes them.</param>
    public Bus(params SoundEffect[] effects)
    {
        this.effects = effects;
    }

    internal void Clear(int frames)
    {
        Array.Clear(left, 0, frames);
        Array.Clear(right, 0, frames);
    }

    internal void Process(int frames)
    {
        foreach (var effect in effects)
            effect.Run(left.AsSpan(0, frames), right.AsSpan(0, frames));
    }
}
