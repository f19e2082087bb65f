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

    /// <summary>The first component of this kind in the loaded scenes, in hierarchy order.</summary>
    public static T? FindFirst<T>(bool includeInactive = false) where T : class
    {
        foreach (var scene in loaded)
        {
            for (int i = 0; i < scene.RootCount; i++)
            {
                if (scene.GetRoot(i).GetInChildren<T>(includeInactive) is { } found)
                    return found;
            }
        }

        return null;
    }

    public static void FindAll<T>(List<T> into, bool includeInactive = false) where T : class
    {
        foreach (var scene in loaded)
        {
            for (int i = 0; i < scene.RootCount; i++)
                scene.GetRoot(i).GetAllInChildren(into, includeInactive);
        }
    }

    internal static void CallHook(Hook hook, bool value = false)
    {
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
