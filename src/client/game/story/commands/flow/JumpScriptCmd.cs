using System;

namespace Skit;

/// <summary>"jump_script,ID": another script takes the place of this one.</summary>
public class JumpScriptCmd() : Command("jump_script")
{
    public static Action<int>? OnJump { get; set; }

    public override bool Exec(Reader reader)
    {
        if (!reader.Pop(out int id) || id <= 0)
            return false;
        OnJump?.Invoke(id);
        return true;
    }
}
