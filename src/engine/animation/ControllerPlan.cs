using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A controller with all names looked up, which its animators share.</summary>
internal sealed class ControllerPlan
{
    internal readonly AnimationParameter[] Parameters;
    internal readonly LayerPlan[] Layers;

    private readonly Dictionary<int, int> parameterIndices = new();

    internal ControllerPlan(AnimationController controller)
    {
        Parameters = controller.Parameters;
        for (int i = 0; i < Parameters.Length; i++)
            parameterIndices[StableHash.Of(Parameters[i].Name)] = i;
        Layers = Array.ConvertAll(controller.Layers, layer => new LayerPlan(layer, this, controller.Name));
    }

    internal int FindParameter(NameHash name) => parameterIndices.GetValueOrDefault(name.Value, -1);
}

internal sealed class LayerPlan
{
    internal readonly string Name;
    internal readonly float Weight;
    internal readonly StatePlan[] States;
    internal readonly TransitionPlan[] FromAny;

    private readonly Dictionary<int, StatePlan> byHash = new();

    internal LayerPlan(AnimationLayer layer, ControllerPlan controller, string controllerName)
    {
        Name = layer.Name;
        Weight = layer.Weight;
        States = Array.ConvertAll(layer.States, state => new StatePlan(state, layer.Name));
        foreach (var state in States)
            byHash[state.PathHash] = byHash[state.NameHash] = state;
        FromAny = Plan(layer.FromAny);
        foreach (var state in States)
            state.Transitions = Plan(state.Source.Transitions);

        TransitionPlan[] Plan(AnimationTransition[] transitions)
        {
            var plans = new List<TransitionPlan>();
            foreach (var transition in transitions)
            {
                if (Find(transition.To) is { } to)
                    plans.Add(new TransitionPlan(transition, to, controller));
                else
                    Log.Error($"{controllerName}: the layer {Name} has no state \"{transition.To}\".");
            }

            return plans.ToArray();
        }
    }

    /// <summary>The state with this own name or full path.</summary>
    internal StatePlan? Find(NameHash name) => byHash.GetValueOrDefault(name.Value);
}

internal sealed class StatePlan
{
    internal readonly AnimationState Source;
    internal readonly int NameHash;
    internal readonly int PathHash;
    internal TransitionPlan[] Transitions = [];

    internal StatePlan(AnimationState source, string layer)
    {
        Source = source;
        NameHash = StableHash.Of(source.Name);
        PathHash = StableHash.Of($"{layer}.{source.Name}");
    }
}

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
        conditions = Array.ConvertAll(source.Conditions, condition => (controller.FindParameter(condition.Parameter), condition.Test, condition.Value));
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
