using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// How the events follow the states. Every step answers false when a handler has changed the layer's state or cleared the processor
/// meanwhile: then what the step knew holds no longer, and whoever called it ends too.
/// </summary>
public partial class AnimEventProcessor
{
    /// <summary>For events that fire whichever round a state is in.</summary>
    private const int AnyLoop = -1;

    private readonly List<ClipReference> clipReferences = new();

    /// <summary>Follows all layers to where the animator is now.</summary>
    public void OnUpdateEvent()
    {
        int count = layerInfos.Count;
        for (int i = 0; i < count; i++)
        {
            if (!Exists(owner) || animator == null)
                return;
            if (CallOutside(static (AnimEventProcessor self, LayerInfo layer) => self.Follow(layer), layerInfos.datas[i]))
                return;
        }
    }

    private static bool Exists(object? value) => EngineObject.Exists(value);

    private void Follow(LayerInfo layer)
    {
        var current = animator!.GetState(layer.layerIndex);
        var next = animator.GetNextState(layer.layerIndex);
        bool isBlending = animator.IsInTransition(layer.layerIndex);
        if (isBlending && IsSame(current, next))
            return;
        if (layer.isChangeToCome)
        {
            if (IsSame(current, layer.changeMotionState))
                return;
            layer.isChangeToCome = false;
            layer.changingStateHash = 0;
        }

        var state = isBlending ? next : current;
        if (state.NameHash == layer.stateHash)
            ProgressStateEvent(layer, state, 0f);
        else
            OnChangeMotion(state.NameHash, layer, false, 0f);
    }

    private static bool IsSame(PlayingState left, PlayingState right) => left.PathHash == right.PathHash && left.Time == right.Time;

    private bool OnChangeMotion(int state, LayerInfo layer, bool isAsked, float fixedTime)
    {
        if (animator == null)
            return true;
        layer.Suspend();
        if (!CloseState(layer))
            return false;

        layer.stateHash = state;
        layer.ForgetEvents();
        layer.beforeTime = 0f;
        layer.beforeAnimatorState = default;
        layer.changingStateHash = isAsked ? state : 0;
        layer.changeMotionState = animator.GetState(layer.layerIndex);
        layer.isChangeToCome = true;
        layer.disableToNextChange &= !isAsked;
        layer.isDirtyExecuteEvent = false;
        LoadEvents(layer);

        if (onChangeMotionCallback is not null && IsChangedBy(layer, static (self, at) => self.TellChange(at), (state, layer.layerIndex)))
            return false;

        if (layer.eventParams.Count == 0)
            return true;
        if (!ExecuteEvent(layer, ProceduralEventData.firstFrameTime, AnyLoop))
            return false;
        if (fixedTime == 0f || !isAsked)
            return ExecuteEvent(layer, 0f, 0);
        layer.isDirtyExecuteEvent = true;
        return true;
    }

    /// <summary>What the state has not reached by now is dropped; its closing events fire.</summary>
    private bool CloseState(LayerInfo layer)
    {
        // The animator has left it since the last frame: it still played for a part of this one.
        if (layer.beforeTime != 0.0 && double.Abs(Time.Now - layer.beforeTime) > 1e-4
            && !ProgressStateEvent(layer, layer.beforeAnimatorState, Time.Delta))
            return false;
        return ExecuteEvent(layer, ProceduralEventData.lastFrameTime, AnyLoop);
    }

    /// <param name="layer">The layer that plays it.</param>
    /// <param name="state">The state as it is, or was when it was last followed.</param>
    /// <param name="added">Seconds that it has played since; they do not lead into its next round.</param>
    private bool ProgressStateEvent(LayerInfo layer, PlayingState state, float added)
    {
        if (animator == null || layer.eventParams.Count == 0 || state.NameHash != layer.stateHash || !float.IsFinite(state.Length))
            return true;
        float length = state.Length * state.Speed * animator.Speed;
        if (length <= 0f)
            return true;

        float time = state.Time + added / state.Length;
        float before = layer.beforeAnimatorState.Time;
        layer.beforeTime = Time.Now;
        layer.beforeAnimatorState = state with { Time = time };
        if (time < before)
            return true;

        int loop = LoopOf(before);
        int last = LoopOf(time);
        if (added > 0f && loop < last)
            (time, last) = (loop + 1f, loop);
        for (; loop < last; loop++)
        {
            if (!ExecuteEvent(layer, length, loop))
                return false;
            if (state.Loops)
                Rewind(layer);
        }

        return ExecuteEvent(layer, length * (time - last), last);
    }

