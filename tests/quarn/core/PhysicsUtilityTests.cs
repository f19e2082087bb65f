/*
 * Tests how PhysicsUtility picks one hit out of several, first on a ready array of hits, then with
 * real casts against colliders in a TestHost.
 */
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests;

public sealed class PhysicsUtilityTests
{
    /// <summary>
    /// The distances are 3, 0, 2 and 2. Ignoring overlaps passes over the 0, and of the equal ones
    /// the first wins, index 2. Entries from count on are not looked at, and -1 stands for no hit.
    /// </summary>
    [Theory]
    [InlineData(4, true, 2)]
    [InlineData(4, false, 1)]
    [InlineData(1, true, 0)]
    [InlineData(0, true, -1)]
    public void TheNearestHitIsChosen(int count, bool ignoresOverlap, int expected)
    {
        var hits = new RayHit[] { new(Vector3.Zero, default, 3f, null), new(Vector3.One, default, 0f, null), new(Vector3.UnitX, default, 2f, null), new(Vector3.UnitY, default, 2f, null) };
        Assert.Equal(expected >= 0, PhysicsUtility.GetNearRaycastHit(out var result, default, count, ignoresOverlap, hits));
        Assert.Equal(expected >= 0 ? hits[expected] : default, result);
    }

    [Fact]
    public void CastsGiveTheNearestCollider()
    {
        using var host = new TestHost();
        // The casts start at the origin, inside the sphere at 0. The ray passes over that overlap
        // and finds 4; the sphere cast is told to keep it.
        foreach (float place in (float[])[8f, 0f, 4f])
            new SceneObject($"{place}").Add<SphereCollider>().Transform.Position = new Vector3(0f, 0f, place);
        Assert.True(PhysicsUtility.RayCast(out var result, default, Vector3.UnitZ, -1));
        Assert.Equal("4", result.Collider!.Name);
        Assert.True(PhysicsUtility.SphereCast(out result, default, 1f, Vector3.UnitZ, -1, ignore_overlap: false));
        Assert.Equal(("0", 0f), (result.Collider!.Name, result.Distance));
        Assert.False(PhysicsUtility.CapsuleCast(out result, new Vector3(0f, 9f, 0f), new Vector3(0f, 7f, 0f), 1f, Vector3.UnitZ, -1));
        Assert.Null(result.Collider);
    }
}
