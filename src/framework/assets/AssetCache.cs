using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Every open bundle and loaded asset, shared by all who use them. What nobody uses stays until the cache is too full;
/// then what was used longest ago goes first, one a frame, and never while something loads.
/// </summary>
public sealed class AssetCache
{
    private const int SpareCapacity = 16;

    private readonly AsciiStringKeyDictionary<BundleObject> bundles = new();

    /// <summary>One path may have several, of different types.</summary>
    private readonly Dictionary<AssetPath, AssetObject> assets = new();

    private readonly List<AssetUser> nonActiveLoaderList = new();
    private int touchID;

    /// <summary>A requested clear also releases whatever else nothing refers to any more.</summary>
    public static bool enableClearCacheWithUnloadUnusedAssets { get; set; }

    /// <summary>In bytes; 0 is no limit, as with the others.</summary>
    public long cacheLimitSize { get; set; } = 250 << 20;

    public int bundleCacheLimitCount { get; set; } = 200;

    public int assetCacheLimitCount { get; set; } = 300;

    /// <summary>Bytes held, by the sizes of the bundles' files.</summary>
    public long cachedSize { get; private set; }

    /// <summary>Stays set until the clear has been done.</summary>
    public bool isRequestingClearCache { get; private set; }

    public int bundleCount => bundles.list.Count;

    public int assetCount => assets.list.Count;

    /// <summary>Takes in a bundle that has been opened, in place of an older one. The caller owns a share of the record.</summary>
    public BundleObject AddBundle(in AsciiString name, bool is_dependency, Bundle asset_bundle, int size)
    {
        ForceReleaceBundleObject(name);
        var bundle = BundleObject.Get();
        bundle.cache = this;
        bundle.assetBundle = asset_bundle;
        bundle.size = size;
        bundle.touchID = ++touchID;
        if (is_dependency)
            bundle.SetDependency();
        CountSize(size);
        bundle.IncRefCount();
        bundles.list.Capacity = bundleCacheLimitCount + SpareCapacity;
        bundles.Add(name, bundle);
        return bundle;
    }

    /// <summary>The open bundle of this name, of which the caller then owns a share, or null.</summary>
    public BundleObject? GetBundle(in AsciiString name, bool is_dependency = false)
    {
        if (!bundles.TryGetValue(name, out var bundle))
            return null;
        bundle.IncRefCount();
        bundle.touchID = ++touchID;
        if (is_dependency)
            bundle.SetDependency();
        return bundle;
    }

    /// <summary>Takes in an asset that has been loaded, in place of an older one. The caller owns a share of the record.</summary>
    /// <param name="asset_path">By which it is asked for.</param>
    /// <param name="obj">The asset.</param>
    /// <param name="objs">Everything in its bundle, when that was loaded too.</param>
    /// <param name="bundle_obj">Where it comes from.</param>
    /// <param name="size">In bytes.</param>
    public AssetObject AddAsset<T>(in AssetPath asset_path, T obj, EngineObject[]? objs, BundleObject bundle_obj, int size)
        where T : EngineObject
    {
        var known = GetAsset<T>(asset_path);
        if (known?.obj == obj)
        {
            // The same asset, now with all that is around it.
            known!.objs = objs;
            known.Register();
            known.IncRefCount();
            return known;
        }

        if (known is not null)
            ForceReleaceAssetObject(known);
        var asset = AssetObject.Get();
        asset.cache = this;
        asset.obj = obj;
        asset.objs = objs;
        asset.size = size;
        asset.touchID = ++touchID;
        CountSize(size);
        bundle_obj.AddAsset(asset);
        asset.Register();
        asset.IncRefCount();
        assets.list.Capacity = assetCacheLimitCount + SpareCapacity;
        assets.AddMulti(asset_path, asset);
        return asset;
    }

    /// <summary>The loaded asset of this path and type, or null. Who keeps it takes a share of it.</summary>
    public AssetObject? GetAsset<T>(in AssetPath asset_path) where T : EngineObject
    {
        if (!assets.GetMultiIndexes(asset_path, out int start, out int end))
            return null;
        for (int i = start; i <= end; i++)
        {
            ref var entry = ref assets.list.datas[i];
            if (entry.value.obj == null || entry.value.obj is not T || !entry.key.Equals(in asset_path))
                continue;
            entry.value.touchID = ++touchID;
            return entry.value;
        }

        return null;
    }

    /// <summary>Lets go of everything that nobody uses, in the next frame in which nothing loads.</summary>
    public void RequestClearCache() => isRequestingClearCache = true;

