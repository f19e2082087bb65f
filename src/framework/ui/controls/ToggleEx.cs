/*
 * Lets a static handler refuse clicks, and UIUtility.AllowsTransition refuse state transitions,
 * before the base toggle acts on them.
 */
using System;
using Engine;

namespace Quarn;

public class ToggleEx : Toggle
{
    /// <summary>Refuses a click by answering false.</summary>
    public static Func<ToggleEx, PointerEvent, bool>? onPointerClick { get; set; }

    public override void OnPointerClick(PointerEvent pointer)
    {
        // With no handler the result is null, not false, so the click passes.
        if (onPointerClick?.Invoke(this, pointer) != false)
            base.OnPointerClick(pointer);
    }

    protected override void DoStateTransition(ControlState state, bool instant)
    {
        if (UIUtility.AllowsTransition(this, state, instant))
            base.DoStateTransition(state, instant);
    }
}
