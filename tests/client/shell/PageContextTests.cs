/*
 * Drives the main page context through a small set of scenes written as XML and checks the
 * commands, the header, the history and the waiting around a page change. Tests move with
 * stage.Open, which settles after each page and drops the notes, or with Change below, which
 * returns the notes of that one step. The order of steps matters, since history and header carry
 * over from page to page within a test.
 */
using System;
using System.Collections;
using Engine;
using Paperlight.Tests.MasterData;
using Xunit;

namespace Paperlight.Tests.Shell;

/// <summary>What the commands of the page data do around a change, and how the header and the history follow.</summary>
public sealed class PageContextTests : IDisposable
{
    /// <summary>
    /// Commands directly under a scene serve its pages too, so Plain and Titled both show
    /// bg_square; those inside a page belong to that page.
    /// </summary>
    private const string Screens = """
        <scenes name="Square" contextName="Normal">
          <commands name="Header" args="Square;false;true;1;Welcome" />
          <commands name="Background" args="bg_square" />
          <pages name="Plain"><commands name="BGM" args="7;50" /><commands name="SE" args="bell" /><commands name="SE_OPEN" args="door" /></pages>
          <pages name="Titled">
            <commands name="Header" args="Old" /><commands name="Header" args="Shop;0;0;0" /><commands name="Back Button" args="0" />
            <commands name="Load" args="ef_star" /><commands name="Load" args="star" />
          </pages>
          <pages name="Over" popup="true"><commands name="Header" args="Nobody sees this" /></pages>
        </scenes>
        <scenes name="A" contextName="Normal"><pages name="A1" /><pages name="A2" /><pages name="A3" /></scenes>
        <scenes name="B" contextName="Normal"><pages name="B1" /><pages name="B2" /></scenes>
        <scenes name="C" contextName="Normal"><pages name="C1" /><pages name="DownloadComplete"><commands name="BGM" args="-1;100" /></pages></scenes>
        <scenes name="Alone" contextName="Normal"><commands name="Stage" args="stage_1" /><pages name="X" /></scenes>
        <scenes name="Bare" contextName="Normal">
          <commands name="Delete" args="Header" />
          <pages name="Bare" />
          <pages name="Headed"><commands name="Create" args="Header" /></pages>
        </scenes>
        <scenes name="Header" contextName="Header"><pages name="Header" /></scenes>
        """;

    /// <summary>
    /// Inside this class Screens means the constant above and not the class of that name, so the
    /// stage is built from this XML and has no templates.
    /// </summary>
    private readonly PageStage stage = new(Screens);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void CommandsRunOnTheWayInAndSomeOnTheWayBack()
    {
        // Has to come before the changes, because the noting managers are what fill the text that
        // Change returns.
        stage.NoteManagers();
        stage.Open(stage.Main, "A1");
        // The volume 50 of the page data arrives as 0.5. The ef_10000000 comes with the two
        // changes that enter another scene, not with the two that stay within Square.
        Assert.Equal("ef_10000000 bg_square 7@0.5 ~bell ~door", Change("Plain"));
        // Of the two Load commands just ef_star reaches the effects; star leaves no note.
        Assert.Equal("bg_square ef_star", Change("Titled"));
        // Going back repeats the background, the music and SE, but not SE_OPEN, so the door stays
        // silent.
        Assert.Equal("bg_square 7@0.5 ~bell", Change("[BACK]"));
        Assert.Equal("ef_10000000", Change("DownloadComplete"));
    }

    [Fact]
    public void TheHeaderShowsWhatThePageOrItsSceneWants()
    {
        stage.Open(stage.Main, "A1");
        stage.Open(stage.Manager.headerContext, "Header");
        var header = stage.Manager.GetHeader()!;
        // Without templates the header has no title text of its own, so one is made here for it to
        // write to.
        header.txt_Title = new SceneObject("title", header.Transform, true).Add<Text>();
        // Each row starts from the page the row before it left. Titled has two Header commands and
        // the later one, Shop, wins. Over is a popup whose header is ignored, so the first way
        // back changes nothing and the second returns to Plain. X has no header command and keeps
        // what Plain showed.
        foreach (var (page, title, hasBack) in new[]
        {
            ("Plain", "Square", true), ("Titled", "Shop", false), ("Over", "Shop", false), ("[BACK]", "Shop", false),
            ("[BACK]", "Square", true),
            ("X", "Square", true),
        })
        {
            Change(page);
            Assert.Equal((title, hasBack), (header.txt_Title.Content, header.existBackBtn));
        }

        Assert.Equal(Header.Mode.RunGame, header.mode);
    }

