using System;
using Engine;

namespace Skit;

/// <summary>"modal,NAME": shows a copy of an object of the page below, with an arrow.</summary>
public class ModalCmd() : GuideCmd("modal")
{
    public static Action<SceneObject>? OnModal { get; set; }

    public static Func<bool>? WaitModal { get; set; }

    /// <summary>Told in every frame whether the copy is still open.</summary>
    public static Action<bool>? onSetChoice { get; set; }

    public override bool Update()
    {
        bool isOpen = WaitModal?.Invoke() ?? false;
        onSetChoice?.Invoke(isOpen);
        return isOpen;
    }

    protected override bool Present(Reader reader)
    {
        var found = FindObject(reader);
        if (found == null)
            return false;
        OnModal?.Invoke(found);
        return true;
    }
}
