using System;
using Quarn;

namespace Skit;

/// <summary>"toggle,NAME": shows a copy of a switch of the page below. Changing it changes the switch.</summary>
public class ModalToggleCmd() : GuideCmd("toggle")
{
    public static Action<ToggleEx>? OnModal { get; set; }

    public static Func<bool>? WaitModal { get; set; }

    public override bool Update() => WaitModal?.Invoke() ?? false;

    protected override bool Present(Reader reader)
    {
        var found = FindObject(reader);
        var toggle = found == null ? null : found.Get<ToggleEx>();
        if (toggle == null)
            return false;
        OnModal?.Invoke(toggle);
        return true;
    }
}
