using Engine;

namespace Quarn;

/// <summary>Also takes drags, which then move nothing above it. A finger that drags begins anew.</summary>
public class InputAreaEx : InputArea, IBeginDrag, IDrag, IEndDrag
{
    public virtual void OnBeginDrag(PointerEvent pointer) => OnPointerDown(pointer);

    public virtual void OnDrag(PointerEvent pointer)
    {
    }

    public virtual void OnEndDrag(PointerEvent pointer) => OnPointerUp(pointer);
}
