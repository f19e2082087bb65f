namespace Engine;

/// <summary>What to tell a behaviour.</summary>
internal readonly record struct BehaviourCall(StateBehaviour Behaviour, PlayingState State, int Layer, bool IsEntry);
