/*
 * Checks when routines run, wait, end and are disposed of, by comparing a log of words with an
 * expected line. Most cases start Count, which writes its name with a number before each step and
 * "!" when disposed. Step adds the number of each finished frame, so a word before "2" and after
 * "1" belongs to the second frame. RoutinesGoOnWhenTheyShould sets the static host and runner anew
 * for each case.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Core;

public class RoutineTests
{
    private static readonly List<string> log = new();
    private static TestHost host = null!;
    private static Runner runner = null!;

    /// <summary>Each writes words into the log; "1", "2" and so on mark the ends of the frames.</summary>
    private static readonly Dictionary<string, (Action Play, string Log)> cases = new()
    {
        ["the first segment runs in the call, the next one in the next frame"] = (
            () =>
            {
                runner.StartRoutine(Count("a", null, null));
                Say("after");
                Step(3);
            },
            "a0 after a1 1 a2 a! 2 3"),

        ["started in a frame hook it never goes on in the same frame"] = (
            () =>
            {
                // Runs inside the first frame's hook. The null must wait for a whole new frame, so
                // a1 comes after the mark 1.
                runner.InFrame = () => runner.StartRoutine(Count("a", (object?)null));
                Step(2);
            },
            "a0 1 a1 a! 2"),

        ["waits that are over cost no frame"] = (
            () => runner.StartRoutine(Count("a", Wait.Seconds(0f), Wait.While(() => false), Count("b"), Done())),
            "a0 a1 a2 b0 b! a3 a4 a!"),

        ["a second is thirty frames, whatever the time is"] = (
            () =>
            {
                // Moves the time off a multiple of a thirtieth, to show that rounding does not add
                // or drop a frame.
                host.StepBy(0.0123);
                runner.StartRoutine(Count("a", Wait.Seconds(1f), Lazy(() => Wait.RealSeconds(1f))));
                Step(60);
                // Drops the other frame marks to keep the expected line short. It has to come
                // after the stepping, as Step numbers frames by counting the marks in the log.
                log.RemoveAll(static word => word is not ("29" or "30" or "59" or "60") && char.IsDigit(word[0]));
            },
            "a0 29 a1 30 59 a2 a! 60"),

        ["scaled and real seconds"] = (
            () =>
            {
                // At double speed, 4/30 of a scaled second pass in two frames, so a1 comes before
                // the mark 2; the real wait takes all four.
                Time.Scale = 2f;
                runner.StartRoutine(Count("a", Wait.Seconds(4f / 30f)));
                runner.StartRoutine(Count("b", Wait.RealSeconds(4f / 30f)));
                Step(4);
            },
            "a0 b0 1 a1 a! 2 3 b1 b! 4"),

        ["a parent goes on in the frame in which its child ends"] = (
            () =>
            {
                var child = runner.StartRoutine(Count("child", null, null));
                var parent = runner.StartRoutine(Count("parent", child, null));
                // Third in a chain: the child ends in frame 2 and the parent goes on there; the
                // parent ends in frame 3 and this one goes on there.
                runner.StartRoutine(Count("above", parent));
                Step(3);
            },
            "child0 parent0 above0 child1 1 child2 child! parent1 2 parent2 parent! above1 above! 3"),

        ["a child that is started later than its parent wakes it as well"] = (
            () =>
            {
                Routine? late = null;
                // Lazy puts off reading the variable, which is still null when the arguments are
                // built, until the parent reaches that step in frame 1.
                runner.StartRoutine(Count("parent", Wait.While(() => late is null), Lazy(() => late!)));
                late = runner.StartRoutine(Count("child", null, null));
                Step(2);
            },
            "parent0 child0 parent1 child1 1 child2 child! parent2 parent! 2"),

        ["a nested one goes on with its parent around it"] = (
            () =>
            {
                // Enumerators yielded directly run inside the same routine: c begins in the frame
                // in which b reaches it, and when c ends, b and a finish without a further frame.
                runner.StartRoutine(Count("a", Count("b", null, Count("c", (object?)null))));
                Step(2);
            },
            "a0 b0 b1 c0 1 c1 c! b2 b! a1 a! 2"),

        ["stopping disposes innermost first"] = (
            () =>
            {
                var routine = runner.StartRoutine(Count("a", Count("b", Count("c", null, null))));
                // The disposal happens within the call, which is why all three "!" come before
                // "stopped".
                routine.Stop();
                Say("stopped");
                Step(1);
            },
            "a0 b0 c0 c! b! a! stopped 1"),

        ["a routine that stops itself"] = (
            () =>
            {
                Routine? self = null;
                // The first null is needed: the first segment runs inside StartRoutine, before the
                // variable is set.
                self = runner.StartRoutine(Count("a", null, Lazy(() => Stop(self!)), null));
                Step(2);
            },
            "a0 a1 stop a! 1 2"),

        ["a nested one that switches off its own object"] = (
            () =>
            {
                runner.StartRoutine(Count("x", null, null));
                // Switching off ends every routine of the object, also x, which is not the one
                // running. The running one goes with its nested part first.
                runner.StartRoutine(Count("a", null, Count("b", Lazy(() => runner.SceneObject.SetActive(false)), null)));
                Step(2);
            },
            "x0 a0 x1 a1 b0 x! b! a! 1 2"),

        ["switching off the component does not end it, switching off its object does"] = (
            () =>
            {
                // Sits on another object, so the routine waiting there survives when the runner's
                // object is switched off.
                var waiting = new SceneObject("other").Add<Runner>();
                var routine = runner.StartRoutine(Count("a", null, null, null));
                waiting.StartRoutine(Count("b", routine));
                runner.Enabled = false;
                Step(1);
                // Ends a within the call, but b goes on only in the next frame. Switching the
                // object on again does not bring a back.
                runner.SceneObject.SetActive(false);
                Say("off");
                Step(1);
                runner.SceneObject.SetActive(true);
                Step(1);
            },
            "a0 b0 a1 1 a! off b1 b! 2 3"),

        ["destroying the owner ends it at once, and who waits goes on in that frame"] = (
            () =>
            {
                var waiting = new SceneObject("other").Add<Runner>();
                waiting.StartRoutine(Count("b", runner.StartRoutine(Count("a", null, null))));
                // The object itself lasts until the end of the frame, but its routine ends in the
                // call, early enough for b to go on before the mark 1.
                waiting.InLateFrame = () => EngineObject.Destroy(runner.SceneObject);
                Step(2);
            },
            "a0 b0 a1 a! b1 b! 1 2"),

        ["destroying the owner from inside"] = (
            () =>
            {
                runner.StartRoutine(Count("a", null, Lazy(() => EngineObject.DestroyNow(runner.SceneObject)), null));
                Step(2);
            },
            "a0 a1 a! 1 2"),

        ["an exception ends only its own routine, and who waits finds it"] = (
            () =>
            {
                host.ExpectsErrors = true;
                // The exception leaves b and then a, disposing of both. The routine waiting for it
                // still goes on and can read the error, and d is not touched.
                var failing = runner.StartRoutine(Count("a", Count("b", null, Lazy(() => throw new InvalidOperationException("oh")))));
                runner.StartRoutine(Count("c", failing, Lazy(() => Say(failing.Error!.Message))));
                runner.StartRoutine(Count("d", null, null));
                Step(2);
                Assert.Contains("runner (Runner): System.InvalidOperationException: oh", Assert.Single(host.Errors));
            },
            "a0 b0 c0 d0 b1 b! a! c1 oh d1 1 c2 c! d2 d! 2"),

        ["a condition that throws ends the routine"] = (
            () =>
            {
                host.ExpectsErrors = true;
                // The condition is first asked inside StartRoutine, so the error is there when the
                // call returns.
                var routine = runner.StartRoutine(Count("a", Wait.While(() => throw new InvalidOperationException("oh"))));
                Assert.Equal("oh", routine.Error!.Message);
            },
            "a0 a!"),

        ["nothing starts on an inactive object"] = (
            () =>
            {
                runner.SceneObject.SetActive(false);
                // Gives back a routine that is already over. Count's body was never entered, so
                // not even its "!" is written.
                Assert.True(runner.StartRoutine(Count("a")).IsDone);
            },
            ""),

        ["a loop of waits that are over gives the frame back"] = (
            () =>
            {
                // Each wait is over at once, so this never gives up the frame by itself. The
                // engine has to break off, or neither this call nor the step would return.
                runner.StartRoutine(Endless());
                Step(1);
            },
            "1"),
    };

    public static TheoryData<string> Cases => [.. cases.Keys];

    [Theory]
    [MemberData(nameof(Cases))]
    public void RoutinesGoOnWhenTheyShould(string name)
    {
        log.Clear();
        using (host = new TestHost())
        {
            runner = new SceneObject("runner").Add<Runner>();
            cases[name].Play();
            // Compared before the host is disposed of, since ending the routines still running
            // would add their "!" to the log.
            Assert.Equal(cases[name].Log, string.Join(" ", log));
        }
    }

    /// <summary>Says its name and a number before each of these, and "!" when it is disposed of.</summary>
    private static IEnumerator Count(string name, params object?[]? yields)
    {
        int number = 0;
        try
        {
            Say(name + number++);
            // A lone null argument arrives as a null array, which stands here for one null step.
            foreach (var step in yields ?? [null])
            {
                // Evaluated when the routine gets here and not when the case builds its arguments.
                if (step is Func<object?> lazy)
                    yield return lazy();
                else
                    yield return step;
                Say(name + number++);
            }
        }
        finally
        {
            Say(name + "!");
        }
    }

    private static IEnumerator Endless()
    {
        while (true)
            yield return Wait.Seconds(0f);
    }

    /// <summary>
    /// An empty enumerator ends on its first move, so the routine is over when it is returned.
    /// </summary>
    private static Routine Done() => runner.StartRoutine(Enumerable.Empty<object>().GetEnumerator());

    /// <summary>
    /// Gives a bare lambda the type that Count looks for.
    /// </summary>
    private static Func<object?> Lazy(Func<object?> step) => step;

    /// <summary>
    /// Yields null after the action, so such a step also costs a frame.
    /// </summary>
    private static Func<object?> Lazy(Action step) => () =>
    {
        step();
        return null;
    };

    private static void Stop(Routine routine)
    {
        Say("stop");
        routine.Stop();
    }

    private static void Say(string word) => log.Add(word);

    private static void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            host.Step();
            // Counts the marks already in the log, so numbering runs on over several calls. Names
            // must therefore not begin with a digit.
            Say((log.Count(static word => char.IsDigit(word[0])) + 1).ToString());
        }
    }

    public class Runner : Component
    {
        internal Action? InFrame;
        internal Action? InLateFrame;

        protected internal override void OnFrame() => Run(ref InFrame);

        protected internal override void OnLateFrame() => Run(ref InLateFrame);

        private static void Run(ref Action? action)
        {
            var once = action;
            // Cleared before the call, so the action runs in one frame only, and one that sets a
            // successor does not lose it.
            action = null;
            once?.Invoke();
        }
    }
}
