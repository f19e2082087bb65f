/*
 * Turns the pointer states of a frame into calls on handlers, then offers the Escape key to the
 * selected object. For each state, Process finds what lies below, updates hovering and scrolling,
 * and then runs Press, Drag and Release as the phase demands. What must outlast a frame, such as
 * the pressed and dragged objects, is kept in the PointerEvent of that id. Tap goes through the
 * same Press and Release with an id of its own, so a key has the effects of a finger.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public partial class EventSystem
{
    /// <summary>No finger has it.</summary>
    private const int KeyId = -1;

    /// <summary>
    /// Taps the middle of a control as a finger would, for a key. What lies before it keeps keys off, too: then it is not tapped, and the
    /// answer is false.
    /// </summary>
    public bool Tap(Selectable control)
    {
        var place = control.RectTransform;
        var middle = place.TransformPoint(new Vector3(place.Rect.Center, 0f));
        // With a camera the middle is a place in the world and must be projected; without one it
        // already is a screen point.
        if (control.GetInParents<Canvas>(true) is { Root.Camera: { } camera })
            middle = camera.WorldToScreen(middle);
        return Tap(new Vector2(middle.X, middle.Y), control.SceneObject);
    }

    /// <summary>Taps whatever is there.</summary>
    public void Tap(Vector2 place) => Tap(place, null);

    private bool Tap(Vector2 place, SceneObject? wanted)
    {
        var pointer = GetPointer(KeyId);
        pointer.Position = place;
        RaycastAll(pointer, hits);
        pointer.Hit = hits.Count > 0 ? hits[0] : default;
        // Compares the handler found upward from the hit, so a label inside the control still
        // counts as the control. Leaving here comes before Press, so no handler is called and the
        // selection stays.
        if (wanted != null && FindHandler<IPointerClick>(pointer.Hit.Object) != wanted)
            return false;
        Press(pointer);
        Release(pointer);
        return true;
    }

    private static SceneObject? SendUp<T>(SceneObject? from, PointerEvent pointer, System.Action<T, PointerEvent> call) where T : class
    {
        var target = FindHandler<T>(from);
        Send(target, pointer, call);
        return target;
    }

    /// <summary>
    /// Keeps the object under the pointer and all its parents in entered, the innermost first.
    /// Moving from B to C, both children of A, compares [B, A] with [C, A]: B gets the exit, C the
    /// enter, and A hears nothing.
    /// </summary>
    private static void Hover(PointerEvent pointer, SceneObject? over)
    {
        // The first entry stands for the whole chain, so an unchanged object ends the work here.
        if (pointer.entered.Count == 0 ? over == null : ReferenceEquals(pointer.entered[0], over))
            return;
        var (left, now) = (pointer.entered, pointer.spare);
        now.Clear();
        if (over != null)
        {
            for (var at = over.Transform; at != null; at = at.Parent)
                now.Add(at.SceneObject);
        }

        (pointer.entered, pointer.spare) = (now, left);
        for (int i = 0; i < left.Count; i++)
        {
            if (!now.Contains(left[i]))
                Send<IPointerExit>(left[i], pointer, static (handler, e) => handler.OnPointerExit(e));
        }

        for (int i = 0; i < now.Count; i++)
        {
            if (!left.Contains(now[i]))
                Send<IPointerEnter>(now[i], pointer, static (handler, e) => handler.OnPointerEnter(e));
        }
    }

    private void Dispatch()
    {
        foreach (var state in Input.Pointers)
            Process(state);
        // The key is taken from other readers only if a handler said it was meant for it.
        if (Input.WentDown(Key.Escape) && UseBackKey())
            Input.Take(Key.Escape);
    }

    private void Process(in PointerState state)
    {
        var pointer = GetPointer(state.Id);
        pointer.Position = state.Position;
        pointer.Delta = state.Delta;
        pointer.Trail = state.Trail;
        if (state.Phase == PointerPhase.Cancelled)
        {
            Cancel(pointer);
            return;
        }

        RaycastAll(pointer, hits);
        pointer.Hit = hits.Count > 0 ? hits[0] : default;
        Hover(pointer, pointer.Hit.Object);
        if (state.Id == Input.MouseId && Input.Scroll != Vector2.Zero)
        {
            pointer.Scroll = Input.Scroll;
            SendUp<IScroll>(pointer.Hit.Object, pointer, static (handler, e) => handler.OnScroll(e));
        }

        // The frame of a release passes through Drag first, so the last movement still reaches the
        // dragged object before the release is handled.
        if (state.Phase == PointerPhase.Pressed)
            Press(pointer);
        else if (pointer.IsDown)
            Drag(pointer);
        if (state.Phase == PointerPhase.Released)
            Release(pointer);
    }

    private PointerEvent GetPointer(int id)
    {
        foreach (var known in pointers)
        {
            if (known.Id == id)
                return known;
        }

        var pointer = new PointerEvent(id);
        pointers.Add(pointer);
        return pointer;
    }

    private void Press(PointerEvent pointer)
    {
        var over = pointer.Hit.Object;
        pointer.IsDown = true;
        pointer.IsDragging = false;
        pointer.CanClick = true;
        // Set again for each press and before OnPotentialDrag is sent, because that handler may
        // clear it.
        pointer.UsesDragThreshold = true;
        pointer.PressPosition = pointer.Position;
        pointer.PressHit = pointer.Hit;
        // The selection survives a press on the selected object or on something below it that has
        // no nearer ISelection.
        if (FindHandler<ISelection>(over) != Selected)
            Selected = null;

        pointer.Pressed = SendUp<IPointerDown>(over, pointer, static (handler, e) => handler.OnPointerDown(e));
        pointer.ClickTarget = FindHandler<IPointerClick>(over);
        // What takes only clicks counts as pressed too, so it gets OnPointerUp, and Drag can
        // compare it with the dragged object.
        if (pointer.Pressed == null)
            pointer.Pressed = pointer.ClickTarget;
        pointer.Dragged = FindHandler<IDrag>(over);
        Send<IPotentialDrag>(pointer.Dragged, pointer, static (handler, e) => handler.OnPotentialDrag(e));
    }

    private void Drag(PointerEvent pointer)
    {
        if (pointer.Dragged == null || pointer.Delta == Vector2.Zero)
            return;
        if (!pointer.IsDragging)
        {
            float threshold = pointer.UsesDragThreshold ? DragThreshold : 0f;
            // Both sides are squared, which spares a root. With a threshold of 10, a stray of (6,
            // 8) gives 100 against 100 and begins the drag; without the threshold the first
            // movement does.
            if (Vector2.DistanceSquared(pointer.Position, pointer.PressPosition) < threshold * threshold)
                return;
            pointer.IsDragging = true;
            Send<IBeginDrag>(pointer.Dragged, pointer, static (handler, e) => handler.OnBeginDrag(e));
        }

        // A button inside a dragged list loses its press and its click here, while an object that
        // takes both press and drag keeps them. On later movements Pressed is null, and EndPress
        // then sends nothing.
        if (pointer.Pressed != pointer.Dragged)
        {
            // What was pressed is let go: the finger moves something else now.
            pointer.CanClick = false;
            EndPress(pointer);
        }

        Send<IDrag>(pointer.Dragged, pointer, static (handler, e) => handler.OnDrag(e));
    }

    private void Release(PointerEvent pointer)
    {
        // A press that was cancelled meanwhile leaves nothing to release.
        if (!pointer.IsDown)
            return;
        pointer.IsDown = false;
        var over = pointer.Hit.Object;
        var target = pointer.ClickTarget;
        // Settled before EndPress, whose OnPointerUp handlers could change CanClick. The click
        // needs the same target under the pointer as at the press.
        bool isClick = pointer.CanClick && target != null && FindHandler<IPointerClick>(over) == target;
        EndPress(pointer);
        if (isClick)
            Send<IPointerClick>(target, pointer, static (handler, e) => handler.OnPointerClick(e));
        else if (pointer.IsDragging)
            SendUp<IDrop>(over, pointer, static (handler, e) => handler.OnDrop(e));
        EndDrag(pointer);
        // A lifted finger is over nothing any more, while the mouse goes on hovering.
        if (pointer.Id != Input.MouseId)
            Hover(pointer, null);
    }

    private static void EndPress(PointerEvent pointer)
    {
        var pressed = pointer.Pressed;
        // Cleared before the call, so a handler that leads back here cannot cause a second
        // OnPointerUp for the same press.
        pointer.Pressed = null;
        Send<IPointerUp>(pressed, pointer, static (handler, e) => handler.OnPointerUp(e));
    }

    private static void EndDrag(PointerEvent pointer)
    {
        var dragged = pointer.Dragged;
        // Sent while IsDragging and Dragged still hold, so that the handler can read them; they
        // are reset only afterwards.
        if (pointer.IsDragging)
            Send<IEndDrag>(dragged, pointer, static (handler, e) => handler.OnEndDrag(e));
        pointer.IsDragging = false;
        pointer.Dragged = null;
        pointer.ClickTarget = null;
        pointer.CanClick = false;
    }

    /// <summary>
    /// Can also run for an idle pointer: with nothing pressed, dragged or entered, the three calls
    /// send nothing.
    /// </summary>
    private static void Cancel(PointerEvent pointer)
    {
        pointer.IsDown = false;
        pointer.CanClick = false;
        EndPress(pointer);
        EndDrag(pointer);
        Hover(pointer, null);
    }

    private bool UseBackKey()
    {
        for (var at = Selected != null ? Selected.Transform : null; at != null; at = at.Parent)
        {
            var components = at.SceneObject.Components;
            for (int i = 0; i < components.Count; i++)
            {
                // A handler that answers false lets the search go on to the next component and
                // then to the parents.
                if (components[i] is IBackKey handler && components[i].IsActiveAndEnabled && handler.OnBackKey())
                    return true;
            }
        }

        return false;
    }
}