    /// <summary>Forgets an asset; those who use it keep it.</summary>
    public void ForceReleaceAssetObject(AssetObject obj)
    {
        for (int i = 0; i < assets.list.Count; i++)
        {
            if (!ReferenceEquals(assets.list.datas[i].value, obj))
                continue;
            Remove(assets.list, i);
            return;
        }
    }

    /// <summary>Forgets a bundle; those who use it keep it open.</summary>
    public void ForceReleaceBundleObject(in AsciiString name)
    {
        if (bundles.GetKeyIndex(name) is >= 0 and var found)
            Remove(bundles.list, found);
    }

    /// <summary>The work of one frame in which nothing loads.</summary>
    public void Update()
    {
        ReleaseForThoseWhoNeverWoke();
        if (isRequestingClearCache)
            Clear();
        else if (Time.Frame % 2 != 0 && IsFull(assets.list.Count, assetCacheLimitCount))
            RemoveOldest(assets.list, static asset => asset.touchID);
        else if (Time.Frame % 2 == 0 && IsFull(bundles.list.Count, bundleCacheLimitCount))
            RemoveOldest(bundles.list, static bundle => bundle.touchID);
    }

    /// <summary>Closes every bundle and takes every table out of reach. What was loaded stays with those who use it.</summary>
    public void Dispose()
    {
        for (int i = bundles.list.Count - 1; i >= 0; i--)
            bundles.list.datas[i].value.assetBundle?.Close();
        bundles.Clear();
        for (int i = assets.list.Count - 1; i >= 0; i--)
            assets.list.datas[i].value.Unregister();
        assets.Clear();
    }

    /// <summary>The loaded asset of this path and type, of which the caller then owns a share, or null.</summary>
    /// <param name="asset_path">By which it was loaded.</param>
    /// <param name="with_all">Only if everything in its bundle was loaded with it.</param>
    internal AssetObject? TakeAsset<T>(in AssetPath asset_path, bool with_all) where T : EngineObject
    {
        var asset = GetAsset<T>(asset_path);
        if (asset is null || (with_all && asset.objs is null))
            return null;
        asset.IncRefCount();
        return asset;
    }

    /// <summary>
    /// Remembers a user whose component has not woken: should it be destroyed like that, no hook of its own would let go of its loads.
    /// </summary>
    internal void AddNonActiveLoader(AssetUser user)
    {
        if (nonActiveLoaderList.IndexOf(user) < 0)
            nonActiveLoaderList.Add(user);
    }

    internal void RemoveNonActiveLoader(AssetUser user) => nonActiveLoaderList.Remove(user);

    internal void CountSize(int change) => cachedSize += change;

    private void ReleaseForThoseWhoNeverWoke()
    {
        for (int i = nonActiveLoaderList.Count - 1; i >= 0; i--)
        {
            if (nonActiveLoaderList.datas[i] is var user && user == null)
                user!.ReleaseAllAssetLoadObjects();
        }
    }

    /// <summary>Bundles go first, since they hold on to their assets.</summary>
    private void Clear()
    {
        isRequestingClearCache = false;
        RemoveUnused(bundles.list);
        RemoveUnused(assets.list);
        if (enableClearCacheWithUnloadUnusedAssets)
            Resources.ReleaseUnused();
    }

    private bool IsFull(int count, int limit) => (cacheLimitSize > 0 && cachedSize > cacheLimitSize) || (limit > 0 && count > limit);

    private static void RemoveUnused<K, V>(List<Dictionary<K, V>.KeyValuePair> entries)
        where V : RefCountPoolableObject<V>, new()
    {
        for (int i = entries.Count - 1; i >= 0; i--)
        {
            if (entries.datas[i].value.GetRefCount() == 1)
                Remove(entries, i);
        }
    }

    private static void RemoveOldest<K, V>(List<Dictionary<K, V>.KeyValuePair> entries, Func<V, int> touched)
        where V : RefCountPoolableObject<V>, new()
    {
        int oldest = -1;
        for (int i = 0; i < entries.Count; i++)
        {
            var value = entries.datas[i].value;
            if (value.GetRefCount() == 1 && (oldest < 0 || touched(value) < touched(entries.datas[oldest].value)))
                oldest = i;
        }

        if (oldest >= 0)
            Remove(entries, oldest);
    }

    private static void Remove<K, V>(List<Dictionary<K, V>.KeyValuePair> entries, int index)
        where V : RefCountPoolableObject<V>, new()
    {
        var value = entries.datas[index].value;
        entries.RemoveAt(index);
        PoolableObject<V>.Release(ref value!);
    }
}
