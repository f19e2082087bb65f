using System;

namespace Engine;

/// <summary>Something a routine can yield: it goes on in the first frame in which <see cref="IsOver"/> says so.</summary>
public abstract class Wait
{
    public abstract bool IsOver { get; }

    /// <summary>Game time, which <see cref="Time.Scale"/> stretches.</summary>
    public static Wait Seconds(float seconds) => new TimeWait(seconds, false);

    public static Wait RealSeconds(float seconds) => new TimeWait(seconds, true);

    public static Wait While(Func<bool> condition) => new ConditionWait(condition);

    private sealed class TimeWait : Wait
    {
        private readonly bool real;
        private readonly double end;

        internal TimeWait(float seconds, bool real)
        {
            this.real = real;
            end = Now + seconds;
        }

        // A frame's rounding must not cost one more frame.
        public override bool IsOver => Now >= end - Time.Rounding;

        private double Now => real ? Time.UnscaledNow : Time.Now;
    }

    private sealed class ConditionWait : Wait
    {
        private readonly Func<bool> condition;

        internal ConditionWait(Func<bool> condition)
        {
            this.condition = condition;
        }

        public override bool IsOver => !condition();
    }
}

/// <summary>Work that the engine does over frames. Routines can wait for it.</summary>
public abstract class Operation : Wait
{
    public abstract float Progress { get; }

    public bool IsDone => IsOver;
}
