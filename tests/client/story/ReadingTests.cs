using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>What readers do with the buttons of a story, and with Escape.</summary>
public sealed class ReadingTests : IDisposable
{
    private const string Talks =
        "1,Suzu,1000101,One,,11,\n2,Kaede,2000101,Two,,10,\n3,,,Three,,,\n4,,,We live in <tips>Saltby</tips> now.,,,\n";

    /// <summary>Seconds after which automatic reading goes on, where it should not.</summary>
    private const float Never = 10000f;

    private readonly Theatre theatre = new(false);

    public void Dispose() => theatre.Dispose();

    private static SkitTop Page => SkitTop.instanse!;

    private static bool IsMenuOpen => Page.go_MenuBase!.RectTransform.AnchoredPosition.X < 0f;

    private static bool IsLogOpen => PageManager.instance is { isQuiet: true, skitContext.topPage: LogBase };

    [Fact]
    public void EscapeOpensTheMenuAndClosesItAndBringsTheWordsBack()
    {
        Open("talk,show\ntalk,1\ntalk,2\n");
        Escape();
        Assert.True(IsMenuOpen);
        Escape();
        Assert.False(IsMenuOpen);
        Choose("Hide");
        Assert.False(Page.go_Front!.Active || Page.go_MenuBtn!.Active);
        Escape();
        Assert.Equal((true, true, false, "One"), (Page.go_Front.Active, Page.go_MenuBtn!.Active, IsMenuOpen, theatre.Words));
    }

    /// <summary>
    /// The story waits for whoever reads the explanation, also when it reads on by itself. Before the word is seen, a tap is one on the
    /// page.
    /// </summary>
    [Fact]
    public void AWordCanBeAskedAbout()
    {
        OutGameSettings.instance.story.AutoWaitSecond_other = 1f;
        Open("talk,show\ntalk,1\ntalk,4\ntalk,2\n");
        TapUntil("the sentence", () => theatre.Words.StartsWith("We", StringComparison.Ordinal));
        theatre.Run(0.1f);
        var word = Page.txt_Text!.SceneObject.GetInChildren<TipsArea>()!.RectTransform;
        theatre.Tap(word);
        Assert.Equal((true, 0), (Page.spd_Text!.IsEnd(), PageManager.instance.systemContext!.hierarchy.count));
        Choose("Auto");
        theatre.Tap(word);
        theatre.WaitFor("the explanation", static () => PageManager.instance.systemContext!.topPage is { isQuiet: true });
        theatre.Run(3f);
        Assert.StartsWith("We", theatre.Words, StringComparison.Ordinal);
        theatre.Host.Click(100f, 100f);
        theatre.WaitFor("the next words", () => theatre.Words == "Two");
    }

    /// <summary>Its touch area lies over the page.</summary>
    [Fact]
    public void AFortuneIsReadOnAfterALookAtTheScene()
    {
        Open("talk,show\ntalk,1\nomikuji_result,show,0,3000101,13\nomikuji_talk,2\n");
        TapUntil("the fortune", static () => OmikujiResult.instanse.Alive is { } fortune && fortune.OnUpdate());
        Choose("Hide");
        Assert.False(Page.go_MenuBtn!.Active);
        theatre.Tap(Page.RectTransform);
        Assert.True(Page.go_MenuBtn!.Active && OmikujiResult.instanse!.OnUpdate());
        theatre.Read([]);
    }

    [Fact]
    public void EscapeDoesNothingWhereThereIsNoMenu()
    {
        Open("control,0\ntalk,show\ntalk,1\ncontrol,1\nchoice,Yes.:[Y]\n[Y]\ntalk,2\n");
        Escape();
        Assert.Equal((false, "One"), (IsMenuOpen, theatre.Words));
        TapUntil("the question", static () => Page.IsChoice());
        Escape();
        Assert.Equal((false, true), (IsMenuOpen, Page.IsChoice()));
    }

    [Fact]
    public void TheLogHasAllThatWasSaidAndLeadsBackToIt()
    {
        Open("talk,show\ntalk,1\ntalk,3\ntalk,2\n");
        TapUntil("the second line", () => theatre.Words == "Three");
        Choose("Log");
        theatre.WaitFor("the log", static () => IsLogOpen);
        Assert.False(Page.go_Front!.Active || Page.go_MenuBtn!.Active);
        using (Temporary.Borrow<LogItem>(out var rows))
        {
            PageManager.instance.skitContext!.topPage!.SceneObject.GetAllInChildren(rows);
            Assert.Equal(["One", "Three"], rows.OrderBy(static row => row.nowIndex).Select(static row => row.txt_Label!.Content));
        }

        Escape();
        theatre.WaitFor("the story", static () => PageManager.instance is { isQuiet: true, skitContext.topPage: SkitTop });
        Assert.Equal((true, true, "Three"), (Page.go_Front.Active, Page.go_MenuBtn!.Active, theatre.Words));
        TapUntil("the next line", () => theatre.Words == "Two");
    }

