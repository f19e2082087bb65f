using System;
using System.Collections.Generic;
using Quarn.Collections;

namespace Quarn;

/// <summary>Finds rows and their positions by key, without allocating.</summary>
public static class ContainerFinder
{
    /// <summary>So many positions are faster to walk than to halve.</summary>
    private const int ScanWidth = 4;

    private interface IKeys<out T>
    {
        T this[int index] { get; }
    }

    /// <summary>The row of a key. Of several rows with that key it gives the first that the halving meets.</summary>
    public static T? GetItem<T>(T[] array, int key) where T : IntKeyContainerBase.ItemBase
    {
        int index = Find(new RowKeys(array), key, 0, array.Length - 1);
        return index < 0 ? null : array[index];
    }

    public static TItem? GetItem<TItem, T>(TItem[] array, int[] hashs, T key)
        where TItem : NotValueKeyContainerBase<T>.ItemBase
        where T : notnull
    {
        int index = Find(new RowKeys<T>(array), hashs.AsSpan(0, int.Min(hashs.Length, array.Length)), 0, key);
        return index < 0 ? null : array[index];
    }

    /// <summary>The position of a key in a part of an ascending array, or -1.</summary>
    public static int GetIndex(int key, int[] keyArray, int offset, int length) =>
        Find(new PlainKeys<int>(keyArray), key, offset, int.Min(offset + length, keyArray.Length) - 1);

    /// <inheritdoc cref="GetIndex(int, int[], int, int)"/>
    public static int GetIndex<T>(T key, T[] array, int[] hashs, int offset, int length) where T : notnull =>
        Find(new PlainKeys<T>(array), hashs.AsSpan(offset, length), offset, key);

    /// <summary>
    /// Of a column whose first <paramref name="head"/> and last <paramref name="tail"/> rows repeat their neighbour's value
    /// and are not stored: the number of the stored value that a row reads.
    /// </summary>
    public static int GetTruncateIndex(int index, int length, int head, int tail) =>
        int.Max(int.Min(index - head, length - head - tail - 1), 0);

    internal static int HashOf<T>(T key) where T : notnull => key is string text ? TextHash.Of(text) : key.GetHashCode();

    private static int Find<TKeys>(TKeys keys, int key, int low, int high) where TKeys : struct, IKeys<int>
    {
        if (high < low || key < keys[low] || keys[high] < key)
            return -1;
        if (keys[low] == key)
            return low;
        if (keys[high] == key)
            return high;
        while (high - low > ScanWidth)
        {
            int middle = low + (high - low) / 2;
            int found = keys[middle];
            if (found == key)
                return middle;
            if (found > key)
                high = middle;
            else
                low = middle;
        }

        for (; low < high; low++)
        {
            if (keys[low] == key)
                return low;
        }

        return -1;
    }

    /// <summary>The hashes begin with that of position <paramref name="offset"/>.</summary>
    private static int Find<TKeys, T>(TKeys keys, ReadOnlySpan<int> hashs, int offset, T key)
        where TKeys : struct, IKeys<T>
        where T : notnull
    {
        int hash = HashOf(key);
        int start = hashs.BinarySearch(hash);
        for (int i = start; i >= 0 && hashs[i] == hash; i--)
        {
            if (EqualityComparer<T>.Default.Equals(keys[offset + i], key))
                return offset + i;
        }

        for (int i = start + 1; start >= 0 && i < hashs.Length && hashs[i] == hash; i++)
        {
            if (EqualityComparer<T>.Default.Equals(keys[offset + i], key))
                return offset + i;
        }

        return -1;
    }

    private readonly struct RowKeys(IntKeyContainerBase.ItemBase[] rows) : IKeys<int>
    {
        public int this[int index] => rows[index].key;
    }

    private readonly struct RowKeys<T>(NotValueKeyContainerBase<T>.ItemBase[] rows) : IKeys<T> where T : notnull
    {
        public T this[int index] => rows[index].key;
    }

    private readonly struct PlainKeys<T>(T[] keys) : IKeys<T>
    {
        public T this[int index] => keys[index];
    }
}
