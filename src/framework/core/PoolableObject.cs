namespace Quarn;

/// <summary>A record that resets itself when it goes back to its pool.</summary>
public abstract class PoolableObjectBase
{
    public abstract void OnPool();

    /// <summary>One owner lets go. Whether it was the last.</summary>
    internal virtual bool LetGo() => true;
}

/// <summary>The base of pooled records; <typeparamref name="T"/> is the deriving class itself.</summary>
public abstract class PoolableObject<T> : PoolableObjectBase where T : PoolableObjectBase, new()
{
    public static T Get() => ObjectPool<T>.Get();

    public static void Get(out T v) => v = Get();

    /// <summary>Lets go of the record; with its last owner it returns to the pool. The caller's reference becomes null.</summary>
    public static void Release(ref T? v)
    {
        if (v is not null && v.LetGo())
        {
            v.OnPool();
            ObjectPool<T>.Release(ref v);
        }

        v = null;
    }

    public static PoolRegistry.Info GetInfo() => ObjectPool<T>.GetInfo();
}
