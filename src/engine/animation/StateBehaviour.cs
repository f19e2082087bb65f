namespace Engine;

/// <summary>Something that a state does besides playing its clip. Every animator has its own.</summary>
[Authored]
public abstract class StateBehaviour
{
    /// <summary>The state has begun, perhaps with a blend out of another.</summary>
    protected internal virtual void OnStateEntered(Animator animator, PlayingState state, int layer)
    {
    }

    /// <summary>After every update of the animator in which the state was played, those by 0 seconds too.</summary>
    protected internal virtual void OnStateUpdated(Animator animator, PlayingState state, int layer)
    {
    }
}
