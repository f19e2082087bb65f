/*
 * Runs the whole game on a copy of its content, deletes bundles and checks that the player still
 * gets on. StartWithout waits for the title, deletes the files and resets the game, so that the
 * new start has to manage without them. Player then presses on to the home page, from where the
 * tests open further pages or ask for backgrounds. The log shows what was missed, and the pages
 * seen show what the player was told.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Boot;

/// <summary>The game as it ships, but for files that it can do without.</summary>
public sealed class LostFileTests : IDisposable
{
    /// <summary>
    /// Tables that stay in the last case of the test below. The "$" inside its lookahead spares
    /// whole names alone: "chara" stays, while an unlisted name that begins with it goes.
    /// </summary>
    private const string RequiredTables =
        "string|titlebackground|titlesetting|tips|downloadtips|chara|charaprofiledata|charaalias|charavoicesettings|battlecard|assistcard|item|storycharacter|storycharacterattach";

    private readonly ContentCopy content = new();
    private readonly List<string> log = [];
    private readonly Run run;
    private readonly Player player;

    public LostFileTests()
    {
        run = new Run(content: content.Folder);
        player = new Player(run.Host);
        Log.Written += Note;
    }

    public void Dispose()
    {
        // The run ends before its content is deleted, as it still reads from that folder.
        Log.Written -= Note;
        run.Dispose();
        content.Dispose();
    }

    /// <summary>Through the prologue to all that reads tables. Errors in the log fail it.</summary>
    [Theory]
    [InlineData("story")]
    [InlineData("skill|cardstatusgrowrate|cardstatusrankneeditem|cardlimitbreakparamrate|cardawakenstatusparam|chararankbenefit|chararankreward|factionrankstatus")]
    [InlineData($"(?!({RequiredTables})$).*")]
    public void TablesThatMayBeMissingAreMissedByNoPage(string tables)
    {
        var lost = StartWithout($"^xor/one/container/({tables})$");
        player.GoOnTo("HomeTop");
        // Shows that the game did ask for each lost table; otherwise its absence would prove
        // nothing.
        Assert.All(lost, table => Assert.Contains(log, line => line.Contains($"{table} failed", StringComparison.Ordinal)));
        foreach (string page in (string[])["CharacterList", "ProfileTop", "ProfileUserTitle", "MemoriesTop", "MemoriesMainStory",
            "MemoriesSpotStory", "HomeCoordination", "MotionViewer", "RunGameMain"])
            Open(page, () => PageManager.instance.mainContext!.Change(page));
        // One battle card and one assist card, both with plain and with highest values, through
        // all tabs of their page.
        foreach (int card in (int[])[BattleCardContainer.instance.items[0].key, AssistCardContainer.instance.items[0].key])
        {
            foreach (bool isMax in (bool[])[false, true])
            {
                Open("CharacterDetail", () => CardManager.instance.OpenCharacterCardDetail(card, null, is_maxparam: isMax));
                foreach (var tab in ((CharacterDetail)PageManager.instance.mainContext!.topPage!).tgl_Tabs)
                {
                    tab.IsOn = true;
                    run.Host.Step(3);
                }

                // Back to the home page, so that the next detail page is opened anew.
                Open("HomeTop", static () => PageManager.instance.mainContext!.Change("HomeTop"));
            }
        }
    }

    /// <summary>The default picture takes the place of each, and the player hears only once what brings them back.</summary>
    [Fact]
    public void LostBackgroundsKeepNobodyOut()
    {
        StartWithout("/(background|card_cutin|movie_[a-z]+|story_pattern)/");
        player.GoOnTo("HomeTop");
        var background = BackGroundManager.instance;
        int shown = 0;
        background.SetMovie(0.1f, "op_short", true, callback: () => shown++);
        // The callback must come even though the film is lost, or whoever waits for it would hang.
        run.WaitFor("the film", () => shown == 1);
        background.SetNextDefaultImage(1020, () => shown++);
        run.WaitFor("the default picture", () => shown == 2);
        background.LoadCardCutinImage(
            0.1f, LoadSupportUtility.GetCardCutinImageAssetPath(101), LoadSupportUtility.GetBackGroundAssetPath(1020), false,
            BackGroundManager.FadeType.Normal);
        // No callback is given here, so the end of loading and 30 more frames stand for it.
        run.WaitFor("the card", static () => !AssetLoadManager.instance.isLoading);
        run.Host.Step(30);
        Assert.Equal((true, false, false),
            (background.rt_Default.SceneObject.ActiveInScene, background.img_BGImage.SceneObject.Active,
                background.go_CardCutinObject.Active));
        // Seen takes a page whenever it differs from the one before, so a second notice after
        // another page would count here.
        Assert.Single(player.Seen, "GameFileNotice");
        Assert.DoesNotContain("GameFileError", player.Seen);
        Assert.False(PageManager.instance.downloadContext!.isActive);
    }

    /// <summary>Begins anew without the bundles whose names match, and gives those.</summary>
    private string[] StartWithout(string pattern)
    {
        // The manifest that Lose searches has to be loaded first.
        run.WaitForTitle();
        string[] lost = content.Lose(pattern);
        // A pattern that matches nothing would let the test pass without any loss.
        Assert.NotEmpty(lost);
        var old = Main.instance;
        PageManager.instance.systemContext!.Change("SystemReset");
        // The old Main equals null once it is destroyed, which tells the new start from the old
        // run.
        run.WaitFor("the new start", () => old == null);
        return lost;
    }

    private void Open(string page, Action open)
    {
        open();
        run.WaitFor(page, () => Run.IsOpen(PageManager.instance.mainContext, page) && !AssetLoadManager.instance.isLoading);
        // Ten more frames let the page work with what it has loaded, so that late errors still
        // show.
        run.Host.Step(10);
    }

    private void Note(LogLevel level, string message)
    {
        // Messages may come from loading threads, and the list cannot take two at once.
        lock (log)
            log.Add(message);
    }
}
