using System;
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Quarn;

/// <summary>
/// Through which an object loads its assets, and which holds them for it. When it is destroyed they may go; copies that were made
/// of them stay.
/// </summary>
public partial class AssetLoader : AssetUser
{
    internal int loadingCount;

    public bool isLoading => loadingCount > 0;

    /// <summary>
    /// A component's own loader, added beside it at its first use:
    /// <c>private AssetLoader loader => AssetLoader.For(this, ref field);</c>
    /// </summary>
    public static AssetLoader For(Component owner, [NotNull] ref AssetLoader? loader)
    {
        // Not "==": after a destroyed one comes no other, because the object that had it is gone too.
        if (ReferenceEquals(loader, null))
            loader = owner.SceneObject.Add<AssetLoader>();
        return loader;
    }

    /// <summary>
    /// Begins a load and gives its handle at once. When the asset is there already, <paramref name="on_complate"/> is called before
    /// this returns. Inside the callback the handle is also <see cref="AssetLoadManager.current"/>.
    /// </summary>
    public AssetLoadObject Load<T>(
        in AssetPath asset_path, AssetLoadFlag load_flag = 0, Action? on_complate = null, Action? on_error = null)
        where T : EngineObject =>
        AssetLoadManager.instance.Load<T>(this, asset_path, load_flag, on_complate, on_error);

    /// <summary>Loads an asset, and then makes a copy in its turn; the handle has it as its instantiated object.</summary>
    public AssetLoadObject LoadAndInstantiate<T>(
        in AssetPath asset_path,
        Transform? instantiate_parent = null,
        int instantiate_layer = -1,
        AssetLoadFlag load_flag = 0,
        Action? on_complate = null,
        Action? on_error = null,
        Action? on_instantiated = null,
        float instantiate_weight = -1f)
        where T : EngineObject =>
        AssetLoadManager.instance.Load<T>(
            this, asset_path, load_flag | AssetLoadFlag.WithInstantiate, on_complate, on_error,
            instantiate_parent, instantiate_layer, on_instantiated, instantiate_weight);

    /// <summary>
    /// Holds an asset that is there already, which takes no load and nothing to call back. Null when it has yet to be loaded.
    /// </summary>
    /// <param name="asset_path">What is wanted.</param>
    /// <param name="with_all">Only if everything in its bundle is there too.</param>
    public AssetLoadObject? Take<T>(in AssetPath asset_path, bool with_all) where T : EngineObject
    {
        if (!AssetLoadManager.isValid || AssetLoadManager.instance.cache.TakeAsset<T>(asset_path, with_all) is not { } asset)
            return null;
        var load = AssetLoadObject.Get();
        load.asset = asset;
        AddAssetLoadObject(load, false);
        return load;
    }

    /// <summary>The handle that has brought the asset of this path, or null.</summary>
    public AssetLoadObject? Get<T>(in AssetPath asset_path) where T : EngineObject => GetAssetLoadObject<T>(asset_path);

    /// <summary>A routine that ends when nothing loads here any more.</summary>
    public Routine Wait() => StartRoutine(DoWait());

    public IEnumerator DoWait()
    {
        while (isLoading)
            yield return null;
    }

    /// <summary>A load has ended, well or not.</summary>
    protected internal virtual void OnLoadComplate(in AssetPath asset_path, AssetLoadObject load_obj)
    {
    }

    protected internal virtual void OnLoadComplate(int uniq_id, AssetLoadInfo.Info info)
    {
    }

    protected internal virtual void OnLoadStart(int uniq_id, AssetLoadInfo.Info info)
    {
    }

    protected internal virtual void OnDownloadStart(int uniq_id, AssetLoadInfo.Info info, in AsciiString file_name)
    {
    }

    /// <summary>Once a frame.</summary>
    protected internal virtual void OnDownloading(int uniq_id, AssetLoadInfo.Info info)
    {
    }

    /// <param name="uniq_id">The load.</param>
    /// <param name="info">How far it has come.</param>
    /// <param name="is_retry">Whether it begins anew, under another id.</param>
    protected internal virtual void OnLoadEnd(int uniq_id, AssetLoadInfo.Info info, bool is_retry)
    {
    }
}
