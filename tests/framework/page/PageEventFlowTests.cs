/*
 * Follows an event from the page that receives it to the transition it causes, using page A of the
 * main context and a second context, "Side". Handlers in world.Steps are keyed by page and event,
 * such as "A<Next>". One that returns null lets the event go on to its transition, while one that
 * returns an enumerator takes it over. The tests cover busy pages, faults, posted events, events
 * for another context and pages destroyed midway. Most end by checking that no block or busy mark
 * is left behind.
 */
using System;
using System.Collections;
using Engine;
using Xunit;

namespace Quarn.Tests.Pages;

/// <summary>What becomes of an event between a touch and the next page.</summary>
public sealed class PageEventFlowTests : IDisposable
{
    private readonly PageWorld world = new();

    public PageEventFlowTests()
    {
        world.Open("A");
    }

    private PageBase A => world.Page("A");

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The first state belongs to the main context and the second to Side. "Aside" and
    /// "AsideClosing" both open S in Side and leave A in the main history; they differ in whether
    /// A's canvas stays open.
    /// </summary>
    [Theory]
    [InlineData("Next", "A B | A B", "", false)]
    [InlineData("Nowhere", "A | A", "", true)]
    [InlineData("Unknown", "A | A", "", true)]
    [InlineData("[YES]", " | ", "", false)]
    [InlineData("Aside", "A | A", "S", true)]
    [InlineData("AsideClosing", "A | A", "S", false)]
    // Its canvas serves the new page.
    [InlineData("AsideHere", "S | A S", "", true)]
    public void TransitionsLeadToPagesHereAndInOtherContexts(string name, string state, string aside, bool staysOpen)
    {
        // Fetched before the event is sent, since A may be gone once the world has settled.
        var canvas = A.hierarchyData!.canvasItem;
        Assert.True(A.SendEvent(name, 0));
        world.Settle();
        Assert.Equal((state, aside, staysOpen), (world.State, PageWorld.Names(world.Manager.GetContext("Side")!), canvas.isOpen));
    }

    [Fact]
    public void ABusyPageKeepsItsEventUntilItIsDone()
    {
        world.Steps["A<Next>"] = Hold;
        A.SendEvent("Next", 0);
        // While the held event waits, a touch is refused, and an event sent straight to the
        // receiver must not take its place.
        Assert.False(A.SendEvent("Other", 0));
        PageEvent.Send(A, null, "Other");
        world.Host.Step(5);
        Assert.Equal("A | A", world.State);

        // Hold marks the page busy once and Unbusy is called twice. The change to B must still
        // come exactly once.
        A.Unbusy();
        A.Unbusy();
        world.Settle();
        Assert.Equal("A B | A B", world.State);
    }

    [Fact]
    public void AnEventEndsWithThePageThatTakesItHoweverBusyThatWas()
    {
        world.Steps["A<Next>"] = static page =>
        {
            page.Busy();
            page.Unbusy();
            // Even an empty enumerator means that the page has dealt with the event, so there is
            // no move to B. That Busy and Unbusy were balanced before the return must not set the
            // event going again.
            return Array.Empty<object>().GetEnumerator();
        };
        A.SendEvent("Next", 0);
        world.Settle();
        Assert.Equal("A | A", world.State);
    }

    /// <summary>Neither the fault nor what it leaves busy reaches anybody else, and nothing carries the event on later.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEventEndsWithTheFaultOfWhoeverDealsWithIt(bool isPosted)
    {
        world.Host.ExpectsErrors = true;
        world.Steps["A<Next>"] = static page =>
        {
            page.Busy();
            throw new InvalidOperationException("meant");
        };
        if (isPosted)
            A.PostEvent("Next");
        else
            A.SendEvent("Next", 0);
        world.Settle();
        // One error and no more: the fault is reported once, the busy mark is taken back and the
        // event is let go.
        Assert.Equal((false, null, 1), (A.isBusy, A.processingEvent, world.Host.Errors.Count));

        // Becoming free is what carries a held event on, so this would lead to B if the failed one
        // were still kept.
        A.Busy();
        A.Unbusy();
        world.Settle();
        Assert.Equal("A | A", world.State);
    }

