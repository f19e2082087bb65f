using System;
using Engine;

namespace Quarn;

/// <summary>Sends a page event when it is clicked.</summary>
public partial class ButtonEx : ButtonBase, PageEvent.ISender
{
    /// <summary>The page event of a click; none without a name.</summary>
    public string clickEventName = "";

    public int clickEventID;
    public TweenType tweenType = TweenType.Type1;

    private PageEvent.IReceiver? _eventReceiver;

    /// <summary>How the button moves when it is pressed and released.</summary>
    public enum TweenType
    {
        /// <summary>Not at all.</summary>
        None = -1,

        /// <summary>With the groups "ButtonDown" and "ButtonUp" on the button itself.</summary>
        AttachedTweenGroup = 0,

        Type1 = 1,
        Type2 = 2,
        Type3 = 3,
        Type4 = 4,
        Type5 = 5,
        Type6 = 6,
        Type7 = 7,
        Type8 = 8,

        // The same movements, copied so that several buttons can move at a time.
        Type1Multi = 9,
        Type2Multi = 10,
        Type3Multi = 11,
        Type4Multi = 12,
        Type5Multi = 13,
        Type6Multi = 14,
        Type7Multi = 15,
        Type8Multi = 16,
    }

    /// <summary>Refuses a click by answering false.</summary>
    public static Func<ButtonEx, PointerEvent, bool>? onPointerClick { get; set; }

    /// <summary>Told after each event that a button sends.</summary>
    public static Action<ButtonEx>? onEventSent { get; set; }

    public static Action<ButtonEx>? onClickEventSent { get; set; }

    /// <summary>Who gets the button's events; unless set, the nearest receiver above it.</summary>
    public PageEvent.IReceiver? eventReceiver
    {
        get => _eventReceiver;
        set => _eventReceiver = value;
    }

    public virtual string GetPageEvent(out int id)
    {
        id = clickEventID;
        return clickEventName;
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (onPointerClick?.Invoke(this, pointer) == false)
            return;
        base.OnPointerClick(pointer);
        if (!IsInteractable)
            return;
        SendClickEvent(pointer);
        onClickEventSent?.Invoke(this);
    }

    public void SendClickEvent(PointerEvent? pointer)
    {
        SendEvent(clickEventName, clickEventID, pointer);
        onEventSent?.Invoke(this);
    }

    /// <summary>Every hook is taken off and no button counts as pressed.</summary>
    internal static void ClearHooks()
    {
        onPointerClick = null;
        onEventSent = onClickEventSent = null;
        downList.Clear();
    }

    protected void SendEvent(string name, int id, PointerEvent? pointer) =>
        PageEvent.Send(SceneObject, name, id, ref _eventReceiver, pointer);
}
