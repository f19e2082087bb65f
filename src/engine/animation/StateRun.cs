/*
 * Tracks one state's progress, counted in passes of its clip and not in seconds, and derives root
 * motion and a public description from it. As a mutable struct it must be advanced in place,
 * because a copy would keep the new time to itself.
 */
using System;

namespace Engine;

/// <summary>A state being played, and how far it has come.</summary>
internal struct StateRun
{
    internal readonly AnimatorState? State;

    /// <summary>Passes since its start.</summary>
    internal double Time;

    /// <summary>Its behaviours have not been told yet.</summary>
    internal bool IsNew;

    internal StateRun(AnimatorState state, double time = 0.0)
    {
        (State, Time, IsNew) = (state, time, true);
    }

    /// <summary>
    /// Needs a state. With speed 2 and a length of 4 seconds, half a second adds 0.5 * 2 / 4 = 0.25
    /// passes.
    /// </summary>
    internal RootMotion Advance(double seconds)
    {
        double before = Time;
        Time += seconds * State!.Speed / State.Length;
        return MotionSince(before, Time);
    }

    internal readonly RootMotion MotionSince(double before, double now) =>
        State!.Clip is { } clip ? clip.MotionBetween(before, now) : RootMotion.None;

    internal readonly PlayingState Describe(float animatorSpeed)
    {
        if (State is not { Plan: var plan } state)
            return default;
        // A speed of 0 divides to infinity, and running backwards still gives a positive length.
        float length = (float)state.Length / MathF.Abs(state.Speed * animatorSpeed);
        return new PlayingState(plan.PathHash, plan.NameHash, (float)Time, length, state.Speed, state.Loops);
    }
}
