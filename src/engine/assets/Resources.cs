/*
 * Serves assets from one bundle that is opened on first need and kept here until Reset. That
 * bundle stays out of the list of open ones, so Bundle.CloseAll passes it by. Bundle.FindOpen
 * turns to it only when no open bundle has the asset.
 */
using System;
using System.IO;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Assets that are built into the program, by their path.</summary>
public static class Resources
{
    /// <summary>Lies in the folder of shipped content.</summary>
    public const string FileName = "resources";

    private static Bundle? bundle;

    private static Bundle? Source
    {
        get
        {
            string path = Path.Combine(Folders.Content, FileName);
            if (bundle is null && File.Exists(path))
                bundle = Bundle.OpenApart(path);
            return bundle;
        }
    }

    public static T? Load<T>(string path) where T : EngineObject
    {
        if (Source is { } source)
            return source.Load<T>(path);
        Log.Warning($"There are no built-in assets, and so no {path}.");
        return null;
    }

    /// <summary>
    /// Without a bundle the load counts as read at once, and its end leaves the warning to Load.
    /// </summary>
    public static Loading<T> LoadOverFrames<T>(string path) where T : EngineObject =>
        Source is { } source ? source.LoadOverFrames<T>(path) : new Loading<T>(static () => true, () => Load<T>(path));

    /// <summary>Lets go of every asset that nothing refers to any more.</summary>
    public static Operation ReleaseUnused()
    {
        var collecting = Task.Run(static () =>
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            NativeHeap.GiveBackHoles();
        });
        // IsCompleted also holds for a task that failed, so the wait ends either way; Result stays
        // null.
        return new Loading<object>(() => collecting.IsCompleted, static () => null);
    }

    /// <summary>
    /// Compares the Path of an entry, whereas Load compares its Name.
    /// </summary>
    internal static StoredAsset? Find(AssetNeed need) => Source?.Find(need);

    internal static StoredAsset? FindScene(string name) => Source?.Find(name, typeof(Scene));

    internal static void Reset()
    {
        bundle?.Close();
        bundle = null;
    }
}
