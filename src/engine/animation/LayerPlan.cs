/*
 * Builds the states of one layer and links them by transitions, with names resolved to state plans
 * and parameter indices. States come first, then their hashes, then the transitions, which may
 * lead to any state of the layer, even a later one.
 */
using System.Collections.Generic;

namespace Engine;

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
        States = new StatePlan[layer.States.Length];
        for (int i = 0; i < States.Length; i++)
            States[i] = new StatePlan(layer.States[i], layer.Name, i);
        // A state "Run" in the layer "Base" is found as "Run" and as "Base.Run". Where two states
        // share a hash, the later one takes it.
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
                // A transition without a target is logged and left out, so a plan's target is
                // never null.
                if (Find(transition.To) is { } to)
                    plans.Add(new TransitionPlan(transition, to, controller));
                else
                    Log.Error($"{controllerName}: the layer {Name} has no state \"{transition.To}\".");
                foreach (var condition in transition.Conditions)
                {
                    // Only logged: the transition stays in the plan, but its condition has the
                    // index -1, which never holds.
                    if (controller.FindParameter(condition.Parameter) < 0)
                        Log.Error(
                            $"{controllerName}: there is no parameter \"{condition.Parameter}\", so that nothing leads to \"{transition.To}\".");
                }
            }

            return plans.ToArray();
        }
    }

    /// <summary>The state with this own name or full path.</summary>
    internal StatePlan? Find(NameHash name) => byHash.GetValueOrDefault(name.Value);
}
