/*
 * Chooses the camera movement for an event in this character's act. PlayCamera deals with special
 * skills first, then looks for a clip of the character's own, and turns to a shared preset only if
 * the type has no clip. PlayOwnClip builds the clip names, which begin like those the loader
 * registers.
 */
using Engine;

using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>How its acts move the camera. The second character of a card leaves that to the first.</summary>
public partial class InGameCharacterObject
{
    private const string EnemyClip = "_e";

    protected override bool movesCamera => !isSub && base.movesCamera;

    protected override bool PlayCamera(ID kind, EventInfo info, CameraWay way)
    {
        if (kind == ID.PLAY_CAMERA_SKILLSP)
        {
            // Without a loader no clip is played, yet the event still returns true.
            if (loader.Alive is { } parts)
                PlayOwnClip(string.Format(SkillSp_CameraNameKey, parts.spName, info.GetIntParamSafe(0)), "", way);
            return true;
        }

        var type = (Camera_Type)info.GetEnumParamSafe(0);
        if (type == Camera_Type.FuncDebuff)
        {
            // A character that steps in for a debuff gets no camera from this event; any other is
            // shown by its own side's preset.
            if (CheckOverrideClip(InGameMotionName.Debuff_Stepin))
                return false;
            type = Camera_Type.PresetSelf;
        }

        // A type with neither clip nor preset moves nothing and still returns true.
        if (GetCameraClip(type) is { } clip)
            PlayOwnClip(clip, clip, way);
        else if (GetCameraPreset(type) is { } preset)
            PlayCameraPreset(preset, way, type is Camera_Type.FuncSkill0_Start or Camera_Type.FuncSkill0_End);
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
        // For an opponent, PresetTarget gives "preset_player_2", the middle of the places 0 to 4.
        var (own, other) = isSelf ? ("player", "enemy") : ("enemy", "player");
        return type switch
        {
            Camera_Type.Default => "default",
            Camera_Type.PresetSelf when director is not null => $"preset_{own}_2",
            Camera_Type.PresetMemberSelf when director is not null => $"preset_{own}_member",
            Camera_Type.PresetTarget when director is not null => $"preset_{other}_2",
            Camera_Type.FuncSkill0_Start when isFirstAttack && isSelf => "default_zoom",
            Camera_Type.FuncSkill0_End when isLastAttack && isSelf => "default",
            _ => null,
        };
    }

    /// <summary>
    /// With animId 12, "win" becomes "camera_battle_000000012_win", and
    /// "camera_battle_000000012_win_e" for an opponent.
    /// </summary>
    private void PlayOwnClip(string name, string preset, CameraWay way) =>
        PlayCameraClip($"camera_battle_{animId:D9}_{name}{(isSelf ? "" : EnemyClip)}", preset, way);
}
