using System;
using Engine;

namespace Quarn;

/// <summary>
/// Moves when it is pressed and released, and sends a page event when it is clicked. It counts as pressed until it has moved back;
/// the click comes as soon as the finger is lifted.
/// </summary>
public partial class ButtonEx : ButtonBase, PageEvent.ISender
{
    /// <summary>The page event of a click; none without a name.</summary>
    public string clickEventName = "";

    public int clickEventID;
    public TweenType tweenType = TweenType.Type1;

    private PageEvent.IReceiver? _eventReceiver;

    /// <summary>The finger that pressed last.</summary>
    private PointerEvent? holder;

    public ButtonEx()
    {
        cachedOnTweenComplete = OnTweenComplete;
    }

    /// <summary>How the button moves when it is pressed and released.</summary>
    public enum TweenType
    {
        /// <summary>Not at all.</summary>
        None = -1,

        /// <summary>With the groups "ButtonDown" and "ButtonUp" on the button itself.</summary>
        AttachedTweenGroup = 0,

        // With movements that all buttons share: while one of them moves, no other of its type can be pressed.
        Type1 = 1,
        Type2 = 2,
        Type3 = 3,
        Type4 = 4,
        Type5 = 5,
        Type6 = 6,
        Type7 = 7,
        Type8 = 8,

        // With a copy of the same movements, so that several buttons can move at a time.
        Type1Multi = 9,
        Type2Multi = 10,
        Type3Multi = 11,
        Type4Multi = 12,
        Type5Multi = 13,
        Type6Multi = 14,
        Type7Multi = 15,
        Type8Multi = 16,
    }

    /// <summary>Refuses a press by answering false.</summary>
    public static Func<ButtonEx, PointerEvent, bool>? onPointerDown { get; set; }

    /// <summary>Refuses a release by answering false.</summary>
    public static Func<ButtonEx, PointerEvent, bool>? onPointerUp { get; set; }

    /// <summary>Refuses a click by answering false.</summary>
    public static Func<ButtonEx, PointerEvent, bool>? onPointerClick { get; set; }

    /// <summary>Told after each event for a press, a release or a click, whether or not anybody receives those.</summary>
    public static Action<ButtonEx>? onEventSent { get; set; }

    /// <summary>Told after each click.</summary>
    public static Action<ButtonEx>? onClickEventSent { get; set; }

    /// <summary>Who gets the button's events; unless set, the nearest receiver above it.</summary>
    public PageEvent.IReceiver? eventReceiver
    {
        get => _eventReceiver;
        set => _eventReceiver = value;
    }

    /// <summary>Shows the highlighted sprite whatever the button's state, until that next changes.</summary>
    public bool isOn
    {
        get => Image is { } image && Sprites.Highlighted is { } highlighted && image.OverrideSprite == highlighted;
        set
        {
            if (Image is { } image)
                image.OverrideSprite = value ? Sprites.Highlighted : null;
        }
    }

    public virtual string GetPageEvent(out int id)
    {
        id = clickEventID;
        return clickEventName;
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        // Whoever was told of the press may have hidden the button.
        if (!TryHold(pointer) || onPointerDown?.Invoke(this, pointer) == false || !IsActiveAndEnabled || !IsInteractable)
            return;
        SetupTweens();
        if (hasTweens)
            PressMoving(pointer);
        else
            base.OnPointerDown(pointer);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        if (IsHeldBy(pointer) && onPointerUp?.Invoke(this, pointer) != false)
            Release(pointer);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (onPointerClick?.Invoke(this, pointer) == false)
            return;
        SetupTweens();
        if (hasTweens && !isDown(this))
            return;
        base.OnPointerClick(pointer);
        if (!IsInteractable)
            return;
        SendClickEvent(pointer);
        onClickEventSent?.Invoke(this);
    }

    public void SendClickEvent(PointerEvent? pointer) => SendTouchEvent(clickEventName, clickEventID, pointer);

    /// <summary>Every hook is taken off and no button counts as pressed.</summary>
    internal static void ClearHooks()
    {
        onPointerDown = onPointerUp = onPointerClick = null;
        onEventSent = onClickEventSent = null;
        downList.Clear();
    }

    /// <summary>False for a second finger on a button that is held: whatever it does there changes nothing.</summary>
    protected bool TryHold(PointerEvent pointer)
    {
        if (holder is { } first && first != pointer && first.Pressed == SceneObject)
        {
            pointer.CanClick = false;
            return false;
        }

        holder = pointer;
        return true;
    }

    protected bool IsHeldBy(PointerEvent pointer) => holder == pointer;

    protected void SendEvent(string name, int id, PointerEvent? pointer) =>
        PageEvent.Send(SceneObject, name, id, ref _eventReceiver, pointer);

    /// <summary>Sends an event that the hook is told of.</summary>
    protected void SendTouchEvent(string name, int id, PointerEvent? pointer)
    {
        SendEvent(name, id, pointer);
        onEventSent?.Invoke(this);
    }

    /// <summary>Buttons that move are not tinted as well.</summary>
    protected override void DoStateTransition(ControlState state, bool instant)
    {
        if (UIUtility.onStateTransition is { } ask
            ? ask(this, state, instant) : tweenType == TweenType.None || Transition != ControlTransition.ColorTint)
            base.DoStateTransition(state, instant);
    }

    protected override void OnDisabled()
    {
        CleanupTweens();
        reserveOnPointerDownEventData = reserveOnPointerUpEventData = null;
        base.OnDisabled();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        RemoveDown(this);
        Clicked = null;
        _eventReceiver = null;
    }
}
