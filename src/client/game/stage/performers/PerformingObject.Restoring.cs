/*
 * Undoes at the end of an act what its events did to the character and to the stage. ResetEvent
 * deals with the character and passes the stage to ResetStage, both using the times from
 * performanceSettings. Where a change has a flag it is undone only if that is set, and the flags
 * are cleared last, so a second call does not undo those again.
 */
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Gives back whatever the events of an act have changed.</summary>
public abstract partial class PerformingObject
{
    /// <summary>Belongs to the end of every act.</summary>
    public override void ResetEvent()
    {
        var times = performanceSettings;
        if (enableInvert && invert.Alive is { } negative)
            negative.SetTween(false, Color.Black, times.InvertTime);
        // Has to come before the flags are cleared below, because ResetStage reads them.
        if (StageGroundManager.isValid)
            ResetStage(StageGroundManager.instance, times);
        // Does nothing unless SetRimSettings has been used since the last reset.
        ResetRimSettings(times.RimColorTime);
        if (setChangeShaderQuality)
            performance?.ResetCharacterObjectSheder();
        nearClip.Reset(this);
        farClip.Reset(this);
        if (bloomFlag)
            performance?.ResetBloomParam(0f);
        ResetHideNode();
        DisableRendererOffFlag((int)RendererOffFlag.Event);
        // This flag is not among those cleared below, so it keeps its value from act to act.
        if (alphaResetFlag)
            alpha = 1f;
        if (enableHSV && hsv.Alive is { } colors)
            colors.SetTween(false, Vector3.One, times.HsvTime);
        enableInvert = enableHSV = setChangeShaderQuality = bloomFlag = false;
        setStageVisibleOff = setAmbientFlag = setStageColorFlag = setCharaLightFlag = setCharaLightLimitFlag = false;
        setTurnOffLensFlare = dofEventFlag = setDofFlag = false;
        (endDirectionFlag, endDirectionOptionFlag, disableBaseEventFlag) = (false, 0, 0);
        disableActionEventCamera = isVoicePickup = false;
    }

    private void ResetStage(StageGroundManager ground, PerformanceSettings times)
    {
        if (setStageVisibleOff)
        {
            ground.SetVisible(true);
            ground.ResetSystemFog();
        }

        // Fog is reset without asking a flag, even if the act left it alone.
        ground.DisableEngineFog(false);
        ground.ResetFogDensity();
        if (setAmbientFlag)
            ground.SetSettingsCharaAmbient(times.CharaAmbientTime);
        if (setStageColorFlag)
            ground.ResetColor(times.StageColorTime);
        if (setCharaLightFlag)
            ResetCharaLight(times.CharaLightTime);
        if (setCharaLightLimitFlag && scenery.Alive is { } stage)
            stage.DisableCharaLightLimitAngleY();
        if (setTurnOffLensFlare)
            ground.TurnOffLensFlare(false);
        if (dofEventFlag)
            ground.DisableDofEvent();
        if (setDofFlag)
            EnableDof(false);
    }
}
