using System;

namespace Engine;

/// <summary>The game's clock. Inside a fixed step <see cref="Delta"/> and <see cref="Now"/> read the step's values.</summary>
public static class Time
{
    private const float LongestDelta = 0.1f;

    private static double now;
    private static double fixedNow;
    private static double unscaledNow;
    private static double realtime;
    private static double delta;
    private static double unscaledDelta;
    private static bool inFixedStep;
    private static int hurries;

    public static int TargetFrameRate { get; set; } = 30;

    /// <summary>How fast game time runs; 0 stands still.</summary>
    public static float Scale { get; set; } = 1f;

    public static float FixedDelta { get; private set; } = 1f / 30f;

    public static float Delta => inFixedStep ? FixedDelta : (float)delta;

    public static float Now => (float)ExactNow;

    public static float FixedNow => (float)fixedNow;

    public static float UnscaledDelta => (float)unscaledDelta;

    public static float UnscaledNow => (float)unscaledNow;

    /// <summary>Real seconds since the engine started.</summary>
    public static float Realtime => (float)realtime;

    public static int Frame { get; private set; }

    public static bool IsHurried => hurries > 0;

    internal static double ExactNow => inFixedStep ? fixedNow : now;

    internal static double ExactUnscaledNow => unscaledNow;

    /// <summary>
    /// While the returned value is held, frames follow one another without a pause and count the time really passed.
    /// </summary>
    public static IDisposable Hurry() => new HurryHold();

    public static void SetFixedDelta(float seconds)
    {
        if (seconds > 0f)
            FixedDelta = seconds;
    }

    /// <summary>Begins a frame that counts <paramref name="seconds"/> of unscaled time.</summary>
    internal static void Advance(double seconds, double realSeconds)
    {
        Frame++;
        realtime += realSeconds;
        unscaledDelta = seconds;
        unscaledNow += seconds;
        delta = Math.Min(seconds, LongestDelta) * Scale;
        now += delta;
    }

    /// <summary>Begins a fixed step when one is due. The small allowance keeps one frame at the fixed rate one step.</summary>
    internal static bool TryBeginFixedStep()
    {
        if (fixedNow + FixedDelta > now + FixedDelta * 1e-3)
            return false;
        fixedNow += FixedDelta;
        inFixedStep = true;
        return true;
    }

    internal static void EndFixedSteps() => inFixedStep = false;

    internal static void Reset()
    {
        now = fixedNow = unscaledNow = realtime = delta = unscaledDelta = 0;
        Frame = 0;
        hurries = 0;
        inFixedStep = false;
        Scale = 1f;
        FixedDelta = 1f / 30f;
        TargetFrameRate = 30;
    }

    private sealed class HurryHold : IDisposable
    {
        private bool held = true;

        internal HurryHold() => hurries++;

        public void Dispose()
        {
            if (!held)
                return;
            held = false;
            hurries = Math.Max(0, hurries - 1);
        }
    }
}
