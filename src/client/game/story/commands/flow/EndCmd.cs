using System;

namespace Skit;

/// <summary>"end": the script is over.</summary>
public class EndCmd() : Command("end")
{
    public static Action? OnEnd { get; set; }

    public override bool Exec(Reader reader)
    {
        OnEnd?.Invoke();
        return true;
    }
}
