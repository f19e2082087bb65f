/*
 * Checks the time that runs from 0 to 1 under different loop types, the Interpolator that moves a
 * value along it, and the shared curves. Each test feeds time steps to Update and compares the
 * progress or value after them. The steps are exact binary fractions, so the results can be
 * compared without a tolerance.
 */
using System;
using System.Numerics;
using Engine;
using Xunit;
using LoopType = Quarn.InterpolatorTime.LoopType;

namespace Quarn.Tests.Core;

public class InterpolatorTests
{
    /// <summary>
    /// Snap types stop exactly at an end before going on, while the others carry the excess over.
    /// From 0.75 a step of 0.375 reaches 1.125: SnapLoop shows 1 and then 0.375, NonSnapLoop shows
    /// 0.125, and NonSnapPingPong turns back to 0.875.
    /// </summary>
    [Theory]
    [InlineData(LoopType.Once, 0.375f, new[] { 0.375f, 0.75f, 1f, 1f })]
    [InlineData(LoopType.SnapLoop, 0.375f, new[] { 0.375f, 0.75f, 1f, 0.375f, 0.75f })]
    [InlineData(LoopType.NonSnapLoop, 0.375f, new[] { 0.375f, 0.75f, 0.125f, 0.5f, 0.875f })]
    [InlineData(LoopType.SnapPingPong, 0.375f, new[] { 0.375f, 0.75f, 1f, 0.625f, 0.25f, 0f, 0.375f })]
    [InlineData(LoopType.SnapPingPong, 0.25f, new[] { 0.25f, 0.5f, 0.75f, 1f, 0.75f, 0.5f, 0.25f, 0f, 0.25f })]
    [InlineData(LoopType.NonSnapPingPong, 0.375f, new[] { 0.375f, 0.75f, 0.875f, 0.5f, 0.125f, 0.25f, 0.625f })]
    public void EachLoopRunsOnInItsOwnWay(LoopType loop, float step, float[] expected)
    {
        var time = new InterpolatorTime(1f, null, loop);
        // Before the first Update there is no progress yet, which is shown as NaN.
        Assert.True(float.IsNaN(time.normalizedTime));
        foreach (float progress in expected)
            Assert.Equal(progress, time.Update(step));
    }

    [Fact]
    public void AValueArrivesOnceAndStays()
    {
        var value = new Interpolator<Vector2>(Vector2.Zero, new Vector2(10, -10), 2f, delay: 1f);

        Assert.True(value.Update(0.5f));
        Assert.Equal(Vector2.Zero, value.value);
        // 1.5 have passed, 1 of it as delay, so 0.5 of the duration 2 gives a quarter of the way.
        Assert.True(value.Update(1f));
        Assert.Equal(new Vector2(2.5f, -2.5f), value.value);
        // The step that arrives still returns true; only the one after it returns false.
        Assert.True(value.Update(9f));
        Assert.False(value.Update(9f));
        Assert.Equal(new Vector2(10, -10), value.value);
    }

    [Fact]
    public void SeveralVectorsMoveTogether()
    {
        var value = new Interpolator<(Vector4, Vector3)>((Vector4.Zero, Vector3.One), (Vector4.One, Vector3.Zero), 1f, Curves.easeIn);

        value.Update(0.5f);

        // easeIn squares the progress, so 0.5 becomes 0.25, and both vectors of the pair use it.
        Assert.Equal((new Vector4(0.25f), new Vector3(0.75f)), value.value);
    }

    [Fact]
    public void WithoutATimeNothingMoves()
    {
        var value = new Interpolator<float>(3f, 5f, 0f);
        Assert.False(value.Update(1f));
        // With a duration of 0 a loop still reports that it is running, but the value stays at its
        // start.
        value = new Interpolator<float>(3f, 5f, 0f, null, LoopType.SnapLoop);
        Assert.True(value.Update(1f));
        Assert.Equal(3f, value.value);
    }

    [Fact]
    public void SharedCurvesHaveTheirShapes()
    {
        Curve[] curves = [Curves.linear, Curves.easeInOut, Curves.easeOut, Curves.easeIn];
        // At 0.25 these are t, 3t² - 2t³, 1 - (1 - t)² and t².
        Assert.Equal([0.25f, 0.15625f, 0.4375f, 0.0625f], Array.ConvertAll(curves, c => c.Evaluate(0.25f)));
    }
}
