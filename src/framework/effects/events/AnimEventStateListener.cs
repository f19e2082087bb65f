using Engine;

namespace Quarn;

/// <summary>On a state of an animator, it has the events follow whenever the animator moves on.</summary>
public class AnimEventStateListener : StateBehaviour
{
    [NotAuthored]
    public AnimEventProcessor? animEventProcessor;

    protected override void OnStateEntered(Animator animator, PlayingState state, int layer) => animEventProcessor?.OnUpdateEvent();

    protected override void OnStateUpdated(Animator animator, PlayingState state, int layer) => animEventProcessor?.OnUpdateEvent();
}
