using Engine;

namespace Quarn;

/// <summary>
/// A component that all can reach through its class. The first one to be created is registered until it is destroyed; a further
/// one lives on without being reachable. Subclasses share the slot of <typeparamref name="T"/>. Overriding hooks call the base's.
/// </summary>
public abstract class SceneSingleton<T> : QuarnSceneBase where T : SceneSingleton<T>
{
    protected Transform _transform = null!;

    /// <summary>Null while <see cref="isValid"/> is false.</summary>
    public static T instance { get; private set; } = null!;

    public static bool isValid => instance != null;

    /// <summary>Gives the slot up at once and destroys the component, not its object.</summary>
    public void DeleteThis()
    {
        Unregister();
        Destroy(this);
    }

    protected void InitializeSingleton()
    {
        if (!isValid)
            instance = (T)this;
        _transform = Transform;
    }

    protected override void OnCreated() => InitializeSingleton();

    protected override void OnDestroyed() => Unregister();

    private void Unregister()
    {
        if (ReferenceEquals(instance, this))
            instance = null!;
    }
}
