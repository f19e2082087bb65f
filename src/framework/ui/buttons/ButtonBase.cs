using Engine;

namespace Quarn;

/// <summary>A button that also tells receivers which it does not keep alive.</summary>
public class ButtonBase : Button
{
    private EventSender? clickSender;

    /// <summary>Told of every click, also while the button is not interactable.</summary>
    public EventSender onClickWR => clickSender ??= EventSender.Create();

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        clickSender?.Invoke();
    }

    protected override void OnDestroyed() => IEventSender.Release(ref clickSender);
}
