/*
 * Opens dialogs through the manager and checks both the way in and the way out. On the way in, the
 * stage's note of the opened page is compared. It holds the page's name and, between bars, the
 * texts, the whole numbers, a list's position and whatever else was handed over. On the way out,
 * an event is sent to the dialog and the callbacks write what they received into heard. The table
 * Openers drives the main test, with Open turning each row's first word into a call.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using cache;
using Engine;
using Xunit;

namespace Paperlight.Tests.Shell;

/// <summary>What each opener hands to its dialog, and what it makes of the answer.</summary>
public sealed class DialogOpenerTests : IDisposable
{
    /// <summary>
    /// Split at the spaces, these become the pages of the System context. A new row in Openers
    /// needs its page here or in TopDialogs.
    /// </summary>
    private const string SystemPages =
        "SystemMessage SystemMessageBelt SystemYesNo SystemYesNoCancel SystemScrollMessage SystemItemUse SystemItemGet SystemItemsGet "
        + "SystemItemGet_Campaign SystemItemsGet_Campaign SystemItemsGet_GachaBonus SystemMoneyGet SystemBrowser SystemReset "
        + "CommonCampaignInfomation CommonAppReview CommonStoryChapterUnlock CommonPulldownList CommonPulldownDynamicList CommonPulldownScrollList";

    private static readonly RewardCommon reward = new();
    private readonly PageStage stage = new(
        PageStage.Scene("Dialogs", "System", SystemPages.Split(' '))
        + PageStage.Scene("TopDialogs", "SystemTop", "SystemTopYesNo", "SystemTopScrollMessage", "SystemTopMaintenanceContent")
        + PageStage.Scene("Home", "Normal", "HomeTop", "Other"));

    private readonly List<string> heard = new();

    /// <summary>
    /// Each row holds the word for Open, the expected note and the expected answer. A title that
    /// was not given shows as "-", so "yes", which passes only "t", ends in "t,-". RewardAuto picks
    /// its page by the number of rewards. The gacha rows pass no callback and therefore expect an
    /// empty answer.
    /// </summary>
    public static TheoryData<string, string, string> Openers => new()
    {
        { "message", "SystemMessage(hello|||t,s)", "closed" },
        { "no words", "SystemMessage(|||-,-)", "closed" },
        { "words", "SystemMessage(a,b|||-,-)", "closed" },
        { "yes", "SystemYesNo(sure?|||t,-)", "True" },
        { "no", "SystemYesNo(sure?|||t,-)", "False" },
        { "cancel", "SystemYesNoCancel(sure?|||-,-)", "-1" },
        { "top", "SystemTopYesNo(sure?|||-,-)", "True" },
        { "scroll", "SystemScrollMessage(long|7||-,-)", "closed" },
        { "use", "SystemItemUse(use it?|||5,110013001)", "True" },
        { "one reward", "SystemItemGet(for you|1,0,0,0||t,-,RewardCommon)", "closed" },
        { "two rewards", "SystemItemsGet(for you|1,1,0,0,0||t,-,2 RewardCommon)", "closed" },
        { "money", "SystemMoneyGet(got,coins,full|1,3,2||-,-)", "closed" },
        { "campaign", "SystemItemGet_Campaign(hi|||-,-,RewardCommon)", "closed" },
        { "campaigns", "SystemItemsGet_Campaign(hi|||-,-,0 RewardCommon)", "closed" },
        { "gacha", "SystemItemGet(with it|0,0,1||-,-,RewardCommon)", "" },
        { "gachas", "SystemItemsGet_GachaBonus(with it|0,0,0,1||-,-,2 RewardCommon)", "" },
        { "browser", "SystemBrowser(|||t,s,http://a,True)", "closed" },
        { "info", "CommonCampaignInfomation(|||hello)", "closed" },
        { "series", "CommonStoryChapterUnlock(|||3)", "[OK]" },
        { "list", "CommonPulldownDynamicList(a,b|1|4,5|)", "6" },
        { "long list", "CommonPulldownScrollList(a,b,c|1|4,5|)", "6" },
    };

    public void Dispose() => stage.Dispose();

    [Theory]
    [MemberData(nameof(Openers))]
    public void ADialogGetsWhatItNeedsAndItsAnswerComesBack(string which, string opened, string answer)
    {
        // With a limit of 2, the list of two entries opens the plain page and the list of three
        // the scrolling one.
        OutGameSettings.instance.uiSettings.pullDownMax = 2;
        Open(which);
        stage.Settle();
        Assert.Equal(opened, stage.Take());

        // The SystemTop dialogs live in a context of their own, so the closing event has to be
        // sent there.
        var context = opened.StartsWith("SystemTop", StringComparison.Ordinal) ? stage.Manager.systemTopContext! : stage.System;
        // The 6 travels with the event and comes back as the answer of the two lists; the
        // yes-or-no dialogs answer by the event's name instead. Dialogs without a choice close on
        // "[YES]" too.
        context.SendEvent(which switch { "no" => "[NO]", "cancel" => "[BACK]", "series" => "[OK]", _ => "[YES]" }, 6);
        stage.Settle();
        Assert.Equal((answer, 0), (string.Join(' ', heard), context.hierarchy.count));
    }

    [Fact]
    public void NothingToShowOnlyCallsBack()
    {
        // Null and an empty Lenient.List call back at once. An empty RewardCommon array does not
        // belong here: the row "campaigns" shows that it still opens its page, with 0 rewards.
        stage.Manager.OpenSystemItemGet_Campaign("hi", (RewardCommon[]?)null, Note);
        stage.Manager.OpenSystemItemGet_Campaign("hi", new Lenient.List<RewardCommon>(), Note);
        stage.Manager.OpenSystemReward_GachaBonus("gacha", null, GachaSetSaleManagementType.None, Note);
        stage.Manager.OpenSystemReward_GachaBonus("gacha", []);
        // Three calls passed Note and the fourth passed nothing, hence 3; isChanging shows that no
        // page was on its way either.
        Assert.Equal((3, false), (heard.Count, stage.Manager.isChanging));
    }

    [Fact]
    public void MessagesWithoutACallbackAreNotLostBehindOneAnother()
    {
        stage.Manager.OpenSystemYesNo("question", yes => heard.Add(yes.ToString()));
        stage.Settle();
        // The three are opened without settling in between, so they compete for the same moment.
        // Only the first is open afterwards, and the others wait their turn.
        foreach (string message in new[] { "1", "2", "3" })
            stage.Manager.OpenSystemMessage(message);
        stage.Settle();
        Assert.Equal("SystemYesNo SystemMessage", PageStage.Names(stage.System));

        // Each round closes the top dialog; the second Settle gives a waiting message time to open
        // before the count is read again.
        while (stage.System.hierarchy.count > 0)
        {
            stage.System.SendEvent("[OK]");
            stage.Settle();
            stage.Settle();
        }

        // Only notes of openings contain a bracket. Cutting "SystemMessage(1|||-,-)" at brackets
        // and bars leaves "1" in second place.
        Assert.Equal(["question", "1", "2", "3"],
            stage.Notes.Where(static note => note.Contains('(')).Select(static note => note.Split('(', '|')[1]));
        // "[OK]" is not "[YES]", so the question answers False, and just once.
        Assert.Equal(["False"], heard);
    }

    /// <summary>
    /// 4284967293 is -10000003 read as an unsigned 32-bit number (4294967296 - 10000003), so both
    /// forms must be recognised. The neighbouring -10000002 gives an ordinary message and leaves
    /// the page as it is.
    /// </summary>
    [Theory]
    [InlineData(-10000003, "SystemTopMaintenanceContent(|||)", "HomeTop")]
    [InlineData(4284967293, "SystemTopMaintenanceContent(|||)", "HomeTop")]
    [InlineData(-10000002, "SystemMessage(no|||-,-)", "Other")]
    public void ClosedContentLeadsHome(long error, string shown, string page)
    {
        stage.Open(stage.Main, "Other");
        Page.CommonWarningCallbackWithMaintenanceToHome(error, "no");
        stage.Settle();
        Assert.Equal(shown, stage.Take());
        // Which context holds the dialog depends on the row, so both get the event.
        foreach (var context in new[] { stage.System, stage.Manager.systemTopContext! })
            context.SendEvent("[OK]");
        stage.Settle();
        // The way home begins only once the dialog has closed, so it gets a Settle of its own.
        stage.Settle();
        Assert.Equal(page, stage.Main.hierarchy.last!.name);
    }

    private void Note() => heard.Add("closed");

    private void Open(string which)
    {
        var manager = stage.Manager;
        // Serves bool and int callbacks alike; the values are kept as text, such as "True", "-1"
        // or "6".
        void Answer<T>(T value) => heard.Add(value!.ToString()!);
        // The array repeats one shared instance, which is enough because the note shows only type
        // and count.
        RewardCommon[] Rewards(int count) => Enumerable.Repeat(reward, count).ToArray();
        GachaBonus[] Bonuses(int count) => Enumerable.Repeat(new GachaBonus { reward = reward }, count).ToArray();
        // The last arm is meant for "long list", but a misspelt word would end up there as well.
        Action open = which switch
        {
            "message" => () => manager.OpenSystemMessage("hello", Note, "t", "s"),
            "no words" => () => manager.OpenSystemMessage("", Note),
            "words" => () => manager.OpenSystemMessage(["a", "b"], Note),
            "yes" or "no" => () => manager.OpenSystemYesNo("sure?", Answer, "t"),
            "cancel" => () => manager.OpenSystemYesNoCancel("sure?", Answer),
            "top" => () => manager.OpenSystemTopYesNo("sure?", Answer),
            "scroll" => () => manager.OpenSystemScrollMessage("long", Note, TextAnchor.LowerCenter),
            "use" => () => manager.OpenSystemItemUse("use it?", 5, 110013001, Answer),
            "one reward" => () => manager.OpenSystemRewardAuto("for you", Rewards(1), Note, "t"),
            "two rewards" => () => manager.OpenSystemRewardAuto("for you", Rewards(2), Note, "t"),
            "money" => () => manager.OpenSystemMoneyGet("got", "coins", 1, 3, 2, "full", Note),
            "campaign" => () => manager.OpenSystemItemGet_Campaign("hi", [new RewardSimple()], Note),
            "campaigns" => () => manager.OpenSystemItemGet_Campaign("hi", Rewards(0), Note),
            "gacha" => () => manager.OpenSystemReward_GachaBonus("with it", Bonuses(1)),
            "gachas" => () => manager.OpenSystemReward_GachaBonus("with it", Bonuses(2)),
            "browser" => () => manager.OpenSystemBrowser("t", "s", "http://a", Note, true),
            "info" => () => manager.OpenSystemCampaignInfo("hello", Note),
            "series" => () => manager.OpenSeriesUnlock(ev => heard.Add(ev.name!), 3),
            "list" => () => manager.OpenPulldownDynamicList(new Vector3(4f, 5f, 6f), ["a", "b"], 1, Answer),
            _ => () => manager.OpenPulldownDynamicList(new Vector3(4f, 5f, 6f), ["a", "b", "c"], 1, Answer),
        };
        open();
    }
}
