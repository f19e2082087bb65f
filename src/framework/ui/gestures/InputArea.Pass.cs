/*
 * Turns the presses and lifts queued since the last frame into the flags of each finger, then
 * tells the receivers. OnFrame takes in the lifts, then the presses, moves each finger on and
 * judges its gesture, measures the pinches and sends the events; OnLateFrame then takes flags away
 * and removes lifted fingers. The steps share eventDataList and taken, which holds the roles
 * already given out. Their order matters: a pinch can be measured only when both of its fingers
 * have moved on.
 */
using System;
using System.Numerics;
using Engine;
using static Quarn.InputArea.Conditions;

namespace Quarn;

/// <summary>What is found out once a frame.</summary>
public partial class InputArea
{
    /// <summary>Fingers that do something first are already there.</summary>
    private Conditions taken;

    protected override void OnFrame()
    {
        if (isClearing)
            return;
        clearFrameCount = 0;
        taken = None;
        // Counted before the lifts are taken in, so a role held by a finger that is lifted in this
        // frame is not given to another one before the next.
        foreach (var data in eventDataList)
            taken |= data.conditions;
        TakeReleases();
        TakePresses();
        foreach (var data in eventDataList)
            Follow(data);
        foreach (var data in eventDataList)
            Measure(data);
        SendEvents();
    }

    protected override void OnLateFrame()
    {
        // Backwards, since Remove shortens the list. A lifted finger stays in it until here, so
        // whoever asks after OnFrame can still find its Up.
        for (int i = eventDataList.Count - 1; i >= 0; i--)
        {
            var data = eventDataList.datas[i];
            data.conditions &= ~OffOnFrameEndFlags;
            if (data.IsConditions(Up))
                Remove(data);
        }
    }

    private void TakeReleases()
    {
        for (int i = upEventList.Count - 1; i >= 0; i--)
        {
            var pointer = upEventList.datas[i];
            // What was pressed and lifted since the last frame is lifted in the next one.
            if (downEventList.IndexOf(pointer) >= 0)
                continue;
            // A lift whose finger is not in the list, such as one that the limit refused, is
            // dropped here without effect.
            upEventList.RemoveAt(i);
            if (GetEventData(pointer) is not { } data)
                continue;
            // Goes first, because EndPinch does nothing once the Pinch flag is gone.
            EndPinch(data);
            data.conditions = (data.conditions & ~OffOnUpFlags) | Up;
        }
    }

    private void TakePresses()
    {
        // A limit of 0 takes no finger at all. Refused presses are dropped with the list below,
        // not kept for a later frame.
        bool isFull = settings.inputMultiMax >= 0 && eventDataList.Count >= settings.inputMultiMax;
        foreach (var pointer in downEventList)
        {
            if (isFull)
                break;
            var data = EventData.Get();
            data.isValid = true;
            data.pointerEventData = pointer;
            data.position = pointer.Position;
            data.pressTime = Time.Now;
            data.conditions = Down | DownBegin;
            BeFirst(data, MainTouch);
            eventDataList.Add(data);
        }

        downEventList.Clear();
    }

    /// <summary>
    /// If two fingers begin to drag in one frame and nobody holds MainDrag, the one pressed earlier
    /// gets it, as the list is in that order.
    /// </summary>
    private void BeFirst(EventData data, Conditions flag)
    {
        if ((taken & flag) == 0)
            data.conditions |= flag;
        taken |= flag;
    }

    private void Follow(EventData data)
    {
        data.beforePosition = data.position;
        data.position = data.pointerEventData!.Position;
        if (Vector2.DistanceSquared(data.position, data.beforePosition) >= UIUtility.Tolerance)
            data.conditions |= IsMoving;

        // A lifted finger can only flick; it begins no drag, pinch or long press in its last
        // frame.
        if (data.IsConditions(Up))
        {
            CheckFlick(data);
            return;
        }

        if (!data.IsConditions(Drag | DownBegin))
            CheckDrag(data);
        if (data.IsConditions(DragBegin) && !data.IsConditionsRecord(Pinch))
            CheckPinch(data);
        // Comes after CheckDrag, so a finger that passes both thresholds in the same frame drags
        // instead.
        if (!data.IsConditions(Drag | Long | DownBegin) && Time.Now - data.pressTime >= settings.longThresholdTime)
        {
            data.conditions |= Long | LongBegin;
            BeFirst(data, MainLong);
        }
    }

    private void CheckFlick(EventData data)
    {
        var way = data.pointerEventData!.GetWay(settings.flickCheckTime);
        float length = way.Length();
        // With the default 0.1 seconds and 300 units a second, the finger must have come about 30
        // units in that time. The test for length 0 keeps the division by it valid even with a
        // threshold of 0.
        float speed = length / settings.flickCheckTime;
        if (length <= 0f || speed < settings.flickThresholdSpeed)
            return;
        data.conditions |= Flick;
        data.flickVector = way / length;
        data.flickSpeed = speed;
    }

