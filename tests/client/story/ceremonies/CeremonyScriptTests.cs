/*
 * Plays ceremony commands as script text through SkitTop in the shipped game and checks that the
 * script always gets past them. Remember fills HomeManager with the records that the ceremony
 * pages read, so it has to run before the script starts. TapUntil then clicks on every frame while
 * a condition is awaited, which drives the script on and at the same time tries whether hasty taps
 * skip or stall anything. Find looks up the ceremony page that is open in the skit context.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Paperlight.Tests.MasterData;
using Paperlight.Tests.Story;
using proto;
using Quarn;
using Skit;
using Xunit;

namespace Paperlight.Tests.Story.Ceremonies;

/// <summary>Ceremonies as scripts play them, with records that are whole, too short or not there.</summary>
public sealed class CeremonyScriptTests : IDisposable
{
    /// <summary>Every word of a ceremony, with arguments as they can be.</summary>
    private static readonly string[] lines =
    [
        "arena_league_final_opening", "arena_league_final_result,1,1", "arena_league_final_result,2,9", "arena_league_final_result",
        "arena_league_final_ranking,1,0", "arena_league_final_ranking,1,99", "arena_league_final_ranking_tap",
        "arena_league_final_ranking,2,2",
        "arena_league_final_ranking,7,0", "arena_league_final_ranking_tap",
        "guild_tournament_result_opening", "guild_tournament_result", "guild_tournament_result,99", "guild_tournament_ranking,0",
        "guild_tournament_ranking,5", "guild_tournament_ranking,-1",
        "characteraward_result04,out", "characteraward_result_opening", "characteraward_result02,in,0,1", "characteraward_result02,in,9",
        "characteraward_result02,end", "characteraward_result03,in,2", "characteraward_result03,end", "characteraward_result04,in,1",
        "characteraward_result04,out", "characteraward_result04,end", "characteraward_result05,in,2", "characteraward_result05,in,0",
        "characteraward_result06,in", "characteraward_result07,in,0", "characteraward_result07,nonsense",
        "alena_league_result,1,1", "alena_league_result,3,1", "alena_league_result,0", "open_reward", "add_reward", "omikuji_result,show,2",
        "omikuji_result",
    ];

    private readonly Theatre theatre = new(false);

    public void Dispose() => theatre.Dispose();

    [Theory]
    [InlineData("whole")]
    [InlineData("short")]
    [InlineData("none")]
    public void WhateverIsKnownTheScriptGoesOn(string records)
    {
        // With "none" HomeManager gets no ceremonies from here, and the commands meet whatever
        // lists the game has started with.
        if (records != "none")
            Remember(records == "short");
        // The closing talk stands after all the ceremony lines, so its text "Done" can appear only
        // when each of them has let the script go on. The second argument is the table of talks,
        // where "talk,1" finds its row by the first cell.
        SkitTop.PlayInstance(string.Join('\n', lines) + "\ntalk,show\ntalk,1\n", "1,Suzu,1000101,Done,,11,\n", null);
        TapUntil("the words after all of it", () => theatre.Words == "Done");
    }

    [Fact]
    public void WhatIsNotThereIsOverAtOnce()
    {
        bool ended = false;
        SkitTop.PlayInstance("talk,show\ntalk,1\nlost_page\ncharacteraward_result99,in\n", "1,Suzu,1000101,One,,11,\n", _ => ended = true);
        // Commands can be added only to a running scripter. The tapping starts after both are
        // added, so the script has had no tap from here to carry it past "One".
        theatre.WaitFor("the script", static () => SkitScripter.current != null);
        SkitScripter.current!.AddCommand(new LostPage());
        SkitScripter.current!.AddCommand(new LostScene());
        // The page and the scene do not exist, and the errors this reports must not fail the test.
        theatre.Host.ExpectsErrors = true;
        TapUntil("the end", () => ended);
    }

    /// <summary>Escape closes the curtain's page before it has uncovered the story.</summary>
    [Fact]
    public void WhoeverClosesTheCurtainEarlySeesTheStory()
    {
        var script = new SkitTop.PlayData
        {
            commands = "guild_tournament_result_opening\ntalk,show\ntalk,1\n",
            talks = "1,Suzu,1000101,One,,11,\n"
        };
        SkitTop.PlayChain(new([script]), null, null);
        // The page has to be open before it can be closed; no taps are made in this test, so
        // nothing else closes it.
        theatre.WaitFor("the curtain", static () => Find<GuildTournamentFinalResultOpening>() != null);
        PageManager.instance.skitContext!.Change("[BACK]");
        theatre.WaitFor("the words", () => theatre.Words == "One");
        // The words are reached even beneath a closed curtain, so the fader is asked as well.
        Assert.False(SkitTop.GetFader()!.isCover);
    }

    /// <summary>The next of the best cannot come before the last one has gone. Nobody is left out, however fast the player taps.</summary>
    [Fact]
    public void OneAfterTheOtherIsSeen()
    {
        Remember(false);
        SkitTop.PlayInstance("guild_tournament_result,3\nguild_tournament_result,2\nguild_tournament_result,1\n", "", null);
        string seen = "";
        // Runs once a frame, and a page stays for many frames, so a name is added only if seen
        // does not already end with it: "Seven Umbrellas" is noted once, then skipped until
        // another name appears.
        TapUntil("the end", () =>
        {
            if (Find<GuildTournamentFinalResultStaging>().Alive is { } page && page.txt_GuildName!.Content is { Length: > 0 } name
                && !seen.EndsWith(name, StringComparison.Ordinal))
                seen += "," + name;
            // Asking for a name as well keeps the wait from ending before the script has shown
            // anything.
            return !SkitTop.isPlaying && seen.Length > 0;
        });
        // The script calls places 3, 2 and 1, so the winner comes last.
        Assert.Equal(",Seven Umbrellas,Society for Quiet,The Loud Table", seen);
    }

    /// <summary>A place is found by its number, wherever the record has it, and places that nobody has are not seen.</summary>
    [Fact]
    public void ABoardShowsWhoReachedThePlaces()
    {
        Remember(false);
        var group = HomeManager.instance.arenaLeagueTournamentCeremonyInfos.datas[0].group_info[0];
        // Takes out the player of the second place and turns the rest round, so that an index in
        // the array no longer matches a place. A board that went by index would show somebody else
        // than Pip at the top.
        group.rank_infos = group.rank_infos.Where(static player => player.name != "Marrow").Reverse().ToArray();
        SkitTop.PlayInstance("arena_league_final_ranking,1,0\ntalk,show\ntalk,1\n", "1,Suzu,1000101,One,,11,\n", null);
        theatre.WaitFor("the words", () => theatre.Words == "One");
        // The board is an instance made from a link on the story's page, so it is there only once
        // the ranking command has run; the words after it prove that.
        var board = Find<SkitTop>()!.lnk_ArenaLeaguTournamentRankingBoard1!.instantiatedObject!;
        var items = board.Get<ArenaLeagueTournamentFinalResultRankingGroup1>()!.rankingItems;
        Assert.Equal(("Pip", "8451", "4180"),
            (items[0].txt_UserName!.Content, items[0].txt_BattlePoint!.Content, items[0].txt_ClassPoint!.Content));
        // The gap stays where Marrow was, at index 1: the lower places do not move up.
        Assert.Equal([true, false, true, true, true, true, true, true], items.Select(static item => item.go_Item!.Active));
    }

    /// <summary>
    /// Gives null while no such page is open, which the waiting conditions rely on.
    /// </summary>
    private static T? Find<T>() where T : PageBase => PageManager.instance.skitContext!.FindPage<T>();

    private static void Remember(bool isShort)
    {
        // Read anew for each call, so the cuts below do not reach other tests.
        var past = Json.Read<OfflineManager.CeremonieReceiveData>(
            File.ReadAllText(Repository.Find("content/xor/one/settings/past_events.txt")));
        // Cuts the first ceremony of each kind in its own way: a guild whose user_json is broken
        // off, a player with nothing but a name, and a vote with one character in the first group
        // and no rank_infos in the second.
        if (isShort)
        {
            past.guildBattleLeagueCeremonies![0].rank_infos = [new() { user_json = "{" }];
            past.arenaClassTournamentCeremonies![0].group_info = [new() { rank_infos = [new() { name = "Somebody" }] }];
            past.voteCeremonies![0].group_info = [new() { rank_infos = [new() { charaid = 1 }] }, new()];
        }

        HomeManager.instance.leagueCeremonyInfos.AddArray(past.guildBattleLeagueCeremonies);
        HomeManager.instance.arenaLeagueTournamentCeremonyInfos.AddArray(past.arenaClassTournamentCeremonies);
        HomeManager.instance.voteCeremonyInfos.AddArray(past.voteCeremonies);
    }

    /// <summary>Taps the screen as fast as anybody can.</summary>
    private void TapUntil(string what, Func<bool> isOver) => theatre.WaitFor(what, () =>
    {
        // The click comes before the question, so a tap also falls on the frame in which the wait
        // ends.
        theatre.Host.Click(852f, 600f);
        return isOver();
    });

    /// <summary>
    /// Answers to the word "lost_page" but names a page that the game does not have.
    /// </summary>
    private sealed class LostPage() : CeremonyPageCmd<GuildTournamentFinalResultOpening>("lost_page", "LostPage");

    /// <summary>
    /// The number 99 makes it answer to "characteraward_result99".
    /// </summary>
    private sealed class LostScene() : CharacterAwardFinalResultCmd<CharacterAwardFinalResult02>(99)
    {
        /// <summary>
        /// Begin needs a scene to work on; without one the command has to end before it gets here.
        /// </summary>
        protected override void Begin(CharacterAwardFinalResult02 scene, int category, int flag) => Assert.Fail("There is no such scene.");
    }
}
