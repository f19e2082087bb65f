using Engine;

namespace Quarn;

/// <summary>Stands in a template for another one, which is copied through the queue when this one wakes.</summary>
public sealed class TemplateLinker : Component
{
    public SceneObject? templateObject;

    /// <summary>Keeps the copy asleep until <see cref="ActivateInstantiatedObject"/>.</summary>
    public bool keepInactive;

    /// <summary>Gives the copy the layer of this object.</summary>
    public bool needSetLayer;

    /// <summary>The share of a frame that the copy takes; below 0 stands for the default.</summary>
    public float weight = -1f;

    /// <summary>Copies at once in place of queueing.</summary>
    public bool isImmediate;

    private SceneObject? _instantiatedObject;
    private bool isRequesting;

    public bool isInstantiated => _instantiatedObject != null;

    /// <summary>The copy, which is made now when it is still in the queue. Null when there is nothing to copy.</summary>
    public SceneObject? instantiatedObject
    {
        get
        {
            if (_instantiatedObject != null)
                return _instantiatedObject;
            if (isRequesting && InstantiateManager.isValid)
                InstantiateManager.instance.Cancel(this, templateObject);
            isRequesting = false;
            Request(true);
            return _instantiatedObject;
        }
    }

    /// <summary>Takes a copy that was kept asleep into its place.</summary>
    public SceneObject? ActivateInstantiatedObject()
    {
        if (_instantiatedObject != null && !_instantiatedObject.ActiveInScene)
            _instantiatedObject.Transform.SetParent(Transform, false);
        return _instantiatedObject;
    }

    internal void Request(bool is_immediate)
    {
        if (templateObject == null || isInstantiated)
            return;
        isRequesting = true;
        InstantiateManager.Request(
            this, templateObject, OnComplete, keepInactive ? null : Transform, needSetLayer ? SceneObject.Layer : -1, weight, is_immediate);
    }

    internal void OnComplete()
    {
        var copy = InstantiateManager.current!.instantiatedSceneObject;
        if (isInstantiated)
            Destroy(copy);
        else
            _instantiatedObject = copy;
        isRequesting = false;
    }

    protected override void OnCreated() => Request(isImmediate);

    protected override void OnDestroyed()
    {
        if (_instantiatedObject == null || !InstantiateManager.isValid)
            return;
        // A copy that nobody took out of its sleep would stay there for ever.
        if (_instantiatedObject.Transform.Parent == InstantiateManager.instance.inavtiveRoot)
            Destroy(_instantiatedObject);
    }
}
