using System.Collections;
using Engine;

namespace Quarn;

/// <summary>Sends a page event of its own again and again while it is held.</summary>
public class RepeatableButton : ButtonEx
{
    public string repeatEventName = "";
    public int repeatEventID;

    /// <summary>Seconds from the press to the first event.</summary>
    public float invokeTime;

    /// <summary>Seconds from one event to the next; at 0 there is one in each frame.</summary>
    public float repeatRate;

    private Routine? repeating;

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (TryHold(pointer) && IsInteractable)
        {
            StopRepeating();
            repeating = StartRoutine(Repeat());
        }

        base.OnPointerDown(pointer);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        if (IsHeldBy(pointer))
            StopRepeating();
        base.OnPointerUp(pointer);
    }

    public void SendRepeatEvent() => SendEvent(repeatEventName, repeatEventID, null);

    protected override void OnDisabled()
    {
        StopRepeating();
        base.OnDisabled();
    }

    private void StopRepeating()
    {
        repeating?.Stop();
        repeating = null;
    }

    private IEnumerator Repeat()
    {
        float left = invokeTime;
        while (true)
        {
            yield return null;
            left -= Time.Delta;
            if (left > 0f)
                continue;
            SendRepeatEvent();
            left += repeatRate;
        }
    }
}
