namespace Quarn;

/// <summary>
/// A pooled record that several may own. Whoever takes it from the pool owns it; each further owner calls
/// <see cref="IncRefCount"/>; each calls <see cref="PoolableObject{T}.Release"/> in the end.
/// </summary>
public abstract class RefCountPoolableObject<T> : PoolableObject<T> where T : RefCountPoolableObject<T>, new()
{
    private int refCount = 1;

    /// <summary>Takes one owner away without releasing. Whether none is left.</summary>
    public static bool DecRefCount(T obj) => --obj.refCount == 0;

    public void IncRefCount() => refCount++;

    public int GetRefCount() => refCount;

    internal sealed override bool LetGo()
    {
        if (--refCount > 0)
            return false;
        refCount = 1;
        return true;
    }

    /// <summary>Holds one record as an owner of its own. Keep it in a field that is not read-only.</summary>
    public struct Var
    {
        private T? p;

        public Var(T? obj)
        {
            this.obj = obj;
        }

        /// <summary>Setting it takes a share in the new record and lets go of the old one.</summary>
        public T? obj
        {
            readonly get => p;
            set
            {
                value?.IncRefCount();
                Release();
                p = value;
            }
        }

        /// <summary>Takes a record from the pool unless one is held.</summary>
        public void Create() => p ??= Get();

        public void Release() => PoolableObject<T>.Release(ref p);
    }
}
