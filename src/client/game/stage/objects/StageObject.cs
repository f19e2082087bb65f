using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Something that stands on the stage: it moves, turns, blinks, and carries out the timed events of its model. The stage knows it while
/// it is enabled, and a loader on the same object brings its model.
/// </summary>
public partial class StageObject : Component, IPlayEffectEventFormat, IProceduralEventProcessor
{
    /// <summary>Nodes by name; null where there is none.</summary>
    private readonly Lenient.Dictionary<string, Transform?> cacheTransform = new();

    protected Transform _transform = null!;

    public InGameSettings.StageObject stageSettings { get; } = InGameSettings.isValid ? InGameSettings.instance.stageObject : new();

    public int id { get; private set; }

    /// <summary>Its model is on the way.</summary>
    public bool isLoading { get; private set; }

    /// <summary>It has had a model.</summary>
    public bool isInitialized { get; protected set; }

    public ObjectLoader? loader { get; private set; }

    public Transform? model { get; private set; }

    public virtual void SetID(int _id) => id = _id;

    public virtual void SetLoader(ObjectLoader? _loader) => loader = _loader;

    public virtual void DestroySelf() => Destroy(SceneObject);

    /// <summary>Before it is destroyed.</summary>
    public virtual void Clear()
    {
    }

    public virtual void Initialize() => isInitialized = true;

    public virtual void OnLoadStart() => isLoading = true;

    /// <summary>For loaders: there is no such model, and nobody is to wait for it.</summary>
    public void OnLoadFailed() => isLoading = false;

    /// <summary>For loaders: the model is there.</summary>
    public void OnLoadCompleteBase()
    {
        isLoading = false;
        if (!isInitialized)
            Initialize();
        propertyBlock = new PropertyBlock();
        OnLoadComplete();
        UpdateMaterialProperty();
    }

    public virtual void OnLoadComplete()
    {
        if (loader != null)
            model = loader.model;
        cacheTransform.Clear();
        ReloadRenderes();
    }

    /// <summary>Loads what the model's events will play.</summary>
    public virtual void LoadCache()
    {
        if (loader != null && loader.animEventData.Alive is { } data)
            PlayEffectEventFormat.CacheEffects(data);
    }

    public virtual void ResetEvent()
    {
    }

    public virtual void OnDamage(int damager_id, int attack, Vector3 hit_pos)
    {
    }

    /// <summary>The node of that name, or the usual one; null before there is a model.</summary>
    public virtual Transform? GetTransform(string name, bool is_target_effect)
    {
        if (!isInitialized)
            return null;
        if (!cacheTransform.TryGetValue(name, out var node))
            cacheTransform.Add(name, node = _transform.FindDeep(name));
        return node != null ? node : GetDefaultTransform(is_target_effect);
    }

    public virtual Transform GetDefaultTransform(bool is_target_effect) => _transform;

    protected override void OnCreated() => _transform = Transform;

    protected override void OnEnabled()
    {
        if (StageObjectManager.isValid)
            StageObjectManager.instance.AddObject(this);
    }

    protected override void OnDisabled()
    {
        if (StageObjectManager.isValid)
            StageObjectManager.instance.RemoveObject(this);
    }

    protected override void OnDestroyed() => Clear();

    protected override void OnFrame()
    {
        UpdateChangeTimers();
        UpdateRotationSmooth();
        UpdateRotateAngle();
        UpdateMoveToTarget();
        if (!disableManagementPhysics)
            UpdatePhysics();
    }
}
