using Engine;

namespace Quarn;

/// <summary>A component whose scene object is kept for the next use instead of being destroyed.</summary>
public interface IPoolableSceneObject
{
    /// <summary>The object goes back to its pool.</summary>
    void OnPool();
}

/// <summary>Keeps scene objects, found by their component, inactive at the root of the scene while nobody needs them.</summary>
public static class SceneObjectPool<T> where T : Component, IPoolableSceneObject
{
    private static readonly FreeList<T> free = new(SceneObjectPoolBase.registry, Destroy);

    /// <summary>
    /// Gives a free object, active, or a new copy of the template, which without a parent is still asleep.
    /// None without a template or when the owner is gone.
    /// </summary>
    public static T? Get(EngineObject? master, SceneObject? template, Transform? parent = null)
    {
        var v = free.Take();
        if (v == null)
            return Make(master, template, parent);
        if (parent != null)
            v.Transform.SetParent(parent, false);
        v.SceneObject.SetActive(true);
        return v;
    }

    /// <summary>Takes the object back; the caller's reference becomes null.</summary>
    public static void Release(ref T? v)
    {
        if (v == null)
            return;
        v.OnPool();
        v.SceneObject.SetActive(false);
        v.Transform.SetParent(null, false);
        free.Put(v);
        v = null;
    }

    /// <summary>Sees to it that at least so many objects are free.</summary>
    public static void Preload(EngineObject? master, SceneObject? template, int count)
    {
        var taken = new T?[int.Max(count, 0)];
        for (int i = 0; i < taken.Length; i++)
            taken[i] = Get(master, template);
        for (int i = 0; i < taken.Length; i++)
            Release(ref taken[i]);
    }

    public static void DeleteAllObjects() => free.DeleteAllObjects();

    public static PoolRegistry.Info GetInfo() => free.GetInfo();

    private static T? Make(EngineObject? master, SceneObject? template, Transform? parent)
    {
        T? made = null;
        InstantiateManager.Request(
            master, template, () => made = InstantiateManager.current!.instantiatedSceneObject!.Get<T>(), parent, is_immediate: true);
        return made;
    }

    private static void Destroy(T v) => EngineObject.Destroy(v.SceneObject);
}
