/*
 * Sets up things that wait for one another on a stage of pages and checks that pressing buttons
 * ends them all. A table maps a readable name to an action, and the theory takes its cases from
 * the keys, so a new entry becomes a test by itself. The constructor opens the start page, the
 * chosen action adds its waits, and a Player is told to go on to the start page. After that only
 * this page may be open, and no context may be busy or playing events.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Paperlight.Tests.Boot;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Shell;

/// <summary>Whatever waits comes to an end once the player has pressed the buttons of what is shown.</summary>
public sealed class WaitTests : IDisposable
{
    private const string Start = "MenuTop";

    private static readonly PageBase.AutoEventData back = new() { eventName = "[BACK]" };

    private static readonly Dictionary<string, Action<PageStage>> pairs = new()
    {
        ["a download's question, and a message behind it"] = static stage =>
        {
            stage.Open(stage.Manager.downloadContext, "DownloadUpdate");
            stage.Manager.OpenSystemMessage("behind");
        },
        ["a download's question that opens, and a message that comes meanwhile"] = static stage =>
        {
            // Three frames are stepped by hand here, where the entry above calls Open, so that the
            // message comes while the question is still opening.
            stage.Manager.downloadContext!.Change("DownloadUpdate");
            stage.Host.Step(3);
            stage.Manager.OpenSystemMessage("meanwhile");
        },
        ["events that play by themselves, and a message on the way"] = static stage =>
        {
            stage.Open(stage.Main, "CharacterList", "MemoriesTop");
            // Two pages lie on the start page, so it takes two steps back to return to it.
            stage.Main.PlayAutoEvents([back, back]);
            stage.Host.Step(4);
            stage.Manager.OpenSystemYesNo("go on?", static yes => Assert.True(yes));
        },
        ["events that play by themselves in two places"] = static stage =>
        {
            stage.Open(stage.Main, "CharacterList");
            stage.Main.PlayAutoEvents([back]);
            stage.Manager.headerContext!.PlayAutoEvents([default]);
        },
        ["a posted event, the page that is busy, and the question that it asks"] = static stage =>
        {
            var page = stage.Main.topPage!;
            // The page stays busy until the question's callback frees it. Whoever waited for an
            // idle page before pressing a button would never get there.
            page.Busy();
            page.PostEvent("anything");
            stage.Manager.OpenSystemYesNo("really?", yes =>
            {
                Assert.True(yes);
                page.Unbusy();
            });
        },
        ["a dialog, and another one that it asks in front of itself"] = static stage =>
        {
            stage.Open(stage.System, "SystemMessage");
            var dialog = stage.System.topPage!;
            dialog.Busy();
            // Either answer frees the dialog behind, since the callback ignores its argument.
            stage.Manager.OpenSystemTopYesNo("in front", _ => dialog.Unbusy());
        },
        ["an indicator, and the page and the message that it covers"] = static stage =>
            stage.Manager.OpenIndicator(() =>
            {
                // Only the answer to the message closes the indicator, so the message has to be
                // answered while it is still covered.
                stage.Main.Change("CharacterList");
                stage.Main.Change(Start);
                stage.Manager.OpenSystemMessage("done", stage.Manager.CloseIndicator);
            }),
    };

    private readonly Screens screens = new();
    private readonly PageStage stage;
    private readonly ShippedCards cards;

    public WaitTests()
    {
        stage = new PageStage(screens);
        cards = new ShippedCards(stage);
        stage.Open(stage.Main, Start);
    }

    public static TheoryData<string> Pairs => [.. pairs.Keys];

    public void Dispose()
    {
        stage.Dispose();
        cards.Dispose();
    }

    [Theory]
    [MemberData(nameof(Pairs))]
    public void NobodyWaitsForEver(string pair)
    {
        pairs[pair](stage);
        new Player(stage.Host).GoOnTo(Start);
        Assert.Equal(Start, PageStage.Names(stage.Main));
        // A context that is null fails this pattern too.
        Assert.True(stage.Manager.contexts.All(context => context is { isAutoEventPlaying: false, isBusyTotal: false }));
    }
}
