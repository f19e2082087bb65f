namespace Quarn;

/// <summary>All pools of scene objects together.</summary>
public static class SceneObjectPoolBase
{
    public static readonly PoolRegistry registry = new();

    public static void DeleteAllPools() => registry.DeleteAllPools();
}
