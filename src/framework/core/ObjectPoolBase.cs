namespace Quarn;

/// <summary>All pools of plain objects together.</summary>
public static class ObjectPoolBase
{
    public static readonly PoolRegistry registry = new();

    public static void DeleteAllPools() => registry.DeleteAllPools();
}
