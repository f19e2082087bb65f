using System;

namespace Engine;

/// <summary>What a gentle low-pass remembers from one block to the next: two steps of 6 dB an octave for each channel.</summary>
internal struct LowpassState
{
    private float left1;
    private float left2;
    private float right1;
    private float right2;

    /// <summary>For what is above so many hertz to grow softer; 0 leaves all as it is.</summary>
    internal static float KeptFor(float hertz) => hertz > 0f ? MathF.Exp(-2f * MathF.PI * hertz / Mixer.Rate) : 0f;

    /// <summary>Each sample waits for the one before it, so both channels go side by side, which takes no longer than one.</summary>
    /// <param name="left">Changed in place.</param>
    /// <param name="right">Likewise.</param>
    /// <param name="from">How much of each sample lasts into the next; 0 changes nothing.</param>
    /// <param name="to">What becomes of that by the end.</param>
    internal void Process(Span<float> left, Span<float> right, float from, float to)
    {
        float kept = from;
        float step = (to - from) / left.Length;
        var (l1, l2, r1, r2) = (left1, left2, right1, right2);
        right = right[..left.Length];
        for (int i = 0; i < left.Length; i++)
        {
            kept += step;
            float share = 1f - kept;
            l1 = kept * l1 + share * left[i] + Samples.Whisper;
            r1 = kept * r1 + share * right[i] + Samples.Whisper;
            l2 = kept * l2 + share * l1;
            r2 = kept * r2 + share * r1;
            left[i] = l2;
            right[i] = r2;
        }

        (left1, left2, right1, right2) = (l1, l2, r1, r2);
    }
}
