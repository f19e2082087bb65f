using Engine;

namespace Quarn;

/// <summary>Sends page events of its own when it is pressed and when it is let go. A drag that begins on it moves nothing else.</summary>
public class DownableButton : ButtonEx, IBeginDrag, IDrag, IEndDrag
{
    public string downEventName = "";
    public int downEventID;
    public string upEventName = "";
    public int upEventID;

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (TryHold(pointer) && IsInteractable)
            SendDownEvent(pointer);
        base.OnPointerDown(pointer);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        if (IsHeldBy(pointer))
            SendUpEvent(pointer);
        base.OnPointerUp(pointer);
    }

    public void SendDownEvent(PointerEvent? pointer) => SendTouchEvent(downEventName, downEventID, pointer);

    public void SendUpEvent(PointerEvent? pointer)
    {
        if (IsInteractable)
            SendTouchEvent(upEventName, upEventID, pointer);
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
    }
}
