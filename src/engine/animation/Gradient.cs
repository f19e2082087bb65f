using System;

namespace Engine;

/// <summary>A colour at a place from 0 to 1.</summary>
public record struct GradientKey(float Time, Color Color);

/// <summary>A course of colours from 0 to 1. Between two keys it blends them; outside it keeps the nearest one.</summary>
[Authored]
public sealed class Gradient
{
    public Gradient()
    {
    }

    /// <summary>The keys stand in the order of their places.</summary>
    public Gradient(params GradientKey[] keys)
    {
        Key = keys;
    }

    public GradientKey[] Key { get; set; } = [];

    /// <summary>The colour at a place; white without keys.</summary>
    public Color Evaluate(float time)
    {
        if (Key.Length == 0)
            return Color.White;
        int next = 0;
        while (next < Key.Length && Key[next].Time <= time)
            next++;
        if (next == 0 || next == Key.Length)
            return Key[Math.Max(0, next - 1)].Color;
        var (left, right) = (Key[next - 1], Key[next]);
        return Color.Lerp(left.Color, right.Color, (time - left.Time) / (right.Time - left.Time));
    }
}
