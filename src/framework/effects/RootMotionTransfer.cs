using Engine;

namespace Quarn;

/// <summary>
/// Hands what the animator on the same object would move to an owner elsewhere in the tree. The object itself stays where it is, with or
/// without an owner.
/// </summary>
public class RootMotionTransfer : Component
{
    private IRootMotionTransfer? owner;

    public void SetOwner(IRootMotionTransfer? _owner) => owner = _owner;

    protected override void OnAnimatorMove()
    {
        if (Exists(owner))
            owner.OnRootMotion();
    }
}
