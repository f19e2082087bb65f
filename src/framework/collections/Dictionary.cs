using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Quarn.Collections;

/// <summary>
/// A map kept as one list, sorted by the keys' signed 32-bit hashes; for int keys that is ascending key order.
/// Walk <see cref="list"/> to visit every entry. A missing key reads as the default value.
/// </summary>
public class Dictionary<K, V>
{
    /// <summary>From this distance between the bounds on, a search scans instead of halving.</summary>
    private const int ScanWidth = 4;

    public readonly List<KeyValuePair> list = new();

    public Dictionary()
    {
    }

    public Dictionary(int list_capacity)
    {
        list.Capacity = list_capacity;
    }

    public V? this[K key]
    {
        get
        {
            TryGetValue(key, out var value);
            return value;
        }
        set => Add(key, value!, true);
    }

    public void Clear() => list.Clear();

    /// <summary>False when the key was there already; its value is replaced only when <paramref name="overwrite"/> is set.</summary>
    public bool Add(K key, V value, bool overwrite = false) => Add(key, value, out _, overwrite);

    /// <summary>
    /// Adds an entry, or replaces its value when <paramref name="overwrite"/> is set, and tells where it stands. False when the key was
    /// there already.
    /// </summary>
    public bool Add(K key, V value, out int index, bool overwrite = false)
    {
        int hash = HashOf(key);
        int place = FindIndex(hash);
        index = FindKeyIndex(in key, hash, place);
        if (index >= 0)
        {
            if (overwrite)
                list.datas[index].value = value;
            return false;
        }

        index = place;
        list.Insert(index, new KeyValuePair(key, hash, value));
        return true;
    }

    /// <summary>Adds a further entry, whether or not the key has one.</summary>
    public void AddMulti(K key, V value)
    {
        int hash = HashOf(key);
        list.Insert(FindIndex(hash), new KeyValuePair(key, hash, value));
    }

    public bool TryGetValue(K key, [MaybeNullWhen(false)] out V value, bool remove = false)
    {
        int index = GetKeyIndex(key);
        if (index < 0)
        {
            value = default;
            return false;
        }

        value = list.datas[index].value;
        if (remove)
            list.RemoveAt(index);
        return true;
    }

    public int GetKeyIndex(K key)
    {
        int hash = HashOf(key);
        return FindKeyIndex(in key, hash, FindIndex(hash));
    }

    public bool ContainsKey(K key) => GetKeyIndex(key) >= 0;

    /// <summary>Gives the value and removes its entry.</summary>
    public V? Pop(K key)
    {
        TryGetValue(key, out var value, true);
        return value;
    }

    public bool Remove(K key) => TryGetValue(key, out _, true);

    /// <summary>
    /// First and last index of the run of entries with the key's hash. Other keys of the same hash stand in it too.
    /// </summary>
    public bool GetMultiIndexes(K key, out int start_index, out int end_index)
    {
        int hash = HashOf(key);
        int place = FindIndex(hash);
        if (!HasHash(place, hash))
        {
            start_index = end_index = -1;
            return false;
        }

        start_index = end_index = place;
        while (HasHash(start_index - 1, hash))
            start_index--;
        while (HasHash(end_index + 1, hash))
            end_index++;
        return true;
    }

    protected virtual bool KeyEquals(in K a, in K b) => EqualityComparer<K>.Default.Equals(a, b);

    private static int HashOf(K key) =>
        key is string text ? TextHash.Of(text) : EqualityComparer<K>.Default.GetHashCode(key!);

    private bool HasHash(int index, int hash) => (uint)index < (uint)list.Count && list.datas[index].hash == hash;

    /// <summary>An entry with this hash if there is one, else the place to insert it.</summary>
    private int FindIndex(int hash)
    {
        var entries = list.datas;
        int last = list.Count - 1;
        if (last < 0 || entries[0].hash >= hash)
            return 0;
        if (entries[last].hash <= hash)
            return entries[last].hash == hash ? last : last + 1;

        int low = 0, high = last;
        while (high - low > ScanWidth)
        {
            int middle = low + (high - low) / 2;
            int found = entries[middle].hash;
            if (found == hash)
                return middle;
            if (found > hash)
                high = middle;
            else
                low = middle;
        }

        while (low < high && entries[low].hash < hash)
            low++;
        return low;
    }

    /// <summary>Looks for the key itself among the entries of its hash, from <paramref name="index"/> down, then up.</summary>
    private int FindKeyIndex(in K key, int hash, int index)
    {
        for (int i = index; HasHash(i, hash); i--)
        {
            if (KeyEquals(in list.datas[i].key, in key))
                return i;
        }

        for (int i = index + 1; HasHash(i, hash); i++)
        {
            if (KeyEquals(in list.datas[i].key, in key))
                return i;
        }

        return -1;
    }

    public struct KeyValuePair(K key, int hash, V value)
    {
        public K key = key;
        public int hash = hash;
        public V value = value;
    }
}
