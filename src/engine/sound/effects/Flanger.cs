using System;

namespace Engine;

/// <summary>Adds the sound to itself a moment later, and lets that moment swing.</summary>
public sealed class Flanger : SoundEffect
{
    private const int Longest = Mixer.Rate / 20;

    private DelayLine left = new(Longest + 2);
    private DelayLine right = new(Longest + 2);
    private float turn;

    /// <summary>In seconds, up to 0.05.</summary>
    public float Delay { get; set; } = 0.004f;

    /// <summary>By which share of the delay it swings, from 0 to 1.</summary>
    public float Depth { get; set; } = 0.5f;

    /// <summary>Swings a second.</summary>
    public float Frequency { get; set; } = 0.3f;

    public float Dry { get; set; } = 0.7f;

    public float Wet { get; set; } = 0.7f;

    public override void Process(Span<float> left, Span<float> right)
    {
        for (int i = 0; i < left.Length; i++)
        {
            turn = (turn + Frequency / Mixer.Rate) % 1f;
            float delay = Math.Clamp(Delay * (1f + Depth * MathF.Sin(2f * MathF.PI * turn)) * Mixer.Rate, 1f, Longest);
            left[i] = Add(ref this.left, left[i], delay);
            right[i] = Add(ref this.right, right[i], delay);
        }
    }

    private float Add(ref DelayLine line, float sample, float delay)
    {
        line.Put(sample);
        int whole = (int)delay;
        return Dry * sample + Wet * float.Lerp(line[whole], line[whole + 1], delay - whole);
    }
}
