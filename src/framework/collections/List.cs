using System;
using System.Collections;
using System.Collections.Generic;

namespace Quarn.Collections;

/// <summary>
/// The growable array used everywhere. Elements are read and written in <see cref="datas"/> below <see cref="Count"/>.
/// A bad index is ignored, and an empty list gives the default value.
/// </summary>
public class List<T> : IEnumerable<T>
{
    private const int DefaultCapacity = 4;
    private static readonly T[] emptyDatas = [];

    /// <summary>The storage itself. Growing replaces it; what lies behind <see cref="Count"/> is always default.</summary>
    public T[] datas = emptyDatas;

    private int count;

    public List()
    {
    }

    public List(int capacity)
    {
        Capacity = capacity;
    }

    /// <summary>Takes the array itself as storage.</summary>
    public List(T[]? array)
    {
        SetArray(array);
    }

    /// <summary>Only ever grows, except that an empty list gives its array back when set to 0.</summary>
    public int Capacity
    {
        get => datas.Length;
        set
        {
            if (count > value)
                return;
            if (value == 0)
                datas = emptyDatas;
            else if (datas.Length < value)
                Array.Resize(ref datas, value);
        }
    }

    /// <summary>Raising it adds default values, lowering it drops elements from the end.</summary>
    public int Count
    {
        get => count;
        set
        {
            value = int.Max(value, 0);
            GrowFor(value);
            Array.Clear(datas, int.Min(value, count), int.Abs(value - count));
            count = value;
        }
    }

    public T? Front => count > 0 ? datas[0] : default;

    public T? Back => count > 0 ? datas[count - 1] : default;

    /// <summary>The elements in place. It holds until the list grows.</summary>
    public Span<T> AsSpan() => datas.AsSpan(0, count);

    /// <summary>Takes the array itself as storage, without a copy.</summary>
    public void SetArray(T[]? array)
    {
        if (array is null)
        {
            Capacity = 0;
            return;
        }

        datas = array;
        count = array.Length;
    }

    public void Add(T v)
    {
        if (count == datas.Length)
            GrowFor(count + 1);
        datas[count++] = v;
    }

    /// <summary>Appends the same element <paramref name="n"/> times.</summary>
    public void Add(T v, int n)
    {
        if (n < 1)
            return;
        Capacity = count + n;
        Array.Fill(datas, v, count, n);
        count += n;
    }

    /// <summary>Appends part of an array; a length of -1 means up to its end.</summary>
    public void AddArray(T[]? array, int start_index = 0, int length = -1)
    {
        if (array is null || start_index < 0 || start_index >= array.Length || length == 0)
            return;
        int rest = array.Length - start_index;
        if (length < 0 || length > rest)
            length = rest;
        Capacity = count + length;
        Array.Copy(array, start_index, datas, count, length);
        count += length;
    }

    public void Insert(int idx, T v)
    {
        if ((uint)idx > (uint)count)
            return;
        GrowFor(count + 1);
        Array.Copy(datas, idx, datas, idx + 1, count - idx);
        datas[idx] = v;
        count++;
    }

    /// <summary>Overwrites every element; the count stays.</summary>
    public void Fill(T v) => Array.Fill(datas, v, 0, count);

    public void Fill() => Array.Clear(datas, 0, count);

    public void Clear()
    {
        Array.Clear(datas, 0, count);
        count = 0;
    }

    public void RemoveAt(int idx) => RemoveRange(idx, 1);

    /// <summary>Removes up to <paramref name="len"/> elements; a negative length means all from there on.</summary>
    public void RemoveRange(int idx, int len = -1)
    {
        if ((uint)idx >= (uint)count || len == 0)
            return;
        int rest = count - idx;
        if (len < 0 || len > rest)
            len = rest;
        Array.Copy(datas, idx + len, datas, idx, rest - len);
        count -= len;
        Array.Clear(datas, count, len);
    }

    public T? PopAt(int idx)
    {
        if ((uint)idx >= (uint)count)
            return default;
        var taken = datas[idx];
        RemoveAt(idx);
        return taken;
    }

    public T? PopFront() => PopAt(0);

    public T? PopBack() => PopAt(count - 1);

    /// <summary>Removes the first element that the list's own search finds equal.</summary>
    public bool Remove(T v)
    {
        int idx = IndexOf(v);
        RemoveAt(idx);
        return idx >= 0;
    }

    /// <summary>Searches <paramref name="len"/> elements from <paramref name="idx"/>, or all that follow; -1 when none is equal.</summary>
    public int IndexOf(T v, int idx = 0, int len = 0) =>
        count == 0 ? -1 : FindIndex(in v, idx, len > 0 ? len : count - idx);

    /// <summary>Sorts in place; elements that compare equal keep their order.</summary>
    public void Sort(IComparer<T>? comparer = null) =>
        MergeSort.Sort(datas.AsSpan(0, count), (comparer ?? Comparer<T>.Default).Compare);

    /// <summary>Walks the live list: what is added on the way is visited too.</summary>
    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected virtual int FindIndex(in T v, int idx, int len) => Array.IndexOf(datas, v, idx, len);

    private void GrowFor(int needed)
    {
        if (needed > datas.Length)
            Capacity = int.Max(needed, datas.Length == 0 ? DefaultCapacity : datas.Length * 2);
    }

    public struct Enumerator : IEnumerator<T>
    {
        private readonly List<T> target;
        private int next;

        internal Enumerator(List<T> target)
        {
            this.target = target;
            Current = default!;
        }

        public T Current { get; private set; }

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            bool found = next < target.count;
            Current = found ? target.datas[next++] : default!;
            return found;
        }

        public void Reset()
        {
            next = 0;
            Current = default!;
        }

        public readonly void Dispose()
        {
        }
    }
}
