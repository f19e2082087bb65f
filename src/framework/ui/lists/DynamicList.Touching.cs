/*
 * A touch suspends the list's own movement, holding ends it and restores the old Movement, and
 * letting go reports a stop only without isSnap.
 */
using Engine;

namespace Quarn;

/// <summary>What fingers do to the list.</summary>
public partial class DynamicList
{
    public virtual void OnPointerClick(PointerEvent pointer)
    {
    }

    protected override void OnTouched()
    {
        if (focusInfo is not null)
            focusInfo.isSuspend = true;
    }

    protected override void OnHeld() => EndFocus(true, false);

    protected override void OnLetGo()
    {
        if (!isSnap)
            OnStop?.Invoke(true, false);
    }
}
