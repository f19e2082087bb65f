/*
 * Shapes the tones of a stereo sound in place with a second-order recursive filter whose kind,
 * frequency, width and gain may change between blocks. Each block turns the settings into five
 * weights and compares them with those in use; a difference starts a glide, sample by sample, from
 * the old weights to the new. Both channels share the weights, but each has its own memory, which
 * lasts from block to block, so blocks must come in order.
 */
using System;

namespace Engine;

/// <summary>
/// Lowpass comes first and so is the default: a filter whose kind is never set cuts above 1000
/// hertz.
/// </summary>
public enum FilterKind
{
    Lowpass,
    Highpass,
    Bandpass,
    Peak,
    LowShelf,
    HighShelf,
}

/// <summary>Lifts or lowers part of the tones.</summary>
public sealed class Filter : SoundEffect
{
    private State left;
    private State right;
    private Shape shape;
    private Shape former;

    /// <summary>Samples until the former shape has become the present one.</summary>
    private int toGo;

    public FilterKind Kind { get; set; }

    /// <summary>In hertz.</summary>
    public float Frequency { get; set; } = 1000f;

    /// <summary>How narrow it is; 0.7 is the smoothest.</summary>
    public float Q { get; set; } = 0.7071f;

    /// <summary>In decibels, for peaks and shelves.</summary>
    public float Gain { get; set; }

    public override void Process(Span<float> left, Span<float> right)
    {
        var wanted = Shape.Of(Kind, Math.Clamp(Frequency, 10f, Mixer.Rate * 0.45f), MathF.Max(Q, 0.05f), Gain);
        // Settings changed during a glide wait for the first block that begins after it. The very
        // first shape glides from itself, since the empty one has only zeros as weights and would
        // fade the sound in from silence.
        if (toGo == 0 && wanted != shape)
            (former, shape, toGo) = (shape == default ? wanted : shape, wanted, Mixer.ShortestFade);
        int at = 0;
        for (; toGo > 0 && at < left.Length; at++)
        {
            // The share of the former shape falls to exactly 0 on the last step, so the glide ends
            // on the new shape without a jump.
            var between = Shape.Between(shape, former, --toGo / (float)Mixer.ShortestFade);
            this.left.Process(left.Slice(at, 1), between);
            this.right.Process(right.Slice(at, 1), between);
        }

        // When the glide fills the block, nothing is left here.
        this.left.Process(left[at..], shape);
        this.right.Process(right[at..], shape);
    }

    /// <summary>The weights of the last two samples that went in and came out.</summary>
    private readonly record struct Shape(float In0, float In1, float In2, float Out1, float Out2)
    {
        internal static Shape Of(FilterKind kind, float frequency, float q, float gain)
        {
            float turn = 2f * MathF.PI * frequency / Mixer.Rate;
            (float sin, float cos) = MathF.SinCos(turn);
            float width = sin / (2f * q);
            // Half the decibels, because the peak applies it twice: 6 dB gives about 1.41, and
            // 1.41 squared doubles the centre. At 0 dB it is 1, and peaks and shelves pass the
            // sound unchanged.
            float level = MathF.Pow(10f, gain / 40f);
            float slope = 2f * MathF.Sqrt(level) * width;
            return kind switch
            {
                FilterKind.Lowpass => By(1f + width, (1f - cos) / 2f, 1f - cos, (1f - cos) / 2f, -2f * cos, 1f - width),
                FilterKind.Highpass => By(1f + width, (1f + cos) / 2f, -1f - cos, (1f + cos) / 2f, -2f * cos, 1f - width),
                FilterKind.Bandpass => By(1f + width, width, 0f, -width, -2f * cos, 1f - width),
                FilterKind.Peak => By(
                    1f + width / level, 1f + width * level, -2f * cos, 1f - width * level, -2f * cos, 1f - width / level),
                FilterKind.LowShelf => By(
                    level + 1f + (level - 1f) * cos + slope,
                    level * (level + 1f - (level - 1f) * cos + slope), 2f * level * (level - 1f - (level + 1f) * cos),
                    level * (level + 1f - (level - 1f) * cos - slope),
                    -2f * (level - 1f + (level + 1f) * cos), level + 1f + (level - 1f) * cos - slope),
                _ => By(
                    level + 1f - (level - 1f) * cos + slope,
                    level * (level + 1f + (level - 1f) * cos + slope), -2f * level * (level - 1f + (level + 1f) * cos),
                    level * (level + 1f + (level - 1f) * cos - slope),
                    2f * (level - 1f - (level + 1f) * cos), level + 1f - (level - 1f) * cos - slope),
            };
        }

        /// <summary>Between two filters that are stable, every one is.</summary>
        internal static Shape Between(in Shape one, in Shape other, float share) => new(
            float.Lerp(one.In0, other.In0, share), float.Lerp(one.In1, other.In1, share), float.Lerp(one.In2, other.In2, share),
            float.Lerp(one.Out1, other.Out1, share), float.Lerp(one.Out2, other.Out2, share));

        /// <summary>
        /// Dividing by the weight of the present output makes that weight 1, so it need not be
        /// stored.
        /// </summary>
        private static Shape By(float whole, float in0, float in1, float in2, float out1, float out2) =>
            new(in0 / whole, in1 / whole, in2 / whole, out1 / whole, out2 / whole);
    }

    private struct State
    {
        private float first;
        private float second;

        internal void Process(Span<float> samples, in Shape shape)
        {
            foreach (ref float sample in samples)
            {
                float given = sample + Samples.Whisper;
                float result = shape.In0 * given + first;
                // Takes the old second before the next line replaces it.
                first = shape.In1 * given - shape.Out1 * result + second;
                second = shape.In2 * given - shape.Out2 * result;
                sample = result;
            }
        }
    }
}
