using System;

namespace Engine;

/// <summary>What a gentle low-pass remembers from one block to the next: two steps of 6 dB an octave for each channel.</summary>
internal struct LowpassState
{
    private float left1;
    private float left2;
    private float right1;
    private float right2;

    /// <summary>Each sample waits for the one before it, so both channels go side by side, which takes no longer than one.</summary>
    internal void Process(Span<float> left, Span<float> right, float hertz)
    {
        float kept = MathF.Exp(-2f * MathF.PI * hertz / Mixer.Rate);
        float share = 1f - kept;
        var (l1, l2, r1, r2) = (left1, left2, right1, right2);
        right = right[..left.Length];
        for (int i = 0; i < left.Length; i++)
        {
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
