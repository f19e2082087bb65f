using System.Collections.Generic;

namespace proto;

/// <summary>
/// One table of the player's data, in the order in which its rows first came. Rows are replaced whole: whoever keeps one
/// keeps the values it had. <typeparamref name="D"/> is what names a removed row.
/// </summary>
public abstract class RowList<T, K, D> : Lenient.EqualsList<T>
    where T : class
    where K : notnull
{
    /// <summary>From this many rows on, finding their places at once beats searching for each.</summary>
    private const int ManyRows = 16;

    /// <summary>
    /// Another one after each row that came, changed or went. Who works something out from all rows can keep it until then.
    /// </summary>
    public int Version { get; private set; }

    public void Merge(T[]? modify, D[]? del)
    {
        if (modify is not null)
            SetList(modify);
        if (del is not null)
            RemoveList(del);
    }

    /// <summary>Replaces the rows whose keys are here already and appends the others.</summary>
    public void SetList(T[] infos)
    {
        var places = infos.Length >= ManyRows ? FindPlaces(infos.Length) : null;
        foreach (var info in infos)
        {
            if (info is null)
                continue;
            var key = KeyOf(info);
            if (places is null ? FindKey(key) is var place and >= 0 : places.TryGetValue(key, out place))
            {
                _OnUpdate(ref datas[place], info);
                Version++;
                continue;
            }
            places?.Add(key, Count);
            _OnAdd(info);
            Version++;
        }
    }

    public void RemoveList(D[] dels)
    {
        foreach (var del in dels)
        {
            if (Count == 0)
                return;
            if (del is not null)
                _Remove(del);
        }
    }

    public sealed override bool Equals(in T a, in T b) => EqualityComparer<K>.Default.Equals(KeyOf(a), KeyOf(b));

    protected virtual void _OnAdd(T modify) => Add(modify);

    /// <summary>Called with the row's slot, which still holds the old row.</summary>
    protected virtual void _OnUpdate(ref T data, T modify) => data = modify;

    protected virtual void _OnDeleted(T old)
    {
    }

    protected abstract K KeyOf(T row);

    protected abstract K KeyOfEntry(D del);

    protected int FindKey(K key)
    {
        for (var place = 0; place < Count; place++)
        {
            if (EqualityComparer<K>.Default.Equals(KeyOf(datas[place]), key))
                return place;
        }
        return -1;
    }

    private Dictionary<K, int> FindPlaces(int more)
    {
        var places = new Dictionary<K, int>(Count + more);
        for (var place = 0; place < Count; place++)
            places.TryAdd(KeyOf(datas[place]), place);
        return places;
    }

    /// <summary>
    /// A row added by hand may repeat a key. An entry that is a record of several keys removes every such row, a plain key
    /// only the first.
    /// </summary>
    private void _Remove(D del)
    {
        var key = KeyOfEntry(del);
        for (var place = FindKey(key); place >= 0; place = typeof(K) == typeof(D) ? -1 : FindKey(key))
        {
            var old = datas[place];
            RemoveAt(place);
            Version++;
            _OnDeleted(old);
        }
    }
}
