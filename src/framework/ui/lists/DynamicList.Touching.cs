using Engine;

namespace Quarn;

/// <summary>What fingers do to the list.</summary>
public partial class DynamicList
{
    private bool isDragging;

    /// <summary>The finger that may drag the list. It may be lifted where the list does not hear of it.</summary>
    private PointerEvent? touch;

    private PageEvent.IReceiver? pageEventReceiver;

    /// <summary>To be told when the content is dragged from elsewhere.</summary>
    /// <param name="is_detach_focus">Ends a movement of the list's own instead of holding it up.</param>
    public void StartDrag(bool is_detach_focus)
    {
        if (is_detach_focus)
        {
            OnPress();
            return;
        }

        isDragging = true;
        SuspendFocus();
    }

    public void EndDrag() => OnRelease();

    public override void OnPotentialDrag(PointerEvent pointer)
    {
        base.OnPotentialDrag(pointer);
        touch = pointer;
        StartDrag(false);
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        OnPress();
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        OnRelease();
    }

    public virtual void OnPointerDown(PointerEvent pointer) => OnPress();

    public virtual void OnPointerUp(PointerEvent pointer) => OnRelease();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
    }

    /// <summary>A tap on an item's button ends here too, and goes on to the page.</summary>
    public virtual void OnReceive(PageEvent ev)
    {
        OnRelease();
        PageEvent.Resend(SceneObject, ev, ref pageEventReceiver);
    }

    private void OnPress()
    {
        isDragging = true;
        EndFocus(true, false);
    }

    private void OnRelease()
    {
        touch = null;
        if (!isDragging)
            return;
        isDragging = false;
        if (!isSnap)
            OnStop?.Invoke(true, false);
    }
}
