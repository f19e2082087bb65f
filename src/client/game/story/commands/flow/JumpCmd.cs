/*
 * Passes a label to the current scripter, through a helper that other commands use for their jumps
 * too.
 */
using Paperlight;

namespace Skit;

/// <summary>"jump,[LABEL]": goes on below a label.</summary>
public class JumpCmd() : Command("jump")
{
    public override bool Exec(Reader reader)
    {
        string label = reader.current;
        if (label.Length == 0)
            return false;
        To(label);
        return true;
    }

    /// <summary>
    /// Unlike Exec, it lets an empty label through.
    /// </summary>
    internal static void To(string label)
    {
        if (SkitScripter.current != null)
            SkitScripter.current.Jump(label);
    }
}
