/*
 * Checks that a trail draws a ribbon along the way its object went, that the ribbon runs out with
 * its lifetime, and that Clear keeps a jump from being drawn.
 */
using System.Numerics;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Rendering;

public class TrailTests
{
    [Fact]
    public void ARibbonFollowsUntilItIsForgotten()
    {
        using var studio = new Studio();
        studio.Camera.OrthographicSize = 5f;
        var trail = new SceneObject("Star").Add<TrailRenderer>();
        (trail.Lifetime, trail.EndWidth, trail.StartColor, trail.EndColor) = (0.5f, 1f, Blue, Blue);
        trail.Transform.Position = new Vector3(-3f, 0f, 5f);
        // Six moves of one unit lead from -3 to 3, across the middle.
        for (int i = 0; i < 6; i++)
        {
            studio.Host.Step();
            trail.Transform.Position += Vector3.UnitX;
        }

        Assert.Equal(Blue, studio.Look(0, 0));
        Assert.Equal(Black, studio.Read(0, 100));
        studio.Host.Step(20);
        Assert.Equal(Black, studio.Look(0, 0));

        trail.Transform.Position = new Vector3(-3f, 0f, 5f);
        studio.Host.Step();
        // Cleared before and after the jump, so no ribbon joins both sides through the middle.
        trail.Clear();
        trail.Transform.Position = new Vector3(3f, 0f, 5f);
        trail.Clear();
        Assert.Equal(Black, studio.Look(0, 0));
    }
}
