using System;
using System.Collections.Generic;
using Engine;

namespace Quarn;

/// <summary>A movement with a name: actions and events that play together, and a callback when those that end have ended.</summary>
public class TweenGroup : QuarnSceneBase, TweenEvent.IHandler
{
    public bool playOnCreate;

    /// <summary>Each time its object is hidden the group goes back to its start, to play again when it is shown.</summary>
    public bool resetOnDisable = true;

    /// <summary>Actions show their start value also while they wait.</summary>
    public bool applyDelayed = true;

    public string groupName = "";
    public TweenAction[] tweenArray = [];
    public TweenEvents tweenEvents;

    /// <summary>It stays after it was called, for the next play.</summary>
    public Action? onComplete;

    private readonly Action OnCompleteFunc;
    private LoopSoundWork loopSoundWork;

    public TweenGroup()
    {
        OnCompleteFunc = OnComplete;
    }

    /// <summary>The group whose completion callback is running; null otherwise.</summary>
    public static TweenGroup current { get; private set; } = null!;

    /// <summary>
    /// Whether anything still plays that has an end. Events count in any case, so that a repeating one never lets it end.
    /// </summary>
    public bool isPlaying
    {
        get
        {
            foreach (var action in tweenArray)
            {
                if (action.isPlaying && action.animType == Tween.AnimType.Once)
                    return true;
            }

            return tweenEvents.isPlaying;
        }
    }

    /// <summary>The first group of this name on the object itself.</summary>
    public static TweenGroup? Find(SceneObject? go, string group_name)
    {
        if (go == null)
            return null;
        var components = go.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is TweenGroup group && group.groupName == group_name)
                return group;
        }

        return null;
    }

    public static TweenGroup? Find(List<TweenGroup?>? groups, string group_name) =>
        groups?.Find(group => group != null && group.groupName == group_name);

    public void PlayTweens(Action? on_complete)
    {
        onComplete = on_complete;
        PlayTweens();
    }

    /// <summary>Plays everything from the start.</summary>
    public virtual void PlayTweens()
    {
        foreach (var action in tweenArray)
            action.onComplete = GetCompletion(action.animType);
        foreach (var action in tweenArray)
        {
            if (action.targetObject == null)
                action.SetupTargetObject(this);
            if (applyDelayed)
                action.Reset(true);
            action.Play();
        }

        tweenEvents.SetData(this);
        tweenEvents.SetHandler(this, false);
        tweenEvents.Reset();
        foreach (ref var ev in tweenEvents.events.AsSpan())
            ev.onComplete = GetCompletion(ev.animType);
        tweenEvents.Play();
        loopSoundWork.Clear();
    }

    public void StopTweens()
    {
        foreach (var action in tweenArray)
            action.Stop();
        tweenEvents.Stop();
        loopSoundWork.Clear();
    }

    /// <summary>Stops everything and writes the start values.</summary>
    public void ResetTweens()
    {
        foreach (var action in tweenArray)
            action.Reset(applyDelayed);
        tweenEvents.Reset();
        loopSoundWork.Clear();
    }

    /// <summary>
    /// Brings everything that ends to its end. Events that are reset do not happen; as long as they played,
    /// the completion callback is not called.
    /// </summary>
    public void FinishImmediate(bool is_events_reset)
    {
        foreach (var action in tweenArray)
        {
            if (action.isPlaying && action.animType == Tween.AnimType.Once)
                action.Update(action.delay + action.duration);
        }

        if (is_events_reset)
            tweenEvents.Reset();
        else
            tweenEvents.FinishImmediate();
    }

    /// <summary>Writes the present values without waiting for the next frame. Everything goes on playing.</summary>
    public void UpdateImmediate()
    {
        foreach (var action in tweenArray)
        {
            if (applyDelayed && action.isDelayTime)
                action.ShowStart(true);
            else
                action.Update(0f);
        }
    }

    public void SetSpeed(float speed)
    {
        foreach (var action in tweenArray)
            action.speed = speed;
        tweenEvents.SetSpeed(speed);
    }

    public void ClearTweens()
    {
        tweenArray = [];
        tweenEvents.events = [];
    }

    public void SetupTargetObject(Component component)
    {
        foreach (var action in tweenArray)
            action.SetupTargetObject(component);
    }

    public void ClearTargetObject()
    {
        foreach (var action in tweenArray)
            action.targetObject = null;
    }

    public void ClearReference()
    {
        ClearTargetObject();
        onComplete = null;
        foreach (var action in tweenArray)
            action.ClearReference();
        tweenEvents.ClearReference();
    }

    /// <summary>Stops the actions that have lost their target. Whether there was none.</summary>
    public bool CheckTargetObjects()
    {
        bool all = true;
        foreach (var action in tweenArray)
            all &= action.CheckTargetObject();
        return all;
    }

    public void SetTargetObjectCheck(bool b)
    {
        foreach (var action in tweenArray)
            action.enableTargetObjectCheck = b;
    }

    /// <summary>Takes over what another group does, and to whom; not its callback.</summary>
    public void CopyParams(TweenGroup src)
    {
        groupName = src.groupName;
        playOnCreate = src.playOnCreate;
        resetOnDisable = src.resetOnDisable;
        applyDelayed = src.applyDelayed;
        tweenArray = Array.ConvertAll(src.tweenArray, static action => new TweenAction(action));
        tweenEvents.events = src.tweenEvents.events is { } events ? [.. events] : [];
        tweenEvents.SetSpeed(1f);
    }

    public virtual void OnTweenEvent(TweenEvent ev)
    {
        if (!loopSoundWork.OnTweenEvent(ev))
            TweenEvent.handler?.OnTweenEvent(ev);
    }

    /// <summary>Something that ends has ended.</summary>
    public virtual void OnComplete()
    {
        if (onComplete is not { } callback || isPlaying)
            return;
        var outer = current;
        current = this;
        try
        {
            callback();
        }
        finally
        {
            current = outer;
        }
    }

    protected override void OnCreated()
    {
        tweenEvents.SetSpeed(1f);
        if (playOnCreate)
            PlayTweens();
    }

    protected override void OnFrame()
    {
        foreach (var action in tweenArray)
            action.Update();
        tweenEvents.Update();
    }

    protected override void OnDisabled()
    {
        if (resetOnDisable)
        {
            ResetTweens();
            PlayTweens();
        }

        loopSoundWork.Clear();
    }

    protected override void OnDestroyed() => ClearReference();

    private Action? GetCompletion(Tween.AnimType type) => onComplete is not null && type == Tween.AnimType.Once ? OnCompleteFunc : null;
}
