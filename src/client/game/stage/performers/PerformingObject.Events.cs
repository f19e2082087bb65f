using System;
using Engine;
using Quarn;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>
/// The timed events of its motions. They change what all see and hear; whatever they change of that is given back in
/// <see cref="ResetEvent"/>.
/// </summary>
public abstract partial class PerformingObject
{
    /// <summary>
    /// Which of the events that all characters share it leaves out until its act ends, and the kinds that each of the bits stands for.
    /// </summary>
    private static readonly (DisableBaseEvent Group, ID First, ID Last)[] baseEventGroups =
    [
        (DisableBaseEvent.All, ID.PLAY_EFFECT, (ID)int.MaxValue),
        (DisableBaseEvent.Camera, ID.PLAY_CAMERA, ID.SHAKE_CAMERA),
        (DisableBaseEvent.Sound, ID.PLAY_SE, ID.BGM_VOLUME),
        (DisableBaseEvent.Light, ID.SET_CHARA_LIGHT, ID.SET_CHARA_LIGHT_LIMIT),
        (DisableBaseEvent.Move, ID.MOVE_TO_TARGET_START, ID.MOVE_END),
        (DisableBaseEvent.Rotate, ID.ROTATE_TO_TARGET_START, ID.ROTATE_RESET_TIME),
    ];

    private int disableBaseEventFlag;

    /// <summary>What happens in the motions of all, where a character can leave it out.</summary>
    protected abstract AnimEventData? baseEventData { get; }

    public override void OnProceduralEvent(ProceduralEventProcessor processor, EventInfo event_info)
    {
        if (performance is not null && !IsLeftOut(processor, event_info) && CheckEventPlayTag(event_info)
            && !PlayEvent(processor, event_info))
            base.OnProceduralEvent(processor, event_info);
    }

    /// <summary>Whether all that the tags of an event ask for holds now.</summary>
    public bool CheckEventPlayTag(EventInfo event_info)
    {
        for (var tag = Tag.PlaySelf; (int)tag < TagNum; tag++)
        {
            if ((event_info.tagFlag & (1 << (int)tag)) != 0 && !Holds(tag))
                return false;
        }

        return true;
    }

    protected static Color GetColor(EventInfo info) =>
        new(info.GetFloatParamSafe(0), info.GetFloatParamSafe(1), info.GetFloatParamSafe(2), info.GetFloatParamSafe(3));

    /// <summary>Whether a tag allows an event now.</summary>
    protected virtual bool Holds(Tag tag) => tag switch
    {
        Tag.PlayDefaultCameraValid => isUsualView,
        Tag.PlayDefaultCameraInvalid => !isUsualView,
        _ => true,
    };

    /// <summary>False for what its base is to carry out.</summary>
    protected virtual bool PlayEvent(ProceduralEventProcessor processor, EventInfo event_info)
    {
        switch ((ID)event_info.enumValue)
        {
            case ID.END_DIRECTION:
                EndDirection();
                return true;
            case ID.SET_END_DIRECTION_OPTION:
                endDirectionOptionFlag |= 1 << event_info.GetEnumParamSafe(0);
                return true;
            case ID.DISABLE_BASE_EVENT:
                disableBaseEventFlag |= 1 << event_info.GetEnumParamSafe(0);
                return true;
            case ID.ENABLE_BASE_EVENT:
                disableBaseEventFlag ^= 1 << event_info.GetEnumParamSafe(0);
                return true;
            case ID.PLAY_CAMERA or ID.PLAY_CAMERA_SYNC or ID.PLAY_CAMERA_SKILLSP or ID.SHAKE_CAMERA:
                return PlayCameraEvent((ID)event_info.enumValue, event_info);
            default:
                return sounds.Play(event_info) || PlayLookEvent(event_info) || changes.Play(event_info);
        }
    }

    private bool IsLeftOut(ProceduralEventProcessor processor, EventInfo info)
    {
        if (disableBaseEventFlag == 0 || baseEventData.Alive is not { } shared
            || (processor as AnimEventProcessor)?.currentAnimEventData != shared)
            return false;
        return Array.Exists(baseEventGroups, group =>
            (disableBaseEventFlag & (1 << (int)group.Group)) != 0 && info.enumValue >= (int)group.First
                && info.enumValue <= (int)group.Last);
    }

    /// <summary>False for events of other kinds, like its neighbours.</summary>
    private bool PlayLookEvent(EventInfo info)
    {
        string name = info.GetStringParamSafe(0) ?? "";
        switch ((ID)info.enumValue)
        {
            case ID.SET_ALPHA:
                fades.Stop();
                alpha = info.GetFloatParamSafe(0);
                return true;
            case ID.SET_ALPHA_FADE:
                fades.Start(
                    (SetAlphaFade_Type)info.GetEnumParamSafe(0) == SetAlphaFade_Type.In, info.GetFloatParamSafe(0), name, null,
                    isOfAct: true);
                return true;
            case ID.SET_RIM_COLOR or ID.SET_MATERIAL_RIM_COLOR:
                SetRimSettings(
                    info.GetFloatParamSafe(0), info.GetFloatParamSafe(1), info.GetFloatParamSafe(2), 1f, info.GetFloatParamSafe(3),
                    info.GetFloatParamSafe(4),
                    info.GetFloatParamSafe(5), (ID)info.enumValue == ID.SET_RIM_COLOR ? "" : name);
                return true;
            case ID.RESET_RIM_COLOR:
                ResetRimSettings(info.GetFloatParamSafe(0));
                return true;
            case ID.HIDE_NODE:
                HideNode(name, info.GetBoolParamSafe(0));
                return true;
            case ID.RESET_HIDE_NODE:
                ResetHideNode();
                return true;
            default:
                return false;
        }
    }
}
