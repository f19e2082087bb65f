namespace Skit;

/// <summary>A command that has finished as soon as it has begun, unless it says otherwise.</summary>
public abstract class Command(string name) : ICommand
{
    public string Name { get; } = name;

    public abstract bool Exec(Reader reader);

    public virtual bool Update() => false;
}
