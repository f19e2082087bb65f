using System;

namespace Engine;

/// <summary>
/// Changes the sound of a <see cref="Bus"/>. Its settings are single numbers, so that they can be written while it works.
/// </summary>
public abstract class SoundEffect
{
    private Ramp share = new(1f);

    /// <summary>Lets the sound through as it is.</summary>
    public bool IsBypassed { get; set; }

    /// <summary>Works on the two channels in place. Called beside the frames of the game; it must neither wait nor allocate.</summary>
    public abstract void Process(Span<float> left, Span<float> right);

    /// <summary>Works on a block, unless it is bypassed. Even then it listens, or echoes of long ago would return with it.</summary>
    internal void Run(Span<float> left, Span<float> right)
    {
        float wanted = IsBypassed ? 0f : 1f;
        if (share.Target != wanted)
            share.MoveTo(wanted, Mixer.ShortestFade);
        float before = 1f - share.Now;
        float after = 1f - share.Advance(left.Length);
        if (before == 0f && after == 0f)
        {
            Process(left, right);
            return;
        }

        Span<float> plainLeft = stackalloc float[left.Length];
        Span<float> plainRight = stackalloc float[right.Length];
        left.CopyTo(plainLeft);
        right.CopyTo(plainRight);
        Process(left, right);
        Samples.Blend(left, plainLeft, before, after);
        Samples.Blend(right, plainRight, before, after);
    }
}
