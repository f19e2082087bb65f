using System;

namespace Engine;

/// <summary>
/// The engine as a whole, from its start to its end. One at a time runs in a process.
/// Disposing of it destroys every object with its hooks, so that the next one starts clean.
/// </summary>
public sealed class EngineHost : IDisposable
{
    /// <summary>Draws into the window, which stays its owner's; without one nothing is drawn and all else runs the same.</summary>
    public EngineHost(Window? window = null)
    {
        if (Current is not null)
            throw new InvalidOperationException("The engine already runs.");
        Current = this;
        Loop.Reset();
        if (window is not null)
            Drawing.Open(window);
    }

    public static EngineHost? Current { get; private set; }

    /// <summary>Runs one frame that follows the last one after this many seconds.</summary>
    public void Step(double seconds) => Loop.RunFrame(seconds);

    public void Dispose()
    {
        if (!ReferenceEquals(Current, this))
            return;
        Scenes.CallHook(Hook.Quit);
        Preferences.Flush();
        Loop.Reset();
        Drawing.Close();
        Current = null;
    }
}
