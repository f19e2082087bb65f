using System;

namespace Skit;

/// <summary>"touch": asks the player to touch the screen.</summary>
public class UITouchCmd() : Command("touch")
{
    public static Action? OnTouch { get; set; }

    /// <summary>True until the player has.</summary>
    public static Func<bool>? WaitTouch { get; set; }

    public override bool Exec(Reader reader)
    {
        OnTouch?.Invoke();
        return true;
    }

    public override bool Update() => WaitTouch?.Invoke() ?? true;
}
