namespace Engine;

[Authored]
public sealed class AnimationState
{
    public string Name = "";

    /// <summary>Without one the state takes a second and leaves everything as it is at rest.</summary>
    public AnimationClip? Clip;
    public float Speed = 1f;
    public AnimationTransition[] Transitions = [];

    /// <summary>Every animator gets copies of its own.</summary>
    public StateBehaviour[] Behaviours = [];
}
