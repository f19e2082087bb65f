using System;
using Quarn.Collections;

namespace Quarn;

/// <summary>The pools in use, in the order of their first use, so that they can be looked at and emptied together.</summary>
public sealed class PoolRegistry
{
    private Action? deleteActions;

    /// <summary>One function for each pool in use.</summary>
    public List<Func<Info>> getInfoFuncList { get; } = new();

    /// <summary>Empties every pool; each registers anew when it is next used.</summary>
    public void DeleteAllPools()
    {
        var actions = deleteActions;
        deleteActions = null;
        actions?.Invoke();
    }

    internal void Add(Action deleteAction, Func<Info> getInfo)
    {
        deleteActions += deleteAction;
        getInfoFuncList.Add(getInfo);
    }

    internal void Remove(Action deleteAction, Func<Info> getInfo)
    {
        deleteActions -= deleteAction;
        getInfoFuncList.Remove(getInfo);
    }

    /// <param name="type">What is pooled.</param>
    /// <param name="useCount">Handed out and not yet released.</param>
    /// <param name="poolCount">Free.</param>
    public readonly record struct Info(Type type, int useCount, int poolCount)
    {
        public override string ToString() => $"{type} use={useCount} pool={poolCount}";
    }
}
