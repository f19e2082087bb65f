/*
 * Moves a finger over the hit test of a model, one place a frame, and checks the direction
 * reported when it is lifted.
 */
using System.Linq;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Pages.Home;

public sealed class FlickTests
{
    /// <summary>Where a finger was in each frame, 30 a second, until it was lifted.</summary>
    [Theory]
    [InlineData("100 160 220", 1)]
    [InlineData("300 200 100 100 100", -1)]
    [InlineData("100 400", 1)]
    [InlineData("100 105 110 115 120", 0)]
    [InlineData("100 400 400 400 400 400 400 400", 0)]
    public void OnlyAQuickStrokeThatHasJustEndedIsAFlick(string way, int direction)
    {
        using var host = new TestHost();
        new SceneObject("model").Add<Portrait2dHitTest>();
        float flicked = 0f;
        Portrait2dHitTest.OnFlick = to => flicked = to.X;
        int[] places = [.. way.Split(' ').Select(int.Parse)];
        host.Press(places[0], 40f);
        foreach (int x in places)
        {
            // The first move repeats the place of the press, so the stroke itself starts in the
            // second frame. "300 200 100 100 100" may rest for two frames and still counts; six
            // further frames at 400 are too many.
            host.Move(x, 40f);
            host.Step();
        }

        host.Release(places[^1], 40f);
        host.Step();
        // The handlers are static, so they are removed before another test can be called through
        // them.
        Portrait2dHitTest.ClearHandlers();
        Assert.Equal(direction, flicked);
    }
}