    /// <summary>The very end of a round still belongs to it.</summary>
    private static int LoopOf(float time)
    {
        float whole = MathF.Floor(time);
        return (int)(whole == time && whole > 0f ? whole - 1f : whole);
    }

    private static void Rewind(LayerInfo layer)
    {
        foreach (ref var list in layer.eventParams.AsSpan())
            list.eventIndex = 0;
    }

    /// <summary>Fires what is due up to a moment, which is in seconds of the round.</summary>
    private bool ExecuteEvent(LayerInfo layer, float time, int loop)
    {
        if (layer.eventParams.Count == 0 || layer.disableToNextChange)
            return true;
        float earliest = layer.isDirtyExecuteEvent ? time : ProceduralEventData.firstFrameTime;
        layer.isDirtyExecuteEvent = false;
        int count = layer.eventParams.Count;
        for (int i = 0; i < count; i++)
        {
            var (list, data, _) = layer.eventParams.datas[i];
            for (int index; (index = layer.eventParams.datas[i].eventIndex) < list.eventInfos.Length;)
            {
                var info = list.eventInfos[index];
                if (info is not null && info.time > time)
                    break;

                // Moved before the event fires: whoever changes the state in a closing event would have it fire again.
                layer.eventParams.datas[i].eventIndex++;
                if (info is null || info.time < earliest || !IsMeant(info, time, loop) || !Exists(owner))
                    continue;
                if (!Fire(layer, info, data))
                    return false;
                if (layer.disableToNextChange)
                    return true;
            }
        }

        return true;
    }

    /// <summary>Opening and closing events fire when a state begins and ends, and no others then.</summary>
    private static bool IsMeant(ProceduralEventData.EventInfo info, float time, int loop) =>
        (time != ProceduralEventData.lastFrameTime || info.time == time)
        && (time == ProceduralEventData.firstFrameTime || info.time != ProceduralEventData.firstFrameTime)
        && (loop == AnyLoop || info.loop == AnyLoop || info.loop == loop);

    private bool Fire(LayerInfo layer, ProceduralEventData.EventInfo info, AnimEventData data)
    {
        var outer = currentAnimEventData;
        currentAnimEventData = data;
        bool isChanged = IsChangedBy(layer, static (self, info) => self.owner!.OnProceduralEvent(self, info), info);
        currentAnimEventData = outer;
        return !isChanged;
    }

    private void TellChange((int State, int Layer) at) => onChangeMotionCallback!(at.State, at.Layer);

    /// <summary>Whether outside code changes the layer's state or clears the processor.</summary>
    private bool IsChangedBy<T>(LayerInfo layer, Action<AnimEventProcessor, T> code, T value)
    {
        layer.BeginCheck();
        bool isCleared = CallOutside(code, value);
        return layer.EndCheck() || isCleared;
    }

    private void LoadEvents(LayerInfo layer)
    {
        int clip = FindClip(layer.stateHash);
        for (int i = animEventDataList.Count - 1; i >= 0; i--)
        {
            var data = animEventDataList.datas[i];
            int before = layer.eventParams.Count;
            Add(Array.Find(data.stateInfos, info => info.nameHash == layer.stateHash && info.layerHash == layer.layerHash));
            if (clip != 0)
                Add(Array.Find(data.clipInfos, info => info.nameHash == clip));
            if (singleEventMode && layer.eventParams.Count > before)
                return;

            void Add(AnimEventData.AnimInfo? info)
            {
                if (info is not null)
                    layer.eventParams.Add(new EventParam(info, data, 0));
            }
        }
    }

    /// <summary>The hash of the clip that a state plays; 0 when no events belong to clips.</summary>
    private int FindClip(int state)
    {
        foreach (var reference in clipReferences)
        {
            if (reference.stateHash == state)
                return reference.overrideClipHash;
        }

        return 0;
    }

    /// <summary>Notes which clip each state plays. A state is found by the name of its own clip.</summary>
    private void InitializeClipReference()
    {
        clipReferences.Clear();
        if (!isValidClipInfo || animator == null || animator.Controller is not { } controller)
            return;
        foreach (var clip in controller.Clips)
        {
            var shown = controller is AnimationOverrides overrides ? overrides[clip.Name] : null;
            clipReferences.Add(new ClipReference(StableHash.Of(clip.Name), TextHash.Of(shown != null ? shown.Name : clip.Name)));
        }
    }
}
