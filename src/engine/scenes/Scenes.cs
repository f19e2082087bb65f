/*
 * Holds the list of loaded scenes, passes hooks on to them and, through Reset, starts over with
 * two empty ones, Kept and Current. The static constructor calls Reset, so both are set before
 * first use.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>The loaded scenes. New objects go into the current one.</summary>
public static partial class Scenes
{
    private static readonly List<Scene> loaded = new();

    static Scenes() => Reset();

    public static Scene Current { get; private set; } = null!;

    /// <summary>Holds what survives when scenes are replaced.</summary>
    public static Scene Kept { get; private set; } = null!;

    public static IReadOnlyList<Scene> Loaded => loaded;

    internal static void CallHook(Hook hook, bool value = false)
    {
        // Goes through a copy, because a hook may load a scene and so change the list.
        foreach (var scene in loaded.ToArray())
            scene.CallHook(hook, value);
    }

    internal static void Reset()
    {
        foreach (var scene in loaded)
            scene.DestroyAllNow();
        Graveyard.BuryAll();
        loaded.Clear();
        Kept = new Scene("Kept");
        Current = new Scene("Start");
        loaded.Add(Kept);
        loaded.Add(Current);
    }
}
