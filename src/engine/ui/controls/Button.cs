using System;

namespace Engine;

public class Button : Selectable, IPointerClick
{
    /// <summary>Add handlers with <c>+=</c>; setting null takes all away.</summary>
    public Action? Clicked { get; set; }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsActiveAndEnabled && IsInteractable)
            Clicked?.Invoke();
    }
}
