using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>An open bundle in the <see cref="AssetCache"/>. It closes when the last who uses it lets go.</summary>
public sealed class BundleObject : RefCountPoolableObject<BundleObject>
{
    internal AssetCache? cache;
    internal AssetObject.Opening opening = new();

    private readonly List<AssetObject> assets = new();

    public Bundle? assetBundle { get; internal set; }

    /// <summary>Of its file, in bytes.</summary>
    public int size { get; internal set; }

    /// <summary>Grows with every use in the cache.</summary>
    public int touchID { get; internal set; }

    /// <summary>Assets of other bundles refer to what is in it.</summary>
    public bool isDependency { get; private set; }

    /// <summary>From now on nothing that was loaded from it is destroyed.</summary>
    public void SetDependency()
    {
        isDependency = true;
        foreach (var asset in assets)
            asset.noDestroy = true;
    }

    public void AddAsset(AssetObject asset_obj)
    {
        asset_obj.IncRefCount();
        asset_obj.opening = opening;
        opening.AssetCount++;
        asset_obj.noDestroy |= isDependency;
        assets.Add(asset_obj);
    }

    public override void OnPool()
    {
        for (int i = 0; i < assets.Count; i++)
            AssetObject.Release(ref assets.datas[i]!);
        assets.Clear();
        assetBundle?.Close();
        cache?.CountSize(-size);
        cache = null;
        assetBundle = null;
        opening = new AssetObject.Opening();
        size = 0;
        touchID = 0;
        isDependency = false;
    }
}
