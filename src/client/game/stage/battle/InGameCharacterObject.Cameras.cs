using Quarn;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>How its acts move the camera. The second character of a card leaves that to the first.</summary>
public partial class InGameCharacterObject
{
    private const string EnemyClip = "_e";

    /// <summary>Its motions leave the camera alone.</summary>
    public bool disableEventCamera { get; set; }

    /// <summary>The same until the act ends.</summary>
    public bool disableActionEventCamera { get; set; }

    private static bool isUsualView =>
        InGameCameraManager.instance is { } camera && camera != null && camera.GetNowPresetName() == camera.GetPresetNameModelSize("default");

    private static void ShakeCamera()
    {
        if (StageCameraManager.isValid)
            StageCameraManager.instance.ShakeCamera(
                battleSettings.cameraShakeTime, battleSettings.cameraShakeCycle, battleSettings.cameraShakePosAmplitude, battleSettings.cameraShakeRotAmplitude);
    }

    /// <summary>False where its base is to carry the event out.</summary>
    private bool PlayCameraEvent(ID kind, EventInfo info)
    {
        if (isSub || disableEventCamera || disableActionEventCamera || InGameCameraManager.instance is not { } camera || camera == null)
            return true;
        if (kind == ID.SHAKE_CAMERA)
        {
            if ((ShakeCamera_Type)info.GetEnumParamSafe(0) == ShakeCamera_Type.Default)
                ShakeCamera();
            else
                camera.ShakeCamera(info.GetFloatParamSafe(0), info.GetFloatParamSafe(1), info.GetFloatParamSafe(2), info.GetFloatParamSafe(3));
            return true;
        }

        bool isSynced = kind != ID.PLAY_CAMERA;
        var way = new CameraWay(isSynced ? 0f : info.GetFloatParamSafe(0), isSynced, isSynced ? GetMotionTime() : 0f);
        if (kind == ID.PLAY_CAMERA_SKILLSP)
        {
            PlayCameraClip(camera, string.Format(SkillSp_CameraNameKey, loader!.spName, info.GetIntParamSafe(0)), "", way);
            return true;
        }

        var type = (Camera_Type)info.GetEnumParamSafe(0);
        if (type == Camera_Type.FuncDebuff)
        {
            if (CheckOverrideClip(InGameMotionName.Debuff_Stepin))
                return false;
            type = Camera_Type.PresetSelf;
        }

        if (GetCameraClip(type) is { } clip)
            PlayCameraClip(camera, clip, clip, way);
        else if (GetCameraPreset(type) is { } preset)
            PlayCameraPreset(camera, preset, way, type is Camera_Type.FuncSkill0_Start or Camera_Type.FuncSkill0_End);
        return true;
    }

    private static string? GetCameraClip(Camera_Type type) => type switch
    {
        Camera_Type.Win => "win",
        Camera_Type.WinLoop => "win_loop",
        Camera_Type.Skill_set => "skill_set",
        Camera_Type.Entry_0 => "entry_0",
        Camera_Type.Entry_1 => "entry_1",
        Camera_Type.Entry_2 => "entry_2",
        Camera_Type.Entry_3 => "entry_3",
        _ => null,
    };

    private string? GetCameraPreset(Camera_Type type)
    {
        var (own, other) = loader!.isSelf ? ("player", "enemy") : ("enemy", "player");
        return type switch
        {
            Camera_Type.Default => "default",
            Camera_Type.PresetSelf when director is not null => $"preset_{own}_2",
            Camera_Type.PresetMemberSelf when director is not null => $"preset_{own}_member",
            Camera_Type.PresetTarget when director is not null => $"preset_{other}_2",
            Camera_Type.FuncSkill0_Start when isFirstAttack && loader.isSelf => "default_zoom",
            Camera_Type.FuncSkill0_End when isLastAttack && loader.isSelf => "default",
            _ => null,
        };
    }

    private void PlayCameraClip(InGameCameraManager camera, string name, string preset, CameraWay way)
    {
        string clip = $"camera_battle_{loader!.animId:D9}_{name}{(loader.isSelf ? "" : EnemyClip)}";
        if (!camera.PlayAnimation("", clip, preset, StageCameraManager.CameraPointType.Character, _transform, null, way.Seconds, way.Offset))
            camera.PlayDefault();
    }

    private static void PlayCameraPreset(InGameCameraManager camera, string preset, CameraWay way, bool keepsClip)
    {
        string name = camera.GetPresetNameModelSize(preset);
        if (camera.GetNowPresetName() != name)
            camera.Play(name, null, null, 0f, true, way.Seconds, way.IsSynced, way.Offset, keepsClip, keepsClip);
    }

    /// <summary>Where in its clip the present motion is, in seconds.</summary>
    private float GetMotionTime()
    {
        if (animator == null)
            return 0f;
        var state = animator.IsInTransition() ? animator.GetNextState() : animator.GetState();
        float seconds = state.Length * state.Speed * animator.Speed * state.Time;
        return float.IsFinite(seconds) ? seconds : 0f;
    }

    /// <param name="Seconds">How long the camera takes to get there.</param>
    /// <param name="IsSynced">Its clip begins where the motion is.</param>
    /// <param name="Offset">Where its clip begins.</param>
    private readonly record struct CameraWay(float Seconds, bool IsSynced, float Offset);
}
