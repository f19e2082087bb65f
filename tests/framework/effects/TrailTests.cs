/*
 * Checks the ribbon mesh that a Trail draws behind a moving object. Move shifts the blade and then
 * steps the host, frame by frame, so each update sees a new position. The tests read the mesh from
 * the blade's MeshRenderer, which has none while no ribbon is alive.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Effects;

public sealed class TrailTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject blade = new("Blade");

    public void Dispose() => host.Dispose();

    /// <summary>
    /// A step of 0.001 is too small to draw a ribbon, while a limit of 0 does not prevent one.
    /// </summary>
    [Theory]
    [InlineData(32, 1f, true)]
    [InlineData(32, 0.001f, false)]
    [InlineData(0, 1f, true)]
    public void ARibbonGrowsBehindWhatMoves(int limit, float step, bool isSeen)
    {
        var trail = blade.Add<Trail>();
        trail.limitTrail = limit;
        Move(20, step);
        var mesh = blade.Get<MeshRenderer>()!.Mesh;
        Assert.Equal((isSeen, isSeen), (trail.isAlive, mesh != null));
        if (mesh == null)
            return;

        // It is as wide as the blade, which is one unit along z, and its newest edge is where the object stands.
        Assert.Equal((0f, 1f), (mesh.Vertices.Min(static place => place.Z), mesh.Vertices.Max(static place => place.Z)));
        // The blade has reached world x 20, yet the newest edge is at 0, because the vertices are
        // relative to the object.
        Assert.Equal(0f, mesh.Vertices.Max(static place => place.X), 3);

        // Standing still for twenty frames lets the whole ribbon run out, and the mesh goes with
        // it.
        Move(20, 0f);
        Assert.False(trail.isAlive);
        Assert.Null(blade.Get<MeshRenderer>()!.Mesh);
    }

    [Fact]
    public void WhileTimeStandsStillTheRibbonStaysWhole()
    {
        blade.Add<Trail>();
        // No time passes between the edges now, so a texture coordinate divided by elapsed time
        // would be NaN or infinite.
        Time.Scale = 0f;
        Move(5, 1f);
        Assert.All(blade.Get<MeshRenderer>()!.Mesh!.Uv, static uv => Assert.True(float.IsFinite(uv.X)));
    }

    [Fact]
    public void SwitchedOnAgainItBeginsAnew()
    {
        var trail = blade.Add<Trail>();
        Move(5, 1f);
        // Switching off drops the old edges; otherwise the ribbon would stretch from where the
        // blade was before.
        blade.SetActive(false);
        blade.SetActive(true);
        Assert.False(trail.isAlive);
        trail.active = false;
        Move(5, 1f);
        Assert.False(trail.isAlive);
    }

    private void Move(int frames, float step)
    {
        for (int i = 0; i < frames; i++)
        {
            blade.Transform.Position += new Vector3(step, 0f, 0f);
            host.Step();
        }
    }
}
