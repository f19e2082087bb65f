using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// What a pool keeps: its free objects, the last released given out first. It is registered from its first use until it is emptied.
/// </summary>
internal sealed class FreeList<T>(PoolRegistry registry, Action<T> destroy) where T : class
{
    private List<T>? free;
    private int useCount;

    /// <summary>Counts one object as handed out and gives a free one, if there is any. What was destroyed meanwhile is dropped.</summary>
    public T? Take()
    {
        useCount++;
        var objects = Open();
        while (objects.PopBack() is { } v)
        {
            if (EngineObject.Exists(v))
                return v;
        }

        return null;
    }

    public void Put(T v)
    {
        useCount--;
        Open().Add(v);
    }

    public void DeleteAllObjects()
    {
        if (free is null)
            return;
        var leaving = free;
        free = null;
        useCount = 0;
        registry.Remove(DeleteAllObjects, GetInfo);
        foreach (var v in leaving)
            destroy(v);
    }

    public PoolRegistry.Info GetInfo() => new(typeof(T), useCount, free?.Count ?? 0);

    private List<T> Open()
    {
        if (free is null)
        {
            free = new List<T>();
            registry.Add(DeleteAllObjects, GetInfo);
        }

        return free;
    }
}
