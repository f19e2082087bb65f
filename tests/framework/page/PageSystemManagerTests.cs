/*
 * Checks how the page manager passes notices, keys, taps, dialog answers and automatic events on
 * to pages. xUnit builds the class anew for each test, so each starts with its own PageWorld and
 * disposes it afterwards. A test asks for changes, calls Settle to run frames until they end, then
 * compares the text from Take, which also empties the record.
 */
using System;
using System.Collections.Generic;
using Engine;
using Xunit;
using static Quarn.PageBase;

namespace Quarn.Tests.Pages;

public sealed class PageSystemManagerTests : IDisposable
{
    private readonly PageWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void PagesAreToldOnceAndTogetherWhenAllIsQuiet()
    {
        world.Open("A");
        world.Main.Change("B");
        // Both flags are set while the change to B is under way, so they are held and merged: 1 |
        // 4 = 5, in one call for each page, the top page first.
        world.Manager.SetNotifyFlags(1);
        world.Manager.SetNotifyFlags(4);
        world.Settle();
        Assert.DoesNotContain("!", world.Take());
        world.Host.Step(3);
        Assert.Equal("B!5 A!5", world.Take());
    }

    [Fact]
    public void TheBackKeyReachesEveryContextOnceAllIsQuiet()
    {
        world.Open("A");
        world.Manager.GetContext("Side")!.Change("S");
        // This key falls into Side's change and is lost, not kept for later. The second one passes
        // from Side on to Main because RecordedPage.OnEvent does not take an event without a step
        // for it.
        world.Host.Tap(Key.Escape);
        world.Settle();
        Assert.DoesNotContain("BACK_KEY", world.Take());
        world.Host.Tap(Key.Escape);
        world.Host.Step();
        Assert.Equal("S<BACK_KEY> A<BACK_KEY>", world.Take());
    }

    [Fact]
    public void ATapBesideADialogIsTheDialogs()
    {
        world.Open("A", "Popup", "Passing");
        var blocker = new SceneObject("Blocker");
        PageEvent.Send(world.Manager, blocker, "BLOCKER");
        Assert.Equal("Passing<BLOCKER>", world.Take());

        world.Main.Change("Popup");
        world.Settle();
        world.Main.Change("B");
        world.Settle();
        // B is the current page by now. Opening the canvas of Popup directly makes it show without
        // a page change, so BLOCKER goes to Popup while Tap still goes to B.
        world.Page("Popup").hierarchyData!.canvasItem.OpenUIInstant();
        world.Take();
        PageEvent.Send(world.Manager, blocker, "BLOCKER");
        PageEvent.Send(world.Manager, blocker, "Tap");
        Assert.Equal("Popup<BLOCKER> B<Tap>", world.Take());
    }

    [Theory]
    [InlineData("[YES]", 1)]
    [InlineData("[NO]", 0)]
    [InlineData("[BACK]", -1)]
    public void AQuestionTellsNoFromNoAnswer(string answer, int expected)
    {
        // Stays null until the callback runs, so a missing call cannot pass for the 0 of "no" or
        // the -1 of "back".
        int? got = null;
        world.Manager.OpenSystemYesNoCancel("Sure?", value => got = value);
        world.Settle();
        world.System.SendEvent(answer);
        world.Settle();
        Assert.Equal(expected, got);
    }

    [Fact]
    public void EventsPlayByThemselvesOneAfterAnother()
    {
        world.Open("A", "B", "C", "D");
        int done = 0;
        var back = new AutoEventData { eventName = "[BACK]" };
        // Two backs lead from D over C to B, the default entry moves nothing, and Tap reaches B
        // only after its OnPageStart. The second list is asked for while the first plays, and its
        // callback does not run: done ends at 1, not 11.
        world.Main.PlayAutoEvents([back, default, back, new AutoEventData { eventName = "Tap" }], () => done++);
        world.Main.PlayAutoEvents([back], () => done += 10);
        Assert.True(UISystemManager.instance.isSystemBlocking);
        world.Settle();
        Assert.Equal(("A B | A B", 1, false), (world.State, done, UISystemManager.instance.isSystemBlocking));
        Assert.EndsWith("B.OnPageStart B<Tap>", world.Take());
    }

    [Theory]
    [InlineData("Plain {0}", null, "Plain {0}")]
    [InlineData("{0} of {1}", "3", "3 of 5")]
    [InlineData("50 % {off", "3", "50 % {off")]
    [InlineData("", null, "Nothing to say.")]
    public void ADialogShowsWhatItWasOpenedWith(string message, string? argument, string expected)
    {
        var texts = new List<Text>();
        world.System.Main = () =>
        {
            var main = new SceneObject("Dialog", null, true);
            var dialog = main.Add<CommonDialogBase>();
            foreach (string name in new[] { "Message", "Yes", "No" })
            {
                texts.Add(new SceneObject(name, main.Transform, true).Add<Text>());
                // A label the dialog leaves alone keeps its own name. The page has no BUTTON2
                // string, so the third label still reads "No".
                texts[^1].Content = name;
            }

            (dialog.txt_Message, dialog.txt_Button1, dialog.txt_Button2) = (texts[0], texts[1], texts[2]);
            return main;
        };
        var opening = (PageEvent?)PageEvent.Get(null, null, 7);
        opening!.pageData = this;
        opening.strings.Add(message);
        if (argument is not null)
        {
            opening.objects.Add(argument);
            opening.objects.Add(5);
        }

        (string?, int, object?) answer = default;
        world.System.Change("SystemMessage", opening, ev => answer = (ev.name, ev.id, ev.pageData));
        // The test lets go of its reference here, yet the answer must still carry id 7 and the
        // page data, not the 1 sent with "[OK]".
        PageEvent.Release(ref opening);
        world.Settle();
        Assert.Equal([expected, "OK", "No"], texts.ConvertAll(static text => text.Content));

        world.System.SendEvent("[OK]", 1);
        world.Settle();
        Assert.Equal(("[OK]", 7, this), answer);
    }
}
