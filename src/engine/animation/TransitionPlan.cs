using System;

namespace Engine;

internal sealed class TransitionPlan
{
    internal readonly StatePlan To;
    internal readonly float After;
    internal readonly float Blend;

    private readonly (int Parameter, ParameterTest Test, float Value)[] conditions;
    private readonly ControllerPlan controller;

    internal TransitionPlan(AnimationTransition source, StatePlan to, ControllerPlan controller)
    {
        (To, After, Blend) = (to, source.After, source.Blend);
        this.controller = controller;
        conditions = Array.ConvertAll(
            source.Conditions, condition => (controller.FindParameter(condition.Parameter), condition.Test, condition.Value));
    }

    /// <summary>Whether the state can be left on this way after it was played from one time to another.</summary>
    internal bool IsOpen(double before, double now, bool loops, float[] parameters)
    {
        if (conditions.Length == 0 && After < 0f)
            return false;
        if (!HasPlayedEnough(before, now, loops))
            return false;
        foreach (var condition in conditions)
        {
            if (!Holds(condition, parameters))
                return false;
        }

        return true;
    }

    /// <summary>The time at which an open way is taken: when the wanted part came by, or now if it waited for its conditions.</summary>
    internal double TakenAt(double before, double now, bool loops)
    {
        double due = loops && After is >= 0f and < 1f ? Math.Floor(now - After + Time.Rounding) + After : After;
        return due > before && due < now ? due : now;
    }

    internal void SwitchTriggersOff(float[] parameters)
    {
        foreach (var (parameter, _, _) in conditions)
        {
            if (parameter >= 0 && controller.Parameters[parameter].Kind == ParameterKind.Trigger)
                parameters[parameter] = 0f;
        }
    }

    /// <summary>A part of a looping state comes by in every round.</summary>
    private bool HasPlayedEnough(double before, double now, bool loops)
    {
        if (After < 0f || !loops || After >= 1f)
            return now >= After - Time.Rounding;
        return Math.Floor(now - After + Time.Rounding) > Math.Floor(before - After + Time.Rounding);
    }

    private static bool Holds((int Parameter, ParameterTest Test, float Value) condition, float[] parameters)
    {
        if (condition.Parameter < 0)
            return false;
        float value = parameters[condition.Parameter];
        return condition.Test switch
        {
            ParameterTest.On => value != 0f,
            ParameterTest.Off => value == 0f,
            ParameterTest.Equal => value == condition.Value,
            ParameterTest.NotEqual => value != condition.Value,
            ParameterTest.Greater => value > condition.Value,
            _ => value < condition.Value,
        };
    }
}
