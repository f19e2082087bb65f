/*
 * Tries out the small shared dialogs with pages built from loaded templates, so their real texts,
 * buttons and objects can be examined. The constructor prepares the stage and opens MenuTop. Most
 * tests then open a dialog through the manager and call Settle, because topPage is the new dialog
 * only after that. The last test needs no page and feeds time to its component by hand.
 */
using System;
using System.Linq;
using Engine;
using Engine.Tests;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Shell;

/// <summary>The small pages that all features borrow, made of the game's own templates.</summary>
public sealed class DialogTests : IDisposable
{
    private readonly Screens screens = new();
    private readonly PageStage stage;

    public DialogTests()
    {
        stage = new PageStage(() => screens.Load<PageSceneContainer>("xor/all/resident_settings/pagescene.data"), screens.GetTemplate);
        // The default font is shared by the texts, so it is set before the first page is opened.
        Text.DefaultFont = SampleFont.Load();
        stage.Open(stage.Main, "MenuTop");
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(3, false)]
    [InlineData(60, true)]
    public void AMessageScrollsOnlyWhenItHasTo(int lines, bool scrolls)
    {
        string text = string.Join('\n', Enumerable.Repeat("line", lines));
        stage.Manager.OpenSystemScrollMessage(text, null, TextAnchor.LowerRight, "Title");
        stage.Settle();
        var page = (CommonScrollMessage)stage.System.topPage!;
        // The page has two texts, one inside the scrolling part and one that stands still. Just
        // one of them is visible, and that one has to carry both content and anchor.
        var shown = scrolls ? page.txt_Message! : page.txt_StaticMessage!;
        Assert.Equal((scrolls, !scrolls, text, TextAnchor.LowerRight),
            (page.go_ScrollBase!.Active, page.txt_StaticMessage!.SceneObject.Active, shown.Content, shown.Anchor));
        Assert.Equal((true, false), (page.btn_Button1!.SceneObject.Active, page.btn_Button2!.SceneObject.Active));
    }

    [Fact]
    public void AMessageIsNeverFilledWithItsTitle()
    {
        // Were the message used as a format with the title as its value, it would read "Title
        // stays".
        stage.Manager.OpenSystemMessage("{0} stays", null, "Title", "Note");
        stage.Settle();
        var page = (CommonMessage)stage.System.topPage!;
        Assert.Equal(("{0} stays", "Title", "Note", true),
            (page.txt_Message!.Content, page.txt_Title!.Content, page.txt_SubTitle!.Content, page.go_TitleBase!.Active));
    }

    [Fact]
    public void ABeltGoesByItself()
    {
        string? closedBy = null;
        stage.Manager.OpenSystemMessageBelt("hello", ev => closedBy = ev.name);
        stage.Settle();
        stage.Host.Step(30);
        Assert.Null(closedBy);
        // No event is sent by the test: somewhere between 30 and 120 frames the belt closes
        // itself, under the same name as a tap beside a dialog.
        stage.Host.Step(90);
        Assert.Equal("BLOCKER", closedBy);
    }

    [Theory]
    [InlineData("OK", true)]
    [InlineData("Cancel", false)]
    public void WhatWasTypedComesBackWithTheAnswer(string button, bool expected)
    {
        (bool, string) answer = default;
        stage.Manager.OpenInputDialog("Name?", "Hana", new InputDialogSettings { characterLimit = 6 }, (ok, text) => answer = (ok, text));
        stage.Settle();
        var page = (InputDialog)stage.System.topPage!;
        // The limit of 6 cuts "Hanako Sato" to "Hanako". Cancel hands over the typed text as well,
        // only with false.
        page.txt_InputField!.Text = "Hanako Sato";
        page.Transform.Find($"Box/Body/Buttons/{button}")!.Get<ButtonEx>()!.SendClickEvent(null);
        stage.Settle();
        Assert.Equal((expected, "Hanako"), answer);
    }

    /// <summary>
    /// "rest" lets changes finish, and its absence makes steps collide. Each open calls back even
    /// if the indicator is already there, and one close ends them all. A close with nothing open
    /// must not swallow the open that follows.
    /// </summary>
    [Theory]
    [InlineData("open close", 1, false)]
    [InlineData("open open close", 2, false)]
    [InlineData("open rest open rest close", 2, false)]
    [InlineData("open rest close open", 2, true)]
    [InlineData("close open", 1, true)]
    public void ThereIsOneIndicatorAtMost(string steps, int calls, bool staysOpen)
    {
        int opened = 0;
        foreach (string step in steps.Split(' '))
        {
            if (step == "open")
                stage.Manager.OpenIndicator(() => opened++);
            else if (step == "close")
                stage.Manager.CloseIndicator();
            else
                stage.Settle();
        }

        // The last step may have left a change under way, so it gets time to finish before the
        // names are read.
        stage.Host.Step(2);
        stage.Settle();
        stage.Host.Step(2);
        stage.Settle();
        Assert.Equal((calls, staysOpen ? "Indicator" : ""), (opened, PageStage.Names(stage.Manager.waitingContext)));
    }

    [Fact]
    public void AFeatureCanKeepOneDialogOpen()
    {
        stage.Manager.OpenSystemMessage("stay");
        stage.Settle();
        stage.Manager.disableBlockerClose = true;
        stage.System.SendEvent("BLOCKER");
        stage.Settle();
        Assert.Equal(1, stage.System.hierarchy.count);
        // Changing to another page clears the flag, so a feature has to set it again for each
        // dialog it wants to keep.
        stage.System.Change("SystemYesNo");
        stage.Settle();
        Assert.False(stage.Manager.disableBlockerClose);
    }

    [Theory]
    [InlineData(0.4f, "")]
    [InlineData(0.6f, "0.6 1.1")]
    public void TheConnectingMarkComesLateAndStaysForAMoment(float busyFor, string expected)
    {
        var mark = new SceneObject().Add<Connecting>();
        mark.go_Base = new SceneObject("mark");
        mark.go_Base.SetActive(false);
        float? from = null, to = null;
        for (int tenth = 1; tenth < 30; tenth++)
        {
            // Each call stands for a tenth of a second. Busy for 0.6, the mark appears in the
            // sixth call and is last seen in the eleventh, 0.5 after the work ended; busy for 0.4,
            // it never appears. Rounding keeps an inexact product from changing the number of busy
            // calls.
            mark.Advance(tenth <= MathF.Round(busyFor * 10f), 0.1f);
            if (!mark.go_Base.Active)
                continue;
            from ??= tenth / 10f;
            to = tenth / 10f;
        }

        Assert.Equal(expected, from is null ? "" : FormattableString.Invariant($"{from} {to}"));
    }
}
