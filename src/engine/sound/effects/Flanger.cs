using System;

namespace Engine;

/// <summary>Adds the sound to itself a moment later, and lets that moment swing.</summary>
public sealed class Flanger : SoundEffect
{
    private const int Longest = Mixer.Rate / 20;

    private DelayLine left = new(Longest + 2);
    private DelayLine right = new(Longest + 2);
    private Glide delay = new();
    private Glide depth = new();
    private Glide dry = new();
    private Glide wet = new();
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
        delay.Follow(Delay * Mixer.Rate);
        depth.Follow(Depth);
        dry.Follow(Dry);
        wet.Follow(Wet);
        for (int i = 0; i < left.Length; i++)
        {
            turn = (turn + Frequency / Mixer.Rate) % 1f;
            float late = Math.Clamp(delay.Next() * (1f + depth.Next() * MathF.Sin(2f * MathF.PI * turn)), 1f, Longest);
            float dryLevel = dry.Next();
            float wetLevel = wet.Next();
            this.left.Put(left[i]);
            this.right.Put(right[i]);
            left[i] = dryLevel * left[i] + wetLevel * this.left.Along(late);
            right[i] = dryLevel * right[i] + wetLevel * this.right.Along(late);
        }
    }
}
