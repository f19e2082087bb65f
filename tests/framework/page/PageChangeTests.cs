/*
 * Pins the order of steps when a context changes pages and scenes, and what its history holds
 * afterwards. Each test opens some pages in a PageWorld, asks the main context for a change, lets
 * the world settle and compares the recorded steps and the state. World.Steps ties an action or a
 * coroutine to a named step, which is how tests refuse, fail or ask for more changes in the middle
 * of one. The later tests cover changes that queue up and system dialogs that hold the rest back.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Xunit;

namespace Quarn.Tests.Pages;

/// <summary>The order in which pages and scenes live, on which every screen relies.</summary>
public sealed class PageChangeTests : IDisposable
{
    private readonly PageWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The state lists the open pages before the bar and the history behind it. Going from A B to X
    /// crosses into another scene, so A and B are finalized but stay in the history: "X | A B X".
    /// Returning from D to B instead closes D and C, topmost first, and drops them from both.
    /// </summary>
    [Theory]
    [InlineData("A", "B", "B.OnPretreat A.OnLeave B.OnInitialize B.OnBeforeFadeIn B.OnPageStart", "A B | A B")]
    [InlineData("A", "Popup", "Popup.OnPretreat A.OnLeave Popup.OnInitialize Popup.OnBeforeFadeIn Popup.OnPageStart", "A Popup | A Popup")]
    [InlineData("A", "Guest", "Guest.OnPretreat A.OnLeave Guest.OnInitialize Guest.OnBeforeFadeIn Guest.OnPageStart", "A Guest | A Guest")]
    [InlineData("A", "A", "", "A | A")]
    [InlineData("A", "Nobody", "", "A | A")]
    [InlineData(
        "A B C D",
        "B",
        "D.OnQueryFinal C.OnQueryFinal D.OnPostProcess C.OnPostProcess C.OnReturn B.OnReturn D.OnFinalize C.OnFinalize "
        + "B.OnBeforeFadeIn B.OnPageStart",
        "A B | A B")]
    [InlineData(
        "A B",
        "X",
        "B.OnQueryFinal A.OnQueryFinal One.OnQueryFinal Two.OnCreate Two.OnPretreat B.OnPostProcess A.OnPostProcess One.OnPostProcess "
        + "B.OnFinalize A.OnFinalize One.OnFinalize One.OnDelete Two.OnInitialize X.OnPretreat X.OnInitialize X.OnBeforeFadeIn "
        + "Two.OnStartScene X.OnPageStart",
        "X | A B X")]
    [InlineData(
        "A",
        "[BACK]",
        "A.OnQueryFinal One.OnQueryFinal A.OnPostProcess One.OnPostProcess A.OnFinalize One.OnFinalize One.OnDelete",
        " | ")]
    [InlineData(
        "A Brief",
        "C",
        "Brief.OnQueryFinal Brief.OnPostProcess Brief.OnFinalize C.OnPretreat C.OnInitialize C.OnBeforeFadeIn C.OnPageStart",
        "A C | A Brief C")]
    public void StepsComeInTheirOrder(string open, string target, string steps, string state)
    {
        world.Open(open.Split(' '));
        // Asking for an unknown page reports an error, which would otherwise count against the
        // test. The pages must stay as they were.
        world.Host.ExpectsErrors = target == "Nobody";
        world.Main.Change(target);
        world.Settle();
        Assert.Equal((steps, state), (world.Take(), world.State));
        // Checked for changes that do nothing as well: the screen must not be left dark.
        Assert.False(UISystemManager.instance.isFadeOut);
    }

    [Fact]
    public void TheContextStepsInBetweenTheSteps()
    {
        world.Open("A");
        world.Main.Change("X");
        world.Settle();
        // The words in brackets are the context's own hooks. Scene Two is created while One still
        // exists, but One is deleted before Two is initialized, and all of this lies between
        // "(dark)" and "(show)".
        Assert.Equal(
            "(before) A.OnQueryFinal One.OnQueryFinal (start) Two.OnCreate (scene) Two.OnPretreat (dark) A.OnPostProcess One.OnPostProcess "
            + "(finalize A) A.OnFinalize One.OnFinalize One.OnDelete Two.OnInitialize (new X) (cleared) (load X) (pretreat X) X.OnPretreat "
            + "X.OnInitialize X.OnBeforeFadeIn (show) Two.OnStartScene (end) X.OnPageStart",
            world.Take(true));
    }

    /// <summary>
    /// Going back further than the history reaches, as [BACK_9] does with three pages, closes
    /// everything. "A X" shows that going back also returns to a page of the earlier scene.
    /// </summary>
    [Theory]
    [InlineData("A B C", "[BACK]", "A B | A B")]
    [InlineData("A B C", "[OK]", "A B | A B")]
    [InlineData("A B C", "[BACK_2]", "A | A")]
    [InlineData("A B C D", "[BACK_POINT]", "A | A")]
    [InlineData("A B C", "[BACK_ALL]", " | ")]
    [InlineData("A B C", "[BACK_9]", " | ")]
    [InlineData("A B Passing", "[BACK]", "A B | A B")]
    [InlineData("A X", "[BACK]", "A | A")]
    [InlineData("A B Fresh", "[BACK]", " | ")]
    public void NamesLeadBackInTheHistory(string open, string target, string state)
    {
        world.Open(open.Split(' '));
        world.Main.Change(target);
        world.Settle();
        Assert.Equal(state, world.State);
    }

    [Fact]
    public void APageThatRefusesToGoKeepsAllBelowIt()
    {
        world.Open("A", "B", "C", "D");
        // Pages are asked from the top down. D agrees and C refuses, so B and A are not asked, and
        // D stays open although it had agreed.
        world.Steps["C.OnQueryFinal"] = page => Do(((PageBase)page).CancelTransition);
        world.Main.Change("[BACK_ALL]");
        world.Settle();
        Assert.Equal(("D.OnQueryFinal C.OnQueryFinal", "A B C D | A B C D"), (world.Take(), world.State));

        world.Steps.Clear();
        // Here the context cancels before any page has been asked, so the log stays empty. C's
        // refusal was cleared first, so it can't be what stops the change.
        world.Steps["before"] = _ => Do(world.Main.Cancel);
        world.Main.Change("X");
        world.Settle();
        Assert.Equal(("", "A B C D | A B C D"), (world.Take(), world.State));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void StepsThatFailHoldNothingUp(bool afterAFrame)
    {
        world.Host.ExpectsErrors = true;
        foreach (string who in new[] { "A", "X", "One", "Two" })
        {
            // Both pages and both scenes fail in every step named here, either by throwing at once
            // or one frame later while still marked busy.
            foreach (string step in "QueryFinal Pretreat Initialize StartScene PostProcess Finalize Leave Return BeforeFadeIn PageStart Create Delete".Split(' '))
                world.Steps[$"{who}.On{step}"] = worker => afterAFrame ? FailLater(worker) : throw new InvalidOperationException("meant");
        }

        string? closedBy = null;
        // The callback given on opening A runs when A closes and is handed the event that closed
        // it.
        world.Main.Change("A", null, ev => closedBy = ev.name);
        world.Settle();
        var ev = (PageEvent?)PageEvent.Get(null, "Leave");
        world.Main.Change("X", ev);
        // The test gives up its hold before the change has run. The name "Leave" can still reach
        // the callback only if the context keeps a hold of its own.
        PageEvent.Release(ref ev);
        world.Settle();
        world.Host.Step(10);
        Assert.Equal(("X | A X", "Leave", true, false), (world.State, closedBy, world.Manager.isQuiet, UISystemManager.instance.isFadeOut));
    }

    [Fact]
    public void ChangesOfAContextFollowOneAnother()
    {
        world.Open("A");
        // D is asked for while C is opening, when [BACK] is already waiting, so it comes last: A
        // B, A B C, A B, A B D.
        world.Steps["C.OnInitialize"] = _ => Do(() => world.Main.Change("D"));
        world.Main.Change("B");
        world.Main.Change("C");
        world.Main.Change("[BACK]");
        for (int i = 0; i < 4; i++)
            world.Settle();
        Assert.Equal("A B D | A B D", world.State);
    }

    [Fact]
    public void DialogsWaitForOneAnotherAndEverythingElseForThem()
    {
        world.Open("A");
        var closed = new List<int>();
        for (int i = 0; i < 3; i++)
        {
            // The loop variable is shared by all the callbacks, so each one needs a copy to report
            // its own number.
            int number = i;
            world.Manager.OpenSystemMessage($"Message {i}", () => closed.Add(number));
        }

        world.Host.Step(5);
        // Asked for while dialogs are waiting. The state must stay "A | A" until the last one has
        // been answered.
        world.Main.Change("B");
        for (int i = 0; i < 3; i++)
        {
            world.Host.Step(10);
            Assert.Equal(("SystemMessage", "A | A"), (PageWorld.Names(world.System), world.State));
            // In round i the dialogs 0 to i - 1 have been closed; the one now showing has not
            // called back yet.
            Assert.Equal(Enumerable.Range(0, i), closed);
            world.System.SendEvent("[OK]");
        }

        world.Settle();
        world.Settle();
        Assert.Equal(("0 1 2", "A B | A B"), (string.Join(' ', closed), world.State));
    }

    /// <summary>
    /// Wraps a plain action as a step. Returning null means there is no coroutine to wait for.
    /// </summary>
    private static IEnumerator? Do(Action action)
    {
        action();
        return null;
    }

    /// <summary>
    /// Being an iterator, it marks the worker busy when it is first advanced, not when it is
    /// called. It throws a frame later without ever calling Unbusy.
    /// </summary>
    private static IEnumerator FailLater(IWork worker)
    {
        worker.Busy();
        yield return null;
        throw new InvalidOperationException("meant");
    }
}
