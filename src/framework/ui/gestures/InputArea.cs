using System;
using Engine;
using Quarn.Collections;
using static Quarn.InputArea.Conditions;

namespace Quarn;

/// <summary>
/// Tells drags, long presses, flicks and pinches apart on the object that it stands on. Ask it once a frame with
/// <see cref="GetEventDataByConditions"/>, or attach to its events.
/// </summary>
[ExecutionOrder(-100)]
public partial class InputArea : Component, IPointerDown, IPointerUp
{
    public Settings settings = new();

    private readonly List<PointerEvent> downEventList = new();
    private readonly List<PointerEvent> upEventList = new();

    /// <summary>The frame in which all fingers were forgotten; 0 when that is over.</summary>
    private int clearFrameCount;

    /// <summary>The one behind all pages.</summary>
    public static InputArea? main { get; private set; }

    /// <summary>In the order in which they were pressed.</summary>
    public List<EventData> eventDataList { get; } = new();

    public EventSender<EventData> onInputFlick { get; } = EventSender<EventData>.Create();

    public EventSender<EventData> onInputUp { get; } = EventSender<EventData>.Create();

    /// <summary>A finger was lifted or forgotten.</summary>
    public EventSender<EventData> onInputEnd { get; } = EventSender<EventData>.Create();

    public EventSender<EventData> onInputDown { get; } = EventSender<EventData>.Create();

    /// <summary>Every frame, for every finger.</summary>
    public EventSender<EventData> onInputUpdate { get; } = EventSender<EventData>.Create();

    public EventSender<EventData> onInputDragUpdate { get; } = EventSender<EventData>.Create();

    public EventSender<EventData> onInputDragMove { get; } = EventSender<EventData>.Create();

    public EventSender<EventData> onInputLong { get; } = EventSender<EventData>.Create();

    public EventSender<EventData> onInputPinchUpdate { get; } = EventSender<EventData>.Create();

    private bool isClearing => clearFrameCount > 0 && Time.Frame <= clearFrameCount + 1;

    public void SetMain() => main = this;

    /// <summary>The first finger that does any of these, or all of them.</summary>
    /// <param name="flags">What it has to do.</param>
    /// <param name="match_all">All of it.</param>
    /// <param name="use_record">What it has ever done counts.</param>
    public EventData? GetEventDataByConditions(Conditions flags, bool match_all = false, bool use_record = false)
    {
        foreach (var data in eventDataList)
        {
            var held = (use_record ? data.conditionsRecord : data.conditions) & flags;
            if (match_all ? held == flags : held != 0)
                return data;
        }

        return null;
    }

    public EventData? GetEventData(PointerEvent pointer)
    {
        foreach (var data in eventDataList)
        {
            if (data.pointerEventData!.Id == pointer.Id)
                return data;
        }

        return null;
    }

    /// <summary>Forgets every finger. Presses count again from the frame after the next.</summary>
    public void Clear()
    {
        clearFrameCount = Time.Frame;
        downEventList.Clear();
        upEventList.Clear();
        while (eventDataList.Front is { } data)
            End(data);
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (isClearing)
            return;
        clearFrameCount = 0;
        if (GetEventData(pointer) is { } before)
            End(before);
        downEventList.Add(pointer);
    }

    public virtual void OnPointerUp(PointerEvent pointer) => upEventList.Add(pointer);

    protected override void OnDisabled() => Clear();

    protected override void OnPaused(bool paused)
    {
        if (paused)
            Clear();
    }

    protected override void OnFocused(bool focused)
    {
        if (!focused)
            Clear();
    }

    protected override void OnSceneLoaded() => Clear();

    protected override void OnDestroyed()
    {
        if (main == this)
            main = null;
        foreach (var sender in (ReadOnlySpan<EventSender<EventData>>)
            [onInputFlick, onInputUp, onInputEnd, onInputDown, onInputUpdate, onInputDragUpdate, onInputDragMove, onInputLong,
                onInputPinchUpdate])
        {
            var released = (EventSender<EventData>?)sender;
            IEventSender.Release(ref released);
        }
    }

    /// <summary>Forgets a finger that is still down.</summary>
    private void End(EventData data)
    {
        EndPinch(data);
        if (!data.IsConditions(Conditions.End))
        {
            data.conditions |= Conditions.End | Conditions.Clear;
            onInputEnd.Invoke(data);
        }

        data.conditions &= ~OffOnFrameEndFlags;
        Remove(data);
    }

    private void Remove(EventData data)
    {
        // Whoever was told of its end may have cleared the area.
        if (!eventDataList.Remove(data))
            return;
        data.isValid = false;
        var released = (EventData?)data;
        EventData.Release(ref released);
    }
}
