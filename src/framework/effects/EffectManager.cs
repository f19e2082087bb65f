using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>
/// Loads effects by their names, hands them out, moves them on and keeps those that have ended for their next use. An effect's name is also
/// that of its template and of its asset.
/// </summary>
public partial class EffectManager : SceneSingleton<EffectManager>
{
    private readonly Dictionary<string, SceneObject> effectPrefabs = new();

    /// <summary>Free effects. A name is here from the moment it was first asked for.</summary>
    private readonly Dictionary<string, Collections.List<EffectCtrl>> effectPool = new();

    /// <summary>Those that play, in the order in which they were handed out.</summary>
    private readonly Collections.List<EffectCtrl> effects = new();

    private readonly Action loadComplate;
    private readonly Action<EffectCtrl> onEnd;
    private AssetLoader? loader;

    public EffectManager()
    {
        loadComplate = OnLoadComplate;
        onEnd = OnEnd;
    }

    /// <summary>Where an effect is packed, by its name.</summary>
    public static Func<string, AssetPath>? nameToPath { get; set; }

    public bool isLoading => loader != null && loader.isLoading;

    /// <summary>Effects that have ended are destroyed instead of being kept.</summary>
    public bool disableEffectRecycling { get; protected set; }

    /// <summary>Effects from this sorting order on stay clear in front of a blurring screen; 0 for no limit.</summary>
    public int limitUIEffectSortingOrder { get; set; }

    /// <summary>Loads an effect before it is needed. What was asked for already is not loaded again, even if that failed.</summary>
    public virtual void LoadAhead(string name)
    {
        if (nameToPath is not null && name.Length > 0 && !effectPool.ContainsKey(name))
            Load(name, nameToPath(name), AssetLoadFlag.UseBundle);
    }

    public bool IsLoaded(string name) => effectPool.ContainsKey(name) && effectPrefabs.GetValueOrDefault(name) != null;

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
        parent = parent != null ? parent : _transform;
        if (Take(name, parent) is not { } effect)
            return null;
        effect.run++;
        effects.Add(effect);
        var place = effect.Transform;
        place.SetParent(parent, false);
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        effect.SetRenderersLayer(layer);
        effect.SetRenderersSortingLayerID(sorting_layer_id, sorting_order);
        AddUIEffectRenderers(effect, sorting_order);
        effect.OnDelete = onEnd;
        effect.isUpdatePhysics = is_update_physics;
        effect.isActivateOnUpdate = false;
        if (!default_deactive)
            effect.SceneObject.SetActive(true);
        return effect;
    }

    /// <summary>Starts an effect at a place in its parent.</summary>
    public EffectCtrl? PlayOneShot(
        Vector3 pos,
        string name,
        Transform? parent = null,
        int layer = -1,
        int sorting_layer_id = -1,
        int sorting_order = -1,
        bool is_update_physics = false)
    {
        var effect = Create(name, parent, layer, sorting_layer_id, sorting_order, is_update_physics);
        if (effect != null)
            effect.Transform.LocalPosition = pos;
        return effect;
    }

    /// <summary>Starts an effect at a place in the world.</summary>
    public EffectCtrl? PlayOneShot(
        Vector3 pos,
        Quaternion rot,
        string name,
        Transform? parent = null,
        int layer = -1,
        int sorting_layer_id = -1,
        int sorting_order = -1,
        bool is_update_physics = false)
    {
        var effect = Create(name, parent, layer, sorting_layer_id, sorting_order, is_update_physics);
        if (effect != null)
            (effect.Transform.Position, effect.Transform.Rotation) = (pos, rot);
        return effect;
    }

    /// <summary>Forgets what is loaded and destroys what is kept. Effects that play go on.</summary>
    public void ClearPools()
    {
        EmptyPools();
        effectPool.Clear();
        effectPrefabs.Clear();
    }

    /// <summary>Lets all effects go. They have to be loaded again.</summary>
    public void Clear()
    {
        for (int i = effects.Count - 1; i >= 0; i--)
        {
            var effect = effects.datas[i];
            if (effect == null)
                continue;
            RemoveUIEffectRenderers(effect);
            Destroy(effect.SceneObject);
        }

        effects.Clear();
        ClearPools();
        if (loader == null)
            return;
        Destroy(loader);
        loader = SceneObject.Add<AssetLoader>();
    }

    public void SetDisableEffectRecycling(bool b)
    {
        disableEffectRecycling = b;
        EmptyPools();
    }

    /// <summary>Makes the template of the load that has just ended ready to be copied.</summary>
    protected void OnLoadComplate()
    {
        if (AssetLoadManager.current?.GetAsset<SceneObject>().Alive is { } template)
            AddTemplate(template);
    }

    /// <summary>Loads a template from wherever it is packed.</summary>
    protected void Load(string name, in AssetPath path, AssetLoadFlag flags)
    {
        effectPool.Add(name, new());
        loader!.Load<SceneObject>(path, flags, loadComplate);
    }

    /// <summary>Files a template under its own name, unless there is one.</summary>
    protected virtual void AddTemplate(SceneObject template)
    {
        var effect = template.Get<EffectCtrl>();
        if (effect == null)
            effect = template.Add<EffectCtrl>();
        if (effect.particles.Length + effect.tweens.Length + effect.tweenGroups.Length == 0)
            effect.Reset();
        effectPool.TryAdd(template.Name, new());
        if (effectPrefabs.GetValueOrDefault(template.Name) == null)
            effectPrefabs[template.Name] = template;
    }

    /// <summary>Whether the name was asked for since the last <see cref="Clear"/>.</summary>
    protected bool IsKnown(string name) => effectPool.ContainsKey(name);

    /// <summary>Ends every effect that plays and keeps it for its next use.</summary>
    protected void DeleteAll()
    {
        for (int i = effects.Count - 1; i >= 0; i = int.Min(i, effects.Count) - 1)
        {
            if (effects.datas[i] is var effect && effect != null)
                effect.Delete();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        loader = SceneObject.Add<AssetLoader>();
    }

    protected override void OnDestroyed()
    {
        loader = null;
        Clear();
        base.OnDestroyed();
    }

    /// <summary>A free effect, or a new one that sleeps.</summary>
    private EffectCtrl? Take(string name, Transform parent)
    {
        if (!effectPool.TryGetValue(name, out var free))
            return null;
        while (free.Count > 0)
        {
            var kept = free.PopBack();
            if (kept == null)
                continue;
            kept.speed = 1f;
            return kept;
        }

        var template = effectPrefabs.GetValueOrDefault(name);
        if (template == null)
            return null;
        var made = Instantiate(template, InstantiateManager.isValid ? InstantiateManager.instance.inavtiveRoot : parent);
        made.Name = name;
        made.SetActive(false);
        return made.Get<EffectCtrl>();
    }

    private void EmptyPools()
    {
        foreach (var free in effectPool.Values)
        {
            foreach (var effect in free)
            {
                if (effect != null)
                    Destroy(effect.SceneObject);
            }

            free.Clear();
        }
    }
}
