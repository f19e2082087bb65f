using System;
using System.Collections.Generic;
using Engine;
using Quarn;
using Skit;

namespace Paperlight;

/// <summary>
/// Runs the script of a story: one line after the other, each as soon as all before it have finished. A line whose word begins with
/// "+" begins together with the one before it.
/// </summary>
public partial class SkitScripter : Component
{
    private readonly Queue<Item> items = new();
    private readonly List<ICommand> commands = CreateCommands();
    private readonly List<ICommand> execution = new();
    private int busyCount;
    private bool pause;

    /// <summary>The line that was begun last.</summary>
    private Item? begun;

    /// <summary>The line that nothing can begin, once that was reported.</summary>
    private Item? stuck;

    /// <summary>The one that ran last. Commands reach through it what they need.</summary>
    public static SkitScripter? current { get; set; }

    /// <summary>Holds what scripts show, where nobody says otherwise. None while no script plays.</summary>
    internal static AssetLoader? currentLoader => current.Alive is { } scripter ? scripter.loader : null;

    /// <summary>Makes what the scene shows, from the name of a template and the name that the script gives it.</summary>
    public static Func<string, string, SceneObject?>? CreateSceneObject { get; set; }

    /// <summary>The word of the line that comes next; empty when there is none.</summary>
    public string nowCommand => items.TryPeek(out var item) ? item.command : "";

    /// <summary>For all that commands load. Nothing goes on while it does.</summary>
    public AssetLoader loader => AssetLoader.For(this, ref field);

    public bool isBusy => busyCount > 0;

    /// <summary>Holds what lines below will show. Nothing waits for it.</summary>
    private AssetLoader loaderAhead => AssetLoader.For(this, ref field);

    private bool isHeld => isBusy || loader.isLoading;

    /// <summary>Tells of a mistake in the line that runs.</summary>
    public static void Report(string fault) =>
        Log.Warning(current is { begun: { } line } ? $"{line}: {fault}" : $"A script: {fault}");

    /// <summary>Gives null for a picture that cannot be had: the story goes on without it.</summary>
    public void LoadPicture(in AssetPath path, Action<Texture?> on_complete) => loader.Load<Texture>(
        path,
        AssetLoadFlag.IgnoreError,
        () => on_complete(AssetLoadManager.current!.GetAsset<Texture>()),
        () => on_complete(null));

    /// <summary>Begins to load what a line below will show.</summary>
    public void LoadAhead<T>(in AssetPath path, AssetLoadFlag flag = 0) where T : EngineObject => LoadAhead<T>(loaderAhead, path, flag);

    /// <summary>What this machine does not have yet is left to whoever needs it.</summary>
    internal static void LoadAhead<T>(AssetLoader holder, in AssetPath path, AssetLoadFlag flag = 0) where T : EngineObject
    {
        var bundle = default(AsciiString);
        path.ToAssetBundleName(ref bundle);
        if (AssetLoadManager.isValid && AssetLoadManager.instance.CheckBundleDownloaded(bundle))
            holder.Load<T>(path, flag | AssetLoadFlag.IgnoreError);
    }

    /// <summary>The first command with a word serves it.</summary>
    public void AddCommand(ICommand command) => commands.Add(command);

    public void RemoveCommand(ICommand command) => commands.Remove(command);

    /// <summary>Takes up the lines of a script, after those that wait already.</summary>
    /// <param name="text">The script.</param>
    /// <param name="name">What it is called when something is wrong in it.</param>
    public void Play(string text, string name = "") => Parse(text, name);

    /// <summary>Drops all lines, and what runs. It is not told.</summary>
    public void Stop()
    {
        items.Clear();
        execution.Clear();
    }

    public void Pause() => pause = true;

    public void Resume() => pause = false;

    /// <summary>Holds the script until <see cref="UnBusy"/> has been called as often.</summary>
    public void Busy() => busyCount++;

    public void UnBusy() => busyCount--;

    /// <summary>Drops the lines before one that consists of this word. Without such a line there is none left.</summary>
    public void Jump(string label)
    {
        while (items.TryPeek(out var item) && item.command != label)
            items.Dequeue();
        if (items.Count == 0)
            Report($"there is no \"{label}\" below.");
    }

    /// <summary>Whether a line below consists of this word.</summary>
    public bool IsJump(string label)
    {
        foreach (var item in items)
        {
            if (item.command == label)
                return true;
        }

        return false;
    }

    protected override void OnFrame()
    {
        current = this;
        if (isHeld || pause)
            return;
        UpdateCommands();
        if (items.Count == 0 || (execution.Count > 0 && !IsChained(nowCommand)))
            return;
        while (OnCommandLine())
        {
            if (isHeld)
                return;
            if (!IsChained(nowCommand))
                break;
        }

        UpdateCommands();
    }

    private static bool IsChained(string command) => command.StartsWith('+');

    /// <summary>A command may end the script, and begin another one, while this goes over them.</summary>
    private void UpdateCommands()
    {
        for (int i = execution.Count - 1; i >= 0; i--)
        {
            if (i >= execution.Count)
                continue;
            var command = execution[i];
            if (!IsRunning(command) && i < execution.Count && execution[i] == command)
                execution.RemoveAt(i);
        }
    }

    /// <summary>One that fails is over, so that nobody waits for it for ever.</summary>
    private bool IsRunning(ICommand command)
    {
        try
        {
            return command.Update();
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
            return false;
        }
    }

    /// <summary>Begins the next line. False when what is chained to it has to wait.</summary>
    private bool OnCommandLine()
    {
        if (!items.TryPeek(out var line))
            return false;
        if (line.command.StartsWith('['))
        {
            items.Dequeue();
            return true;
        }

        if (FindCommand(line.command) is not { } command)
        {
            ReportUnknown(line);
            return false;
        }

        items.Dequeue();
        execution.Add(command);
        begun = line;
        return command.Exec(new Reader(line.param));
    }

    private ICommand? FindCommand(ReadOnlySpan<char> word)
    {
        if (word is ['+', ..])
            word = word[1..];
        foreach (var command in commands)
        {
            if (word.SequenceEqual(command.Name))
                return command;
        }

        return null;
    }

    private void ReportUnknown(Item line)
    {
        if (line == stuck)
            return;
        stuck = line;
        Log.Warning($"{line}: nothing is called \"{line.command}\". The script does not go on.");
    }

    /// <summary>A line of a script.</summary>
    internal sealed record Item(string command, string[] param, string Source, int Line)
    {
        public override string ToString() => $"{Source}({Line})";
    }
}
