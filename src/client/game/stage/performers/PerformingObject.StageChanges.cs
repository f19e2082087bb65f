/*
 * Carries out the events of an act that alter the stage, its lights and the rendered picture, and
 * undoes them when the act ends. Play looks an event up in the table of stage kinds first and
 * tries the picture kinds only if it is not there; false means that neither knows the kind. Many
 * changes raise a flag, and GiveBack, reached through ResetEvent, undoes what is flagged and then
 * lowers the flags. The clip distances of the camera are kept in static SharedValue objects
 * instead, because performers share one main camera. The light and blur methods are also called
 * directly by the performer, so they keep their flags themselves.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

public abstract partial class PerformingObject
{
    /// <summary>Changes the stage and the picture of it, and gives both back.</summary>
    private sealed class StageChanges(PerformingObject owner)
    {
        /// <summary>
        /// Static, so that all performers count as owners of the same value. If the camera has 0.3,
        /// A sets 0.1 and B sets 0.5, then A's reset leaves 0.5 and B's brings back 0.3.
        /// </summary>
        private static readonly SharedValue nearClip = new(static camera => camera.Near, static (camera, value) => camera.Near = value);
        private static readonly SharedValue farClip = new(static camera => camera.Far, static (camera, value) => camera.Far = value);

        /// <summary>
        /// This flag and those below belong to one performer and say what GiveBack still has to
        /// undo. A new kind of change needs its own flag, or an undo that may run without one, as
        /// for fog.
        /// </summary>
        private bool setStageVisibleOff;
        private bool setAmbientFlag;
        private bool setStageColorFlag;
        private bool setCharaLightFlag;
        private bool setCharaLightLimitFlag;
        /// <summary>
        /// Blur switched on through EnableDof; dofEventFlag stands for the blur of ENABLE_DOF
        /// events, which the stage switches off by a different call.
        /// </summary>
        private bool setDofFlag;
        private bool dofEventFlag;
        private bool setTurnOffLensFlare;
        private bool setChangeShaderQuality;
        private bool bloomFlag;
        private bool enableInvert;
        private bool enableHSV;

        /// <summary>
        /// Looked up afresh at each use, so null simply means that there is no stage manager, or no
        /// scene settings in it, at this moment.
        /// </summary>
        private static StageGroundSettings? scenery => StageGroundManager.isValid ? StageGroundManager.instance.sceneSettings : null;

        private static InvertTween? invert => RenderManager.isValid ? RenderManager.instance.invertTween : null;

        private static HSVTween? hsv => RenderManager.isValid ? RenderManager.instance.hsvTween : null;

        private Transform? head => owner.headTransform;

        /// <summary>False for events of other kinds.</summary>
        internal bool Play(EventInfo info) => PlayStageEvent(info) || PlayPictureEvent(info);

        /// <summary>Belongs to the end of every act.</summary>
        internal void GiveBack()
        {
            var times = owner.performanceSettings;
            if (enableInvert && invert.Alive is { } negative)
                negative.SetTween(false, Color.Black, times.InvertTime);
            // Without a stage this part is skipped, yet the flags are lowered below all the same,
            // so nothing is left over for the next act.
            if (StageGroundManager.isValid)
                GiveBackStage(StageGroundManager.instance, times);
            // The performance may be null when an act ends, hence the conditional calls here and
            // for bloom.
            if (setChangeShaderQuality)
                owner.performance?.ResetCharacterObjectSheder();
            // Needs no flag: SharedValue ignores a performer that is not among its owners.
            nearClip.Reset(owner);
            farClip.Reset(owner);
            if (bloomFlag)
                owner.performance?.ResetBloomParam(0f);
            if (enableHSV && hsv.Alive is { } colors)
                colors.SetTween(false, Vector3.One, times.HsvTime);
            // Must come last, since the steps above and GiveBackStage read these flags.
            enableInvert = enableHSV = setChangeShaderQuality = bloomFlag = false;
            setStageVisibleOff = setAmbientFlag = setStageColorFlag = setCharaLightFlag = setCharaLightLimitFlag = false;
            setTurnOffLensFlare = dofEventFlag = setDofFlag = false;
        }

        internal void SetCharaLight(Vector3 angles, Color color, float intensity, float time)
        {
            if (scenery == null)
                return;
            // The angles are applied first and the performer's own rotation after them, so they
            // are relative to where it faces. With angles of zero the light points along its own
            // negative Z axis.
            var way = Vector3.Transform(-Vector3.UnitZ, owner._rotation * Euler.ToRotation(angles));
            // Only the direction is kept: rebuilding the rotation with Y as up drops any roll that
            // the two rotations had together.
            var light = Euler.FromRotation(Euler.Looking(way, Vector3.UnitY));
            light = new Vector3(Degrees.ClampDegree(light.X), Degrees.ClampDegree(light.Y), Degrees.ClampDegree(light.Z));
            StageGroundManager.instance.SetCharaLight(true, color, intensity, light, time);
            setCharaLightFlag = true;
        }

        /// <summary>
        /// Lowers the flag, so that the end of the act does not reset the light again with
        /// CharaLightTime.
        /// </summary>
        internal void ResetCharaLight(float time)
        {
            if (scenery == null)
                return;
            setCharaLightFlag = false;
            StageGroundManager.instance.ResetCharaLight(time);
        }

        internal void SetCharaLightLimit(bool enable, SetCharaLightLimit_Type type)
        {
            if (scenery.Alive is not { } stage)
                return;
            // Later choices win. For Win the order is the model's win settings, its general ones,
            // then those of the performance, skipping what the model has not enabled. Collabo
            // stays with the performance's settings.
            var settings = owner.performanceSettings.LightLimit;
            if (owner.modelSetting is { } own)
            {
                if (type != SetCharaLightLimit_Type.Collabo && own.charaLightLimitSettings.enable)
                    settings = own.charaLightLimitSettings;
                if (type == SetCharaLightLimit_Type.Win && own.charaLightLimitWinSettings.enable)
                    settings = own.charaLightLimitWinSettings;
            }

            // Asking for the limit is not enough: if the chosen settings are not enabled, an
            // existing limit is removed instead.
            if (enable && settings.enable)
                stage.EnableCharaLightLimitAngleY(Degrees.ClampDegree(owner.yaw), settings);
            else
                stage.DisableCharaLightLimitAngleY();
            setCharaLightLimitFlag = enable;
        }

        internal void EnableDof(bool enable)
        {
            // The flag records the outcome, not the request. If the quality settings forbid blur,
            // enabling ends in DisableDof below; if either settings object is missing, the request
            // is granted.
            setDofFlag = enable
                && !(InGameQualitySettings.isValid && GlobalSettings.isValid && InGameQualitySettings.instance.setting.disableDof);
            if (!StageGroundManager.isValid)
                return;
            if (setDofFlag)
                StageGroundManager.instance.EnableDof(head);
            else
                StageGroundManager.instance.DisableDof();
        }

        /// <summary>
        /// What each kind does to the stage. Where there is no stage nothing happens, but nobody else is to carry it out.
        /// </summary>
        private static readonly Dictionary<ID, Action<StageChanges, StageGroundManager, EventInfo>> stageEvents = new()
        {
            [ID.SET_STAGE_VISIBLE] = static (self, ground, info) =>
            {
                bool isOn = info.GetBoolParamSafe(0);
                ground.SetVisible(isOn);
                // Hiding the stage puts system fog in its place, so showing it has to take that
                // fog away as well.
                if (isOn)
                    ground.ResetSystemFog();
                else
                    ground.SetSystemFog(
                        info.GetIntParamSafe(1) == (int)Fog_Type.Custom, GetColor(info), info.GetFloatParamSafe(4),
                        info.GetFloatParamSafe(5));
                // Off and then on within one act leaves nothing to give back.
                self.setStageVisibleOff = !isOn;
            },
            [ID.SET_CHARA_AMBIENT] = static (self, ground, info) =>
            {
                ground.SetCharaAmbient(GetColor(info), info.GetFloatParamSafe(4));
                self.setAmbientFlag = true;
            },
            [ID.RESET_CHARA_AMBIENT] = static (self, ground, info) =>
            {
                ground.SetSettingsCharaAmbient(info.GetFloatParamSafe(0));
                // The event has already gone back to the scene's ambient in its own time, so
                // GiveBack need not repeat it with CharaAmbientTime.
                self.setAmbientFlag = false;
            },
            [ID.SET_STAGE_COLOR] = static (self, ground, info) =>
            {
                self.setStageColorFlag = info.GetBoolParamSafe(0);
                if (self.setStageColorFlag)
                    ground.SetColor(GetColor(info), info.GetFloatParamSafe(4));
                else
                    ground.ResetColor(info.GetFloatParamSafe(4));
            },
            [ID.TURN_OFF_LENS_FLARE] =
                static (self, ground, info) => ground.TurnOffLensFlare(self.setTurnOffLensFlare = info.GetBoolParamSafe(0)),
            [ID.SET_CHARA_LIGHT] = static (self, _, info) => self.SetCharaLight(
                new Vector3(info.GetFloatParamSafe(4), info.GetFloatParamSafe(5), info.GetFloatParamSafe(6)), GetColor(info),
                info.GetFloatParamSafe(7), info.GetFloatParamSafe(8)),
            [ID.RESET_CHARA_LIGHT] = static (self, _, info) => self.ResetCharaLight(info.GetFloatParamSafe(0)),
            [ID.SET_CHARA_LIGHT_LIMIT] = static (self, _, info) =>
                self.SetCharaLightLimit(info.GetBoolParamSafe(0), (SetCharaLightLimit_Type)info.GetEnumParamSafe(1)),
            [ID.ENABLE_DOF] = static (self, ground, info) =>
            {
                ground.EnableDofEvent(info.GetFloatParamSafe(0), info.GetBoolParamSafe(0), info.GetFloatParamSafe(1));
                self.dofEventFlag = true;
            },
            [ID.SET_DOF_DISTANCE] = static (_, ground, info) => ground.SetDofDistance(info.GetFloatParamSafe(0), info.GetFloatParamSafe(1)),
            [ID.SET_DOF_TARGET] = static (self, ground, info) => ground.SetDofFocusTarget(info.GetBoolParamSafe(0) ? self.head : null),
            [ID.RESET_DOF] = static (self, ground, _) =>
            {
                ground.DisableDofEvent();
                self.dofEventFlag = false;
            },
            [ID.DISABLE_FOG] = static (_, ground, info) => ground.DisableEngineFog(info.GetBoolParamSafe(0)),
            [ID.SET_FOG_DENSITY] = static (_, ground, info) => ground.SetFogDensity(info.GetFloatParamSafe(0)),
            [ID.RESET_FOG_DENSITY] = static (_, ground, _) => ground.ResetFogDensity(),
        };

        private bool PlayStageEvent(EventInfo info)
        {
            // Kinds missing from the table, unknown numbers included, are passed on to
            // PlayPictureEvent.
            if (!stageEvents.TryGetValue((ID)info.enumValue, out var play))
                return false;
            if (StageGroundManager.isValid)
                play(this, StageGroundManager.instance, info);
            return true;
        }

        private bool PlayPictureEvent(EventInfo info)
        {
            // Both readings of the first parameter are taken before the kind is known; each case
            // uses the one that fits it.
            bool isOn = info.GetBoolParamSafe(0);
            float first = info.GetFloatParamSafe(0);
            switch ((ID)info.enumValue)
            {
                case ID.SET_SCREEN_INVERT:
                    if (invert.Alive is not { } negative)
                        return true;
                    // Alpha is forced to 1 whatever GetColor yields. The last argument is the
                    // duration, where GiveBack passes InvertTime.
                    negative.SetTween(isOn, GetColor(info) with { A = 1f }, info.GetFloatParamSafe(3));
                    // Once raised, the flag survives a later event that switches the inversion
                    // off, so GiveBack then switches it off once more. enableHSV works alike.
                    enableInvert |= isOn;
                    return true;
                case ID.SET_HSV:
                    if (hsv.Alive is not { } colors)
                        return true;
                    colors.SetTween(isOn, new Vector3(first, info.GetFloatParamSafe(1), info.GetFloatParamSafe(2)),
                        info.GetFloatParamSafe(3));
                    enableHSV |= isOn;
                    return true;
                case ID.CHANGE_SHADER_QUALITY:
                    ChangeShaderQuality((ChangeShaderQuality_Type)info.GetEnumParamSafe(0));
                    return true;
                case ID.SET_CAMERA_NEAR:
                    nearClip.Set(owner, first);
                    return true;
                case ID.RESET_CAMERA_NEAR:
                    nearClip.Reset(owner);
                    return true;
                case ID.SET_CAMERA_FAR:
                    farClip.Set(owner, first);
                    return true;
                case ID.RESET_CAMERA_FAR:
                    farClip.Reset(owner);
                    return true;
                case ID.SET_BLOOM:
                    // Needs a performance, unlike GiveBack, which copes with null.
                    owner.performance!.SetBloomParam(
                        first, info.GetFloatParamSafe(1), info.GetFloatParamSafe(2), info.GetFloatParamSafe(3));
                    bloomFlag = true;
                    return true;
                case ID.RESET_BLOOM:
                    // bloomFlag stays up, so the end of the act resets bloom again, with 0.
                    owner.performance!.ResetBloomParam(first);
                    return true;
                default:
                    return false;
            }
        }

        private void ChangeShaderQuality(ChangeShaderQuality_Type type)
        {
            // Up passes true twice and Down false twice. Any other value returns early and leaves
            // the flag as it was.
            if (type == ChangeShaderQuality_Type.Reset)
                owner.performance!.ResetCharacterObjectSheder();
            else if (type is ChangeShaderQuality_Type.Up or ChangeShaderQuality_Type.Down)
                owner.performance!.SwitchCharacterObjectSheder(type == ChangeShaderQuality_Type.Up, type == ChangeShaderQuality_Type.Up);
            else
                return;
            setChangeShaderQuality = type != ChangeShaderQuality_Type.Reset;
        }

        private void GiveBackStage(StageGroundManager ground, PerformanceSettings times)
        {
            if (setStageVisibleOff)
            {
                ground.SetVisible(true);
                ground.ResetSystemFog();
            }

            // Fog events raise no flag, so both fog resets run at each give-back, even if this
            // performer never touched the fog.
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
            // Goes through EnableDof, which lowers setDofFlag and calls DisableDof.
            if (setDofFlag)
                EnableDof(false);
        }
    }
}
