using Engine;

namespace Quarn;

/// <summary>The pool of one plain type. Nothing is reset on the way in or out.</summary>
public static class ObjectPool<T> where T : class, new()
{
    private static readonly FreeList<T> free = new(ObjectPoolBase.registry, Destroy);

    public static T Get() => free.Take() ?? new T();

    public static void Get(out T v) => v = Get();

    /// <summary>Takes the object back; the caller's reference becomes null.</summary>
    public static void Release(ref T? v)
    {
        if (v is null)
            return;
        free.Put(v);
        v = null;
    }

    /// <summary>Drops the free objects, destroying meshes, materials and the like. Those in use are not touched.</summary>
    public static void DeleteAllObjects() => free.DeleteAllObjects();

    public static PoolRegistry.Info GetInfo() => free.GetInfo();

    private static void Destroy(T v)
    {
        if (v is EngineObject asset)
            EngineObject.DestroyNow(asset);
    }
}
