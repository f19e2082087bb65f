namespace Engine;

/// <summary>What an assembly does when the engine starts and ends. Each may have one such class; it is found by itself.</summary>
public abstract class Startup
{
    /// <summary>Before the first scene.</summary>
    public virtual void OnLoaded()
    {
    }

    /// <summary>Right after the first scene was loaded.</summary>
    public virtual void OnFirstScene()
    {
    }

    /// <summary>
    /// After the last object has gone, also where no scene was ever loaded. Empties pools and clears static hooks, so that the
    /// next run of the engine starts clean.
    /// </summary>
    public virtual void OnEnded()
    {
    }
}
