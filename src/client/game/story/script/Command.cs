using Paperlight;

namespace Skit;

/// <summary>A command that has finished as soon as it has begun, unless it says otherwise.</summary>
public abstract class Command(string name) : ICommand
{
    public string Name { get; } = name;

    public abstract bool Exec(Reader reader);

    public virtual bool Update() => false;

    /// <summary>Begins to load what a line will show whose turn has yet to come.</summary>
    public virtual void LoadAhead(Reader reader, SkitScripter scripter)
    {
    }
}
