using System;

namespace Skit;

/// <summary>"attach,A,B": figure A moves with figure B from now on, or by itself again when there is no B.</summary>
public class AttachCmd() : Command("attach")
{
    public static Action<string, string>? OnAttach { get; set; }

    public override bool Exec(Reader reader)
    {
        OnAttach?.Invoke(reader.current, reader.current);
        return true;
    }
}
