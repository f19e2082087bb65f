/*
 * Checks the update manager, the routine runner, the time scale and two bit helpers. Steps of the
 * TestHost drive the first two, and the tests append to one log whose text shows what ran and in
 * which order. The time scale is static state, so Dispose clears it for the tests that follow.
 */
using System;
using System.Collections;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Core;

public sealed class UpdateTests : IDisposable
{
    /// <summary>
    /// One of the updates below throws on purpose, so the host has to accept errors.
    /// </summary>
    private readonly TestHost host = new() { ExpectsErrors = true };
    private string log = "";

    private sealed class Work(Action update) : IUpdatable
    {
        public void _Update() => update();
    }

    public void Dispose()
    {
        TimeScale.Clear();
        host.Dispose();
    }

    [Fact]
    public void WhoComesDuringAPassWaitsForTheNextAndAFailureStopsNobody()
    {
        var manager = new SceneObject("boot").Add<UpdateManager>();
        var late = new Work(() => log += "late ");
        // Declared before it is assigned, because the lambda refers to the object it belongs to.
        Work first = null!;
        first = new Work(() =>
        {
            log += "first ";
            manager.Remove(first);
            manager.Add(late);
        });
        // Added ahead of the others, so its exception would cut them off if it ended the pass.
        manager.Add(new Work(() => throw new InvalidOperationException()));
        manager.Add(new Work(() => log += "second "));
        manager.Add(first);

        host.Step(2);

        // Step 1 logs "second first "; there first removes itself and adds late. Late is held back
        // until step 2, which logs "second late ".
        Assert.Equal("second first second late ", log);
    }

    [Fact]
    public void RoutinesRunWithoutAComponentOfTheirOwn()
    {
        // Without a runner in the scene nothing is started, and null comes back.
        Assert.Null(RoutineRunner.StartRoutine(Count()));
        var runner = new SceneObject("boot").Add<RoutineRunner>();
        var routine = RoutineRunner.StartRoutine(Count());
        host.Step(2);
        // The routine runs up to its first yield within StartRoutine, which gives the 1; the two
        // steps add 2 and 3.
        Assert.Equal("123", log);

        RoutineRunner.StopRoutine(routine);
        RoutineRunner.StartRoutine(Count());
        EngineObject.Destroy(runner.SceneObject);
        host.Step(2);
        // The last 1 comes from the start alone; with the runner destroyed, the two steps add
        // nothing.
        Assert.Equal("1231", log);

        IEnumerator Count()
        {
            for (int i = 1; ; i++)
            {
                log += i;
                yield return null;
            }
        }
    }

    [Fact]
    public void TheHighestIdSetsThePaceOfTime()
    {
        TimeScale.Change(2, 0.5f);
        // Id 1 asks for a standstill but is outranked by id 2; it takes effect only once 2 is
        // restored.
        TimeScale.Change(1, 0f);
        Assert.Equal(0.5f, Time.Scale);
        TimeScale.Restore(2);
        Assert.Equal(0f, Time.Scale);
        TimeScale.Clear();
        Assert.Equal(1f, Time.Scale);
    }

    [Fact]
    public void ABitIndexCountsWithinThirtyTwo()
    {
        int value = 0;
        // 33 wraps to bit 1, so the value becomes 2. The result tells whether the bit changed,
        // hence false for the second call.
        Assert.True(Utility.SetBit(ref value, 33, true));
        Assert.False(Utility.SetBit(ref value, 1, true));
        // Reversing 32 bits moves bit 1 to bit 30, which is 0x40000000.
        Assert.Equal((2, 0x40000000), (value, Utility.ReverseBits(value)));
    }
}
