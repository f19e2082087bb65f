using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What of the picture is sharp.</summary>
public partial class StageGroundManager
{
    private readonly Tween dofTween = new(Tween.ValueType.Float);

    /// <summary>An event of a motion has the focus.</summary>
    private bool dofEventFlag;

    /// <summary>The picture was blurred before that already.</summary>
    private bool hadDof;

    private static ScreenPostProcessPipeline? pipeline => RenderManager.isValid ? RenderManager.instance.screenPostProcessPipeline : null;

    private static Dof? dof => pipeline.Alive is { } chain ? chain.dof : null;

    /// <summary>Blurs what is out of focus as the stage wants it.</summary>
    public void EnableDof(Transform? focusTarget)
    {
        if (dofAutoFocus != null)
            dofAutoFocus.focusTarget = focusTarget;
        if (sceneSettings != null)
            sceneSettings.UpdateDOF();
    }

    public void DisableDof()
    {
        if (dofAutoFocus != null)
            dofAutoFocus.focusTarget = null;
        if (pipeline.Alive is not { } chain)
            return;
        chain.SetFxEnabled(ScreenPostProcessPipeline.Fx.Dof, false);
        chain.Rebuild();
    }

    /// <summary>The focus follows a target; without one it stays where it is.</summary>
    public void SetDofFocusTarget(Transform? focusTarget)
    {
        if (dofAutoFocus == null)
            return;
        dofAutoFocus.Enabled = focusTarget != null;
        if (focusTarget != null)
        {
            dofAutoFocus.focusTarget = focusTarget;
            dofTween.Stop();
        }

        Rebuild();
    }

    /// <summary>Says which place is sharp, seen from the target. A stage begins with that of battles.</summary>
    public void SetDofFocusOffset(Vector3 offset, float distance)
    {
        if (dofAutoFocus != null)
            (dofAutoFocus.focusOffsetVec, dofAutoFocus.focusOffsetDistance) = (offset, distance);
    }

    /// <summary>An event of a motion takes the focus over, until <see cref="DisableDofEvent"/>.</summary>
    public void EnableDofEvent(float backRate, bool enableFront, float frontRate)
    {
        dofTween.Stop();
        if (dof is not { } effect)
            return;
        if (!dofEventFlag)
            hadDof = effect.enabled;
        pipeline!.SetDofDefaultParams();
        effect.enabled = true;
        (effect.model.backBlurRate, effect.model.isFrontBlur, effect.model.frontBlurRate) = (backRate, enableFront, frontRate);
        Rebuild();
        dofEventFlag = true;
    }

    /// <summary>Only after <see cref="EnableDofEvent"/>.</summary>
    public void SetDofDistance(float distance, float time)
    {
        dofTween.Stop();
        if (!dofEventFlag || dof is not { } effect)
            return;
        if (dofAutoFocus != null)
            dofAutoFocus.Enabled = false;
        if (time <= 0f)
            Focus(distance);
        else
            dofTween.Play(effect.model.focusDistance, distance, time, on_complete: () => Focus(distance),
                on_update: () => Focus(dofTween.value));
    }

    public void DisableDofEvent()
    {
        dofTween.Stop();
        if (!dofEventFlag)
            return;
        dofEventFlag = false;
        if (dofAutoFocus != null)
        {
            dofAutoFocus.Enabled = true;
            dofAutoFocus.focusTarget = null;
        }

        if (dof is not { } effect)
            return;
        if (sceneSettings != null)
            sceneSettings.UpdateDOF();
        else
            pipeline!.SetDofDefaultParams();
        effect.enabled = hadDof;
        Rebuild();
    }

    private static void Rebuild()
    {
        if (pipeline.Alive is { } chain)
            chain.Rebuild();
    }

    private static void Focus(float distance)
    {
        if (dof is not { } effect)
            return;
        effect.model.focusDistance = distance;
        Rebuild();
    }
}
