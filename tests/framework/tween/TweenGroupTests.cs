/*
 * Plays one TweenGroup on a scene object and checks when its callback comes, which alpha it leaves
 * behind and how its timed events fire. The constructor puts a CanvasGroup and the group on the
 * object; a test then fills tweenArray or tweenEvents, calls PlayTweens and lets time pass with
 * host.Step. Callbacks and the Writer handler append words to the shared log, so a single string
 * comparison checks both order and count. Thirty frames make one second here, so a fade of the
 * default length is half done after 15 steps.
 */
using System;
using System.Linq;
using Engine;
using Engine.Testing;
using Xunit;
using static Quarn.Tween;
using static Quarn.TweenAction;

namespace Quarn.Tests.Tweens;

public sealed class TweenGroupTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the host exists before the first SceneObject
    /// is made.
    /// </summary>
    private readonly TestHost host = new();
    private readonly SceneObject shown = new("Shown", null, true);
    private readonly TweenGroup group;
    private string log = "";

    public TweenGroupTests()
    {
        shown.Add<CanvasGroup>();
        group = shown.Add<TweenGroup>();
        group.groupName = "Open";
    }

    private float Alpha => shown.Get<CanvasGroup>()!.Alpha;

    /// <summary>
    /// xUnit makes a new instance for each test case and disposes it afterwards, so no case sees
    /// the log or the group of another.
    /// </summary>
    public void Dispose() => host.Dispose();

    /// <summary>Actions as "o1" (once, 1 s), "l1" (loop) or "p1"; events as "e1" (once, at 1 s) or "r1" (repeating).</summary>
    [Theory]
    [InlineData("o1", 1f)]
    [InlineData("o1 l3", 1f)]
    [InlineData("o1 p3 o2", 2f)]
    [InlineData("o1 e2", 2f)]
    [InlineData("o2 e1", 2f)]
    [InlineData("e1", 1f)]
    [InlineData("l1", 0f)]
    [InlineData("o1 r1", 0f)]
    public void TheCallbackComesWithTheLastPartThatEnds(string parts, float expected)
    {
        // The digit character minus '0' gives the seconds, so "p3" becomes a ping-pong action of 3
        // s.
        var actions = parts.Split(' ').Where(part => part[0] is 'o' or 'l' or 'p')
            .Select(part => new TweenAction(ActionType.UICanvasGroupAlpha)
            {
                duration = part[1] - '0',
                animType = part[0] switch { 'l' => AnimType.Loop, 'p' => AnimType.PingPong, _ => AnimType.Once },
            });
        group.tweenArray = actions.ToArray();
        group.tweenEvents.events = parts.Split(' ').Where(part => part[0] is 'e' or 'r').Select(part => new TweenEvent
        {
            isActive = true,
            speed = 1f,
            eventTime = part[1] - '0',
            totalTime = part[1] - '0',
            animType = part[0] == 'r' ? AnimType.Loop : AnimType.Once,
        }).ToArray();

        // Stays 0 when the callback never comes, which is what the rows that expect 0 rely on.
        double endedAt = 0.0;
        double start = Time.Now;
        group.PlayTweens(() =>
        {
            Assert.Same(group, TweenGroup.current);
            Assert.Equal(0.0, endedAt);
            endedAt = Time.Now - start;
        });
        host.Step(100);
        // The callback may be late by 0.034 s, a little more than one frame of 1/30 s. For an
        // expected 0 the upper bound is 0, so a callback at any time fails the test.
        Assert.InRange(endedAt, expected - 0.001f, expected == 0f ? 0f : expected + 0.034f);
        // A repeating event keeps the group playing after the 100 frames, but a looping action
        // alone does not: "o1 r1" still plays, "l1" and "o1 l3" do not.
        Assert.Equal(expected == 0f && parts != "l1", group.isPlaying);
    }

    [Fact]
    public void TheFirstPictureShowsTheStartAndTheDelayGoesOn()
    {
        AddFade(0.5f);
        shown.Get<CanvasGroup>()!.Alpha = 1f;
        group.applyDelayed = false;
        group.PlayTweens(() => log += "end");
        // With applyDelayed off, an action that still waits for its delay leaves the alpha as it
        // was. UpdateImmediate with it switched on writes the start value 0 at once.
        Assert.Equal(1f, Alpha);
        group.applyDelayed = true;
        group.UpdateImmediate();
        Assert.Equal(0f, Alpha);
        // The delay of 0.5 s and the fade of 1 s take 45 frames; the 46th leaves room for
        // rounding.
        host.Step(46);
        Assert.Equal(("end", 1f), (log, Alpha));
    }

    [Theory]
    [InlineData(false, "event end ")]
    [InlineData(true, "")]
    public void FinishedAtOnceItHasItsLastValues(bool resetsEvents, string expected)
    {
        AddFade(0.2f);
        group.tweenEvents.events = [new TweenEvent { isActive = true, speed = 1f, eventTime = 0.5f }];
        group.tweenEvents.events[0].data.handler = new Writer(this);
        group.PlayTweens(() => log += "end ");
        // Both rows jump to the end value and stop the group. With false the pending event and
        // then the callback still run, with true neither does.
        group.FinishImmediate(resetsEvents);
        Assert.Equal((expected, 1f, false), (log, Alpha, group.isPlaying));
    }

    [Fact]
    public void HiddenAndShownAgainItPlaysFromItsStart()
    {
        AddFade(0f);
        group.PlayTweens(() => log += "end ");
        host.Step(30);
        shown.SetActive(false);
        // Hiding puts the alpha back to the start value at once, although the fade had already
        // finished.
        Assert.Equal(0f, Alpha);
        host.Step(5);
        shown.SetActive(true);
        host.Step(15);
        Assert.Equal(0.5f, Alpha, 3);
        host.Step(15);
        // The second "end " shows that the callback given to PlayTweens is kept for the replay
        // that showing the object starts.
        Assert.Equal("end end ", log);
    }

    [Fact]
    public void GroupsAreFoundByNameOnTheObjectItself()
    {
        var below = new SceneObject("Below", shown.Transform).Add<TweenGroup>();
        below.groupName = "Close";
        // Two groups on the object now share a name, and Find has to return the one added first.
        shown.Add<TweenGroup>().groupName = "Open";
        Assert.Same(group, TweenGroup.Find(shown, "Open"));
        Assert.Null(TweenGroup.Find(shown, "Close"));
        Assert.Null(TweenGroup.Find((SceneObject?)null, "Open"));
    }

    [Theory]
    [InlineData(AnimType.Loop, 0f, 3.2f, 3, 0.2f)]
    [InlineData(AnimType.PingPong, 0.2f, 2.6f, 3, 1f)]
    [InlineData(AnimType.PingPong, 1f, 2.6f, 3, 0.6f)]
    public void ALongFrameHoldsSeveralEvents(AnimType type, float loopTime, float step, int times, float end)
    {
        // In the Loop row 3.2 s pass the event time at 0.5, 1.5 and 2.5, which makes three events,
        // and 0.2 s of the fourth round remain.
        var ev = new TweenEvent(true, true, null, 0.5f, 1f) { animType = type, totalTime = 1f, loopTime = loopTime };
        ev.data.handler = new Writer(this);
        ev.Update(step);
        Assert.Equal(string.Concat(Enumerable.Repeat("event ", times)), log);
        Assert.Equal(end, ev.nowTime, 4);
    }

    [Fact]
    public void NumbersOfAnEventCountFromOne()
    {
        var data = new TweenEvent.Data { strings = ["7", "80", "x"] };
        // Index 1 reads strings[1] and gives 80. Index 0 gives the default 3 although strings[0]
        // holds "7", and so do a text that is no number and an index past the end.
        Assert.Equal([3, 80, 3, 3], new[] { 0, 1, 2, 9 }.Select(index => data.GetInt(index, 3)));
    }

    private void AddFade(float delay) =>
        group.tweenArray = [new TweenAction(ActionType.UICanvasGroupAlpha) { to = 1f, delay = delay }];

    /// <summary>
    /// Being nested, it can append to the private log of the test that made it.
    /// </summary>
    private sealed class Writer(TweenGroupTests test) : TweenEvent.IHandler
    {
        public void OnTweenEvent(TweenEvent ev) => test.log += "event ";
    }
}
