using System;
using Engine;

namespace Skit;

/// <summary>"modal_btn,EVENT,ID": shows a copy of a button of the page below, with an arrow.</summary>
public class ModalButtonCmd() : GuideCmd("modal_btn")
{
    public static Action<SceneObject>? OnModal { get; set; }

    public static Func<bool>? WaitModal { get; set; }

    public override bool Update() => WaitModal?.Invoke() ?? false;

    protected override bool Present(Reader reader)
    {
        var found = FindButton(reader);
        if (found == null)
            return false;
        OnModal?.Invoke(found);
        return true;
    }
}
