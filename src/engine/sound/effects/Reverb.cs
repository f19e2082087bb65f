using System;

namespace Engine;

/// <summary>The echoes of a room: eight delays that feed one another, each duller the longer it lasts.</summary>
public sealed class Reverb : SoundEffect
{
    private const int LineCount = 8;
    private const int LongestPreDelay = Mixer.Rate / 4;
    private const float LargestSize = 1.5f;

    /// <summary>In samples, without common factors, so that no echo falls on another.</summary>
    private static readonly int[] lengths = [1423, 1637, 1871, 2053, 2251, 2477, 2683, 2999];
    private static readonly int[] smears = [211, 337, 461, 569];

    private readonly DelayLine[] lines = new DelayLine[LineCount];
    private readonly DelayLine[] diffusers = new DelayLine[smears.Length];
    private readonly float[] dulled = new float[LineCount];
    private readonly float[] feedbacks = new float[LineCount];
    private DelayLine before = new(LongestPreDelay + 1);

    public Reverb()
    {
        for (int i = 0; i < LineCount; i++)
            lines[i] = new DelayLine((int)(lengths[i] * LargestSize) + 1);
        for (int i = 0; i < smears.Length; i++)
            diffusers[i] = new DelayLine(smears[i] + 1);
    }

    /// <summary>How loud the room is.</summary>
    public float Wet { get; set; } = 0.25f;

    /// <summary>How loud the sound itself is.</summary>
    public float Dry { get; set; } = 1f;

    /// <summary>Seconds until the room is 60 dB softer.</summary>
    public float Time { get; set; } = 1.6f;

    /// <summary>Seconds before the room answers.</summary>
    public float PreDelay { get; set; } = 0.012f;

    /// <summary>From 0.1, a chest, to 1.5, a church.</summary>
    public float Size { get; set; } = 1f;

    /// <summary>From 0, tiles, to 1, curtains.</summary>
    public float Damping { get; set; } = 0.4f;

    /// <summary>From 0, single echoes, to 1, a smooth tail.</summary>
    public float Diffusion { get; set; } = 0.8f;

    public override void Process(Span<float> left, Span<float> right)
    {
        float size = Math.Clamp(Size, 0.1f, LargestSize);
        for (int i = 0; i < LineCount; i++)
            feedbacks[i] = MathF.Pow(10f, -3f * lengths[i] * size / (Mixer.Rate * MathF.Max(Time, 0.05f)));
        int preDelay = 1 + (int)(Math.Clamp(PreDelay, 0f, 0.24f) * Mixer.Rate);
        float damping = Math.Clamp(Damping, 0f, 1f) * 0.8f;
        float diffusion = Math.Clamp(Diffusion, 0f, 1f) * 0.7f;
        for (int i = 0; i < left.Length; i++)
        {
            before.Put((left[i] + right[i]) * 0.5f + Samples.Whisper);
            float sound = before[preDelay];
            for (int d = 0; d < diffusers.Length; d++)
                sound = diffusers[d].Diffuse(sound, smears[d], diffusion);
            var (wetLeft, wetRight) = Echo(sound, size, damping);
            left[i] = left[i] * Dry + wetLeft * Wet;
            right[i] = right[i] * Dry + wetRight * Wet;
        }
    }

    private (float Left, float Right) Echo(float sound, float size, float damping)
    {
        Span<float> heard = stackalloc float[LineCount];
        float sum = 0f;
        for (int i = 0; i < LineCount; i++)
        {
            dulled[i] += (1f - damping) * (lines[i][(int)(lengths[i] * size)] - dulled[i]);
            heard[i] = dulled[i] * feedbacks[i];
            sum += heard[i];
        }

        // Each line gets what all others give; nothing is lost or won by that.
        sum *= 2f / LineCount;
        for (int i = 0; i < LineCount; i++)
            lines[i].Put(sound + heard[i] - sum);
        return (heard[0] - heard[2] + heard[4] - heard[6], heard[1] - heard[3] + heard[5] - heard[7]);
    }
}
