using System;

namespace Skit;

/// <summary>"focus,on|off,NAME...": puts figures in the light or out of it.</summary>
public class FocusCmd() : Command("focus")
{
    /// <summary>Without names when the script gives none.</summary>
    public static Action<bool, Lenient.List<string>?>? SwitchFocus { get; set; }

    public override bool Exec(Reader reader)
    {
        if (!reader.Pop(out string how))
            return false;
        if (how is "on" or "off")
            SwitchFocus?.Invoke(how == "on", reader.PopNames());
        return true;
    }
}
