using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Engine;

/// <summary>
/// An open archive of assets. While it is open it gives the same object each time; opened again, it gives new ones.
/// What cannot be opened or found is null, and the log says why.
/// </summary>
public sealed class Bundle
{
    private static readonly List<Bundle> allOpen = new();

    private readonly Archive archive;
    private readonly StoredAsset[] assets;
    private readonly Dictionary<AssetNeed, StoredAsset> byNeed = new();
    private EngineObject[] kept = [];

    internal Bundle(Archive archive)
    {
        this.archive = archive;
        assets = archive.Index.Assets.Select(entry => new StoredAsset(archive, entry)).ToArray();
        foreach (var asset in assets)
            byNeed[new AssetNeed(asset.Entry.Path, asset.Entry.Type)] = asset;
    }

    /// <summary>All that are open, in the order of their opening.</summary>
    public static IReadOnlyList<Bundle> AllOpen => allOpen;

    /// <summary>The path that all of its assets have in common.</summary>
    public string Name => archive.Index.Name;

    public bool IsOpen { get; private set; } = true;

    /// <summary>Opens the archive that begins at a byte of a file.</summary>
    public static Bundle? Open(string path, long offset = 0) => Open(Read(path, offset));

    /// <summary>Does most of the same on any thread. What it gives does the rest, on that of the game.</summary>
    /// <param name="path">The file.</param>
    /// <param name="offset">The byte.</param>
    /// <param name="reader">Makes an archive of what is none as it lies there.</param>
    public static Func<Bundle?> Prepare(string path, long offset, Func<Stream, Stream>? reader)
    {
        var archive = Read(path, offset, reader);
        return () => Open(archive);
    }

    /// <summary>Opens an archive in memory, which the bundle keeps; what follows its end does no harm.</summary>
    public static Bundle? Open(byte[] archive) => Open(Read(archive));

    /// <summary>Closes every bundle that is open.</summary>
    public static void CloseAll(bool destroyAssets = false)
    {
        while (allOpen.Count > 0)
            allOpen[^1].Close(destroyAssets);
    }

    /// <summary>
    /// Loads an asset and all that it refers to, out of the bundles that are open now. Several assets may share a name;
    /// the first that is a <typeparamref name="T"/> is meant.
    /// </summary>
    public T? Load<T>(string name) where T : EngineObject => Ask(name, typeof(T))?.Get(new AssetLoad()) as T;

    public Loading<T> LoadOverFrames<T>(string name) where T : EngineObject
    {
        var load = new AssetLoad();
        var asset = Ask(name, typeof(T));
        if (asset is not null)
            load.BeginReading(asset);
        return new Loading<T>(() => load.IsRead, () => IsOpen ? asset?.Get(load) as T : null);
    }

    /// <summary>All assets that are a <typeparamref name="T"/>.</summary>
    public T[] LoadAll<T>() where T : EngineObject => GetAll<T>(new AssetLoad());

    public Loading<T[]> LoadAllOverFrames<T>() where T : EngineObject
    {
        var load = new AssetLoad();
        foreach (var asset in assets)
        {
            if (asset.Is(typeof(T)))
                load.BeginReading(asset);
        }

        return new Loading<T[]>(() => load.IsRead, () => IsOpen ? GetAll<T>(load) : null);
    }

    /// <summary>
    /// Holds all of its assets itself and lets go of the archive, which is in memory or keeps a file open. For those that are in use as
    /// long as it is open.
    /// </summary>
    public void KeepAssets()
    {
        if (!IsOpen || kept.Length > 0)
            return;
        kept = LoadAll<EngineObject>();
        archive.Dispose();
    }

    /// <summary>Keeps or destroys the assets that were taken from it. Loads under way end with nothing.</summary>
    public void Close(bool destroyAssets = false)
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        allOpen.Remove(this);
        archive.Dispose();
        kept = [];
        if (!destroyAssets)
            return;
        foreach (var asset in assets)
            EngineObject.Destroy(asset.Made);
    }

    /// <summary>The asset that others refer to, out of the bundle that was opened last.</summary>
    internal static StoredAsset? FindOpen(AssetNeed need)
    {
        for (int i = allOpen.Count - 1; i >= 0; i--)
        {
            if (allOpen[i].byNeed.TryGetValue(need, out var asset))
                return asset;
        }

        return Resources.Find(need);
    }

    /// <summary>Opens a bundle that is not one among the others: nobody closes it but who opened it.</summary>
    internal static Bundle? OpenApart(string path) => Read(path, 0) is { } archive ? new Bundle(archive) : null;

    internal StoredAsset? Find(AssetNeed need) => byNeed.GetValueOrDefault(need);

    /// <summary>The first asset of this name and type, or null.</summary>
    internal StoredAsset? Find(string name, Type type) => Array.Find(assets, asset => asset.Entry.Name == name && asset.Is(type));

    private static Bundle? Open(Archive? archive)
    {
        if (archive is null)
            return null;
        var bundle = new Bundle(archive);
        allOpen.Add(bundle);
        return bundle;
    }

    private static Archive? Read(string path, long offset, Func<Stream, Stream>? reader = null)
    {
        try
        {
            var file = new TailStream(File.OpenRead(path), offset);
            return new Archive(reader is null ? file : reader(file));
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The bundle {path} cannot be opened: {error.Message}");
            return null;
        }
    }

    private static Archive? Read(byte[] archive)
    {
        try
        {
            return new Archive(new MemoryStream(archive, false));
        }
        catch (InvalidDataException error)
        {
            Log.Warning($"A bundle in memory cannot be opened: {error.Message}");
            return null;
        }
    }

    /// <summary>The first asset of this name and type. When there is none, a warning says so.</summary>
    private StoredAsset? Ask(string name, Type type)
    {
        if (!IsOpen)
            Log.Warning($"{Name} is closed and cannot give {name}.");
        else if (Find(name, type) is { } found)
            return found;
        else
            Log.Warning($"{Name} holds no {type.Name} named {name}.");
        return null;
    }

    private T[] GetAll<T>(AssetLoad load) where T : EngineObject
    {
        var all = new List<T>();
        foreach (var asset in assets)
        {
            if (asset.Is(typeof(T)) && asset.Get(load) is T made)
                all.Add(made);
        }

        return all.ToArray();
    }
}
