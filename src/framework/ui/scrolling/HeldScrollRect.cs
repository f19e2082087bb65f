using Engine;

namespace Quarn;

/// <summary>
/// A scroll view that may move by itself, and that knows when a finger holds it: by the content, by something on it, or by a scroll
/// bar.
/// </summary>
public abstract class HeldScrollRect : ScrollRectEx, PageEvent.IReceiver, IPointerDown, IPointerUp
{
    /// <summary>The finger that may drag the content. It may be lifted where the view does not hear of it.</summary>
    private PointerEvent? touch;

    private PageEvent.IReceiver? pageEventReceiver;

    protected bool isDragging { get; private set; }

    /// <summary>To be told when the content is dragged from elsewhere.</summary>
    /// <param name="is_detach_focus">Ends a movement of the view's own instead of holding it up.</param>
    public void StartDrag(bool is_detach_focus = true)
    {
        isDragging = true;
        if (is_detach_focus)
            OnHeld();
        else
            OnTouched();
    }

    public void EndDrag()
    {
        touch = null;
        if (!isDragging)
            return;
        isDragging = false;
        OnLetGo();
    }

    public override void OnPotentialDrag(PointerEvent pointer)
    {
        base.OnPotentialDrag(pointer);
        touch = pointer;
        StartDrag(false);
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        StartDrag();
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        EndDrag();
    }

    public virtual void OnPointerDown(PointerEvent pointer) => StartDrag();

    public virtual void OnPointerUp(PointerEvent pointer) => EndDrag();

    /// <summary>A tap on a button in the content ends here too, and goes on to the page.</summary>
    public virtual void OnReceive(PageEvent ev)
    {
        EndDrag();
        PageEvent.Resend(SceneObject, ev, ref pageEventReceiver);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        FollowBars();
    }

    protected override void OnFrame()
    {
        if (isDragging && touch is { IsDown: false })
            EndDrag();
    }

    /// <summary>Something in the content was pressed, which may become a drag.</summary>
    protected virtual void OnTouched()
    {
    }

    /// <summary>The content itself is held.</summary>
    protected virtual void OnHeld()
    {
    }

    protected virtual void OnLetGo()
    {
    }

    /// <summary>Listens to the present scroll bars, and nobody else does.</summary>
    protected void FollowBars()
    {
        Follow(VerticalBar);
        Follow(HorizontalBar);

        void Follow(ScrollBar? bar)
        {
            if (bar is not ScrollbarEx held)
                return;
            held.OnPointerDownCallback = () => StartDrag();
            held.OnPointerUpCallback = EndDrag;
        }
    }
}
