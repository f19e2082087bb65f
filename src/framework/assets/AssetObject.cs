using System;
using Engine;

namespace Quarn;

/// <summary>A loaded asset in the <see cref="AssetCache"/>. It is destroyed when the last who uses it lets go.</summary>
public sealed class AssetObject : RefCountPoolableObject<AssetObject>
{
    internal AssetCache? cache;

    /// <summary>Where it was loaded from; none for what is built in.</summary>
    internal Opening? opening;

    /// <summary>Others may refer to it; it goes when they have gone too.</summary>
    internal bool noDestroy;

    public EngineObject? obj { get; internal set; }

    /// <summary>Everything in its bundle, when that was loaded with it.</summary>
    public EngineObject[]? objs { get; internal set; }

    /// <summary>Of its bundle's file, in bytes.</summary>
    public int size { get; internal set; }

    /// <summary>Grows with every use in the cache.</summary>
    public int touchID { get; internal set; }

    public override void OnPool()
    {
        Unregister();
        // Assets of one bundle may refer to each other: while others are in use, this one is left to the engine.
        if (opening is not null && --opening.AssetCount == 0 && !noDestroy)
        {
            foreach (var other in objs ?? [])
                EngineObject.DestroyNow(other);
            EngineObject.DestroyNow(obj);
        }

        cache?.CountSize(-size);
        cache = null;
        opening = null;
        noDestroy = false;
        obj = null;
        objs = null;
        size = 0;
        touchID = 0;
    }

    /// <summary>Lets everybody reach the tables in it through their classes.</summary>
    internal void Register() => EachSingleton(static asset => asset._SetInstance());

    internal void Unregister() => EachSingleton(static asset => asset._ClearInstance());

    private void EachSingleton(Action<ISingletonAsset> act)
    {
        if (obj is not ISingletonAsset own)
            return;
        if (objs is null)
            act(own);
        foreach (var other in objs ?? [])
        {
            if (other is ISingletonAsset singleton)
                act(singleton);
        }
    }

    /// <summary>What all assets share that a bundle has given from its opening to its end.</summary>
    internal sealed class Opening
    {
        public int AssetCount { get; set; }
    }
}