    private void CheckDrag(EventData data)
    {
        var pointer = data.pointerEventData!;
        // The straight distance from the press counts, not the way covered: by default, a finger
        // that wanders but stays within 10 units does not drag.
        if (Vector2.Distance(pointer.PressPosition, pointer.Position) < settings.dragThresholdLength)
            return;
        // A long press that goes this far turns into a drag and loses its long flags.
        data.conditions = (data.conditions & ~(Long | MainLong)) | Drag | DragBegin;
        BeFirst(data, MainDrag);
    }

    /// <summary>A finger that begins to drag makes a pinch with the one that was pressed at about the same time.</summary>
    private void CheckPinch(EventData data)
    {
        EventData? partner = null;
        foreach (var other in eventDataList)
        {
            // The press closest in time wins; at a tie the finger earlier in the list stays.
            if (!ReferenceEquals(other, data) && CanPinch(data, other)
                && (partner is null || TimeBetween(data, other) < TimeBetween(data, partner)))
                partner = other;
        }

        if (partner is null)
            return;
        // Read before the loop, so that both fingers get MainPinch; BeFirst would give it to only
        // one.
        bool isFirst = (taken & MainPinch) == 0;
        foreach (var (finger, role) in new[] { (data, GroupOwner), (partner, GroupSub) })
        {
            finger.conditions |= role | Pinch | PinchBegin | (isFirst ? MainPinch : None);
            finger.pinchStartWidth = Vector2.Distance(data.beforePosition, partner.beforePosition);
            finger.pinchStartCenter = (data.beforePosition + partner.beforePosition) * 0.5f;
            finger.pinchWidthScale = 1f;
            finger.pinchWidthScaleDelta = 0f;
        }

        taken |= MainPinch;
        data.subEventDataList.Add(partner);
        partner.ownerEventData = data;
    }

    /// <summary>
    /// Asks the record, not the present flags, so a finger that has left a pinch is not taken
    /// again. The least width also bounds pinchStartWidth, by which Measure divides.
    /// </summary>
    private bool CanPinch(EventData data, EventData other) =>
        !other.IsConditionsRecord(Up | Pinch | GroupOwner | GroupSub)
        && TimeBetween(data, other) <= settings.pinchThresholdPressTime
        && Vector2.Distance(data.beforePosition, other.beforePosition) >= settings.pinchThresholdWidth;

    private static double TimeBetween(EventData a, EventData b) => double.Abs(a.pressTime - b.pressTime);

    /// <summary>Follows how far apart the fingers of a pinch are.</summary>
    private static void Measure(EventData data)
    {
        if (!data.IsConditionsMatch(GroupOwner | Pinch) || data.subEventDataList.Front is not { } partner)
            return;
        // Fingers that began 100 apart and are now 150 apart give 1.5; if it was 1.2 before, the
        // change is 0.3. The floor of 1 keeps the scale above 0 when the fingers meet.
        float scale = MathF.Max(1f, Vector2.Distance(data.position, partner.position)) / data.pinchStartWidth;
        data.pinchWidthScaleDelta = partner.pinchWidthScaleDelta = scale - data.pinchWidthScale;
        data.pinchWidthScale = partner.pinchWidthScale = scale;
    }

    /// <summary>Neither of the two can pinch again before it was lifted.</summary>
    private static void EndPinch(EventData data)
    {
        if (!data.IsConditions(Pinch))
            return;
        // Works from either finger: a partner finds its owner, and an owner has none and stands
        // for itself. Pinch stays in conditionsRecord, which is what bars both from another pinch.
        var owner = data.ownerEventData ?? data;
        foreach (var partner in owner.subEventDataList)
            Leave(partner);
        owner.subEventDataList.Clear();
        Leave(owner);

        static void Leave(EventData finger)
        {
            finger.ownerEventData = null;
            finger.conditions &= ~(Pinch | PinchBegin | MainPinch | GroupOwner | GroupSub);
            finger.pinchWidthScaleDelta = 0f;
        }
    }

    private void SendEvents()
    {
        Send(onInputFlick, Flick);
        Send(onInputUp, Up);
        // Set before onInputEnd goes out, so a receiver that clears the area does not cause a
        // second end for the same finger.
        foreach (var data in eventDataList)
        {
            if (data.IsConditions(Up))
                data.conditions |= Conditions.End;
        }

        Send(onInputEnd, Up);
        Send(onInputDown, DownBegin);
        Send(onInputUpdate, None);
        Send(onInputDragUpdate, Drag);
        Send(onInputDragMove, Drag | IsMoving);
        Send(onInputLong, Long);
        Send(onInputPinchUpdate, GroupOwner | Pinch);
    }

    /// <summary>
    /// Tells of each finger that does all of this; without anything, of each that is still down. Receivers may clear the area.
    /// </summary>
    private void Send(EventSender<EventData> sender, Conditions flags)
    {
        // Count is read anew each time: a receiver that clears the area empties the list, and the
        // loop stops. None matches any finger, so the End flag has to keep lifted ones out.
        for (int i = 0; i < eventDataList.Count; i++)
        {
            var data = eventDataList.datas[i];
            if (data.IsConditionsMatch(flags) && (flags != None || !data.IsConditions(Conditions.End)))
                sender.Invoke(data);
        }
    }
}
