/*
 * Carries out the timed events that need the fight: its director, its targets, its special
 * background and single parts of the model. PlayEvent picks by the event's number and returns true
 * for what it has dealt with; the rest, including cases whose condition fails, goes to the base
 * class. Holds answers for the tags that depend on side, step or action. Changes to materials and
 * renderers are noted under the node's name together with the state before, so that they can be
 * undone.
 */
using Engine;
using Quarn;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>The timed events that only a fight has.</summary>
public partial class InGameCharacterObject
{
    public override void ResetEvent()
    {
        base.ResetEvent();
        ResetSpecialBG();
        ResetMaterialColor(battleSettings.materialColorChangeTime);
        foreach (var (renderer, isEnabled) in disableRendererList.Values)
        {
            if (renderer != null)
                renderer.Enabled = isEnabled;
        }

        disableRendererList.Clear();
        isFirstAttack = isLastAttack = isStepMotion = isCritical = false;
    }

    protected override bool PlayEvent(ProceduralEventProcessor processor, EventInfo event_info)
    {
        string name = event_info.GetStringParamSafe(0) ?? "";
        bool isOn = event_info.GetBoolParamSafe(0);
        switch ((ID)event_info.enumValue)
        {
            // Only effects with the target flag are taken here; without it the same event goes on
            // to the base class.
            case ID.PLAY_EFFECT or ID.PLAY_EFFECT_OBJ when IsForTargets(event_info):
                PlayTargetEffect(processor, event_info);
                return true;
            case ID.REACTION_TARGET:
                director?.ReactionTarget(this);
                return true;
            case ID.SET_MODEL_VISIBLE:
                director?.SetActionModelVisible((SetModelVisible_Type)event_info.GetEnumParamSafe(0), event_info.GetBoolParamSafe(1), this);
                return true;
            case ID.PLAY_SPECIAL_BG:
                // A sub character leaves the background alone, yet the event counts as done and
                // does not reach the base class.
                if (isSub)
                    return true;
                InGameManager.instance.PlaySpecialBG(isOn, event_info.GetFloatParamSafe(1));
                playSpecialBGFlag = isOn;
                return true;
            // The colour's parameters come first and the time is the fifth. Where the node has no
            // material, the condition fails and the base class gets the event.
            case ID.SET_MATERIAL_COLOR when FindMaterial(name) is { } material:
                SetMaterialColor(name, material, GetColor(event_info), event_info.GetFloatParamSafe(4));
                return true;
            case ID.SET_MATERIAL_ALPHA when FindMaterial(name) is { } material:
                // Only the alpha changes: a material at (0.2, 0.4, 0.6, 1) with parameter 0.5 goes
                // to (0.2, 0.4, 0.6, 0.5).
                SetMaterialColor(name, material, material.Color with { A = event_info.GetFloatParamSafe(0) },
                    event_info.GetFloatParamSafe(1));
                return true;
            case ID.DISABLE_RENDERER when FindRenderer(name) is { } renderer:
                // TryAdd keeps the first note. If a visible part is disabled twice, the second
                // call would note "off", and the part would stay hidden after the reset.
                disableRendererList.TryAdd(name, new DisableRendererInfo(renderer, renderer.Enabled));
                // The parameter says whether to disable, hence the negation.
                renderer.Enabled = !isOn;
                return true;
            default:
                return base.PlayEvent(processor, event_info);
        }
    }

    /// <summary>
    /// Each pair is exact opposites, so one of the two holds at any time.
    /// </summary>
    protected override bool Holds(Tag tag) => tag switch
    {
        Tag.PlaySelf => isSelf,
        Tag.PlayEnemy => !isSelf,
        Tag.PlayStepValid => isStepMotion,
        Tag.PlayStepInvalid => !isStepMotion,
        Tag.PlaySpecial => actionID == (int)InGameActionID.Special,
        Tag.PlayNotSpecial => actionID != (int)InGameActionID.Special,
        _ => base.Holds(tag),
    };

    private static bool IsForTargets(EventInfo info) => (info.GetIntParamSafe(0) & (int)PlayEffectEventFormat.Flags.Target) != 0;

    private void PlayTargetEffect(ProceduralEventProcessor processor, EventInfo info)
    {
        // An effect may end the act, and with it the list.
        foreach (var target in targetList.ToArray())
        {
            // A target may have gone while the copy is worked through.
            if (target == null)
                continue;
            // An effect object also needs the event data the processor is at. Without it nothing
            // is played for that target, though PlayEvent still reports the event as done.
            if ((ID)info.enumValue == ID.PLAY_EFFECT)
                PlayEventEffect(target.model, info, target, target == this);
            else if (processor is AnimEventProcessor { currentAnimEventData: { } data })
                PlayEventEffectObj(data, target.model, info, target, target == this);
        }
    }

    private Material? FindMaterial(string node) =>
        FindRenderer(node) is { } renderer && renderer.Material != null ? renderer.Material : null;

    /// <summary>The renderer of a node of its model; null where there is none.</summary>
    private Renderer? FindRenderer(string node)
    {
        var found = _transform.FindDeep(node);
        var renderer = found != null ? found.SceneObject.Get<Renderer>() : null;
        // The comparison with null decides, so that the patterns in PlayEvent get a plain null for
        // a renderer it rejects.
        return renderer != null ? renderer : null;
    }
}
