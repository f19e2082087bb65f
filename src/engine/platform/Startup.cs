using System;

namespace Engine;

/// <summary>What an assembly does when the program starts. Each may have one such class; it is found by itself.</summary>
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
}
