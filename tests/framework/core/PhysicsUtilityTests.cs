/*
 * Checks the static casts of PhysicsUtility and the choice of the nearest hit behind them. One
 * theory feeds hand-made hits straight to GetNearRaycastHit; the facts place sphere colliders
 * along the z axis in a TestHost and cast from the origin. They cover overlaps at the start,
 * filters by layer, length, trigger and life, and the shared hit array. That array is static
 * state, so the fact that reads it clears it before and after use.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests;

public sealed class PhysicsUtilityTests
{
    /// <summary>The distances of the hits, and the one that is chosen; below 0 for none.</summary>
    [Theory]
    [InlineData(new[] { 3f, 0f, 2f, 2f }, 4, true, 2)]
    [InlineData(new[] { 3f, 0f, 2f, 2f }, 4, false, 1)]
    [InlineData(new[] { 3f, 0f, 2f, 2f }, 2, true, 0)]
    [InlineData(new[] { 3f }, 1, true, 0)]
    [InlineData(new[] { 0f }, 1, true, -1)]
    [InlineData(new[] { 0f }, 1, false, 0)]
    [InlineData(new[] { 0f, 0f }, 2, true, -1)]
    [InlineData(new[] { 3f }, 0, true, -1)]
    public void TheNearestHitIsChosen(float[] distances, int count, bool ignoresOverlap, int expected)
    {
        // The index of the expected hit follows from the distances: for 3, 0, 2, 2 with overlaps
        // ignored, the 0 is passed over and the first 2, at index 2, wins the tie. With a count of
        // 2 only 3 and 0 are looked at, so index 0 is left.
        var hits = Array.ConvertAll(distances, static distance => new RayHit(default, default, distance, null));
        // Each hit gets its own point, so the two hits at distance 2 differ and the comparison
        // below can tell which one was chosen.
        for (int i = 0; i < hits.Length; i++)
            hits[i].Point = new Vector3(i + 1f);
        Assert.Equal(expected >= 0, PhysicsUtility.GetNearRaycastHit(out var result, default, count, ignoresOverlap, hits));
        Assert.Equal(expected >= 0 ? hits[expected] : default, result);
    }

    [Fact]
    public void CastsGiveTheNearestCollider()
    {
        using var host = new TestHost();
        // The nearest is created last and the overlapping one in the middle, so the order of
        // creation cannot give the right answer by chance.
        foreach (float place in (float[])[8f, 0f, 4f])
            new SceneObject($"{place}").Add<SphereCollider>().Transform.Position = new Vector3(0f, 0f, place);
        Assert.True(PhysicsUtility.RayCast(out var result, default, Vector3.UnitZ, -1));
        Assert.Equal("4", result.Collider!.Name);
        // With overlaps counted, the sphere around the origin wins at distance 0; the ray above
        // passed over it and took the one at 4.
        Assert.True(PhysicsUtility.SphereCast(out result, default, 1f, Vector3.UnitZ, -1, ignore_overlap: false));
        Assert.Equal(("0", 0f), (result.Collider!.Name, result.Distance));
        // The capsule reaches down to y = 6, well above the spheres around y = 0, so a miss must
        // also leave the result without a collider.
        Assert.False(PhysicsUtility.CapsuleCast(out result, new Vector3(0f, 9f, 0f), new Vector3(0f, 7f, 0f), 1f, Vector3.UnitZ, -1));
        Assert.Null(result.Collider);
    }

    [Fact]
    public void OnlyLivingCollidersOfTheAskedKindAreHit()
    {
        using var host = new TestHost();
        var near = Add(2f);
        var far = Add(4f);
        far.SceneObject.Layer = 3;
        var trigger = Add(3f);
        trigger.IsTrigger = true;
        Assert.Equal(near, Cast(-1));
        Assert.Equal(far, Cast(1 << 3));
        // The sphere at 4 begins at 3.5, beyond the longest distance of 3.
        Assert.Null(Cast(1 << 3, 3f));

        // No step follows, so a destroyed collider has to drop out of casts at once.
        EngineObject.Destroy(near);
        Assert.Equal(far, Cast(-1));
        Assert.Equal(trigger, Cast(-1, triggers: TriggerQuery.Include));
        far.SceneObject.SetActive(false);
        Assert.Null(Cast(-1));

        static Collider Add(float place)
        {
            var collider = new SceneObject().Add<SphereCollider>();
            collider.Transform.Position = new Vector3(0f, 0f, place);
            return collider;
        }

        static Collider? Cast(int layers, float longest = float.PositiveInfinity, TriggerQuery triggers = TriggerQuery.Ignore)
        {
            bool isHit = PhysicsUtility.RayCast(out var result, default, Vector3.UnitZ, layers, true, longest, triggers);
            // The returned bool and the collider in the result must agree, on hits and misses
            // alike.
            Assert.Equal(isHit, result.Collider != null);
            return result.Collider;
        }
    }

    [Fact]
    public void CastsUseTheSameArrayAgainOrThatOfTheCaller()
    {
        using var host = new TestHost();
        // The spheres lie at z = 12 down to 3, the nearest created last.
        for (int i = 0; i < 10; i++)
            new SceneObject().Add<SphereCollider>().Transform.Position = new Vector3(0f, 0f, 12f - i);
        var shared = PhysicsUtility.GetRaycastHitArray();
        PhysicsUtility.ClearRaycastHitArray();
        var own = new RayHit[10];
        Assert.True(PhysicsUtility.RayCast(out var result, default, Vector3.UnitZ, -1, raycast_hits: own));
        // The nearest sphere, at 3 with a radius of 0.5, is met at 2.5; the caller's array has
        // room for all ten.
        Assert.Equal(2.5f, result.Distance, 3);
        Assert.All(shared, static hit => Assert.Equal(default, hit));

        // There is no room for the ninth and tenth, which are the nearest.
        long before = GC.GetAllocatedBytesForCurrentThread();
        PhysicsUtility.SphereCast(out result, default, 0.5f, Vector3.UnitZ, -1);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        // Of the eight that fit, the nearest is at 5; less its radius and that of the cast, 0.5
        // each, this leaves 4.
        Assert.Equal(4f, result.Distance, 3);
        Assert.Same(shared, PhysicsUtility.GetRaycastHitArray());
        Assert.All(shared, static hit => Assert.NotNull(hit.Collider));
        PhysicsUtility.ClearRaycastHitArray();
        Assert.All(shared, static hit => Assert.Equal(default, hit));
    }
}
