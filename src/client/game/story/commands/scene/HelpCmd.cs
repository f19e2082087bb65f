using System;

namespace Skit;

/// <summary>"tips,ID": shows a picture that explains something.</summary>
public class HelpCmd() : Command("tips")
{
    public static Action<int>? onHelp { get; set; }

    /// <summary>True while the player looks at it.</summary>
    public static Func<bool>? onUpdate { get; set; }

    public override bool Exec(Reader reader)
    {
        if (!reader.Pop(out int id))
            return false;
        onHelp?.Invoke(id);
        return true;
    }

    public override bool Update() => onUpdate?.Invoke() ?? false;
}
