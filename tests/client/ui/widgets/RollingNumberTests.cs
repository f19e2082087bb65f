/*
 * Sets counters and drums to chosen moments and reads their digits back as text. Create builds a
 * RollingNumber with four digit texts and lets the test prepare it before it wakes; Read joins the
 * digits from the highest place to the lowest. The drum is also played through host steps to see
 * that it ends by itself.
 */
using System;
using System.Linq;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UI.Widgets;

/// <summary>What the digits of moving numbers say.</summary>
public sealed class RollingNumberTests : IDisposable
{
    private readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// A dot is a place without a digit, a dash one that is not there. The last number counts calls: 100 for the end, 1 for others.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 0f, "---0", 1)]
    [InlineData(0, 100, 0.5f, "--50", 1)]
    [InlineData(0, 100, 1f, "-100", 100)]
    [InlineData(1200, 0, 0.25f, "-900", 1)]
    [InlineData(-5, 0, 0f, "---5 minus", 1)]
    [InlineData(int.MinValue, int.MaxValue, 1f, "3647", 100)]
    [InlineData(0, 16777217, 1f, "7217", 100)]
    [InlineData(0, 33554434, 0.5f, "7217", 1)]
    public void ACounterGoesFromOneNumberToTheOther(int from, int to, float time, string shown, int calls)
    {
        var minus = new SceneObject("Minus", null, true).Add<TextEx>();
        var counter = Create<Counter>(made => made.txt_Minus = minus);
        counter.Set(from, to);
        int called = 0;
        counter.onComplete = () => called += 100;
        counter.onUpdate = () => called++;
        counter.SetCurrentTime(time);
        // 1200 to 0 at a quarter gives 900. Only the lowest four digits fit, so 2147483647 reads
        // 3647. The numbers around 16777217 need more than float precision, as a float cannot hold
        // that odd value. At the end onComplete is called in place of onUpdate, hence 100 and not
        // 101.
        Assert.Equal((shown, calls), (Read(counter) + (minus.SceneObject.Active ? " minus" : ""), called));
    }

    [Theory]
    [InlineData("", "0007")]
    [InlineData("_", "___7")]
    public void LeadingPlacesCanBeFilled(string filling, string shown)
    {
        var counter = Create<Counter>(made => (made.fixDigit, made.fixDigitChar) = (true, filling));
        counter.Set(7, 7);
        Assert.Equal(shown, Read(counter));
    }

    [Fact]
    public void ADrumSpinsAndStopsOnItsNumber()
    {
        var drum = Create<Drumroll>(static made => (made.barrelMin, made.barrelMax, made.isRoll) = (0, 255, true));
        int ends = 0;
        drum.Set(305);
        drum.onComplete = () => ends++;
        Assert.True(drum.Play());
        host.Step(10);
        Assert.True(drum.isPlaying);
        host.Step(40);
        // The number 305 is shown whole though the barrel ends at 255, and the end is told once.
        Assert.Equal(("-305", false, 1), (Read(drum), drum.isPlaying, ends));
        drum.isLooping = true;
        // A loop without length leaves nothing to take a remainder by; the time has to be 0 and
        // not NaN.
        drum.duration = 0f;
        drum.SetCurrentTime(3f);
        Assert.Equal(0f, drum.time);
    }

    [Fact]
    public void NothingRollsWithoutDigits()
    {
        // No txt_Numbers are set here, so Play has to refuse.
        var counter = new SceneObject("Number", null, true).Add<Counter>();
        Assert.False(counter.Play());
    }

    private static T Create<T>(Action<T> prepare) where T : RollingNumber, new()
    {
        var owner = new SceneObject("Number", null, true);
        owner.SetActive(false);
        var number = owner.Add<T>();
        // Index 0 is the ones place, which is why Read reverses the array.
        number.txt_Numbers = [.. Enumerable.Range(0, 4).Select(i => new SceneObject($"{i}", owner.Transform, true).Add<TextEx>())];
        prepare(number);
        owner.SetActive(true);
        return number;
    }

    /// <summary>
    /// An inactive object is a missing place, while an active one with a disabled text is an empty
    /// place.
    /// </summary>
    private static string Read(RollingNumber number) => string.Concat(number.txt_Numbers.Reverse().Select(static digit =>
        !digit.SceneObject.ActiveInScene ? "-" : digit.Enabled ? digit.Content : "."));
}
