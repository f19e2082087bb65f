namespace Quarn.Collections;

/// <summary>A list whose subclass decides which elements count as the same entry.</summary>
public abstract class EqualsList<T> : List<T>
{
    protected EqualsList()
    {
    }

    protected EqualsList(int capacity)
        : base(capacity)
    {
    }

    protected EqualsList(T[]? array)
        : base(array)
    {
    }

    public abstract bool Equals(in T a, in T b);

    protected sealed override int FindIndex(in T v, int idx, int len)
    {
        for (int i = idx; i < idx + len; i++)
        {
            if (Equals(in datas[i], in v))
                return i;
        }

        return -1;
    }
}
