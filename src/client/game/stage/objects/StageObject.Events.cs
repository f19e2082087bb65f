/*
 * Carries out the timed events of a model and keeps track of the effects they start.
 * OnProceduralEvent picks a case by the event's number; the effect cases go through a Play method
 * to Keep, which files the effect in one of two lists. One-shot effects leave their list when they
 * end, while the loop list is what a delete event works on. GetEffectRenderers walks both lists,
 * so that material changes reach effects already started.
 */
using Engine;
using Quarn;
using EventInfo = Quarn.ProceduralEventData.EventInfo;
using ID = Paperlight.ProceduralEventFormat.ID;

namespace Paperlight;

/// <summary>What the timed events of its model do, and the effects that they start.</summary>
public partial class StageObject
{
    /// <summary>Effects that end by themselves.</summary>
    public Lenient.List<EffectCtrl> oneshotEffectList { get; } = new();

    /// <summary>Effects that play until they are deleted or the act is over.</summary>
    public Lenient.List<EffectCtrl> loopEffectList { get; } = new();

    public virtual void OnProceduralEvent(ProceduralEventProcessor processor, EventInfo event_info)
    {
        // Null when the processor is not an AnimEventProcessor; events that need this data then
        // match no case and are dropped without an error.
        var data = (processor as AnimEventProcessor)?.currentAnimEventData;
        switch ((ID)event_info.enumValue)
        {
            case ID.PLAY_EFFECT:
                PlayEventEffect(model, event_info, this, true);
                break;
            case ID.PLAY_EFFECT_OBJ when data != null:
                PlayEventEffectObj(data, model, event_info, this, true);
                break;
            case ID.PLAY_EFFECT2D when data != null:
                PlayEventEffect2D(data, event_info, this);
                break;
            case ID.DELETE_EFFECT:
                DeleteEventEffect(event_info, false);
                break;
            case ID.DELETE_EFFECT_IMMEDIATE:
                DeleteEventEffect(event_info, true);
                break;
            case ID.MOVE_END:
                // Zeroes the velocity and forgets the target, so it stops where it is rather than
                // jumping to the goal.
                EndMove();
                break;
            case ID.ROTATE_ANGLE_START:
                // The angle comes first, then the speed: 90 and -45 turn it by -90 degrees over
                // two seconds, 90 and 0 turn it at once.
                RotateAngle(event_info.GetFloatParamSafe(0), event_info.GetFloatParamSafe(1));
                break;
            case ID.ROTATE_END:
                EndRotate();
                break;
            case ID.PLAY_SE when SoundManagerEx.isValid && event_info.GetStringParamSafe(0) is { Length: > 0 } name:
                SoundManagerEx.instance.PlaySE(name);
                break;
            case ID.PLAY_SE_OBJ when SoundManagerEx.isValid && data != null:
                SoundManagerEx.instance.PlaySE(event_info.GetObjectParamSafe(0, data));
                break;
        }
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so the inner call has set is_loop before Keep
    /// receives it.
    /// </summary>
    public virtual void PlayEventEffect(Transform? target, EventInfo event_info, IPlayEffectEventFormat format_interface, bool is_self) =>
        Keep(PlayEffectEventFormat.OnProceduralEvent_PLAY_EFFECT(
            out bool is_loop, event_info, target, -1, format_interface, is_self, _transform), is_loop);

    public virtual void PlayEventEffect2D(ProceduralEventData event_data, EventInfo event_info, IPlayEffectEventFormat format_interface) =>
        Keep(PlayEffectEventFormat.OnProceduralEvent_PLAY_EFFECT2D(
            event_data, out bool is_loop, event_info, -1, format_interface, _transform), is_loop);

    public virtual void PlayEventEffectObj(
        ProceduralEventData event_data, Transform? target, EventInfo event_info, IPlayEffectEventFormat format_interface, bool is_self) =>
        Keep(PlayEffectEventFormat.OnProceduralEvent_PLAY_EFFECT_OBJ(
            event_data, out bool is_loop, event_info, target, -1, format_interface, is_self, _transform), is_loop);

    /// <summary>
    /// Hands over the loop list alone, so one-shot effects are out of reach of delete events.
    /// </summary>
    public virtual void DeleteEventEffect(EventInfo event_info, bool is_immediate) =>
        PlayEffectEventFormat.OnProceduralEvent_DELETE_EFFECT(event_info, loopEffectList, is_immediate);

    private void Keep(EffectCtrl? effect, bool is_loop)
    {
        if (effect == null)
            return;
        (is_loop ? loopEffectList : oneshotEffectList).Add(effect);
        if (!is_loop)
            effect.OnEnd += ForgetOneshotEffect;
        PyxRenderUtility.SetOcculusionCulling(effect.SceneObject, false);
    }

    private void ForgetOneshotEffect(EffectCtrl effect) => oneshotEffectList.Remove(effect);

    /// <summary>
    /// Appends without emptying the list first; callers pass one they have just borrowed. Loop
    /// effects come before one-shots.
    /// </summary>
    private void GetEffectRenderers(System.Collections.Generic.List<Renderer> into)
    {
        foreach (var effect in loopEffectList)
        {
            if (effect != null)
                effect.SceneObject.GetAllInChildren(into, true);
        }

        foreach (var effect in oneshotEffectList)
        {
            if (effect != null)
                effect.SceneObject.GetAllInChildren(into, true);
        }
    }
}
