using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Scenes by name, built in or out of an open bundle.</summary>
public static partial class Scenes
{
    private static readonly List<(Loading<Scene> Load, string Name, SceneObject Template, bool Added)> waiting = new();

    /// <summary>
    /// Loads a scene at once, in place of all but the kept one or added to them: the old objects say farewell before the new
    /// ones wake. An unknown name is logged, gives null and leaves everything as it is.
    /// </summary>
    public static Scene? Load(string name, bool added = false) =>
        FindTemplateOrLog(name) is { } template ? Open(name, template, added) : null;

    /// <summary>Loads a scene at the beginning of the next frame, out of what is open now.</summary>
    public static Loading<Scene> LoadOverFrames(string name, bool added = false)
    {
        var load = new Loading<Scene>();
        if (FindTemplateOrLog(name) is { } template)
            waiting.Add((load, name, template, added));
        else
            load.End(null);
        return load;
    }

    /// <summary>The loaded scene of this name, or null.</summary>
    public static Scene? Find(string name) => loaded.Find(scene => scene.Name == name);

    /// <summary>From now on new objects go into this scene.</summary>
    public static void SetCurrent(Scene scene)
    {
        if (loaded.Contains(scene) && scene != Kept)
            Current = scene;
    }

    /// <summary>Drops a scene that was added, with everything in it.</summary>
    public static void Unload(Scene scene)
    {
        if (scene == Current || scene == Kept || !loaded.Remove(scene))
            return;
        scene.DestroyAllNow();
    }

    internal static void RunLoads()
    {
        if (waiting.Count == 0)
            return;
        var due = waiting.ToArray();
        waiting.Clear();
        foreach (var (load, name, template, added) in due)
            load.End(Open(name, template, added));
    }

    private static Scene Open(string name, SceneObject template, bool added)
    {
        var scene = new Scene(name);
        if (!added)
        {
            foreach (var old in loaded.ToArray())
            {
                if (old != Kept)
                    old.DestroyAllNow();
            }

            loaded.RemoveAll(static old => old != Kept);
            Current = scene;
        }

        loaded.Add(scene);
        Copier.CopyInto(scene, template);
        if (!added)
            CallHook(Hook.SceneLoaded);
        return scene;
    }

    private static SceneObject? FindTemplateOrLog(string name)
    {
        var template = FindTemplate(name);
        if (template == null)
            Log.Error($"There is no scene \"{name}\".");
        return template;
    }
}
