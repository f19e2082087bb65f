using Engine;
using Quarn;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>How its acts move the camera.</summary>
public abstract partial class PerformingObject
{
    /// <summary>Its motions leave the camera alone.</summary>
    public bool disableEventCamera { get; set; }

    /// <summary>Its motions leave the camera alone until the act ends.</summary>
    public bool disableActionEventCamera { get; set; }

    protected virtual bool movesCamera => StageCameraManager.isValid && !disableEventCamera && !disableActionEventCamera;

    private static bool isUsualView => StageCameraManager.isValid && StageCameraManager.instance.isDefault;

    /// <summary>False where its base is to carry the event out.</summary>
    protected abstract bool PlayCamera(ID kind, EventInfo info, CameraWay way);

    /// <summary>Plays a clip around this character, or takes the usual view where there is no such clip.</summary>
    protected void PlayCameraClip(string clip, string preset, CameraWay way)
    {
        var camera = StageCameraManager.instance;
        if (!camera.PlayAnimation(
            "", clip, preset, StageCameraManager.CameraPointType.Character, _transform, null, way.Seconds, way.Offset))
            camera.PlayDefault();
    }

    protected static void PlayCameraPreset(string preset, CameraWay way, bool keepsClip = false)
    {
        var camera = StageCameraManager.instance;
        string name = camera.GetPresetNameModelSize(preset);
        if (camera.GetNowPresetName() != name)
            camera.Play(name, null, null, 0f, true, way.Seconds, way.IsSynced, way.Offset, keepsClip, keepsClip);
    }

    private bool PlayCameraEvent(ID kind, EventInfo info)
    {
        if (!movesCamera)
            return true;
        if (kind != ID.SHAKE_CAMERA)
        {
            bool isSynced = kind != ID.PLAY_CAMERA;
            return PlayCamera(kind, info,
                new CameraWay(isSynced ? 0f : info.GetFloatParamSafe(0), isSynced, isSynced ? GetMotionTime() : 0f));
        }

        if ((ShakeCamera_Type)info.GetEnumParamSafe(0) == ShakeCamera_Type.Default)
            ShakeCamera();
        else
            StageCameraManager.instance.ShakeCamera(
                info.GetFloatParamSafe(0), info.GetFloatParamSafe(1), info.GetFloatParamSafe(2), info.GetFloatParamSafe(3));
        return true;
    }

    private void ShakeCamera()
    {
        var (time, cycle, position, rotation) = performanceSettings.Shake;
        if (StageCameraManager.isValid)
            StageCameraManager.instance.ShakeCamera(time, cycle, position, rotation);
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
    protected readonly record struct CameraWay(float Seconds, bool IsSynced, float Offset);
}
