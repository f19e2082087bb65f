using System;
using Engine;

namespace Skit;

/// <summary>"modal_obj,NAME,SECONDS": shows a copy of an object of the page below, for some time or until the player touches it.</summary>
public class ModalObjectCmd() : Command("modal_obj")
{
    private float timer;
    private DateTime startTime;

    /// <summary>With whether it closes by itself.</summary>
    public static Action<SceneObject, bool>? OnModal { get; set; }

    public static Func<bool>? WaitModal { get; set; }

    public static Action? OnEndTimer { get; set; }

    /// <summary>The time is waited out also where there is no such object.</summary>
    public override bool Exec(Reader reader)
    {
        timer = 0f;
        if (!reader.Pop(out string name))
            return false;
        reader.Pop(out timer);
        startTime = DateTime.UtcNow;
        var found = PageElements.FindObject(name);
        if (found == null)
            return false;
        OnModal?.Invoke(found, timer > 0f);
        return true;
    }

    public override bool Update()
    {
        if (timer <= 0f)
            return WaitModal?.Invoke() ?? false;
        if ((DateTime.UtcNow - startTime).TotalSeconds <= timer)
            return true;
        OnEndTimer?.Invoke();
        return false;
    }
}
