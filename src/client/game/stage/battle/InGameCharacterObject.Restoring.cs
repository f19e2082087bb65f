/*
 * Undoes what the events of an act did to the stage, the picture and the character's own look, in
 * that order. The events leave flags behind, and most steps run only where their flag is set, so
 * that an untouched setting is not disturbed. Each group clears its flags afterwards, so a second
 * call does not repeat those steps. Times for fading back come from the settings.
 */
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Gives back whatever the events of an act have changed.</summary>
public partial class InGameCharacterObject
{
    /// <summary>Belongs to the end of every act.</summary>
    public override void ResetEvent()
    {
        ResetStage();
        ResetPicture();
        ResetLook();
        (endDirectionFlag, endDirectionOptionFlag, disableBaseEventFlag) = (false, 0, 0);
        disableActionEventCamera = isFirstAttack = isLastAttack = isStepMotion = isVoicePickup = isCritical = false;
    }

    private void ResetStage()
    {
        // Without a stage there is nothing to give back, but the flags below are cleared all the
        // same, so they cannot act on a later stage.
        if (StageGroundManager.isValid)
        {
            var ground = StageGroundManager.instance;
            if (setStageVisibleOff)
            {
                ground.SetVisible(true);
                ground.ResetSystemFog();
            }

            // Fog has no flag and is reset at every call.
            ground.DisableEngineFog(false);
            ground.ResetFogDensity();
            if (setAmbientFlag)
                ground.SetSettingsCharaAmbient(battleSettings.charaAmbientColorChangeTime);
            if (setStageColorFlag)
                ground.ResetColor(battleSettings.stageColorChangeTime);
            if (setCharaLightFlag)
                ResetCharaLight(battleSettings.charaLightChangeTime);
            if (setCharaLightLimitFlag && scenery is { } stage && stage != null)
                stage.DisableCharaLightLimitAngleY();
            if (setTurnOffLensFlare)
                ground.TurnOffLensFlare(false);
            if (dofEventFlag)
                ground.DisableDofEvent();
            if (setDofFlag)
                EnableDof(false);
        }

        setStageVisibleOff = setAmbientFlag = setStageColorFlag = setCharaLightFlag = setCharaLightLimitFlag = false;
        setTurnOffLensFlare = dofEventFlag = setDofFlag = false;
    }

    private void ResetPicture()
    {
        if (enableInvert && invert is { } negative && negative != null)
            negative.SetTween(false, Color.Black, inGameSettings.invertResetTime);
        // One on all three axes is the value it returns to while being switched off.
        if (enableHSV && hsv is { } colors && colors != null)
            colors.SetTween(false, Vector3.One, inGameSettings.hsvResetTime);
        if (InGameManager.isValid)
        {
            if (setChangeShaderQuality)
                InGameManager.instance.ResetCharacterObjectSheder();
            if (bloomFlag)
                InGameManager.instance.ResetBloomParam(0f);
        }

        ResetSpecialBG();
        nearClip.Reset(this);
        farClip.Reset(this);
        // Cleared only after the checks above have read them.
        enableInvert = enableHSV = setChangeShaderQuality = bloomFlag = false;
    }

    private void ResetLook()
    {
        ResetRimSettings(battleSettings.rimColorChangeTime);
        ResetHideNode();
        DisableRendererOffFlag((int)RendererOffFlag.Event);
        // Alpha is touched only if the act asked for it, so that a fade begun elsewhere goes on.
        if (alphaResetFlag)
            alpha = 1f;
        // With a time above zero the colours fade back over later frames. Each keeps its entry
        // until it arrives, so an event that colours the same part meanwhile does not take a
        // half-faded colour for the first one.
        ResetMaterialColor(battleSettings.materialColorChangeTime);
        foreach (var (renderer, isEnabled) in disableRendererList.Values)
        {
            if (renderer != null)
                renderer.Enabled = isEnabled;
        }

        disableRendererList.Clear();
    }
}
