using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Holds loads for an object. What they have brought stays at least as long as this component.</summary>
public class AssetUser : QuarnSceneBase
{
    private readonly List<AssetLoadObject> assetLoadObjects = new();
    private bool isAwakened;

    /// <summary>The one on a scene object, which is added when there is none.</summary>
    public static AssetUser Get(SceneObject go) => go.Get<AssetUser>() is { } found ? found : go.Add<AssetUser>();

    /// <param name="asset_load_obj">The load to hold.</param>
    /// <param name="is_inc_ref_count">Whether this is a further owner; otherwise the caller hands its own share over.</param>
    public void AddAssetLoadObject(AssetLoadObject asset_load_obj, bool is_inc_ref_count)
    {
        if (!isAwakened && AssetLoadManager.isValid)
            AssetLoadManager.instance.cache.AddNonActiveLoader(this);
        if (is_inc_ref_count)
            asset_load_obj.IncRefCount();
        assetLoadObjects.Add(asset_load_obj);
    }

    /// <summary>The load that has brought the asset of this path, or null.</summary>
    public AssetLoadObject? GetAssetLoadObject<T>(in AssetPath asset_path) where T : EngineObject
    {
        if (assetLoadObjects.Count == 0 || !AssetLoadManager.isValid)
            return null;
        if (AssetLoadManager.instance.cache.GetAsset<T>(asset_path) is not { } asset)
            return null;
        foreach (var load in assetLoadObjects)
        {
            if (load.asset == asset && !load.isLoading)
                return load;
        }

        return null;
    }

    /// <summary>Lets go of one load, if it is held here. The caller's reference becomes null.</summary>
    public void ReleaseAssetLoadObject(ref AssetLoadObject? load_obj)
    {
        if (load_obj is not null && assetLoadObjects.Remove(load_obj))
            AssetLoadObject.Release(ref load_obj);
    }

    public void ReleaseAllAssetLoadObjects()
    {
        while (assetLoadObjects.PopBack() is { } load)
            AssetLoadObject.Release(ref load!);
        if (!isAwakened && AssetLoadManager.isValid)
            AssetLoadManager.instance.cache.RemoveNonActiveLoader(this);
    }

    /// <summary>Holds everything that another one holds, too.</summary>
    public void Share(AssetUser? loader)
    {
        if (loader == null || loader == this)
            return;
        foreach (var load in loader.assetLoadObjects)
            AddAssetLoadObject(load, true);
    }

    /// <summary>Takes one load over from another one. The caller's reference becomes null.</summary>
    public void Transfer(AssetUser? loader, ref AssetLoadObject? asset_load_obj)
    {
        if (loader == null || loader == this || asset_load_obj is null)
            return;
        AddAssetLoadObject(asset_load_obj, true);
        loader.ReleaseAssetLoadObject(ref asset_load_obj);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        isAwakened = true;
        if (AssetLoadManager.isValid)
            AssetLoadManager.instance.cache.RemoveNonActiveLoader(this);
    }

    protected override void OnDestroyed()
    {
        if (AssetLoadManager.isValid)
            ReleaseAllAssetLoadObjects();
        // What it is still given is let go like that of one that never woke.
        isAwakened = false;
        base.OnDestroyed();
    }
}
