using System;
using Engine;

namespace Quarn;

/// <summary>A table whose rows are found by an object, in this game a text, and stand in the order of its stable hash.</summary>
public abstract class NotValueKeyContainerBase<T> : DataAsset where T : notnull
{
    /// <summary>One for each row.</summary>
    public int[] hashs = [];

    protected TItem? GetItem<TItem>(TItem[] array, T key) where TItem : ItemBase => ContainerFinder.GetItem(array, hashs, key);

    /// <summary>Brings the rows into the order that look-ups rely on.</summary>
    protected void SortByHash<TItem>(TItem[] array) where TItem : ItemBase
    {
        hashs = new int[array.Length];
        for (int i = 0; i < array.Length; i++)
            hashs[i] = ContainerFinder.HashOf(array[i].key);
        Array.Sort(hashs, array);
    }

    [Authored]
    public abstract class ItemBase
    {
        public T key = default!;
    }
}
