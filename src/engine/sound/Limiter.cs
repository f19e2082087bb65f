using System;

namespace Engine;

/// <summary>Holds what would be too loud just below full level. What is softer passes unchanged.</summary>
internal sealed class Limiter
{
    private const float Ceiling = 0.98f;

    /// <summary>Lets go within about a fifth of a second.</summary>
    private static readonly float release = MathF.Exp(-1f / (0.06f * Mixer.Rate));

    private float envelope;

    internal void Process(Span<float> left, Span<float> right)
    {
        for (int i = 0; i < left.Length; i++)
        {
            envelope = MathF.Max(MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])), envelope * release);
            if (envelope <= Ceiling)
                continue;
            float gain = Ceiling / envelope;
            left[i] *= gain;
            right[i] *= gain;
        }
    }
}
