using System;
using Engine;

namespace Skit;

/// <summary>"modal_mask,NAME": darkens all but an object of the page below, which takes the touch.</summary>
public class ModalMaskCmd() : GuideCmd("modal_mask")
{
    public static Action<SceneObject>? OnModal { get; set; }

    public static Func<bool>? WaitModal { get; set; }

    public override bool Update() => WaitModal?.Invoke() ?? false;

    protected override bool Present(Reader reader)
    {
        var found = FindObject(reader);
        if (found == null)
            return false;
        OnModal?.Invoke(found);
        return true;
    }
}
