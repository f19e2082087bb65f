/*
 * Checks how frame time is cut into fixed steps, first on the static clock Time and then through a
 * component in a scene. The first test runs RunClock for a great many frames, then lets a TestHost
 * drive the same settings while StepCounter notes each fixed step. The other two tests use the
 * host alone, for one very long frame and for a scale of zero.
 */
using System.Collections.Generic;
using System.Linq;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Core;

public class TimeTests
{
    [Theory]
    [InlineData(1f, 1f / 30f, 1)]
    [InlineData(2f, 1f / 30f, 2)]
    [InlineData(1f, 1f / 60f, 2)]
    public void EveryFrameHasTheSameFixedStepsForHours(float scale, float fixedDelta, int steps)
    {
        using var host = new TestHost();
        Time.Scale = scale;
        Time.SetFixedDelta(fixedDelta);
        // Eight hours at 30 frames a second make 864000 frames, so a rounding error that adds up
        // would show as a missing or an extra step.
        for (int frame = 1; frame <= 8 * 3600 * 30; frame++)
        {
            if (RunClock() is var counted && counted != steps)
                Assert.Fail($"{counted} steps in frame {frame}");
        }

        var counter = new SceneObject("counter").Add<StepCounter>();
        host.Step(1000);
        Assert.Equal(1000 * steps, counter.Steps.Count);
        Assert.All(counter.Steps, step => Assert.Equal(fixedDelta, step.Delta));
    }

    [Fact]
    public void ALongLoadIsNoLeap()
    {
        using var host = new TestHost();
        var counter = new SceneObject("counter").Add<StepCounter>();
        host.StepBy(3.0);
        Assert.Equal((0.1f, 3f, 0.1), (Time.Delta, Time.UnscaledDelta, Time.Now));
        // The frame of 3 s counts as 0.1 s only, so three steps of a thirtieth run and end at 33,
        // 67 and 100 ms, rounded to whole milliseconds.
        Assert.Equal([(1, 33), (1, 67), (1, 100)],
            counter.Steps.Select(static step => (step.Delta > 0.033f ? 1 : 0, (int)(step.Now * 1000.0 + 0.5))));
        Assert.Equal(0.1, Time.FixedNow, 5);
    }

    [Fact]
    public void TimeThatStandsStillHasNoSteps()
    {
        using var host = new TestHost();
        var counter = new SceneObject("counter").Add<StepCounter>();
        Time.Scale = 0f;
        Time.SetFixedDelta(0f);
        host.Step(5);
        Assert.Empty(counter.Steps);
        Assert.True(Time.FixedDelta > 0f);
    }

    /// <summary>A frame of the clock alone: hours of them pass in a moment, with all their sums.</summary>
    private static int RunClock()
    {
        int steps = 0;
        Time.Advance(1.0 / 30.0);
        while (Time.TryBeginFixedStep())
            steps++;
        Time.EndFixedSteps();
        return steps;
    }

    public class StepCounter : Component
    {
        internal readonly List<(float Delta, double Now)> Steps = new();

        protected internal override void OnFixedFrame() => Steps.Add((Time.Delta, Time.Now));
    }
}
