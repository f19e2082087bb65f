using System;

namespace Engine;

/// <summary>Softens what is louder than a threshold, so that the rest can be louder.</summary>
public sealed class Compressor : SoundEffect
{
    private float envelope;
    private Glide input = new();
    private Glide output = new();
    private Glide threshold = new();
    private Glide bend = new();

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

    /// <summary>What counts as loud in place of the sound itself, so that this one steps back while another is heard.</summary>
    public SidechainInput? Sidechain { get; set; }

    public override void Process(Span<float> left, Span<float> right)
    {
        float rise = 1f - MathF.Exp(-1f / (MathF.Max(Attack, 1e-4f) * Mixer.Rate));
        float fall = 1f - MathF.Exp(-1f / (MathF.Max(Release, 1e-4f) * Mixer.Rate));
        input.Follow(InputGain);
        output.Follow(PostGain);
        threshold.Follow(MathF.Pow(10f, Threshold / 20f));
        bend.Follow(1f / MathF.Max(Ratio, 1f) - 1f);
        var heard = Sidechain is { } other ? other.Levels : default;
        for (int i = 0; i < left.Length; i++)
        {
            float gain = input.Next();
            float peak = heard.Length > 0 ? heard[i] : gain * MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i]));
            envelope += (peak > envelope ? rise : fall) * (peak - envelope) + Samples.Whisper;
            float loudest = threshold.Next();
            float exponent = bend.Next();
            gain *= output.Next() * (envelope > loudest ? MathF.Pow(envelope / loudest, exponent) : 1f);
            left[i] *= gain;
            right[i] *= gain;
        }
    }
}
