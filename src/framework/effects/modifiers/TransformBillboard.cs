/*
 * Each update derives a direction from the camera and turns the object's world rotation along it,
 * while a reset clears the local rotation and the kept camera.
 */
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Turns its object to whoever looks.</summary>
public class TransformBillboard : TransformCameraBasedModifierBase
{
    public LookAtTarget lookAtTarget;
    public Type type;

    public enum LookAtTarget
    {
        /// <summary>Stands parallel to the picture.</summary>
        Screen = 0,

        /// <summary>Looks at the camera itself.</summary>
        Camera = 1,
    }

    public enum Type
    {
        Normal = 0,

        /// <summary>Stays upright.</summary>
        AxisY = 20,
    }

    public override void ResetTransform()
    {
        if (targetCamera == null)
            return;
        Transform.LocalRotation = Quaternion.Identity;
        // SetupTargetCamera takes up a newly assigned camera only while none is kept.
        ForgetCamera();
    }

    public override void OnUpdate()
    {
        if (SetupTargetCamera().Alive is not { } camera)
            return;
        var way = lookAtTarget == LookAtTarget.Camera ? camera.Transform.Position - Transform.Position : -camera.Transform.Forward;
        if (type == Type.AxisY)
            way.Y = 0f;
        // With AxisY and Camera, a camera 5 straight overhead gives (0, 5, 0), flattened to zero:
        // that has no direction, so the last rotation stays.
        if (way.LengthSquared() > 1e-10f)
            Transform.Rotation = Euler.Looking(way, Vector3.UnitY);
    }
}
