using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// What an owner gets for a load at once, and where it later finds the asset. It belongs to the <see cref="AssetUser"/> that holds it;
/// others who keep it longer take a share of their own.
/// </summary>
public sealed class AssetLoadObject : RefCountPoolableObject<AssetLoadObject>
{
    private BundleObject? _bundle;
    private AssetObject? _asset;

    /// <summary>The open bundle, while the load needs it or when it was asked to keep it.</summary>
    public BundleObject? bundle
    {
        get => _bundle;
        internal set => _bundle = value;
    }

    public AssetObject? asset
    {
        get => _asset;
        internal set => _asset = value;
    }

    /// <summary>The bundles that this one refers to, as long as it is kept.</summary>
    public List<AssetLoadObject> dependencies { get; } = new();

    /// <summary>The copy that the load has made of its asset.</summary>
    public SceneObject? instantiatedObject { get; private set; }

    public bool isLoading { get; internal set; }

    /// <summary>Why the load ended without success.</summary>
    public AssetLoadManager.ErrorType error { get; internal set; }

    /// <summary>The copy when there is one, or else the asset; null when it is not there or no <typeparamref name="T"/>.</summary>
    public T? GetAsset<T>() where T : class
    {
        if (asset is null)
            return null;
        return (instantiatedObject != null ? instantiatedObject : asset.obj) as T;
    }

    /// <summary>Looks by name among everything that was loaded with the asset.</summary>
    public T? FindAsset<T>(string name) where T : EngineObject
    {
        foreach (var other in asset?.objs ?? [])
        {
            if (other is T found && found.Name == name)
                return found;
        }

        return null;
    }

    /// <summary>The texture that says how opaque a picture is, when the whole bundle was loaded.</summary>
    public Texture? FindAlphaTexture()
    {
        foreach (var other in asset?.objs ?? [])
        {
            if (other is Texture texture && texture.Name.EndsWith_Fast("__a"))
                return texture;
        }

        return null;
    }

    public override void OnPool()
    {
        ReleaseDependencies();
        ReleaseBundle();
        AssetObject.Release(ref _asset);
        instantiatedObject = null;
        isLoading = false;
        error = AssetLoadManager.ErrorType.None;
    }

    internal void OnInstantiateComplate() => instantiatedObject = InstantiateManager.current!.instantiatedSceneObject;

    internal void ReleaseBundle() => BundleObject.Release(ref _bundle);

    internal void ReleaseDependencies()
    {
        for (int i = 0; i < dependencies.Count; i++)
            Release(ref dependencies.datas[i]!);
        dependencies.Clear();
    }
}
