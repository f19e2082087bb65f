using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Brings its object closer to whoever looks, so that it is not hidden by what it belongs to.</summary>
public class TransformZShift : TransformCameraBasedModifierBase
{
    public ShiftTarget shiftTarget;

    /// <summary>In units of the object above.</summary>
    public float shiftDistance = 0.25f;

    private Vector3? basePosition;

    public enum ShiftTarget
    {
        /// <summary>Towards the camera itself.</summary>
        Camera = 0,

        /// <summary>Straight out of the picture.</summary>
        Screen = 1,
    }

    public override void ResetTransform()
    {
        if (basePosition is { } place)
            Transform.LocalPosition = place;
        basePosition = null;
        ForgetCamera();
    }

    public override void OnUpdate()
    {
        if (SetupTargetCamera().Alive is not { } camera)
            return;
        var place = basePosition ??= Transform.LocalPosition;
        Transform.LocalPosition = place;
        var way = -camera.Transform.Forward;
        if (shiftTarget == ShiftTarget.Camera)
        {
            way = camera.Transform.Position - Transform.Position;
            Math.Normalize(ref way);
        }

        if (Transform.Parent is { } above)
            way = above.InverseTransformDirection(way);
        Transform.LocalPosition = place + way * shiftDistance;
    }
}
