using System;

namespace Quarn;

/// <summary>What a load does beyond, or short of, loading one asset. Downloads and stored files are always checked.</summary>
[Flags]
public enum AssetLoadFlag
{
    None = 0,

    /// <summary>Copies the asset and waits for the copy.</summary>
    WithInstantiate = 1,

    /// <summary>Takes the asset out of the program instead of a bundle.</summary>
    LoadResources = 2,

    /// <summary>Sees to it that the bundle is stored, and opens nothing.</summary>
    DownloadOnly = 4,

    /// <summary>Opens the bundle only.</summary>
    NoLoadAsset = 8,

    /// <summary>The handle keeps the bundle and its dependencies open.</summary>
    UseBundle = 16,

    /// <summary>Asks the server in a way that no cache between can answer.</summary>
    AddCacheAvoidQuery = 32,

    /// <summary>Loads everything in the bundle as well.</summary>
    LoadAllAssets = 64,

    /// <summary>Fetches the bundle even when it is stored or open.</summary>
    ForceDownload = 128,

    /// <summary>Neither looks into the store nor writes there.</summary>
    NoSave = 256,

    NoDependencies = 512,

    /// <summary>Asks nobody whether to try again; the owner still hears of the failure.</summary>
    IgnoreError = 1024,

    /// <summary>Looks into a new manifest that is not in use yet, when there is one.</summary>
    ReferenceReserve = 8192,

    /// <summary>Goes on while others wait for the answer to a failure.</summary>
    Preferential = 16384,

    /// <summary>Completes a frame later, instead of inside the call, when the asset is there already.</summary>
    FoundCacheWillCompleteInNextFrame = 32768,

    /// <summary>The stored file could not be opened and is fetched once more.</summary>
    LoadBundleRetry = 65536,

    /// <summary>Loads everything in the bundle and no asset by name.</summary>
    Numeric = NoLoadAsset | LoadAllAssets,
}
