using Engine;

namespace Paperlight;

/// <summary>Something that stands on the stage. The stage knows it while it is enabled.</summary>
public partial class StageObject : Component
{
    public int id { get; private set; }

    /// <summary>Its model is on the way.</summary>
    public bool isLoading { get; private set; }

    public virtual void SetID(int _id) => id = _id;

    public virtual void OnLoadStart() => isLoading = true;

    public virtual void OnLoadComplete() => isLoading = false;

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
}
