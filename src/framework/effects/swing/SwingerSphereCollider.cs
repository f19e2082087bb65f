using System;
using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Spheres that swinging bones stay out of.</summary>
public class SwingerSphereCollider : QuarnSceneBase
{
    public Data[] datas = [];

    private double calcdTime = -1.0;

    public void UpdateScaledRaduis()
    {
        foreach (var data in datas)
            data.scaledRaduis = data.radius * CarrierOf(data).WorldScale.Z;
    }

    /// <summary>Finds the spheres in the world, once in a fixed step for all chains.</summary>
    public void UpdateParams()
    {
        if (calcdTime == Time.FixedNow)
            return;
        calcdTime = Time.FixedNow;
        foreach (var data in datas)
            data.Follow(CarrierOf(data));
    }

    protected override void OnStarted()
    {
        calcdTime = -1f;
        UpdateScaledRaduis();
    }

    protected override void OnDestroyed()
    {
        foreach (var data in datas)
            data.Release();
    }

    private Transform CarrierOf(Data data) => data.transform != null ? data.transform : Transform;

    /// <summary>Spheres of one size.</summary>
    [Authored]
    public class Data
    {
        /// <summary>What carries them; without one they are all at the collider itself.</summary>
        public Transform? transform;

        public float radius = 0.5f;

        /// <summary>Their middles, as seen from what carries them.</summary>
        public Vector3[] offsets = [];

        [NotAuthored]
        public float scaledRaduis;

        private List<Vector3>? worldPosList;

        internal ReadOnlySpan<Vector3> centers => worldPosList is null ? [] : worldPosList.AsSpan();

        internal void Follow(Transform carrier)
        {
            worldPosList ??= ObjectPool<List<Vector3>>.Get();
            worldPosList.Clear();
            foreach (var offset in offsets)
                worldPosList.Add(transform != null ? carrier.TransformPoint(offset) : carrier.Position);
        }

        internal void Release()
        {
            worldPosList?.Clear();
            ObjectPool<List<Vector3>>.Release(ref worldPosList);
        }
    }
}
