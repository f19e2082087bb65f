using System.Linq;
using System.Numerics;
using Xunit;

namespace Paperlight.Tests.Pages.Home;

public sealed class FlickTests
{
    /// <summary>Where a finger was in each frame, 30 a second.</summary>
    [Theory]
    [InlineData("0 60 120", 1)]
    [InlineData("200 100 0 0 0", -1)]
    [InlineData("0 300", 0)]
    [InlineData("0 5 10 15 20", 0)]
    [InlineData("0 300 300 300 300 300 300 300", 0)]
    public void OnlyAQuickStrokeThatHasJustEndedIsAFlick(string way, int direction)
    {
        var test = new Portrait2dHitTest();
        foreach (var (x, frame) in way.Split(' ').Select(static (x, frame) => (int.Parse(x), frame)))
            test.Record(new Vector2(x, 40f), frame / 30f);
        Assert.Equal(direction, test.FindFlick()?.X ?? 0f);
    }
}
