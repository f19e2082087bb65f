using System;
using Engine;

namespace Quarn;

public class SliderEx : Slider
{
    /// <summary>Told when a slider that can be used has got another value, from whomever.</summary>
    public static Action<SliderEx>? onValueChangedSent { get; set; }

    public override float Value
    {
        get => base.Value;
        set
        {
            float before = base.Value;
            base.Value = value;
            if (IsInteractable && base.Value != before)
                onValueChangedSent?.Invoke(this);
        }
    }

    protected override void DoStateTransition(ControlState state, bool instant)
    {
        if (UIUtility.AllowsTransition(this, state, instant))
            base.DoStateTransition(state, instant);
    }
}
