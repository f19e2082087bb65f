/*
 * Replaces the base list's search with a span search over the storage array.
 */
using System;

namespace Quarn.Collections;

/// <summary>A list of values, searched by their own typed equality.</summary>
public class EquatableValueList<T> : List<T> where T : struct, IEquatable<T>
{
    public EquatableValueList()
    {
    }

    public EquatableValueList(int capacity)
        : base(capacity)
    {
    }

    public EquatableValueList(T[]? array)
        : base(array)
    {
    }

    protected override int FindIndex(in T v, int idx, int len)
    {
        // A start beyond the count makes the length negative; clamped to 0, it finds nothing.
        int found = datas.AsSpan(idx, int.Max(len, 0)).IndexOf(v);
        // The span counts from idx: a hit at 2 with idx 3 is element 5.
        return found < 0 ? -1 : idx + found;
    }
}
