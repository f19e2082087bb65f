using System;
using Engine;

namespace Quarn;

/// <summary>Sends a page event of its own when it is held, in place of the click.</summary>
public class LongDownableButton : ButtonEx
{
    private const float Done = -1f;

    public string longDownEventName = "";
    public int longDownEventID;

    [NotAuthored]
    public float longDownTime;

    /// <summary>What is left of the time while it is pressed; below 0 once it was held long enough.</summary>
    [NotAuthored]
    public float longDownTimer;

    internal int pressFrame;

    /// <summary>Seconds for all buttons made from now on.</summary>
    public static float defaultLongDownTime { get; set; } = 0.5f;

    /// <summary>The button whose <see cref="onLongDown"/> is running.</summary>
    public static LongDownableButton? currentLongDownableButton { get; private set; }

    /// <summary>While it is set, a button that was held long enough is let go at once.</summary>
    public Action? onLongDown { get; set; }

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (!TryHold(pointer) || !IsInteractable)
            return;
        if (UISystemManager.isValid)
        {
            (longDownTimer, pressFrame) = (longDownTime, Time.Frame);
            UISystemManager.instance.RegistLongDownButton(this);
        }

        base.OnPointerDown(pointer);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        if (IsHeldBy(pointer))
            StopCounting();
        base.OnPointerUp(pointer);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (longDownTimer >= 0f)
            base.OnPointerClick(pointer);
    }

    /// <summary>Called by the manager, which then no longer counts for this button.</summary>
    public virtual void OnLongDown()
    {
        longDownTimer = Done;
        SendLongDownEvent();
        if (onLongDown is not { } callback)
            return;
        var outer = currentLongDownableButton;
        currentLongDownableButton = this;
        try
        {
            callback();
        }
        finally
        {
            currentLongDownableButton = outer;
        }

        if (isDown(this))
            Release(null);
    }

    public void SendLongDownEvent() => SendEvent(longDownEventName, longDownEventID, null);

    protected override void OnCreated()
    {
        base.OnCreated();
        longDownTime = defaultLongDownTime;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        StopCounting();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        onLongDown = null;
    }

    private void StopCounting()
    {
        if (longDownTimer <= 0f)
            return;
        longDownTimer = 0f;
        if (UISystemManager.isValid)
            UISystemManager.instance.UnregistLongDownButton(this);
    }
}
