using System;
using System.Collections;
using Engine;

namespace Quarn;

public partial class AssetLoader
{
    /// <summary>Loads the bundle of a scene, and the scene from it. It counts as a load until the scene is there or has failed.</summary>
    /// <param name="asset_path">The scene is called like the asset.</param>
    /// <param name="is_additive">Keeps the scenes that are there.</param>
    /// <param name="is_scene_load_async">Over frames.</param>
    /// <param name="on_complate">The scene is there.</param>
    /// <param name="is_additive_scene_active">New objects go into this scene from then on.</param>
    /// <param name="load_flag">For the bundle.</param>
    /// <param name="on_error">There will be no scene.</param>
    public void LoadScene(
        in AssetPath asset_path,
        bool is_additive = false,
        bool is_scene_load_async = true,
        Action? on_complate = null,
        bool is_additive_scene_active = false,
        AssetLoadFlag load_flag = 0,
        Action? on_error = null)
    {
        var load = Load<EngineObject>(asset_path, load_flag | AssetLoadFlag.NoLoadAsset | AssetLoadFlag.UseBundle);
        StartRoutine(OpenScene(load, asset_path, is_additive, is_scene_load_async, on_complate, is_additive_scene_active, on_error));
    }

    protected internal virtual void OnLoadSceneComplate(in AssetPath asset_path, AssetLoadObject load_obj, string scene_name)
    {
    }

    private IEnumerator OpenScene(
        AssetLoadObject? load, AssetPath path, bool isAdded, bool isAsync, Action? onComplate, bool isActive, Action? onError)
    {
        string name = path.assetName.ToString();
        Scene? scene = null;
        load!.IncRefCount();
        loadingCount++;
        try
        {
            while (load.isLoading)
                yield return null;
            if (load.bundle is not null && isAsync)
            {
                var loading = Scenes.LoadOverFrames(name, isAdded);
                yield return loading;
                scene = loading.Result;
            }
            else if (load.bundle is not null)
            {
                scene = Scenes.Load(name, isAdded);
                yield return null;
            }

            if (scene is not null && isActive)
                Scenes.SetCurrent(scene);
            if (scene is not null)
                OnLoadSceneComplate(path, load, name);
        }
        finally
        {
            loadingCount--;
            load.ReleaseBundle();
            AssetLoadObject.Release(ref load!);
        }

        (scene is null ? onError : onComplate)?.Invoke();
    }
}
