/*
 * Holds a state's source with its hashes worked out once, so that animators can share them.
 */
namespace Engine;

internal sealed class StatePlan
{
    /// <summary>Its place among the states of the layer.</summary>
    internal readonly int Index;
    internal readonly AnimationState Source;
    internal readonly int NameHash;
    internal readonly int PathHash;
    /// <summary>
    /// Empty until the layer has created all its states, since transitions point at other plans.
    /// </summary>
    internal TransitionPlan[] Transitions = [];

    internal StatePlan(AnimationState source, string layer, int index)
    {
        Index = index;
        Source = source;
        NameHash = StableHash.Of(source.Name);
        PathHash = StableHash.Of($"{layer}.{source.Name}");
    }
}
