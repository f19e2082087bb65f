using System;

namespace Skit;

/// <summary>A word whose work others do.</summary>
public class FuncCmd(string name, Func<Reader, bool> exec, Func<bool> update) : Command(name)
{
    public override bool Exec(Reader reader) => exec(reader);

    public override bool Update() => update();
}