    [Fact]
    public void AHeaderThatComesLaterKnowsWhatItMissed()
    {
        // Titled turns the back button off before there is a header, which must still start
        // without it.
        stage.Open(stage.Main, "A1", "Titled");
        stage.Open(stage.Manager.headerContext, "Header");
        Assert.False(stage.Manager.GetHeader()!.existBackBtn);
        stage.Open(stage.Main, "Plain");
        Assert.True(stage.Manager.GetHeader()!.existBackBtn);
    }

    [Theory]
    [InlineData("Bare", "")]
    [InlineData("Headed", "Header")]
    public void APageCanKeepTheHeaderThatItsSceneSendsAway(string page, string expected)
    {
        stage.Open(stage.Manager.headerContext, "Header");
        stage.Open(stage.Main, page);
        stage.Settle();
        Assert.Equal(expected, PageStage.Names(stage.Manager.headerContext));
    }

    [Fact]
    public void TheWayBackReachesOneGroupOfScenesFurther()
    {
        // A, B and C are groups of their own, while X belongs to a scene that the table leaves
        // out. Entering C drops A1 and A2 but keeps B1 and the X before it.
        using var tables = new TableSet().Add("scenegroup.csv", "key,group", "A,a", "B,b", "C,c");
        stage.Open(stage.Main, "A1", "A2", "X", "B1");
        Assert.Equal("A1 A2 X B1", History);
        stage.Open(stage.Main, "C1");
        Assert.Equal("X B1 C1", History);
    }

    [Fact]
    public void AStageIsWaitedForAndNeverHoldsTheScreenForEver()
    {
        // The ground below throws on purpose, so the host is told to expect errors.
        stage.Host.ExpectsErrors = true;
        var ground = stage.Root.Add<BrokenGround>();
        stage.Open(stage.Main, "X");
        Assert.Equal((5, false), (ground.Frames, stage.Main.isContextBusy));
    }

    [Fact]
    public void APageComesOnceAllStandsOnTheStage()
    {
        StageObjectManager.Create(stage.Root.Transform);
        var figure = new SceneObject("figure", stage.Root.Transform).Add<StageObject>();
        figure.OnLoadStart();
        // Change is called directly because Open would settle, and settling times out as long as
        // the figure is loading.
        stage.Main.Change("A1");
        stage.Host.Step(50);
        Assert.True(stage.Main.isChanging);
        figure.OnLoadCompleteBase();
        stage.Settle();
        Assert.Equal("A1", PageStage.Names(stage.Main));
    }

    /// <summary>
    /// A3 is already on top, so nothing leaves; an empty name goes back one page. An unknown name
    /// gives false and leaves the pages alone, yet the callback still runs once.
    /// </summary>
    [Theory]
    [InlineData("A1", true, "A1")]
    [InlineData("A3", true, "A1 A2 A3")]
    [InlineData("", true, "A1 A2")]
    [InlineData("Nobody", false, "A1 A2 A3")]
    public void OneCanGoBackToAPageByItsName(string page, bool isThere, string left)
    {
        stage.Open(stage.Main, "A1", "A2", "A3");
        int called = 0;
        Assert.Equal(isThere, stage.Main.BackToCallback(page, () => called++));
        stage.Settle();
        Assert.Equal((1, left), (called, PageStage.Names(stage.Main)));
    }

    private sealed class BrokenGround : StageGroundManager
    {
        /// <summary>
        /// Counts the frames waited, so that the test can tell a load that ran to its throw from
        /// one that was cut short or never begun.
        /// </summary>
        public int Frames;

        public override IEnumerator DoLoadStageScene(string stageName)
        {
            for (; Frames < 5; Frames++)
                yield return null;
            throw new InvalidOperationException("meant");
        }
    }

    private string History => string.Join(' ', stage.Main.history.GetList());

    private string Change(string page)
    {
        stage.Main.Change(page);
        stage.Settle();
        return stage.Take();
    }
}
