using System;
using System.Numerics;
using Engine;
using Quarn;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>
/// The timed events of its motions. They change what all see and hear; whatever they change of that is given back in <see cref="ResetEvent"/>.
/// </summary>
public partial class InGameCharacterObject
{
    /// <summary>Which of the events that all characters share it leaves out until its act ends, and the kinds that each of the bits stands for.</summary>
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

    /// <summary>Without a battle nothing happens.</summary>
    public override void OnProceduralEvent(ProceduralEventProcessor processor, EventInfo event_info)
    {
        if (!InGameManager.isValid || IsLeftOut(processor, event_info) || !CheckEventPlayTag(event_info))
            return;
        switch ((ID)event_info.enumValue)
        {
            case ID.PLAY_EFFECT or ID.PLAY_EFFECT_OBJ when IsForTargets(event_info):
                PlayTargetEffect(processor, event_info);
                break;
            case ID.END_DIRECTION:
                EndDirection();
                break;
            case ID.SET_END_DIRECTION_OPTION:
                endDirectionOptionFlag |= 1 << event_info.GetEnumParamSafe(0);
                break;
            case ID.REACTION_TARGET:
                director?.ReactionTarget(this);
                break;
            case ID.SET_MODEL_VISIBLE:
                director?.SetActionModelVisible((SetModelVisible_Type)event_info.GetEnumParamSafe(0), event_info.GetBoolParamSafe(1), this);
                break;
            case ID.DISABLE_BASE_EVENT:
                disableBaseEventFlag |= 1 << event_info.GetEnumParamSafe(0);
                break;
            case ID.ENABLE_BASE_EVENT:
                disableBaseEventFlag ^= 1 << event_info.GetEnumParamSafe(0);
                break;
            case ID.PLAY_CAMERA or ID.PLAY_CAMERA_SYNC or ID.PLAY_CAMERA_SKILLSP or ID.SHAKE_CAMERA:
                if (!PlayCameraEvent((ID)event_info.enumValue, event_info))
                    base.OnProceduralEvent(processor, event_info);
                break;
            default:
                if (!PlaySoundEvent(event_info) && !PlayLookEvent(event_info) && !PlayStageEvent(event_info) && !PlayPictureEvent(event_info))
                    base.OnProceduralEvent(processor, event_info);
                break;
        }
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

    private static bool IsForTargets(EventInfo info) => (info.GetIntParamSafe(0) & (int)PlayEffectEventFormat.Flags.Target) != 0;

    private static Color GetColor(EventInfo info) =>
        new(info.GetFloatParamSafe(0), info.GetFloatParamSafe(1), info.GetFloatParamSafe(2), info.GetFloatParamSafe(3));

    private bool IsLeftOut(ProceduralEventProcessor processor, EventInfo info)
    {
        if (disableBaseEventFlag == 0 || loader is not { } parts || parts == null || parts.animEventDataCommon == null
            || (processor as AnimEventProcessor)?.currentAnimEventData != parts.animEventDataCommon)
            return false;
        return Array.Exists(baseEventGroups, group =>
            (disableBaseEventFlag & (1 << (int)group.Group)) != 0 && info.enumValue >= (int)group.First && info.enumValue <= (int)group.Last);
    }

    private bool Holds(Tag tag) => tag switch
    {
        Tag.PlaySelf => loader!.isSelf,
        Tag.PlayEnemy => !loader!.isSelf,
        Tag.PlayStepValid => isStepMotion,
        Tag.PlayStepInvalid => !isStepMotion,
        Tag.PlaySpecial => actionID == (int)InGameActionID.Special,
        Tag.PlayNotSpecial => actionID != (int)InGameActionID.Special,
        Tag.PlayDefaultCameraValid => isUsualView,
        _ => !isUsualView,
    };

    private void PlayTargetEffect(ProceduralEventProcessor processor, EventInfo info)
    {
        // An effect may end the act, and with it the list.
        foreach (var target in targetList.ToArray())
        {
            if (target == null)
                continue;
            if ((ID)info.enumValue == ID.PLAY_EFFECT)
                PlayEventEffect(target.model, info, target, target == this);
            else if (processor is AnimEventProcessor { currentAnimEventData: { } data })
                PlayEventEffectObj(data, target.model, info, target, target == this);
        }
    }

    /// <summary>False for events of other kinds, like its neighbours.</summary>
    private bool PlayLookEvent(EventInfo info)
    {
        string name = info.GetStringParamSafe(0) ?? "";
        switch ((ID)info.enumValue)
        {
            case ID.SET_ALPHA:
                (isFade, fadeMode, fadeTriggerName) = (false, false, "");
                alpha = info.GetFloatParamSafe(0);
                return true;
            case ID.SET_ALPHA_FADE:
                SetFade((SetAlphaFade_Type)info.GetEnumParamSafe(0) == SetAlphaFade_Type.In, info.GetFloatParamSafe(0), name, null);
                return true;
            case ID.SET_RIM_COLOR or ID.SET_MATERIAL_RIM_COLOR:
                SetRimSettings(
                    info.GetFloatParamSafe(0), info.GetFloatParamSafe(1), info.GetFloatParamSafe(2), 1f, info.GetFloatParamSafe(3), info.GetFloatParamSafe(4),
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
            case ID.SET_MATERIAL_COLOR when FindMaterial(name) is { } material:
                SetMaterialColor(name, material, GetColor(info), info.GetFloatParamSafe(4));
                return true;
            case ID.SET_MATERIAL_ALPHA when FindMaterial(name) is { } material:
                SetMaterialColor(name, material, material.Color with { A = info.GetFloatParamSafe(0) }, info.GetFloatParamSafe(1));
                return true;
            case ID.DISABLE_RENDERER when FindRenderer(name) is { } renderer:
                disableRendererList.TryAdd(name, new DisableRendererInfo(renderer, renderer.Enabled));
                renderer.Enabled = !info.GetBoolParamSafe(0);
                return true;
            default:
                return false;
        }
    }

    private Material? FindMaterial(string node) => FindRenderer(node) is { } renderer && renderer.Material != null ? renderer.Material : null;

    /// <summary>The renderer of a node of its model; null where there is none.</summary>
    private Renderer? FindRenderer(string node)
    {
        var found = _transform.FindDeep(node);
        var renderer = found != null ? found.SceneObject.Get<Renderer>() : null;
        return renderer != null ? renderer : null;
    }
}
