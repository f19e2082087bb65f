/*
 * Passes a state transition on to the drop-down only when UIUtility.AllowsTransition permits it.
 */
using Engine;

namespace Quarn;

public class DropdownEx : DropDown
{
    protected override void DoStateTransition(ControlState state, bool instant)
    {
        if (UIUtility.AllowsTransition(this, state, instant))
            base.DoStateTransition(state, instant);
    }
}
