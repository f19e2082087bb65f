using System;
using System.Collections;
using Engine;

namespace Quarn;

internal sealed partial class AssetLoadRoutine<T>
{
    /// <summary>A path may name only a bundle.</summary>
    private bool IsAssetWanted =>
        !isDependency && !path.assetName.isEmpty && (flags & AssetLoadFlag.Numeric) != AssetLoadFlag.NoLoadAsset;

    protected override IEnumerator Load()
    {
        if (Has(AssetLoadFlag.LoadResources))
            yield return LoadBuiltIn();
        else if (!TakeLoadedAsset())
            yield return LoadFromBundle();
        else if (Has(AssetLoadFlag.FoundCacheWillCompleteInNextFrame))
            yield return null;
        while (load!.asset?.obj is { } asset && !asset.Restore())
            yield return null;
    }

    private bool TakeLoadedAsset()
    {
        if (!IsAssetWanted || Has(AssetLoadFlag.DownloadOnly | AssetLoadFlag.ForceDownload))
            return false;
        load!.asset = manager.cache.TakeAsset<T>(path, Has(AssetLoadFlag.LoadAllAssets));
        return load.asset is not null;
    }

    private IEnumerator LoadBuiltIn()
    {
        manager.errorCount++;
        try
        {
            var loading = Resources.LoadOverFrames<T>(path.ToString().Replace("/", "__", StringComparison.Ordinal));
            info!.request = loading;
            yield return loading;
            if (loading.Result == null)
            {
                Fail(AssetLoadManager.ErrorType.LoadResources);
                yield break;
            }

            load!.asset = AssetObject.Get();
            load.asset.obj = loading.Result;
        }
        finally
        {
            manager.errorCount--;
        }
    }

    private IEnumerator LoadAsset(BundleObject from)
    {
        var bundle = from.assetBundle!;
        T? obj = null;
        EngineObject[]? objs = null;
        if (!Has(AssetLoadFlag.NoLoadAsset))
        {
            string name = path.assetName.ToString();
            yield return Take(() => bundle.Load<T>(name), () => bundle.LoadOverFrames<T>(name), found => obj = found);
        }

        if (Has(AssetLoadFlag.LoadAllAssets))
            yield return Take(bundle.LoadAll<EngineObject>, bundle.LoadAllOverFrames<EngineObject>, found => objs = found);
        if (Has(AssetLoadFlag.NoLoadAsset))
            obj = Array.Find(objs ?? [], static other => other is T) as T;

        if (obj == null)
            Fail(AssetLoadManager.ErrorType.LoadAsset);
        else
            load!.asset = manager.cache.AddAsset(path, obj, objs, from, file.size > 0 ? file.size : from.size);
    }

    /// <summary>Takes something out of the bundle, at once or over frames.</summary>
    private IEnumerator Take<R>(Func<R?> atOnce, Func<Loading<R>> overFrames, Action<R?> take) where R : class
    {
        if (!AssetLoadManager.enableAssetLoadAsync)
        {
            take(atOnce());
            yield break;
        }

        Loading<R>? loading = null;
        yield return WaitFor(true, () => info!.request = loading = overFrames());
        take(loading!.Result);
    }
}
