using System;
using System.Diagnostics;

namespace Engine;

/// <summary>
/// The game's clock. While the loop keeps its rate a frame counts exactly 1 / <see cref="TargetFrameRate"/> seconds.
/// Inside a fixed step <see cref="Delta"/> and <see cref="Now"/> read the step's values. Times are double: after some days the steps of
/// single ones are longer than a frame.
/// </summary>
public static class Time
{
    /// <summary>What sums of frame times may be off; small against any frame.</summary>
    internal const double Rounding = 1e-5;

    private const double LongestDelta = 0.1;

    private static double now;
    private static double fixedNow;
    private static double fixedDelta;
    private static double unscaledNow;
    private static double delta;
    private static double unscaledDelta;
    private static bool inFixedStep;
    private static int hurries;
    private static long startedAt = Stopwatch.GetTimestamp();

    static Time() => Reset();

    public static int TargetFrameRate { get; set; }

    /// <summary>How fast game time runs; 0 stands still.</summary>
    public static float Scale { get; set; }

    public static float FixedDelta => (float)fixedDelta;

    public static float Delta => (float)(inFixedStep ? fixedDelta : delta);

    public static double Now => inFixedStep ? fixedNow : now;

    /// <summary>The time of the last fixed step.</summary>
    public static double FixedNow => fixedNow;

    public static float UnscaledDelta => (float)unscaledDelta;

    public static double UnscaledNow => unscaledNow;

    /// <summary>Real seconds since the engine started, at this very moment.</summary>
    public static double Realtime => Stopwatch.GetElapsedTime(startedAt).TotalSeconds;

    public static int Frame { get; private set; }

    public static bool IsHurried => hurries > 0;

    internal static double FramePeriod => 1.0 / Math.Max(1, TargetFrameRate);

    /// <summary>
    /// While the returned value is held, frames follow one another without a pause and count the time really passed.
    /// </summary>
    public static IDisposable Hurry() => new HurryHold();

    /// <summary>Sets the length of a fixed step. It is never 0.</summary>
    public static void SetFixedDelta(float seconds)
    {
        if (!(seconds > 0f) || !float.IsFinite(seconds))
            return;
        // A whole number of steps a second is meant exactly, or the steps would drift away from the frames.
        double rate = Math.Round(1.0 / seconds);
        fixedDelta = rate > 0 && Math.Abs(1.0 / rate - seconds) < 1e-7 ? 1.0 / rate : seconds;
    }

    /// <summary>Begins a frame that follows the last one after this many real seconds.</summary>
    internal static void Advance(double seconds)
    {
        Frame++;
        unscaledDelta = seconds;
        unscaledNow += seconds;
        delta = Math.Min(seconds, LongestDelta) * Math.Max(0f, Scale);
        now += delta;
    }

    /// <summary>Begins a fixed step when one is due.</summary>
    internal static bool TryBeginFixedStep()
    {
        if (fixedNow + fixedDelta > now + Rounding)
            return false;
        fixedNow += fixedDelta;
        inFixedStep = true;
        return true;
    }

    internal static void EndFixedSteps() => inFixedStep = false;

    internal static void Reset()
    {
        now = fixedNow = unscaledNow = delta = unscaledDelta = 0;
        startedAt = Stopwatch.GetTimestamp();
        Frame = 0;
        hurries = 0;
        inFixedStep = false;
        Scale = 1f;
        fixedDelta = 1.0 / 30.0;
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
