using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// An open archive of assets. While it is open it gives the same object each time; opened again, it gives new ones.
/// What cannot be opened or found is null, and the log says why.
/// </summary>
public sealed class Bundle
{
    private Bundle()
    {
    }

    /// <summary>All that are open, in the order of their opening.</summary>
    public static IReadOnlyList<Bundle> AllOpen => throw new NotImplementedException();

    /// <summary>The path that all of its assets have in common.</summary>
    public string Name => throw new NotImplementedException();

    /// <summary>Bytes that the archive takes.</summary>
    public long Size => throw new NotImplementedException();

    /// <summary>The names of its assets and scenes, in the order in which <see cref="LoadAll"/> gives them.</summary>
    public IReadOnlyList<string> AssetNames => throw new NotImplementedException();

    /// <summary>Opens the archive that begins at a byte of a file.</summary>
    public static Bundle? Open(string path, long offset = 0) => throw new NotImplementedException();

    /// <summary>Opens an archive in memory, which the bundle keeps; what follows its end does no harm.</summary>
    public static Bundle? Open(byte[] archive) => throw new NotImplementedException();

    public static Loading<Bundle> OpenOverFrames(string path, long offset = 0) => throw new NotImplementedException();

    public static Loading<Bundle> OpenOverFrames(byte[] archive) => throw new NotImplementedException();

    /// <summary>Closes every bundle that is open.</summary>
    public static void CloseAll(bool destroyAssets = false) => throw new NotImplementedException();

    /// <summary>
    /// Loads an asset and all that it refers to, out of the bundles that are open now. Several assets may share a name;
    /// the first that is a <typeparamref name="T"/> is meant.
    /// </summary>
    public T? Load<T>(string name) where T : EngineObject => throw new NotImplementedException();

    public Loading<T> LoadOverFrames<T>(string name) where T : EngineObject => throw new NotImplementedException();

    /// <summary>All assets that are a <typeparamref name="T"/>.</summary>
    public T[] LoadAll<T>() where T : EngineObject => throw new NotImplementedException();

    public Loading<T[]> LoadAllOverFrames<T>() where T : EngineObject => throw new NotImplementedException();

    /// <summary>Keeps or destroys the assets that were taken from it. Loads under way end with nothing.</summary>
    public void Close(bool destroyAssets = false) => throw new NotImplementedException();
}
