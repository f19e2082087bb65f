namespace Skit;

/// <summary>A word that scripts may contain and that does nothing.</summary>
public class DummyCmd(string name) : Command(name)
{
    public override bool Exec(Reader reader) => true;
}
