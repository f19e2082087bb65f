using System;

namespace Engine;

/// <summary>Softens what is louder than a threshold, so that the rest can be louder.</summary>
public sealed class Compressor : SoundEffect
{
    private float envelope;

    /// <summary>In decibels below full level.</summary>
    public float Threshold { get; set; } = -18f;

    /// <summary>How many decibels above the threshold become one.</summary>
    public float Ratio { get; set; } = 3f;

    public float InputGain { get; set; } = 1f;

    public float PostGain { get; set; } = 1f;

    /// <summary>In seconds.</summary>
    public float Attack { get; set; } = 0.01f;

    /// <inheritdoc cref="Attack"/>
    public float Release { get; set; } = 0.15f;

    public override void Process(Span<float> left, Span<float> right)
    {
        float rise = 1f - MathF.Exp(-1f / (MathF.Max(Attack, 1e-4f) * Mixer.Rate));
        float fall = 1f - MathF.Exp(-1f / (MathF.Max(Release, 1e-4f) * Mixer.Rate));
        float threshold = MathF.Pow(10f, Threshold / 20f);
        float bend = 1f / MathF.Max(Ratio, 1f) - 1f;
        for (int i = 0; i < left.Length; i++)
        {
            float peak = InputGain * MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])) + Samples.Whisper;
            envelope += (peak > envelope ? rise : fall) * (peak - envelope);
            float gain = InputGain * PostGain * (envelope > threshold ? MathF.Pow(envelope / threshold, bend) : 1f);
            left[i] *= gain;
            right[i] *= gain;
        }
    }
}
