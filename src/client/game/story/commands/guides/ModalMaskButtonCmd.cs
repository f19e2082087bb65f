using System;
using Engine;

namespace Skit;

/// <summary>"modal_mask_btn,EVENT,ID": darkens all but a button of the page below, which takes the touch.</summary>
public class ModalMaskButtonCmd() : GuideCmd("modal_mask_btn")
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
