using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Loads every asset of the game: finds its bundle, fetches that when it is not stored, opens it with those it needs, and shares
/// what is there already. Everything happens on the main thread, over frames.
/// </summary>
public sealed partial class AssetLoadManager : SceneSingleton<AssetLoadManager>
{
    internal const string logTag = "Load";

    /// <summary>The category of paths that name a bundle which another one needs.</summary>
    internal const string DependencyCategoryName = "D";

    /// <summary>Bundles that are being worked on, each by one load at a time.</summary>
    internal readonly AsciiStringKeyDictionary<bool> loadLock = new(4);

    internal int loadingCount;
    internal int parallelDownloadCount;
    internal int uniqID;

    /// <summary>Whether something is being opened while only one thing may be.</summary>
    internal bool isAsync;

    /// <summary>Why a load has failed.</summary>
    public enum ErrorType
    {
        None = 0,

        /// <summary>No manifest lists the bundle.</summary>
        NotFoundInManifest = 1,
        DownLoad = 2,

        /// <summary>The bundle could not be opened, even when it was fetched anew.</summary>
        LoadBundle = 3,

        /// <summary>The bundle could not be stored, or came damaged.</summary>
        SaveBundle = 4,

        /// <summary>The bundle has no such asset.</summary>
        LoadAsset = 5,

        /// <summary>The program has no such asset.</summary>
        LoadResources = 6,

        /// <summary>A file that came with the application is missing or damaged.</summary>
        LoadLocalAsset = 7,
    }

    /// <summary>The load whose callback is running, or about whose failure the player is asked.</summary>
    public static AssetLoadObject? current { get; internal set; }

    /// <summary>Whether bundles are opened beside the frames.</summary>
    public static bool enableAssetBundleLoadAsync { get; set; } = true;

    /// <summary>Whether assets are taken out of their bundles beside the frames.</summary>
    public static bool enableAssetLoadAsync { get; set; } = true;

    /// <summary>Whether that happens one after the other, which takes less memory.</summary>
    public static bool enableSingleAsync { get; set; } = true;

    public AssetCache cache { get; } = new();

    public AssetLoadInfo loadInfo { get; } = new();

    public bool isLoading => loadingCount > 0;

    /// <summary>Takes a bundle out of what came with the application when the server has the same build.</summary>
    public bool isPriorityInternalBundle { get; set; } = true;

    /// <summary>Seconds without any progress after which a download is given up; below 0 never.</summary>
    public float downloadTimeout { get; set; } = 20f;

    public int parallelDownloadMaxCount { get; set; } = 3;

    /// <summary>Fetches a stored bundle anew when it is damaged.</summary>
    public bool deleteStorageOnLoadBundleError { get; set; } = true;

    /// <summary>Begins a load and gives its handle at once. What is there already completes before this returns.</summary>
    /// <param name="loader">The owner, who holds the handle; without one it is the caller's.</param>
    /// <param name="asset_path">What to load.</param>
    /// <param name="load_flag">How.</param>
    /// <param name="on_complate">The asset is there; the handle is also <see cref="current"/>.</param>
    /// <param name="on_error">There will be no asset.</param>
    /// <param name="instantiated_parent">Where the copy goes.</param>
    /// <param name="instantiated_layer">The copy's layer; -1 leaves that of the asset.</param>
    /// <param name="on_instantiated">The copy is there.</param>
    /// <param name="instantiate_weight">The share of a frame that the copy takes.</param>
    public AssetLoadObject Load<T>(
        AssetLoader? loader,
        in AssetPath asset_path,
        AssetLoadFlag load_flag = 0,
        Action? on_complate = null,
        Action? on_error = null,
        Transform? instantiated_parent = null,
        int instantiated_layer = -1,
        Action? on_instantiated = null,
        float instantiate_weight = -1f)
        where T : EngineObject
    {
        var load = AssetLoadObject.Get();
        // Not "!=": one that has gone lets go of it as well.
        if (!ReferenceEquals(loader, null))
            loader.AddAssetLoadObject(load, false);
        StartRoutine(new AssetLoadRoutine<T>(this, asset_path, load_flag, load, loader)
        {
            OnComplate = on_complate,
            OnError = on_error,
            OnInstantiated = on_instantiated,
            Parent = instantiated_parent,
            Layer = instantiated_layer,
            Weight = instantiate_weight,
        }.Run());
        return load;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SetInternalURL(null);
    }

    protected override void OnFrame()
    {
        // While something loads nothing is let go, or a bundle could close under a load that needs it.
        if (!isLoading)
            cache.Update();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        cache.Dispose();
    }
}