    [Fact]
    public void PostedEventsComeOneAFrameAndKeepTouchesAway()
    {
        // Posting from inside a handler puts "3" behind "2", which is already waiting, so the
        // order is 1, 2, 3 with one in each frame.
        world.Steps["A<1>"] = page =>
        {
            ((PageBase)page).PostEvent("3");
            return null;
        };
        A.PostEvent("1");
        A.PostEvent("2");
        // Sent while posted events wait, the tap is dropped rather than queued: it doesn't turn up
        // in any later log.
        A.SendEvent("Tap", 0);
        Assert.Equal((true, ""), (UISystemManager.instance.isSystemBlocking, world.Take()));
        world.Host.Step();
        Assert.Equal("A<1>", world.Take());
        world.Host.Step();
        Assert.Equal("A<2>", world.Take());
        world.Host.Step(2);
        Assert.Equal(("A<3>", false), (world.Take(), UISystemManager.instance.isSystemBlocking));
    }

    [Fact]
    public void AnEventCanNameTheContextThatItIsMeantFor()
    {
        world.Manager.GetContext("Side")!.Change("S");
        world.Settle();
        world.Take();
        foreach (string name in new[] { "Tap>Side", "Tap>Main", "Tap>Nowhere" })
            A.SendEvent(name, 0);
        // For S the context name is cut off and "Tap" arrives. Naming A's own context or an
        // unknown one leaves the event with A, its name whole.
        Assert.Equal("S<Tap> A<Tap>Main> A<Tap>Nowhere>", world.Take());
    }

    [Fact]
    public void APageThatGoesWhileItIsBusyLeavesNothingBlocked()
    {
        A.Busy();
        A.PostEvent("Late");
        Assert.False(world.Manager.isQuiet);
        // Both the busy mark and the waiting event belong to a page that can no longer clear them
        // itself, so its destruction has to.
        EngineObject.Destroy(A);
        world.Host.Step(2);
        Assert.True(world.Manager.isQuiet);
    }

    [Fact]
    public void AMovementThatNeverEndsDoesNotKeepThePageBusy()
    {
        int ended = 0;
        var group = (TweenGroup)A.SceneObject.Add(
            new TweenGroup { groupName = "in", tweenArray = [new TweenAction(TweenAction.ActionType.LocalScaleX) { duration = 1f }] });
        A.PlayTweenGroup("in", true, () => ended++);
        world.Host.Step(5);
        Assert.True(A.isBusy);
        // Stopped long before its one second is over, the group will not finish by itself. The
        // page must notice, call back and become free.
        group.StopTweens();
        world.Host.Step(2);
        Assert.Equal((1, false), (ended, A.isBusy));

        A.PlayTweenGroup("in", true, () => ended++);
        // Finishing at once calls back within the call; no step runs before the check.
        group.FinishImmediate(false);
        Assert.Equal((2, false), (ended, A.isBusy));
    }

    /// <summary>
    /// Without an argument the placeholder stays as it is, a text that can't be formatted comes
    /// back unchanged, and an unknown key gives an empty string.
    /// </summary>
    [Theory]
    [InlineData("GREETING", "you", "Hello, you!")]
    [InlineData("GREETING", null, "Hello, {0}!")]
    [InlineData("BROKEN", "x", "50 % {off")]
    [InlineData("MISSING", "x", "")]
    public void PageStringsTakeArgumentsWhereTheyCan(string key, string? argument, string expected) =>
        Assert.Equal(expected, A.GetString(key, argument));

    private static IEnumerator? Hold(IWork page)
    {
        page.Busy();
        return null;
    }
}
