namespace Engine;

/// <summary>One state machine. Later layers play over earlier ones, where their clips have something to say.</summary>
[Authored]
public sealed class AnimationLayer
{
    public string Name = "Base Layer";
    public float Weight = 1f;
    public AnimationState[] States = [];

    /// <summary>Lead out of every state but the one they lead to.</summary>
    public AnimationTransition[] FromAny = [];
}
