namespace Engine;

/// <summary>Scenes by name, built in or out of an open bundle.</summary>
public static partial class Scenes
{
    /// <summary>
    /// Loads a scene at once, in place of all but the kept one or added to them: the old objects say farewell before the new
    /// ones wake. An unknown name is logged, gives null and leaves everything as it is.
    /// </summary>
    public static Scene? Load(string name, bool added = false) =>
        FindStored(name) is { } stored ? Open(stored, new AssetLoad(), added) : null;

    /// <summary>Loads a scene between two frames, out of what is open now.</summary>
    public static Loading<Scene> LoadOverFrames(string name, bool added = false)
    {
        var load = new AssetLoad();
        var stored = FindStored(name);
        if (stored is not null)
            load.BeginReading(stored);
        return new Loading<Scene>(() => load.IsRead, () => stored is null ? null : Open(stored, load, added));
    }

    /// <summary>From now on new objects go into this scene.</summary>
    public static void SetCurrent(Scene scene)
    {
        if (loaded.Contains(scene) && scene != Kept)
            Current = scene;
    }

    private static Scene? Open(StoredAsset stored, AssetLoad load, bool added)
    {
        if (stored.Get(load) is not SceneObject template)
            return null;
        var scene = new Scene(stored.Entry.Name);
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

    private static StoredAsset? FindStored(string name)
    {
        for (int i = Bundle.AllOpen.Count - 1; i >= 0; i--)
        {
            if (Bundle.AllOpen[i].Find(name, typeof(Scene)) is { } found)
                return found;
        }

        if (Resources.FindScene(name) is { } builtIn)
            return builtIn;
        Log.Error($"There is no scene \"{name}\".");
        return null;
    }
}
