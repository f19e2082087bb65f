/*
 * Gives the characters of a run their own answers to three calls of the base class: two kinds of
 * event count as played without doing anything, camera events choose the presets and clips of a
 * run, and the music goes back to that of the run.
 */
using Quarn;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>The timed events that mean something of their own in a run.</summary>
public partial class RunGameCharacterObject
{
    protected override bool PlayEvent(ProceduralEventProcessor processor, EventInfo event_info) =>
        (ID)event_info.enumValue is ID.REACTION_TARGET or ID.SET_MODEL_VISIBLE || base.PlayEvent(processor, event_info);

    protected override bool PlayCamera(ID kind, EventInfo info, CameraWay way)
    {
        // An unlisted type, and Default under PLAY_CAMERA_SKILLSP, plays nothing and still returns
        // true. The clip names pad animId to nine digits: 12 gives camera_rungame_000000012_down.
        switch ((Camera_Type)info.GetEnumParamSafe(0))
        {
            case Camera_Type.Default when kind != ID.PLAY_CAMERA_SKILLSP:
                PlayCameraPreset("default", way);
                break;
            case Camera_Type.RunGame_Down:
                PlayCameraClip($"camera_rungame_{animId:D9}_down", "down", way);
                break;
            case Camera_Type.RunGame_DownLoop:
                PlayCameraClip($"camera_rungame_{animId:D9}_down_loop", "down_loop", way);
                break;
        }

        return true;
    }

    /// <summary>A run has its own music.</summary>
    protected override void RestoreMusic()
    {
        if (RunGameMainManager.isValid)
            RunGameMainManager.instance.PlayBGM();
        else if (SoundManagerEx.isValid)
            SoundManagerEx.instance.ChangeBGM(0);
    }
}
