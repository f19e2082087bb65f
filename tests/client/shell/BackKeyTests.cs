/*
 * Presses the back key on a stage of made-up pages and checks which page hears it and under which
 * event name. Each test opens pages in one or more contexts, calls Press and compares the stage's
 * notes. A note such as "Detail<[BACK]> ~tap" gives the page, the event in angle brackets and the
 * sound played. Two nested classes stand in for a story and a run, so that their pages open
 * without content.
 */
using System;
using System.Collections;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Shell;

/// <summary>Which page gets the back key, and as what.</summary>
public sealed class BackKeyTests : IDisposable
{
    private readonly PageStage stage = new(
        PageStage.Scene("Home", "Normal", "HomeTop", "Shop", "Detail", "RaidResult", "UserCreate")
        + PageStage.Scene("Story", "Normal", "StoryTop", "StoryList")
        + PageStage.Scene("Dialogs", "System", "SystemYesNo")
        + PageStage.Scene("Menu", "Global", "GlobalMenu")
        + "<scenes name='Skit' contextName='Skit'><pages name='SkitTop' className='StandingStory' /></scenes>"
        + "<scenes name='Header' contextName='Header'><pages name='Header' /></scenes>"
        + "<scenes name='Run' contextName='Normal'><pages name='RunGameMain' className='EndedRun' /></scenes>");

    public BackKeyTests()
    {
        // The scene text refers to these classes by className only, so they are registered before
        // a test opens their pages.
        TypeRegistry.Add<StandingStory>();
        TypeRegistry.Add<EndedRun>();
        stage.NoteManagers();
        // Gives the tap sound a known name, which is what appears as "~tap" in the expected notes.
        SoundSettings.instance.SE.buttonTap = "tap";
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The last name in open ends up on top. Shop alone has no page beneath it and stays silent,
    /// Detail goes back, and HomeTop gets BACK_KEY to decide for itself, without a tap sound.
    /// RaidResult and UserCreate ignore the key although a page lies beneath them, and a
    /// sub-tutorial silences the others too.
    /// </summary>
    [Theory]
    [InlineData("Shop", false, "")]
    [InlineData("Shop Detail", false, "Detail<[BACK]> ~tap")]
    [InlineData("Shop Detail", true, "")]
    [InlineData("HomeTop", false, "HomeTop<BACK_KEY>")]
    [InlineData("HomeTop", true, "")]
    [InlineData("Shop RaidResult", false, "")]
    [InlineData("Shop UserCreate", false, "")]
    public void AMainPageGoesBackOrDecidesItself(string open, bool isTutorial, string expected)
    {
        stage.Open(stage.Main, open.Split(' '));
        stage.Open(stage.Manager.globalContext, "GlobalMenu");
        stage.Root.Add<TutorialManager>().isPlaySubTutorial = isTutorial;
        Assert.Equal(expected, Press());
    }

    [Fact]
    public void ADialogIsReachedWhileAllElseWaits()
    {
        stage.Open(stage.Main, "Shop", "Detail");
        // A busy page swallows the key only for itself: the dialog opened next lies in another
        // context and still gets it.
        stage.Main.FindPage("Detail")!.Busy();
        Assert.Equal("", Press());
        stage.Open(stage.System, "SystemYesNo");
        Assert.Equal("SystemYesNo<[BACK]> ~tap", Press());
    }

    [Fact]
    public void NothingHappensWhileTheScreenIsBlockedOrAChoiceIsOpen()
    {
        stage.Open(stage.Main, "Shop", "Detail");
        // The blocker is a count, so each increase needs its decrease before keys are heard again.
        stage.Manager.IncBeforeChangeBlockerCount();
        Assert.Equal("", Press());
        stage.Manager.DecBeforeChangeBlockerCount();
        stage.Open(stage.Manager.skitContext, "SkitTop");
        stage.Open(stage.System, "SystemYesNo");
        var story = (SkitTop)stage.Manager.skitContext!.FindPage("SkitTop")!;
        // An open choice in the story holds the key back even from a dialog in the system context.
        story.isChoiceWaitBusy = true;
        Assert.Equal("", Press());
        story.isChoiceWaitBusy = false;
        Assert.Equal("SystemYesNo<[BACK]> ~tap", Press());
    }

    [Theory]
    [InlineData(true, "Detail<[BACK]> ~tap")]
    [InlineData(false, "")]
    public void AHiddenPageIsPassedOverWhereThatIsSafe(bool isAllowed, string expected)
    {
        stage.Open(stage.Main, "Shop", "Detail");
        stage.Open(stage.Manager.skitContext, "SkitTop");
        // The story page stays open in its context and only its object is switched off. The
        // setting decides whether the key passes on to Detail or stops there.
        stage.Manager.skitContext!.FindPage("SkitTop")!.SceneObject.SetActive(false);
        OutGameSettings.instance.safetySettings.isContinueBackKeyDisablePage = isAllowed;
        Assert.Equal(expected, Press());
    }

    [Theory]
    [InlineData("Shop", "HomeTop")]
    [InlineData("Shop Detail", "Shop")]
    [InlineData("StoryTop StoryList", "StoryTop")]
    public void TheHeadersButtonAlwaysLeadsSomewhere(string open, string expected)
    {
        stage.Open(stage.Main, open.Split(' '));
        stage.Open(stage.Manager.headerContext, "Header");
        var header = stage.Manager.GetHeader()!;
        header.existBackBtn = true;
        header.AfterUpdate();
        // Only the last note is compared, because it is the header's own sound, which differs from
        // "tap". Shop, with nothing beneath it, leads to HomeTop.
        Assert.Equal("~se_0100100000030", Press().Split(' ')[^1]);
        stage.Settle();
        Assert.Equal(expected, stage.Main.hierarchy.last!.name);
    }

    /// <summary>Its last frame is still seen, and the stage is gone already.</summary>
    [Theory]
    [InlineData("BACK_KEY")]
    [InlineData("jump")]
    [InlineData("fever")]
    [InlineData("lane_l")]
    public void ARunThatIsOverHearsNoMoreKeys(string key)
    {
        stage.Open(stage.Main, "HomeTop", "RunGameMain");
        stage.Main.SendEvent(key);
        stage.Settle();
        Assert.Equal("RunGameMain", stage.Main.hierarchy.last!.name);
    }

    private string Press()
    {
        stage.Host.Tap(Key.Escape);
        // One frame delivers the key; a page change that follows from it needs stage.Settle as
        // well.
        stage.Host.Step();
        return stage.Take();
    }

    /// <summary>A story in which nothing happens.</summary>
    private sealed class StandingStory : SkitTop
    {
        protected override IEnumerator? OnInitialize(PageEvent ev) => null;
    }

    /// <summary>Neither a stage nor anything to show it.</summary>
    private sealed class EndedRun : RunGameMain
    {
        /// <summary>
        /// Left empty, without calling the base, so the page opens with no stage set up.
        /// </summary>
        protected override void OnCreated()
        {
        }

        protected override IEnumerator? OnPretreat(PageEvent ev) => null;
    }
}
