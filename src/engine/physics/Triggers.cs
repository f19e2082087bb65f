/*
 * Compares the colliders whose objects handle the trigger hook with the active ones, and reports
 * pairs that touch now but did not in the run before. Run first finds all new pairs and only then
 * calls hooks, so what these change cannot disturb the search. The two sets of pairs carry over
 * from run to run, while the lists are emptied in each.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>Tells the objects of colliders when others enter, once for each time, if one of the two is a trigger.</summary>
internal static class Triggers
{
    private static readonly List<Collider> listening = new();
    private static readonly List<(Collider Listener, Collider Other)> entered = new();
    private static HashSet<(int Listener, int Other)> touching = new();
    private static HashSet<(int Listener, int Other)> before = new();

    internal static void Run()
    {
        (touching, before) = (before, touching);
        // The older set is emptied and refilled. A pair that touches in runs 1, 2 and 4 is
        // reported in 1 and 4.
        touching.Clear();
        foreach (var collider in Collider.Active)
        {
            if (HasListener(collider.SceneObject))
                listening.Add(collider);
        }

        foreach (var listener in listening)
            FindTouching(listener);
        listening.Clear();
        for (int i = 0; i < entered.Count; i++)
            Report(entered[i].Listener, entered[i].Other);
        entered.Clear();
    }

    internal static void Reset()
    {
        // With both sets empty, pairs that still touch count as new in the next run.
        touching.Clear();
        before.Clear();
    }

    private static bool HasListener(SceneObject owner)
    {
        var components = owner.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i].hooks.Has(Hook.TriggerEntered))
                return true;
        }

        return false;
    }

    private static void FindTouching(Collider listener)
    {
        var shape = listener.Shape;
        foreach (var other in Collider.Active)
        {
            if (!(listener.IsTrigger || other.IsTrigger) || other.SceneObject == listener.SceneObject || !shape.Touches(other.Shape))
                continue;
            // The order matters: if both objects listen, each has a pair of its own and is told
            // separately.
            var pair = (listener.Presence, other.Presence);
            touching.Add(pair);
            if (!before.Contains(pair))
                entered.Add((listener, other));
        }
    }

    /// <summary>Earlier reports may have switched off or destroyed any of the two.</summary>
    private static void Report(Collider listener, Collider other)
    {
        using var all = new Gathered();
        // A copy, as a hook may add or remove components while the loop runs.
        all.List.AddRange(listener.SceneObject.Components);
        foreach (var component in all.List)
        {
            if (listener.IsActiveAndEnabled && other.IsActiveAndEnabled && component.IsActiveAndEnabled
                && component.hooks.Has(Hook.TriggerEntered))
                component.CallTriggerEntered(other);
        }
    }
}
