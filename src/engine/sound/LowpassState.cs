using System;

namespace Engine;

/// <summary>What a gentle low-pass remembers from one block to the next: two steps of 6 dB an octave for each channel.</summary>
internal struct LowpassState
{
    private float left1;
    private float left2;
    private float right1;
    private float right2;

    internal void Process(Span<float> left, Span<float> right, float hertz)
    {
        float share = 1f - MathF.Exp(-2f * MathF.PI * hertz / Mixer.Rate);
        Process(left, share, ref left1, ref left2);
        Process(right, share, ref right1, ref right2);
    }

    private static void Process(Span<float> samples, float share, ref float first, ref float second)
    {
        (float a, float b) = (first, second);
        foreach (ref float sample in samples)
        {
            a += share * (sample - a);
            b += share * (a - b);
            sample = b;
        }

        (first, second) = (a, b);
    }
}
