/*
 * Drives CommonFadeController with given clock values instead of real time and reads the alpha of
 * its parts. The constructor first puts the common fade time and interval into OutGameSettings,
 * which the fader uses. Create then builds a fader with its parts, ShowAt sets the moment, and
 * Read turns the alphas into text.
 */
using System;
using System.Linq;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.UI.Widgets;

public sealed class CommonFadeControllerTests : IDisposable
{
    private readonly TestHost host = new();

    public CommonFadeControllerTests()
    {
        var settings = new SceneObject("Settings").Add<OutGameSettings>().uiSettings;
        (settings.commonFadeTime, settings.commonFadeInterval) = (1f, 2f);
    }

    public void Dispose() => host.Dispose();

    /// <summary>Each part is seen for two seconds and goes in one.</summary>
    [Theory]
    [InlineData(4.5, "0 1 0")]
    [InlineData(5.5, "0 0.5 0.5")]
    [InlineData(8.5, "0.5 0 0.5")]
    [InlineData(9.0, "1 0 0")]
    public void PartsTakeTurnsByTheCommonClock(double seconds, string alphas)
    {
        var fader = Create(3);
        fader.ShowAt(1.5);
        // Each part takes 2 + 1 = 3 seconds, so three parts repeat after 9. At 5.5 the second part
        // is 2.5 seconds into its turn and half gone; at 9.0 the first is back.
        fader.ShowAt(seconds);
        Assert.Equal(alphas, Read(fader));
    }

    [Theory]
    [InlineData(0, 1f, "")]
    [InlineData(1, 1f, "1")]
    [InlineData(2, 0f, "1 0")]
    public void TheFirstPartStaysWhereThereIsNothingToChange(int count, float seconds, string alphas)
    {
        // With two parts and both times zero a whole round lasts no time, and the first part has
        // to stay instead of a division by zero.
        var settings = OutGameSettings.instance.uiSettings;
        (settings.commonFadeTime, settings.commonFadeInterval) = (seconds, 0f);
        var fader = Create(count);
        fader.ShowAt(0.0);
        Assert.Equal(alphas, Read(fader));
    }

    [Fact]
    public void AStopLeavesOnePart()
    {
        var fader = Create(2);
        // At 2.5 both parts are half visible, so the stop has to settle them.
        fader.ShowAt(2.5);
        fader.Stop(true);
        Assert.Equal("1 0", Read(fader));
    }

    /// <summary>There may be only one for a while.</summary>
    [Fact]
    public void NewPartsTakeTurnsLikeTheOldOnes()
    {
        var fader = Create(2);
        var parts = fader.cmp_FadeObjects;
        fader.SetFadeObjects([parts[0]]);
        fader.SetFadeObjects(parts);
        Assert.True(fader.isAnime);
    }

    private static CommonFadeController Create(int count)
    {
        var owner = new SceneObject("Fader");
        // The owner sleeps until its parts are set, so that the fader finds them when it wakes.
        owner.SetActive(false);
        var fader = owner.Add<CommonFadeController>();
        fader.cmp_FadeObjects = [.. Enumerable.Range(0, count).Select(static i => new SceneObject($"{i}").Add<CanvasGroup>())];
        owner.SetActive(true);
        return fader;
    }

    private static string Read(CommonFadeController fader) =>
        string.Join(' ', fader.cmp_FadeObjects.Select(static part => FormattableString.Invariant($"{part!.Alpha:0.##}")));
}