    /// <summary>It waits for a look into the log, is kept for the next story, and ends with a tap.</summary>
    [Fact]
    public void AStoryThatReadsOnByItselfNeedsNoTaps()
    {
        var setting = OutGameSettings.instance.story;
        setting.AutoWaitSecond_other = Never;
        Open("talk,show\ntalk,1\ntalk,2\ntalk,3\n");
        Choose("Auto");
        Assert.Equal((true, false), (Page.go_IconAuto!.Active, IsMenuOpen));
        Choose("Log");
        theatre.WaitFor("the log", static () => IsLogOpen);
        setting.AutoWaitSecond_other = 0f;
        theatre.Run(1f);
        Assert.Equal("One", theatre.Words);
        theatre.Host.Tap(Key.Escape);
        List<string> seen = [];
        theatre.WaitFor("the end", () =>
        {
            if (theatre.Words is { Length: > 0 } words && !seen.Contains(words))
                seen.Add(words);
            return !SkitTop.isPlaying;
        });
        Assert.Equal(["One", "Two", "Three"], seen);

        setting.AutoWaitSecond_other = Never;
        Open("talk,show\ntalk,1\ntalk,2\ntalk,3\n");
        theatre.Run(1f);
        Assert.True(Page.go_IconAuto!.Active);
        theatre.Tap(Page.RectTransform);
        setting.AutoWaitSecond_other = 0f;
        theatre.Run(1f);
        Assert.Equal((false, "Two"), (Page.go_IconAuto!.Active, theatre.Words));
    }

    /// <summary>Without another such place below, the button does nothing.</summary>
    [Fact]
    public void GoOnLeavesOutAllUpToItsPlace()
    {
        Open("show_nextbtn,1\ntalk,show\ntalk,1\ntalk,2\n[Next]\ntalk,show\ntalk,3\ntalk,2\n");
        List<string> seen = [];
        for (int i = 0; i < 2; i++)
        {
            theatre.Tap(Page.go_NextBtn!.RectTransform);
            for (int frame = 0; frame < 30; frame++)
            {
                theatre.Host.Step();
                if (theatre.Words != seen.LastOrDefault())
                    seen.Add(theatre.Words);
            }
        }

        Assert.Equal("Three", seen[^1]);
        Assert.DoesNotContain("Two", seen);
        TapUntil("the line after it", () => theatre.Words == "Two");
    }

    /// <summary>The question goes with the film when nobody answers.</summary>
    [Theory]
    [InlineData(true, "")]
    [InlineData(false, "")]
    [InlineData(true, "movie,play,op_short,1\n")]
    public void AFilmIsLeftOutOnlyAfterAYes(bool answers, string before)
    {
        Open($"talk,show\ntalk,1\n{before}movie,play,op_short\ntalk,2\n");
        TapUntil("the film", static () => Page.img_Movie!.SceneObject.ActiveInScene);
        var film = Page.img_Movie!.SceneObject;
        theatre.Tap(Ask().btn_Button2!.RectTransform);
        theatre.WaitFor("the film alone", static () => PageManager.instance.isQuiet);
        theatre.Run(0.5f);
        Assert.Equal((true, "One"), (film.ActiveInScene, theatre.Words));

        var question = Ask();
        Assert.True(film.ActiveInScene);
        if (answers)
            theatre.Tap(question.btn_Button1!.RectTransform);
        theatre.WaitFor("the words after it", () => theatre.Words == "Two" && PageManager.instance.isQuiet);
        Assert.False(film.ActiveInScene);

        SkitMovieSkipYesNo Ask()
        {
            theatre.Tap(film.Transform.Find("Skip")!.SceneObject.RectTransform);
            theatre.WaitFor("the question",
                static () => PageManager.instance.systemContext!.topPage is SkitMovieSkipYesNo { isQuiet: true });
            theatre.Run(0.5f);
            return (SkitMovieSkipYesNo)PageManager.instance.systemContext!.topPage!;
        }
    }

    /// <summary>Has a story begin, and waits for its first words.</summary>
    private void Open(string script)
    {
        SkitTop.PlayInstance(script, Talks, null);
        theatre.WaitFor("the first words", () => theatre.Words == "One" && PageManager.instance.isQuiet);
    }

    /// <summary>Presses a button of the menu.</summary>
    private void Choose(string action)
    {
        theatre.Tap(Page.go_MenuBtn!.RectTransform);
        theatre.Run(0.5f);
        theatre.Tap(Page.go_MenuBase!.Transform.Find(action)!.SceneObject.RectTransform);
        theatre.Run(0.5f);
    }

    private void Escape()
    {
        theatre.Host.Tap(Key.Escape);
        theatre.Run(0.5f);
    }

    private void TapUntil(string what, Func<bool> isOver) => theatre.WaitFor(what, () =>
    {
        if (!isOver())
            theatre.Tap(Page.RectTransform);
        return isOver();
    });
}
