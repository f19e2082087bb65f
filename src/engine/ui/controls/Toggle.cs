/*
 * Holds an on/off state and keeps it in step with a mark and a group. Clicks, IsOn and SetSilently
 * all end in Set, which asks the group whether the change is allowed, stores it, and then has the
 * group switch the others off. A toggle is listed in its group only while it is active and
 * enabled.
 */
using System;

namespace Engine;

/// <summary>A switch. In a group, switching one on switches the others off.</summary>
public class Toggle : Selectable, IPointerClick
{
    private bool isOn;
    private ToggleGroup? group;
    private Graphic? mark;

    [Authored]
    public bool IsOn
    {
        get => isOn;
        set => Set(value, true);
    }

    [Authored]
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (ReferenceEquals(group, value))
                return;
            // Must run before the field changes, since LeaveGroup removes the toggle from whatever
            // group the field names.
            LeaveGroup();
            group = value;
            JoinGroup();
        }
    }

    /// <summary>Seen while the toggle is on.</summary>
    [Authored]
    public Graphic? Mark
    {
        get => mark;
        set
        {
            mark = value;
            ShowMark();
        }
    }

    public Action<bool>? ValueChanged { get; set; }

    public void SetSilently(bool value) => Set(value, false);

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsActiveAndEnabled && IsInteractable)
            IsOn = !isOn;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        JoinGroup();
        ShowMark();
    }

    protected internal override void OnDisabled()
    {
        LeaveGroup();
        base.OnDisabled();
    }

    private void JoinGroup()
    {
        if (group != null && IsActiveAndEnabled)
            group.Add(this);
    }

    private void LeaveGroup()
    {
        if (group != null)
            group.Remove(this);
    }

    private void Set(bool value, bool tell)
    {
        if (isOn == value)
            return;
        // The last one that is on stays on unless the group allows none.
        if (!value && group != null && !group.AllowNone && IsActiveAndEnabled && !group.HasOtherOn(this))
            return;
        // Stored before the others are switched off: their own Set asks HasOtherOn, and a group
        // without AllowNone would refuse them if this one did not yet count as on.
        isOn = value;
        ShowMark();
        if (value && group != null && IsActiveAndEnabled)
            group.SwitchOffOthers(this, tell);
        // The others have been told by now, so listeners hear "off" before "on".
        if (tell)
            ValueChanged?.Invoke(isOn);
    }

    private void ShowMark()
    {
        if (mark != null)
            mark.Renderer.Alpha = isOn ? 1f : 0f;
    }
}
