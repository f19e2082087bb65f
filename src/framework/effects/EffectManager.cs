using System;
using System.Collections.Generic;
using Engine;

namespace Quarn;

/// <summary>Owns the effects that are loaded and those that play.</summary>
public partial class EffectManager : SceneSingleton<EffectManager>
{
    /// <summary>By their names; null while they load, and where there is none.</summary>
    private readonly Dictionary<string, SceneObject?> effectPrefabs = new();

    private AssetLoader loader = null!;

    /// <summary>Where an effect is packed, by its name.</summary>
    public static Func<string, AssetPath>? nameToPath { get; set; }

    public bool isLoading => loader.isLoading;

    /// <summary>Loads an effect before it is needed. What was asked for already is not loaded again.</summary>
    public virtual void LoadAhead(string name)
    {
        if (nameToPath is null || name.Length == 0 || !effectPrefabs.TryAdd(name, null))
            return;
        loader.Load<SceneObject>(nameToPath(name), AssetLoadFlag.UseBundle, () =>
        {
            // It may not be wanted any more.
            if (effectPrefabs.ContainsKey(name))
                effectPrefabs[name] = AssetLoadManager.current!.GetAsset<SceneObject>();
        });
    }

    public bool IsLoaded(string name) => effectPrefabs.GetValueOrDefault(name) != null;

    /// <summary>
    /// Starts an effect that is loaded; null when it is not. Without a parent it belongs to the manager. -1 leaves layer and sorting as
    /// authored. One that begins inactive is switched on by the caller.
    /// </summary>
    public EffectCtrl? Create(
        string name,
        Transform? parent = null,
        int layer = -1,
        int sorting_layer_id = -1,
        int sorting_order = -1,
        bool is_update_physics = false,
        bool default_deactive = false)
    {
        return null;
    }

    /// <summary>Lets all effects go. They have to be loaded again.</summary>
    public void Clear()
    {
        effectPrefabs.Clear();
        loader.ReleaseAllAssetLoadObjects();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        loader = SceneObject.Add<AssetLoader>();
    }
}
