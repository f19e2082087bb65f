/*
 * Plays tutorials in the shipped game through TutorialManager and checks that the player is never
 * left behind a screen that takes no touches. Tests either use the shipped steps or lay a TableSet
 * of their own over them, start a step, and wait on the theatre's frames until it is over. The
 * table has to be in place before the tutorial starts.
 */
using System;
using Paperlight.Tests.MasterData;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>What comes after a step of a tutorial.</summary>
public sealed class TutorialTests : IDisposable
{
    private readonly Theatre theatre = new(false);

    private static TutorialManager Tutorials => TutorialManager.instance;

    public void Dispose() => theatre.Dispose();

    [Fact]
    public void WhoeverSkipsThePrologueStillChoosesAName()
    {
        Tutorials.PlayTutorial(TutorialType.Prologue, 2);
        theatre.WaitFor("the second step", () => theatre.Words.Length > 0);
        // The words of the second step stay for some frames after Skip, so having words does not
        // yet prove that the third has begun; they must also differ from these.
        string second = theatre.Words;
        Tutorials.Skip();
        theatre.WaitFor("the third step", () => theatre.Words.Length > 0 && theatre.Words != second);
        Tutorials.Skip();
        theatre.WaitFor("the choice of a name",
            static () => PageManager.instance is { isQuiet: true, mainContext.hierarchy.last.name: "UserCreate" });
        Assert.False(Tutorials.isUnderWay || PageManager.instance.isBlocking);
    }

    [Fact]
    public void WhoeverSkipsTheEndOfATutorialIsShownTheNextOne()
    {
        // Quest names a step 2 to go to when skipped, but the table holds none, so skipping ends
        // it there.
        using var tables = new TableSet().Add("tutorialflow.json", """
            { "Quest": { "1": { "skip_next_tutorial_idx": 2, "tutorialNextProtoType": "ClOnly", "script": 800010001 } },
              "Arena": { "1": { "script": 800010002 } } }
            """);
        foreach (var type in new[] { TutorialType.Quest, TutorialType.Arena })
        {
            Tutorials.PlayTutorial(type, 1);
            // There must be an open story before Skip has something to end.
            theatre.WaitFor($"{type}", () => theatre.Words.Length > 0);
            Tutorials.Skip();
            theatre.WaitFor("its end", static () => !SkitTop.isPlaying);
        }
    }

    /// <summary>A step whose script is missing is over at once. Only a server that can answer is waited for.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void TouchesWaitForTheNextStepOnlyWhileAServerCanNameIt(bool isOffline, bool isBlocking)
    {
        // Script 5 does not exist, so both steps end without a word being shown.
        using var tables = new TableSet().Add("tutorialflow.json", """
            { "Quest": { "1": { "next_tutorial_idx": 2, "tutorialNextProtoType": "UpdateDeck", "script": 5 }, "2": { "script": 5 } } }
            """);
        // The settings and the flag have to agree: online needs a server that is named and a
        // network that is not marked as finished.
        NetworkSettings.Replace(isOffline ? "" : "service_end=9000-01-01\nlogin_server=http://127.0.0.1/login");
        OfflineManager.instance.SetFinishNetwork(isOffline);
        theatre.Host.ExpectsErrors = true;
        Tutorials.PlayTutorial(TutorialType.Quest, 1);
        // The step being over says nothing about touches, which may still be blocked; that is
        // checked separately.
        theatre.WaitFor("the end of the step", static () => !Tutorials.isPlayTutorial && PageManager.instance.isQuiet);
        Assert.Equal(isBlocking, PageManager.instance.isBlocking);
        // Starting no tutorial lifts the block, whichever row set it.
        Tutorials.PlayTutorial(TutorialType.None, 0);
        Assert.False(PageManager.instance.isBlocking);
    }

    [Fact]
    public void AScreenThatCannotBeExplainedStaysUsable()
    {
        // Two ways to fail: 1 has a row whose script is missing, 2 has no row at all.
        using var tables = new TableSet().Add("subtutorial.csv", "key,script", "1,5");
        theatre.Host.ExpectsErrors = true;
        int ended = 0;
        foreach (int id in new[] { 1, 2 })
        {
            Tutorials.PlaySubTutorial(id, false, () => ended += id, false);
            theatre.WaitFor("the end", static () => !Tutorials.isPlaySubTutorial && PageManager.instance.isQuiet);
        }

        // 1 + 2 = 3: a callback missing for either id would leave the sum at 2 or 1.
        Assert.Equal((3, false), (ended, PageManager.instance.isBlocking));
    }
}
