using System;
using System.Runtime.InteropServices;
using Engine;

namespace Quarn;

/// <summary>
/// Moves a value from start to end in a given time. <typeparamref name="T"/> is a float, a vector, or a tuple of them: each float in it
/// moves by itself and never leaves the range between its ends.
/// </summary>
public struct Interpolator<T> where T : unmanaged
{
    private readonly T start;
    private readonly T end;
    private InterpolatorTime t;
    private T now;

    /// <inheritdoc cref="InterpolatorTime(float, Curve, InterpolatorTime.LoopType, float)"/>
    public Interpolator(
        T start,
        T end,
        float time,
        Curve? curve = null,
        InterpolatorTime.LoopType loop_type = InterpolatorTime.LoopType.Once,
        float delay = 0f)
    {
        this.start = now = start;
        this.end = end;
        t = new InterpolatorTime(time, curve, loop_type, delay);
    }

    public readonly T value => now;

    public readonly bool isInterpolating => t.isInterpolating;

    /// <summary>Moves on. False, changing nothing, once it has arrived.</summary>
    public bool Update(float dt)
    {
        if (!t.isInterpolating)
            return false;
        float progress = float.Clamp(t.Update(dt), 0f, 1f);
        var from = Floats(in start);
        var to = Floats(in end);
        var result = MemoryMarshal.Cast<T, float>(MemoryMarshal.CreateSpan(ref now, 1));
        for (int i = 0; i < result.Length; i++)
            result[i] = progress == 1f ? to[i] : from[i] + (to[i] - from[i]) * progress;
        return true;
    }

    private static ReadOnlySpan<float> Floats(in T v) => MemoryMarshal.Cast<T, float>(MemoryMarshal.CreateReadOnlySpan(in v, 1));
}
