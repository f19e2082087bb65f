using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Threading;
using SDL;

namespace Engine.Testing;

/// <summary>
/// Runs the engine without a window: frames are stepped by hand, pointers and keys are fed, and all files go
/// to a folder that vanishes with it.
/// </summary>
public sealed class TestHost : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("engine-test-").FullName;
    private readonly string shipped = Folders.Content;
    private readonly Window? window;
    private readonly EngineHost host;
    private readonly List<string> errors = new();

    public TestHost()
        : this(null)
    {
    }

    /// <summary>Draws as well, into an offscreen window of this many pixels.</summary>
    public TestHost(int width, int height)
        : this(new Window("Test", width, height, offscreen: true))
    {
    }

    /// <summary>
    /// Some drivers give the names of what is gone to what comes next. Here they all should, so that whatever relies on old names is seen.
    /// </summary>
    static TestHost() => SDL3.SDL_setenv_unsafe("force_gl_names_reuse", "true", 1);

    private TestHost(Window? window)
    {
        this.window = window;
        Folders.Use(folder);
        Preferences.Forget();
        Log.Written += Note;
        host = new EngineHost(window);
    }

    /// <summary>The errors logged so far.</summary>
    public IReadOnlyList<string> Errors => errors;

    /// <summary>An error logged by the engine fails the next <see cref="Step"/>, unless the test means it.</summary>
    public bool ExpectsErrors { get; set; }

    /// <summary>
    /// Answers requests in place of servers and shipped files: a status for an address, 0 for no answer at all, null to leave it to them.
    /// </summary>
    public Func<string, int?>? Requests
    {
        get => WebRequest.StandIn;
        set => WebRequest.StandIn = value;
    }

    /// <summary>Whether frames are drawn, where there is a window.</summary>
    public bool IsShown { get; set; } = true;

    /// <summary>Runs frames of 1/30 s.</summary>
    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
            StepBy(1.0 / 30.0);
    }

    /// <summary>Runs one frame that follows the last one after this many seconds.</summary>
    public void StepBy(double seconds)
    {
        host.Step(seconds, IsShown);
        if (errors.Count > 0 && !ExpectsErrors)
            throw new InvalidOperationException($"The engine logged an error: {errors[^1]}");
    }

    /// <summary>What the last frame has drawn, with the size of the window less its bars.</summary>
    public Picture ReadScreen() => Drawing.ReadScreen();

    public void Press(float x, float y, int id = Input.MouseId) => Report(id, PointerPhase.Pressed, x, y);

    public void Move(float x, float y, int id = Input.MouseId) => Report(id, PointerPhase.Moved, x, y);

    public void Release(float x, float y, int id = Input.MouseId) => Report(id, PointerPhase.Released, x, y);

    /// <summary>Presses and releases, and runs the two frames that this takes.</summary>
    public void Click(float x, float y)
    {
        Press(x, y);
        Release(x, y);
        Step(2);
    }

    /// <summary>Turns the wheel, in notches; up is positive.</summary>
    public void Scroll(float notches) => Input.AddScroll(new Vector2(0f, notches));

    public void Tap(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Input.AddKey(new KeyPress(key, modifiers));
        Input.ReleaseKey(key);
    }

    /// <summary>What comes again and again of a key that is not let go.</summary>
    public void Hold(Key key) => Input.AddKey(new KeyPress(key, IsRepeat: true));

    public void Type(string text) => Input.AddText(text);

    /// <summary>Minimises the window, or brings it back.</summary>
    public void SetPaused(bool paused) => host.SetPaused(paused);

    /// <summary>Gives the keys to another window, or takes them back.</summary>
    public void SetFocused(bool focused) => host.SetFocused(focused);

    public void Dispose()
    {
        if (!Directory.Exists(folder))
            return;
        Requests = null;
        host.Dispose();
        window?.Dispose();
        Preferences.Forget();
        Folders.Content = shipped;
        Log.Written -= Note;
        DeleteFolder();
    }

    /// <summary>Work beside the frames may still be writing its last file there.</summary>
    private void DeleteFolder()
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                Directory.Delete(folder, true);
                return;
            }
            catch (IOException) when (tries < 50)
            {
                Thread.Sleep(20);
            }
        }
    }

    private static void Report(int id, PointerPhase phase, float x, float y) =>
        Input.AddPointer(id, phase, new Vector2(x, y), Time.UnscaledNow);

    private void Note(LogLevel level, string message)
    {
        if (level != LogLevel.Error)
            return;
        lock (errors)
            errors.Add(message);
    }
}
