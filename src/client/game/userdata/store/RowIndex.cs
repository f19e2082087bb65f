using System;
using System.Collections.Generic;

namespace proto;

/// <summary>
/// Finds rows of a table by something that they hold, the first of equals. It looks through them all once after each change, so it pays
/// for what is asked hundreds of times.
/// </summary>
public sealed class RowIndex<T, TValue>(Func<T, TValue> valueOf)
    where T : class
    where TValue : notnull
{
    private readonly Dictionary<TValue, T> rows = new();
    private (object? Table, int Version, int Count) seen;

    /// <summary>Null for no such row, and without a table.</summary>
    public T? Find<K, D>(RowList<T, K, D>? table, TValue value) where K : notnull
    {
        if (table is null)
            return null;
        if (seen != (table, table.Version, table.Count))
        {
            rows.Clear();
            foreach (var row in table)
                rows.TryAdd(valueOf(row), row);
            seen = (table, table.Version, table.Count);
        }

        return rows.GetValueOrDefault(value);
    }
}
