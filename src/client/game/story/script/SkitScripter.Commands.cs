/*
 * Holds the table of script words. CreateCommands makes one object per word, and GetWords joins
 * the names of those objects with pageWords, whose commands are not created here. ScriptCheck
 * starts from that joined list, so a word missing from both places is reported as a fault unless
 * an earlier line of the script brings it in. A word that the page adds therefore has to be listed
 * in pageWords too.
 */
using System.Collections.Generic;
using System.Linq;
using Skit;

namespace Paperlight;

/// <summary>The words that every script knows. Its page adds more, and so do lines that put something on the scene.</summary>
public partial class SkitScripter
{
    /// <summary>What the page adds that plays the script.</summary>
    private static readonly string[] pageWords =
    [
        "shake", "screen.effect", "control", "show_nextbtn", "show_msgdialog", "touch", "if_app_version", "if_page", "if_ingame", "if_win",
        "if_multi_series", "if_memories", "front_fader", "label", "overlay", "free", "next_tutorial", "download_tutorial", "update_deck",
        "guild_tournament_ranking", "arena_league_final_ranking", "arena_league_final_ranking_tap",
    ];

    /// <summary>All words that a script can begin with.</summary>
    internal static IEnumerable<string> GetWords() => CreateCommands().Select(static command => command.Name).Concat(pageWords);

    /// <summary>
    /// Each call builds a fresh set, and GetWords does so merely to read the names, so constructors
    /// here must not need a playing script or change anything outside their object. One object
    /// serves all lines with its word, so what it keeps from one line is still there at the next.
    /// The DummyCmd entries keep their words known: Exec returns true and Update false, so such a
    /// line ends at once and holds up nothing chained to it.
    /// </summary>
    private static List<ICommand> CreateCommands() =>
    [
        new PrintCmd(),
        new WaitCmd(),
        new BgmCmd(),
        new ImageCmd(),
        new ImageExCmd(),
        new SeCmd(),
        new TalkCmd(),
        new FadeCmd(),
        new FocusCmd(),
        new StageCmd(),
        new CharacterCmd(),
        new PlaceCmd(),
        new ChoiceCmd(),
        new EndCmd(),
        new ModalCmd(),
        new ModalButtonCmd(),
        new ModalMaskCmd(),
        new ModalMaskButtonCmd(),
        new ModalCharaTmbCmd(),
        new ModalCharaCpTmbCmd(),
        new ModalToggleCmd(),
        new ModalObjectCmd(),
        new MovieCmd(),
        new WaitPageCmd(),
        new WaitBusyCmd(),
        new WaitGachaCmd(),
        new WaitPopupCmd(),
        new JumpCmd(),
        new JumpScriptCmd(),
        new RandomCmd(),
        new HelpCmd(),
        new PageCmd(),
        new IngameCmd(),
        new BattleCmd(),
        new SituationBattleCmd(),
        new AttachCmd(),
        new OpenRewardCmd(),
        new AddRewardCmd(),
        new GuildTorunamentResultCmd(),
        new GuildTorunamentResultOpeningCmd(),
        new OmikujiResultCmd(),
        new ArenaLeagueResultCmd(),
        new IFArenaLeagueResultCmd(),
        new IFArenaLeaguePreliminaryResultCmd(),
        new ArenaLeagueFinalResultStagingCmd(),
        new ArenaLeagueFinalResultOpeningCmd(),
        new CharacterAwardFinalResultOpeningCmd(),
        new CharacterAwardFinalResultCmd02(),
        new CharacterAwardFinalResultCmd03(),
        new CharacterAwardFinalResultCmd04(),
        new CharacterAwardFinalResultCmd05(),
        new CharacterAwardFinalResultCmd06(),
        new CharacterAwardFinalResultCmd07(),
        new DummyCmd("chara.motion"),
        new DummyCmd("chara.remove"),
        new DummyCmd("char01.pos"),
        new DummyCmd("char01.rot"),
        new DummyCmd("camera.pos"),
        new DummyCmd("camera.rot"),
        new DummyCmd("model"),
        new DummyCmd("event"),
        new DummyCmd("event.show"),
        new DummyCmd("tap"),
        new DummyCmd("light1"),
        new DummyCmd("light2"),
    ];
}
