using System.Collections;
using Engine;

namespace Quarn;

internal sealed partial class AssetLoadRoutine<T>
{
    private const AssetLoadFlag DependencyFlags =
        AssetLoadFlag.Preferential | AssetLoadFlag.ReferenceReserve | AssetLoadFlag.NoLoadAsset | AssetLoadFlag.DownloadOnly;

    private readonly bool isDependency;
    private AssetLoadManager.ManifestID manifestID = AssetLoadManager.ManifestID.None;
    private AsciiString bundleName;
    private AssetBundleData.File file;

    /// <summary>The stored file could not be opened and has been fetched anew.</summary>
    private bool isSecondOpening;

    private IEnumerator LoadFromBundle()
    {
        manifestID = manager.GetAssetBundleName(
            path, Has(AssetLoadFlag.ReferenceReserve), manager.isPriorityInternalBundle, out bundleName, out file);
        if (manifestID == AssetLoadManager.ManifestID.None)
        {
            Fail(AssetLoadManager.ErrorType.NotFoundInManifest);
            if (manager.IsExpectedToBeMissing(path))
                flags |= AssetLoadFlag.IgnoreError;
            yield break;
        }

        // Two bundles may need each other: whoever waits for one must not hold the lock of the other.
        if (!isDependency && !Has(AssetLoadFlag.NoDependencies))
            yield return OpenDependencies();
        info!.isDependenciesLoadEnd = true;
        if (error != AssetLoadManager.ErrorType.None)
        {
            isRetry = GiveUpBundle();
            yield break;
        }

        while (manager.loadLock.ContainsKey(bundleName))
            yield return null;
        // Whoever had the lock may have loaded this very asset.
        if (TakeLoadedAsset())
            yield break;
        manager.loadLock.Add(bundleName, true);
        try
        {
            yield return OpenBundle();
            if (load!.bundle is { } bundle && IsAssetWanted)
                yield return LoadAsset(bundle);
            // Here nobody else can take the bundle out of the cache before it has gone from there.
            if (error != AssetLoadManager.ErrorType.None && !isRetry)
                isRetry = GiveUpBundle();
        }
        finally
        {
            manager.loadLock.Remove(bundleName);
        }
    }

    /// <summary>Whether what came with the application may help in place of a download, or a download in place of that.</summary>
    private bool GiveUpBundle()
    {
        if (manifestID == AssetLoadManager.ManifestID.None)
            return false;
        // A whole bundle that only lacks this asset goes on giving its others, unless the game cannot do without this one.
        if (error == AssetLoadManager.ErrorType.LoadAsset && (Has(AssetLoadFlag.IgnoreError) || !manager.CheckInternalData(bundleName)))
            return false;
        return manager.GiveUp(bundleName, manifestID);
    }

    private IEnumerator OpenDependencies()
    {
        for (int i = 0; i < file.dependencyCount; i++)
        {
            var needed = new AssetPath { category = new AsciiString(AssetLoadManager.DependencyCategoryName) };
            file.GetDependency(i).GetAssetBundleName(out needed.bundle);
            load!.dependencies.Add(manager.Load<EngineObject>(null, needed, flags & DependencyFlags));
        }

        for (int i = 0; i < load!.dependencies.Count; i++)
        {
            var dependency = load.dependencies.datas[i];
            while (dependency.isLoading && dependency.bundle is null)
                yield return null;
            if (dependency.error == AssetLoadManager.ErrorType.None)
                continue;
            // Whoever was to be asked has been asked for the dependency.
            Fail(dependency.error);
            flags |= AssetLoadFlag.IgnoreError;
        }
    }

    private IEnumerator OpenBundle()
    {
        if (!Has(AssetLoadFlag.DownloadOnly | AssetLoadFlag.ForceDownload))
            load!.bundle = manager.cache.GetBundle(bundleName, isDependency);
        if (load!.bundle is not null)
            yield break;

        file.GetFileName(out var name);
        string url = manager.GetDownloadURL(manifestID, name, Has(AssetLoadFlag.AddCacheAvoidQuery));
        var source = new BundleFile(name, AssetPath.GetEncrypt(bundleName), file, AssetLoadManager.IsShipped(url) ? url : null)
        {
            KeepsOlderBuilds = manifestID == AssetLoadManager.ManifestID.Reserve,
        };
        bool isKept = !Has(AssetLoadFlag.NoSave);
        bool isAnew = AssetLoadManager.hasServer() && (!isKept || Has(AssetLoadFlag.ForceDownload));
        bool isOnDisk = source.IsShipped || (!isAnew && source.IsStored);
        if (!isOnDisk)
            yield return Download(url, bytes => source.Take(bytes, isKept));
        if (error == AssetLoadManager.ErrorType.None && !Has(AssetLoadFlag.DownloadOnly))
            yield return Open(source, isOnDisk);
    }

    private IEnumerator Open(BundleFile source, bool isOnDisk)
    {
        bool isWhole = true;
        manager.errorCount++;
        try
        {
            if (isOnDisk)
            {
                bool isAsync = AssetLoadManager.enableAssetBundleLoadAsync;
                SideWork<bool>? reading = null;
                yield return WaitFor(isAsync, () => AssetLoadManager.AddOpening(reading = new SideWork<bool>(source.Read, isAsync)));
                isWhole = reading!.Result;
            }

            if (isWhole && source.Open() is { } bundle)
            {
                load!.bundle = manager.cache.AddBundle(bundleName, isDependency, bundle, file.size);
                yield break;
            }
        }
        finally
        {
            manager.errorCount--;
        }

        Fail(source.IsShipped ? AssetLoadManager.ErrorType.LoadLocalAsset : AssetLoadManager.ErrorType.LoadBundle);
        isRetry = manager.deleteStorageOnLoadBundleError && !isSecondOpening && !source.IsShipped && AssetLoadManager.hasServer();
        if (!isRetry)
            yield break;
        source.Delete();
        flags |= AssetLoadFlag.LoadBundleRetry;
    }
}
