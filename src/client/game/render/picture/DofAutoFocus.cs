/*
 * Measures in each late frame how far the target lies ahead of the pipeline's camera and passes
 * that on as the focus distance, as long as the depth of field effect is enabled.
 */
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Keeps an object in focus. Without one, everything is.</summary>
[ExecutionOrder(UpdateOrder.AutoFocus)]
public class DofAutoFocus : Component
{
    [NotAuthored]
    public Transform? focusTarget;

    /// <summary>From the target to the place that should be sharp.</summary>
    public Vector3 focusOffsetVec;

    public float focusOffsetDistance;

    public ScreenPostProcessPipeline? targetPipeline { get; set; }

    protected override void OnCreated() => targetPipeline = SceneObject.Get<ScreenPostProcessPipeline>();

    protected override void OnLateFrame()
    {
        if (targetPipeline == null || targetPipeline.camera == null || !targetPipeline.IsFxEnabled(ScreenPostProcessPipeline.Fx.Dof))
            return;
        if (focusTarget == null)
        {
            targetPipeline.SetDofFocusDistance(float.MaxValue);
            return;
        }

        var eye = targetPipeline.camera.Transform;
        // This is the depth along the view direction, not the straight distance: a target 4 ahead
        // and 3 aside gives 4, not 5.
        float distance = Vector3.Dot(focusTarget.Position + focusOffsetVec - eye.Position, eye.Forward);
        targetPipeline.SetDofFocusDistance(float.Max(distance + focusOffsetDistance, 0f));
    }
}
