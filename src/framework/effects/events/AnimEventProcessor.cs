using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Watches an animator and hands each event to its owner when the playing state passes the event's time. A handler may do anything, also
/// change the state or clear the processor: whatever was under way then ends.
/// </summary>
public partial class AnimEventProcessor : ProceduralEventProcessor
{
    /// <summary>Called with the state's hash and the layer whenever a layer comes to another state.</summary>
    public Action<int, int>? onChangeMotionCallback;

    private readonly List<LayerInfo> layerInfos = new();

    /// <summary>Some events belong to clips.</summary>
    private bool isValidClipInfo;

    public List<AnimEventData> animEventDataList { get; } = new();

    public Animator? animator { get; private set; }

    /// <summary>Only one asset gives the events of a state: the last that has any.</summary>
    public bool singleEventMode { get; private set; }

    /// <summary>The asset of the event that is being handed over; null otherwise.</summary>
    public AnimEventData? currentAnimEventData { get; private set; }

    /// <summary>The states of the animator tell when it has moved on; otherwise the owner calls <see cref="OnUpdate"/>.</summary>
    public bool isExistStateMachine { get; private set; }

    public void Initialize(IProceduralEventProcessor owner, AnimEventData? data, Animator? animator, string[]? eventLayers) =>
        Initialize(owner, [data], animator, eventLayers, false);

    /// <param name="owner">Gets the events.</param>
    /// <param name="data">What happens when.</param>
    /// <param name="animator">Who is watched.</param>
    /// <param name="eventLayers">As many layers of the animator are watched, whatever is in it; without it the first one.</param>
    /// <param name="singleEventMode">See <see cref="singleEventMode"/>.</param>
    public void Initialize(
        IProceduralEventProcessor owner, AnimEventData?[] data, Animator? animator, string[]? eventLayers, bool singleEventMode)
    {
        Clear();
        foreach (var each in data)
        {
            if (each != null)
                animEventDataList.Add(each);
        }

        Initialize(owner, animator, eventLayers, singleEventMode);
    }

    /// <summary>Watches an animator with the assets that are in the list already.</summary>
    public void Initialize(IProceduralEventProcessor owner, Animator? animator, string[]? eventLayers, bool singleEventMode)
    {
        this.owner = owner;
        this.animator = animator;
        this.singleEventMode = singleEventMode;
        isValidClipInfo = false;
        ReleaseLayers();
        if (animator == null)
            return;
        AddLayer(0, AnimEventData.baseLayerHash);
        for (int i = 1; i < (eventLayers?.Length ?? 0); i++)
        {
            if (animator.GetLayerName(i) is { } name)
                AddLayer(i, TextHash.Of(name));
        }

        foreach (var data in animEventDataList)
        {
            data.Initialize();
            isValidClipInfo |= data.clipInfos.Length > 0;
        }

        InitializeClipReference();
        BindListeners();
    }

    public override void Clear()
    {
        base.Clear();
        SuspendReflexive();
        owner = null;
        animator = null;
        isValidClipInfo = false;
        animEventDataList.Clear();
        ReleaseLayers();
        clipReferences.Clear();
    }

    public override void OnOwnerEnabled()
    {
        base.OnOwnerEnabled();
        if (animator != null)
            BindListeners();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (!isExistStateMachine)
            OnUpdateEvent();
    }

    public override EngineObject? GetObject(string? name)
    {
        foreach (var data in animEventDataList)
        {
            if (data.GetObject(name).Alive is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Cross-fades to a state, which begins at <paramref name="fixedTime"/>. Times are in seconds.</summary>
    public void ChangeMotion(NameHash state, float transitionDuration, int layerIndex, float fixedTime)
    {
        if (animator == null)
            return;
        animator.CrossFade(state, transitionDuration, layerIndex, fixedTime);
        OnChangeMotion(state, layerIndex, fixedTime);
    }

    /// <summary>Call it after the owner itself changed the animator's state.</summary>
    public void OnChangeMotion(NameHash state, int layerIndex, float fixedTime)
    {
        if (GetLayerInfo(layerIndex) is { } layer)
            OnChangeMotion(state.Value, layer, true, fixedTime);
    }

    /// <summary>The state that was asked for and does not show yet; 0 without one.</summary>
    public int GetChangingStateHash(int layerIndex) => GetLayerInfo(layerIndex)?.changingStateHash ?? 0;

    /// <summary>Nothing fires until the owner's next change. -1 stands for every layer.</summary>
    public void SetDisableToNextChangeMotion(int layerIndex) => SetDisabled(layerIndex, true);

    public void ResetDisableToNextChangeMotion(int layerIndex) => SetDisabled(layerIndex, false);

    /// <summary>Fires the closing events of the playing states now. -1 stands for every layer.</summary>
    public void ExecuteEndEvent(int layerIndex, bool disableToNextChange)
    {
        // A handler may clear the list on the way.
        for (int i = 0; i < layerInfos.Count; i++)
        {
            var layer = layerInfos.datas[i];
            if (layerIndex != -1 && layer.layerIndex != layerIndex)
                continue;
            layer.Suspend();
            if (CloseState(layer) && disableToNextChange)
                layer.disableToNextChange = true;
        }
    }

    /// <summary>Call it after clips of the animator were replaced.</summary>
    public void OnChangeAnimatorOverrideClip() => InitializeClipReference();

    private LayerInfo? GetLayerInfo(int layerIndex)
    {
        foreach (var layer in layerInfos)
        {
            if (layer.layerIndex == layerIndex)
                return layer;
        }

        return null;
    }

    private void AddLayer(int index, int hash)
    {
        var layer = LayerInfo.Get();
        (layer.layerIndex, layer.layerHash) = (index, hash);
        layerInfos.Add(layer);
    }

    private void ReleaseLayers()
    {
        while (layerInfos.PopBack() is { } layer)
            LayerInfo.Release(ref layer!);
    }

    private void SetDisabled(int layerIndex, bool disabled)
    {
        foreach (var layer in layerInfos)
        {
            if (layerIndex == -1 || layer.layerIndex == layerIndex)
                layer.disableToNextChange = disabled;
        }
    }

    private void BindListeners()
    {
        using var loan = Temporary.Borrow<AnimEventStateListener>(out var listeners);
        animator!.GetBehaviours(listeners);
        foreach (var listener in listeners)
            listener.animEventProcessor = this;
        isExistStateMachine = listeners.Count > 0;
    }
}
