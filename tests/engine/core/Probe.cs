/*
 * A component that turns hooks into words, so that a test can compare their order as one string.
 * Each override passes its word to Note, which writes it to the static log and then runs the
 * reaction set for that hook, if any. The log is shared by all probes and lives on between tests,
 * so a test has to empty it with Take before it begins.
 */
using System;
using System.Collections.Generic;

namespace Engine.Tests.Core;

/// <summary>Writes down every hook it gets as "name.hook", and does what a test wants it to do there.</summary>
public class Probe : Component
{
    internal static readonly List<string> Log = new();

    [NotAuthored]
    public Dictionary<string, Action<Probe>> Reactions = new();

    public bool Quiet;

    /// <summary>What was written since the last call.</summary>
    internal static string Take()
    {
        string all = string.Join(" ", Log);
        Log.Clear();
        return all;
    }

    /// <summary>
    /// A hook name needs a reaction with it. Both are set before the probe is added, because adding
    /// to an active object runs the creation and enabling hooks at once.
    /// </summary>
    internal static Probe Make(string name, Transform? parent = null, string? hook = null, Action<Probe>? reaction = null)
    {
        var made = new SceneObject(name, parent);
        var probe = new Probe();
        if (hook is not null)
            probe.Reactions[hook] = reaction!;
        made.Add(probe);
        return probe;
    }

    protected internal override void OnCreated() => Note("created");

    protected internal override void OnEnabled() => Note("enabled");

    protected internal override void OnDisabled() => Note("disabled");

    protected internal override void OnStarted() => Note("started");

    protected internal override void OnFixedFrame() => Note("fixed");

    protected internal override void OnFrame() => Note("frame");

    protected internal override void OnLateFrame() => Note("late");

    protected internal override void OnDestroyed() => Note("destroyed");

    protected internal override void OnParentChanged() => Note("moved");

    protected internal override void OnPaused(bool paused) => Note(paused ? "paused" : "resumed");

    protected internal override void OnQuit() => Note("quit");

    private void Note(string hook)
    {
        // Quiet hides just these three; "started" is still written.
        bool isFrame = hook is "fixed" or "frame" or "late";
        if (!Quiet || !isFrame)
            Log.Add($"{Name}.{hook}");
        // Taken out before it runs, so each reaction happens once, even if it brings the same hook
        // again. It runs on quiet probes too.
        if (Reactions.Remove(hook, out var reaction))
            reaction(this);
    }
}
