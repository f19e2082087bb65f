using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A borrowed list of components. Hooks may change the tree at will, so whoever calls many of them
/// first writes down whom to call.
/// </summary>
internal readonly ref struct Gathered
{
    private static readonly Stack<List<Component>> free = new();

    public readonly List<Component> List;

    public Gathered()
    {
        List = free.TryPop(out var used) ? used : new List<Component>();
    }

    public void Dispose()
    {
        List.Clear();
        free.Push(List);
    }
}
