using System;

namespace Engine;

/// <summary>What a curve gives before its first key and after its last.</summary>
public enum CurveWrap
{
    /// <summary>The value of the nearest key.</summary>
    Clamp,

    /// <summary>Goes through the same course again.</summary>
    Repeat,

    /// <summary>The course forth and back.</summary>
    Swing,
}

/// <summary>
/// A point that a curve passes, with its slope on arriving and on leaving. An infinite slope holds the value until the next key.
/// </summary>
public record struct CurveKey(float Time, float Value, float In = 0f, float Out = 0f);

/// <summary>A value that changes over time: a cubic course from key to key.</summary>
[Authored]
public sealed class Curve
{
    public Curve()
    {
    }

    /// <summary>The keys stand in the order of their times.</summary>
    public Curve(params CurveKey[] keys)
    {
        Key = keys;
    }

    public CurveKey[] Key { get; set; } = [];

    public CurveWrap Before { get; set; }

    public CurveWrap After { get; set; }

    /// <summary>The value at a time; 0 without keys.</summary>
    public float Evaluate(float time)
    {
        if (Key.Length == 0)
            return 0f;
        time = Wrap(time, Key[0].Time, Key[^1].Time);
        int next = 0;
        while (next < Key.Length && Key[next].Time <= time)
            next++;
        if (next == 0)
            return Key[0].Value;
        return next == Key.Length ? Key[^1].Value : Between(Key[next - 1], Key[next], time);
    }

    private static float Between(in CurveKey left, in CurveKey right, float time)
    {
        if (float.IsInfinity(left.Out) || float.IsInfinity(right.In))
            return left.Value;
        float span = right.Time - left.Time;
        float t = (time - left.Time) / span;
        float rest = 1f - t;
        return (1f + 2f * t) * rest * rest * left.Value
            + t * rest * rest * span * left.Out
            + t * t * (3f - 2f * t) * right.Value
            - t * t * rest * span * right.In;
    }

    private float Wrap(float time, float first, float last)
    {
        var wrap = time < first ? Before : time > last ? After : CurveWrap.Clamp;
        float span = last - first;
        if (wrap == CurveWrap.Clamp || span <= 0f)
            return time;
        float rounds = (time - first) / span;
        float part = rounds - MathF.Floor(rounds);
        bool isBack = wrap == CurveWrap.Swing && (long)MathF.Floor(rounds) % 2 != 0;
        return first + (isBack ? 1f - part : part) * span;
    }
}
