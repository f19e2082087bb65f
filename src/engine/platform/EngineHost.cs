using System;
using System.Threading;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The engine as a whole, from its start to its end. One at a time runs in a process.
/// Disposing of it destroys every object with its hooks, so that the next one starts clean.
/// </summary>
public sealed class EngineHost : IDisposable
{
    private readonly Window? window;
    private Startup[]? startups;

    /// <summary>Draws into the window, which stays its owner's; without one nothing is drawn and all else runs the same.</summary>
    public EngineHost(Window? window = null)
    {
        if (Current is not null)
            throw new InvalidOperationException("The engine already runs.");
        Current = this;
        this.window = window;
        Loop.Reset();
        if (window is not null)
            Drawing.Open(window);
    }

    public static EngineHost? Current { get; private set; }

    /// <summary>Whether nobody sees the window. No frames run then.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>Whether keys go to the window.</summary>
    public bool IsFocused { get; private set; } = true;

    public bool IsQuitting { get; private set; }

    /// <summary>
    /// Runs what the registered assemblies do at the start, and loads the first scene between the two parts of it. False when there is no
    /// such scene, and so nothing to run.
    /// </summary>
    public bool Start(string firstScene)
    {
        startups = TypeRegistry.CreateStartups();
        foreach (var startup in startups)
            Guard(startup.OnLoaded);
        if (Scenes.Load(firstScene) is null)
            return false;
        foreach (var startup in startups)
            Guard(startup.OnFirstScene);
        return true;
    }

    /// <summary>Runs one frame that follows the last one after this many seconds.</summary>
    public void Step(double seconds, bool isShown = true) => Loop.RunFrame(seconds, isShown);

    /// <summary>
    /// Runs frames in real time until <see cref="Quit"/> is called, the window is closed or <see cref="EndSignals"/> hear of the end.
    /// </summary>
    public void Run()
    {
        var events = window is null ? null : new WindowEvents(window, this);
        var pacer = new FramePacer(static () => Time.Realtime, static seconds => SDL_DelayPrecise((ulong)(seconds * 1e9)));
        double shownAt = double.NegativeInfinity;
        Sounds.Open();
        while (!IsQuitting && !EndSignals.WereGiven)
        {
            events?.Read();
            if (IsPaused)
            {
                Thread.Sleep(50);
                continue;
            }

            double seconds = pacer.Next(Time.FramePeriod, Time.IsHurried);
            bool isShown = !Time.IsHurried || Time.Realtime - shownAt >= Time.FramePeriod;
            Loop.RunFrame(seconds, isShown);
            if (!isShown)
                continue;
            if (Drawing.HasNewPicture)
                window?.Present();
            shownAt = Time.Realtime;
        }
    }

    /// <summary>Ends <see cref="Run"/> after this frame.</summary>
    public void Quit() => IsQuitting = true;

    public void Dispose()
    {
        if (!ReferenceEquals(Current, this))
            return;
        Scenes.CallHook(Hook.Quit);
        Preferences.Flush();
        Loop.Reset();
        foreach (var startup in startups ?? TypeRegistry.CreateStartups())
            Guard(startup.OnEnded);
        Drawing.Close();
        Current = null;
    }

    internal void SetPaused(bool value)
    {
        if (IsPaused == value)
            return;
        IsPaused = value;
        Mixer.Current.SetPaused(value);
        Scenes.CallHook(Hook.Paused, value);
        if (value)
            Preferences.Flush();
    }

    internal void SetFocused(bool value)
    {
        if (IsFocused == value)
            return;
        IsFocused = value;
        Scenes.CallHook(Hook.Focused, value);
        // Some systems end a program at a sign-out without asking. Whoever signs out has left the window before.
        if (!value)
            Preferences.Flush();
    }

    private static void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
