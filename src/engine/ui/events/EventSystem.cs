using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Turns pointers into events for the objects below them. One is in force at a time: the one enabled last.
/// </summary>
public partial class EventSystem : Component
{
    private static readonly List<EventSystem> enabled = new();

    private readonly List<PointerEvent> pointers = new();
    private readonly List<PointerHit> hits = new();
    private SceneObject? selected;

    public static EventSystem? Current => enabled.Count > 0 ? enabled[^1] : null;

    /// <summary>How far, in screen units, a pressed pointer may stray before it drags.</summary>
    [Authored]
    public int DragThreshold { get; set; } = 10;

    /// <summary>The object that keys are meant for.</summary>
    public SceneObject? Selected
    {
        get => selected != null ? selected : null;
        set => Select(value != null ? value : null);
    }

    /// <summary>The lasting records, one for each pointer id seen so far.</summary>
    public IReadOnlyList<PointerEvent> Pointers => pointers;

    /// <summary>
    /// Whether Enter or Space went down and means the button that is all there is to press. A key that is held means none, nor does one for
    /// the text that is being written.
    /// </summary>
    public bool IsMainKeyDown()
    {
        var field = Selected != null ? Selected.Get<InputField>() : null;
        bool isWriting = field != null && field.IsFocused;
        bool isWritingLines = isWriting && field!.MultiLine;
        foreach (var press in Input.KeyPresses)
        {
            if (press is { Modifiers: KeyModifiers.None, IsRepeat: false, IsComposing: false }
                && ((press.Key == Key.Enter && !isWritingLines) || (press.Key == Key.Space && !isWriting)))
                return true;
        }

        return false;
    }

    /// <summary>The nearest object, from this one up, that has an active handler of this kind.</summary>
    public static SceneObject? FindHandler<T>(SceneObject? from) where T : class
    {
        if (from == null)
            return null;
        for (var at = from.Transform; at != null; at = at.Parent)
        {
            if (HasHandler<T>(at.SceneObject))
                return at.SceneObject;
        }

        return null;
    }

    /// <summary>Hands an event to every active handler of this kind on the object. False when there is none.</summary>
    public static bool Send<T>(SceneObject? target, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        if (target == null)
            return false;
        bool any = false;
        var components = target.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not T handler || !components[i].IsActiveAndEnabled)
                continue;
            any = true;
            var component = components[i];
            try
            {
                call(handler, pointer);
            }
            catch (Exception error)
            {
                Log.Exception(error, component);
            }
        }

        return any;
    }

    /// <summary>Everything under a pointer, the nearest first, into the caller's list.</summary>
    public void RaycastAll(PointerEvent pointer, List<PointerHit> into)
    {
        into.Clear();
        var raycasters = Raycaster.Active;
        for (int i = 0; i < raycasters.Count; i++)
            raycasters[i].Raycast(pointer, into);
        into.Sort(static (a, b) => Compare(b, a));
    }

    /// <summary>Ends every press and drag without a click or a drop, and selects nothing.</summary>
    public void ForgetPointers()
    {
        Input.ForgetPointers();
        foreach (var pointer in pointers)
            Cancel(pointer);
        Selected = null;
    }

    internal override void OnSwitched(bool nowOn)
    {
        if (nowOn)
        {
            enabled.Add(this);
            return;
        }

        enabled.Remove(this);
        foreach (var pointer in pointers)
            Cancel(pointer);
    }

    /// <summary>Hands out what the pointers and the back key did in this frame.</summary>
    internal static void RunFrame()
    {
        if (Current is { } current)
            current.Dispatch();
    }

    private static bool HasHandler<T>(SceneObject candidate) where T : class
    {
        var components = candidate.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is T && components[i].IsActiveAndEnabled)
                return true;
        }

        return false;
    }

    /// <summary>Below 0 when the first lies behind the second.</summary>
    private static int Compare(in PointerHit a, in PointerHit b)
    {
        if (!ReferenceEquals(a.Raycaster, b.Raycaster))
        {
            float depthA = a.Camera is { } cameraA ? cameraA.Depth : float.MaxValue;
            float depthB = b.Camera is { } cameraB ? cameraB.Depth : float.MaxValue;
            if (depthA != depthB)
                return depthA.CompareTo(depthB);
        }

        if (a.SortingOrder != b.SortingOrder)
            return a.SortingOrder.CompareTo(b.SortingOrder);
        return a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance) : a.Depth.CompareTo(b.Depth);
    }

    private void Select(SceneObject? value)
    {
        var before = selected;
        if (ReferenceEquals(before, value))
            return;
        selected = value;
        if (before != null)
            TellSelection(before, false);
        // The one that was left may have selected something else.
        if (value != null && ReferenceEquals(selected, value))
            TellSelection(value, true);
    }

    private static void TellSelection(SceneObject target, bool isSelected)
    {
        var components = target.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ISelection handler)
                continue;
            if (isSelected)
                handler.OnSelected();
            else
                handler.OnDeselected();
        }
    }
}
