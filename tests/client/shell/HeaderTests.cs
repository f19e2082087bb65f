/*
 * Checks what the header and the global menu show and where their buttons lead. The constructor
 * opens the main page Other and then the header, so a change of page can be told from standing
 * still. Tests of the display attach the objects they need by hand and call the update directly.
 * The others send an event, let the stage settle and read its notes or the glowing menu entries.
 */
using System;
using System.Linq;
using Engine;
using Paperlight.Tests.MasterData;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Shell;

public sealed class HeaderTests : IDisposable
{
    /// <summary>
    /// The transitions tell which page each event leads to: ToStory to Other and ToCharacter to
    /// List. Nothing here leads to Run, on which the last test relies.
    /// </summary>
    private const string Screens = """
        <scenes name="Header" contextName="Header"><pages name="Header"><transitions eventName="ToHome" page="HomeTop" /></pages></scenes>
        <scenes name="Global" contextName="Global">
          <pages name="GlobalMenu">
            <transitions eventName="ToStory" page="Other" />
            <transitions eventName="ToCharacter" page="List" />
          </pages>
        </scenes>
        """;

    private readonly PageStage stage = new(Screens + PageStage.Scene("Home", "Normal", "HomeTop", "Other")
        + PageStage.Scene("Characters", "Normal", "List") + PageStage.Scene("Run", "Normal", "Run") + PageStage.Scene(
            "Dialogs", "System", "CommonHowTo"));
    private readonly Header header;

