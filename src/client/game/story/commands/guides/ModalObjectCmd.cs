using System;
using Engine;

namespace Skit;

/// <summary>"modal_obj,NAME,SECONDS": shows a copy of an object of the page below, for some time or until the player touches it.</summary>
public class ModalObjectCmd() : GuideCmd("modal_obj")
{
    private float timer;
    private DateTime startTime;

    /// <summary>With whether it closes by itself.</summary>
    public static Action<SceneObject, bool>? OnModal { get; set; }

    public static Func<bool>? WaitModal { get; set; }

    public static Action? OnEndTimer { get; set; }

    public override bool Update()
    {
        if (timer <= 0f)
            return WaitModal?.Invoke() ?? false;
        if ((DateTime.UtcNow - startTime).TotalSeconds <= timer)
            return true;
        OnEndTimer?.Invoke();
        return false;
    }

    protected override bool Present(Reader reader)
    {
        timer = 0f;
        if (reader.items.Length == 0)
            return false;
        string name = reader.current;
        reader.Pop(out timer);
        startTime = DateTime.UtcNow;
        var found = name.Length > 0 ? SceneObject.Find(name) : null;
        if (found == null)
            return false;
        OnModal?.Invoke(found, timer > 0f);
        return true;
    }
}
