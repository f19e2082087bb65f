using Engine;

namespace Quarn;

/// <summary>Also takes drags, which then move nothing above it. A finger that has pressed something else counts from there on.</summary>
public class InputAreaEx : InputArea, IBeginDrag, IDrag, IEndDrag
{
    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (GetEventData(pointer) is null)
            OnPointerDown(pointer);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
    }

    public virtual void OnEndDrag(PointerEvent pointer) => OnPointerUp(pointer);
}
