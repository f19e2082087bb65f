/*
 * Checks how much time the pacer counts for each frame, on a made-up clock that only work and
 * waiting move.
 */
using System.Linq;
using Xunit;

namespace Engine.Tests.Platform;

public class FramePacerTests
{
    private const double Period = 1.0 / 30.0;

    /// <summary>How long each frame's work took, and how many periods the next one counts.</summary>
    [Theory]
    [InlineData(new[] { 0.01, 0.01, 0.01 }, new[] { 1, 1, 1 })]
    [InlineData(new[] { 0.05, 0.01, 0.01 }, new[] { 1, 1, 1 })]
    [InlineData(new[] { 0.04, 0.04, 0.04, 0.04, 0.04, 0.04 }, new[] { 1, 1, 1, 1, 2, 1 })]
    [InlineData(new[] { 2.0, 0.01 }, new[] { 60, 1 })]
    public void FramesCountWholePeriods(double[] work, int[] periods)
    {
        double now = 5.0;
        var pacer = new FramePacer(() => now, seconds => now += seconds);
        // Select is lazy, so the clock moves while Assert.Equal reads the counts. With work of
        // 0.04, each frame falls 0.0067 further behind; at the fifth the lag is a whole period,
        // and that frame counts two.
        var counted = work.Select(seconds =>
        {
            now += seconds;
            return pacer.Next(Period, false) / Period;
        });
        Assert.Equal(periods, counted.Select(static count => (int)System.Math.Round(count, 6)));
    }

    [Fact]
    public void HurriedFramesCountWhatHasPassed()
    {
        double now = 0.0;
        var pacer = new FramePacer(() => now, _ => Assert.Fail("Nobody waits."));
        now = 0.003;
        Assert.Equal(0.003, pacer.Next(Period, true), 9);
        // Time counts from the last call: 0.5 - 0.003 = 0.497.
        now = 0.5;
        Assert.Equal(0.497, pacer.Next(Period, true), 9);
    }
}
