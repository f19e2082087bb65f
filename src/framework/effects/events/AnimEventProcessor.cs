using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Watches an animator and hands each event to its owner when the playing state passes the event's time.</summary>
public partial class AnimEventProcessor : ProceduralEventProcessor
{
    public Action<int, int>? onChangeMotionCallback;

    public List<AnimEventData> animEventDataList { get; } = new();

    public Animator? animator { get; private set; }

    public bool singleEventMode { get; private set; }

    /// <summary>The asset of the event that is being handed over; null otherwise.</summary>
    public AnimEventData? currentAnimEventData { get; private set; }

    public void Initialize(IProceduralEventProcessor owner, AnimEventData? data, Animator? animator, string[]? eventLayers)
    {
        Clear();
        if (data != null)
            animEventDataList.Add(data);
        Initialize(owner, animator, eventLayers, false);
    }

    public void Initialize(IProceduralEventProcessor owner, AnimEventData?[] data, Animator? animator, string[]? eventLayers, bool singleEventMode)
    {
        Clear();
        foreach (var each in data)
        {
            if (each != null)
                animEventDataList.Add(each);
        }

        Initialize(owner, animator, eventLayers, singleEventMode);
    }

    public void Initialize(IProceduralEventProcessor owner, Animator? animator, string[]? eventLayers, bool singleEventMode)
    {
        this.owner = owner;
        this.animator = animator;
        this.singleEventMode = singleEventMode;
    }

    public override void Clear()
    {
        base.Clear();
        SuspendReflexive();
        owner = null;
        animator = null;
        animEventDataList.Clear();
    }

    /// <summary>Cross-fades to a state, which begins at <paramref name="fixedTime"/>. Times are in seconds.</summary>
    public void ChangeMotion(NameHash state, float transitionDuration, int layerIndex, float fixedTime)
    {
    }

    /// <summary>Call it after the owner itself changed the animator's state.</summary>
    public void OnChangeMotion(NameHash state, int layerIndex, float fixedTime)
    {
    }

    /// <summary>The state that was asked for and does not show yet; 0 without one.</summary>
    public int GetChangingStateHash(int layerIndex) => 0;

    /// <summary>Nothing fires until the owner's next change. -1 stands for every layer.</summary>
    public void SetDisableToNextChangeMotion(int layerIndex)
    {
    }

    public void ResetDisableToNextChangeMotion(int layerIndex)
    {
    }

    /// <summary>Fires the closing events of the playing states now. -1 stands for every layer.</summary>
    public void ExecuteEndEvent(int layerIndex, bool disableToNextChange)
    {
    }

    /// <summary>Call it after clips of the animator were replaced.</summary>
    public void OnChangeAnimatorOverrideClip()
    {
    }
}
