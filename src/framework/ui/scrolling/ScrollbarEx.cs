using System;
using Engine;

namespace Quarn;

/// <summary>A scroll bar that tells when it is held.</summary>
public class ScrollbarEx : ScrollBar
{
    public Action? OnPointerDownCallback { get; set; }

    public Action? OnPointerUpCallback { get; set; }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        OnPointerDownCallback?.Invoke();
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        OnPointerUpCallback?.Invoke();
    }

    protected override void DoStateTransition(ControlState state, bool instant)
    {
        if (UIUtility.AllowsTransition(this, state, instant))
            base.DoStateTransition(state, instant);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        OnPointerDownCallback = OnPointerUpCallback = null;
    }
}
