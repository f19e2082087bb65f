using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Keeps to the place of the object above, but turns with one higher up, as if those between did not turn.</summary>
public class TransformGrandParentRotation : TransformModifierBase
{
    /// <summary>How many steps up that one is.</summary>
    public int groundParentFollowCount = 2;

    private (Vector3 Position, Quaternion Rotation)? before;

    /// <summary>Null where there is none so high up.</summary>
    public Transform? grandParent { get; private set; }

    public override void ResetTransform()
    {
        if (before is { } kept)
            (Transform.LocalPosition, Transform.LocalRotation) = kept;
        before = null;
        grandParent = null;
    }

    public override void OnUpdate()
    {
        if (before is null)
        {
            grandParent = Transform;
            for (int i = 0; i < groundParentFollowCount && grandParent != null; i++)
                grandParent = grandParent.Parent;
        }

        var (position, rotation) = before ??= (Transform.LocalPosition, Transform.LocalRotation);
        if (grandParent == null || Transform.Parent is not { } parent)
            return;
        Transform.Position = parent.Position + Vector3.Transform(position, grandParent.Rotation);
        Transform.Rotation = grandParent.Rotation * rotation;
    }
}