    public HeaderTests()
    {
        stage.Open(stage.Main, "Other");
        stage.Open(stage.Manager.headerContext, "Header");
        header = stage.Manager.GetHeader()!;
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// A level of -1 counts as full. 0.66 still lights all three bars although it is just below two
    /// thirds, and at 0 none is left.
    /// </summary>
    [Theory]
    [InlineData(-1f, "high middle low 100%")]
    [InlineData(0.66f, "high middle low 66%")]
    [InlineData(0.5f, "middle low 50%")]
    [InlineData(0.1f, "low 10%")]
    [InlineData(0f, "0%")]
    public void TheBatteryIsShownInThirds(float level, string expected)
    {
        header.go_BatteryHigh = new SceneObject("high");
        header.go_BatteryMiddle = new SceneObject("middle");
        header.go_BatteryLow = new SceneObject("low");
        header.txt_Battery = new SceneObject("text", null, true).Add<Text>();
        header.UpdateBattery(level);
        // The lit bars come in the order from high to low, followed by the text.
        var bars = new[] { header.go_BatteryHigh, header.go_BatteryMiddle, header.go_BatteryLow }.Where(static bar => bar.Active)
            .Select(static bar => bar.Name);
        Assert.Equal(expected, string.Join(' ', bars.Append(header.txt_Battery.Content)));
    }

    /// <summary>
    /// Rank 2 begins at 2000 and rank 3 at 3000, so within rank 2 there are 1000 points to gain. A
    /// total of 1999 gives -1 below the highest rank, but at the highest rank the value is kept
    /// between 0 and 1000: 1999 gives 0, and 5000 gives 1000 instead of 3000. Rank 3 has no row
    /// after it and shows 0/0.
    /// </summary>
    [Theory]
    [InlineData(1, 1300, 120, "1,300/2,000")]
    [InlineData(2, 1999, 120, "-1/1,000")]
    [InlineData(2, 5000, 2, "1,000/1,000")]
    [InlineData(2, 1999, 2, "0/1,000")]
    [InlineData(3, 5000, 120, "0/0")]
    public void ExperienceCountsWithinTheRank(int rank, int total, int maxRank, string expected)
    {
        // The format "#,0" supplies the comma in "1,300".
        using var tables = new TableSet()
            .Add("userrank.csv", "key,totalExp", "1,0", "2,2000", "3,3000")
            .Add("string.json", "{ \"item_num\": { \"3\": \"#,0\" } }");
        var store = new DiffResultDataManager();
        // The store is static state. It is in place before rank and total arrive through the
        // receive call, and it is cleared even if the assertion fails.
        PlayerData.Store = store;
        try
        {
            SocialsvProtoGen.onDiffResultRecvCall(new DiffResultReceiveData
            {
                server_const = [new() { modify = [new ServerConstInfo { user_rank_max = maxRank }] }],
                user_status = [new() { modify = [new UserStatusInfo { rank = rank, total_exp = total }] }],
            });
            header.txt_ExpNum = new SceneObject("exp", null, true).Add<Text>();
            header.UpdateExp();
            Assert.Equal(expected, header.txt_ExpNum.Content);
        }
        finally
        {
            store.Dispose();
            PlayerData.Store = null;
        }
    }

    /// <summary>
    /// The value picks one of three ways: a how-to dialog, an event to the current main page, or
    /// the tutorial manager. Home and None both take the last.
    /// </summary>
    [Theory]
    [InlineData(Header.SubTutorial.Shop_NormalShop, "CommonHowTo(|||)")]
    [InlineData(Header.SubTutorial.GuildBattle2, "Other<SubTutorialMenu>")]
    [InlineData(Header.SubTutorial.Page, "Other<SubTutorial>")]
    [InlineData(Header.SubTutorial.Home, "play")]
    [InlineData(Header.SubTutorial.None, "play")]
    public void TheHowToButtonDoesWhatTheScreenWants(Header.SubTutorial what, string expected)
    {
        // The handler only notes "play", so no tutorial has to run.
        stage.Root.Add<TutorialManager>().onPlaySubTutorial += () => stage.Notes.Add("play");
        header.subTutorial = what;
        header.SendEvent("SubTutorial", 0);
        stage.Settle();
        stage.Settle();
        Assert.Equal(expected, stage.Take());
    }

    [Fact]
    public void TheWayToThePlayersRoomLeadsThroughTheHomePage()
    {
        header.SendEvent("MyRoom", 0);
        stage.Settle();
        // The note shows HomeTop opened with ToMyRoom as its text, which tells that page where to
        // lead on.
        Assert.Equal("HomeTop(ToMyRoom|||)", stage.Take());
    }

    [Fact]
    public void TheMenuGlowsWhereThePlayerIsAndRestsWhileLocked()
    {
        stage.Open(stage.Manager.globalContext, "GlobalMenu");
        var menu = stage.Manager.GetGlobalMenu()!;
        for (int i = 0; i < menu.go_GlowObjects.Length; i++)
        {
            // Each object is named after the menu type of its index, so Glow can return readable
            // names such as "Quest".
            menu.go_GlowObjects[i] = new SceneObject($"{(GlobalMenu.MenuType)i}");
            menu.btn_Buttons[i] = new SceneObject().Add<ButtonEx>();
        }

        string Glow() => string.Join(' ', menu.go_GlowObjects.Where(static glow => glow!.Active).Select(static glow => glow!.Name));
        menu.SendEvent("ToStory", 0);
        // The glow follows the event at once, with no Settle in between.
        Assert.Equal(("Quest", true), (Glow(), GameManager.instance.isCanHomeReturn));
        menu.LockMenu(true);
        // Locking puts out the glow and disables the buttons, yet the place is remembered:
        // unlocking lights Quest again without a new event.
        Assert.Equal(("", false), (Glow(), menu.btn_Buttons[0]!.Interactable));
        menu.LockMenu(false);
        Assert.Equal(("Quest", true), (Glow(), menu.btn_Buttons[0]!.Interactable));

        // No button leads to the run: it belongs to where one came from.
        stage.Open(stage.Main, "Run", "List");
        Assert.Equal("Chara", Glow());
        stage.Open(stage.Main, "[BACK]");
        // Going back from List uncovers Run, which has no menu entry of its own, so the glow
        // returns to Quest, the entry lit before Run was opened.
        Assert.Equal(("Run", "Quest"), (stage.Main.hierarchy.last!.name, Glow()));
    }
}
