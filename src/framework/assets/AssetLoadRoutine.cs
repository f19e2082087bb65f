using System;
using System.Collections;
using Engine;

namespace Quarn;

/// <summary>Brings one asset to its owner, from the cache, a bundle or the program itself.</summary>
internal sealed partial class AssetLoadRoutine<T> : LoadRoutine where T : EngineObject
{
    private readonly AssetLoader? loader;
    private readonly bool hasLoader;
    private AssetLoadObject? load;
    private bool isCountedByLoader;
    private bool hasReported;

    public AssetLoadRoutine(AssetLoadManager manager, in AssetPath path, AssetLoadFlag flags, AssetLoadObject load, AssetLoader? loader)
        : base(manager, path, flags)
    {
        this.load = load;
        this.loader = loader;
        hasLoader = !ReferenceEquals(loader, null);
        isDependency = path.category.Equals(AssetLoadManager.DependencyCategoryName);
    }

    public Action? OnComplate { get; init; }

    public Action? OnError { get; init; }

    public Action? OnInstantiated { get; init; }

    public Transform? Parent { get; init; }

    public int Layer { get; init; }

    public float Weight { get; init; }

    protected override AssetLoadObject? Handle => load;

    protected override bool IsWanted => !hasLoader || loader != null;

    protected override void OnBegun()
    {
        load!.IncRefCount();
        load.isLoading = true;
        isCountedByLoader = hasLoader;
        if (hasLoader)
            loader!.loadingCount++;
    }

    protected override void OnRunBegun()
    {
        isSecondOpening = Has(AssetLoadFlag.LoadBundleRetry);
        flags &= ~AssetLoadFlag.LoadBundleRetry;
        if (loader != null)
            loader.OnLoadStart(uniqID, info!);
    }

    protected override void OnDownloadStart()
    {
        file.GetFileName(out var name);
        if (loader != null)
            loader.OnDownloadStart(uniqID, info!, name);
    }

    protected override void OnDownloading()
    {
        if (loader != null)
            loader.OnDownloading(uniqID, info!);
    }

    protected override void OnLoaded()
    {
        bool hasFailed = error != AssetLoadManager.ErrorType.None;
        if (hasFailed || !Has(AssetLoadFlag.UseBundle))
            load!.ReleaseDependencies();
        if (hasFailed || !(isDependency || Has(AssetLoadFlag.UseBundle)))
            load!.ReleaseBundle();
    }

    protected override IEnumerator Report()
    {
        hasReported = true;
        load!.error = error;
        if (error != AssetLoadManager.ErrorType.None)
        {
            Call(OnError, null);
        }
        else
        {
            Call(OnComplate, load);
            if (Has(AssetLoadFlag.WithInstantiate))
                yield return Copy();
        }

        LeaveLoader();
        if (loader == null)
            yield break;
        loader.OnLoadComplate(uniqID, info!);
        loader.OnLoadComplate(path, load);
    }

    protected override void OnRunEnded()
    {
        if (loader != null)
            loader.OnLoadEnd(uniqID, info!, isRetry);
    }

    protected override void OnEnded()
    {
        LeaveLoader();
        load!.isLoading = false;
        // Something unforeseen has ended the load: its owner must not wait for ever. Without a manager there is no game to tell.
        if (!hasReported && manager != null)
        {
            load.error = AssetLoadManager.ErrorType.LoadAsset;
            Call(OnError, null);
        }

        AssetLoadObject.Release(ref load);
    }

    private void LeaveLoader()
    {
        if (isCountedByLoader)
            loader!.loadingCount--;
        isCountedByLoader = false;
    }

    private IEnumerator Copy()
    {
        var template = load!.asset?.obj;
        EngineObject owner = hasLoader ? loader! : manager;
        InstantiateManager.Request(owner, template, load.OnInstantiateComplate, Parent, Layer, Weight);
        // The request is dropped when something that it needs is destroyed.
        while (load.instantiatedObject == null && InstantiateManager.IsRequested(owner, template))
            yield return null;
        if (load.instantiatedObject != null)
            Call(OnInstantiated, load);
    }

    private void Call(Action? callback, AssetLoadObject? about)
    {
        if (callback is null || !IsWanted)
            return;
        var outer = AssetLoadManager.current;
        AssetLoadManager.current = about;
        try
        {
            callback();
        }
        catch (Exception error)
        {
            Log.Exception(error, hasLoader ? loader : manager);
        }
        finally
        {
            AssetLoadManager.current = outer;
        }
    }
}
