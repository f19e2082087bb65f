/*
 * Adds three script commands that put ranking boards on the page and let the script wait for them.
 * AddWords pairs each handler with a check that tells whether its command is still busy. The
 * handlers show or hide boards through TakeBoard, which keeps a board in its field on first use
 * and leaves it there when hidden. The tap command finds its board only through ShownBoard, so it
 * does nothing until a tournament board has been brought.
 */
using Engine;
using Quarn;
using Skit;
using static Paperlight.TemplateParts;

namespace Paperlight;

public partial class SkitTop
{
    /// <summary>The boards on which ceremonies tell who has which place.</summary>
    private sealed class Boards(SkitTop page)
    {
        private GuildTournamentFinalResultRanking? guildTournamentRankingBoard;
        private ArenaLeagueTournamentRankingBoard? arenaLeagueTournamentRankingBoard1;
        private ArenaLeagueTournamentRankingBoard? arenaLeagueTournamentRankingBoard2;

        /// <summary>The tournament's board that is seen.</summary>
        private ArenaLeagueTournamentRankingBoard? ShownBoard =>
            arenaLeagueTournamentRankingBoard1 is { IsActiveAndEnabled: true } first ? first
            : arenaLeagueTournamentRankingBoard2 is { IsActiveAndEnabled: true } second ? second : null;

        internal void AddWords(SkitScripter scripter)
        {
            scripter.AddCommand(new FuncCmd("guild_tournament_ranking", ShowGuildBoard, static () => false));
            scripter.AddCommand(new FuncCmd("arena_league_final_ranking", ShowTournamentBoard, () => ShownBoard is { isPlaying: true }));
            scripter.AddCommand(new FuncCmd("arena_league_final_ranking_tap", AskForTap, IsWaitingForTap));
        }

        /// <summary>
        /// "guild_tournament_ranking,PLACE": unfolds a place on the board of the guilds; 0 only brings the board, -1 takes it away.
        /// </summary>
        private bool ShowGuildBoard(Reader reader)
        {
            reader.Pop(out int rank);
            if (TakeBoard(page.lnk_GuildTournamentRankingBoard, rank >= 0, ref guildTournamentRankingBoard))
                guildTournamentRankingBoard!.Show();
            // A hidden board keeps its field, so with -1 the null check alone would still open a
            // place on it.
            if (rank >= 0 && guildTournamentRankingBoard != null)
                guildTournamentRankingBoard.OpenRanking(rank);
            return true;
        }

        /// <summary>"arena_league_final_ranking,GROUP,PART": plays a part of the group's board; group 0 takes the boards away.</summary>
        private bool ShowTournamentBoard(Reader reader)
        {
            reader.Pop(out int group);
            reader.Pop(out int step);
            // Both links are set on each call: group 2 hides the first board and shows the second,
            // while 0 or 3 hides both and the part is then ignored.
            if (TakeBoard(page.lnk_ArenaLeaguTournamentRankingBoard1, group == 1, ref arenaLeagueTournamentRankingBoard1))
                arenaLeagueTournamentRankingBoard1!.Show();
            if (TakeBoard(page.lnk_ArenaLeaguTournamentRankingBoard2, group == 2, ref arenaLeagueTournamentRankingBoard2))
                arenaLeagueTournamentRankingBoard2!.Show();
            if (ShownBoard is { } board)
                board.OpenRanking(step);
            return true;
        }

        /// <summary>Shows a board or hides it. True when it has come for the first time.</summary>
        private static bool TakeBoard<T>(TemplateLinker? link, bool isShown, ref T? board)
            where T : Component
        {
            Show(link, isShown);
            // Group 1 asked for twice gives true, then false, so the caller's Show runs once but
            // OpenRanking runs both times.
            if (!isShown || board != null)
                return false;
            board = TemplateParts.Take<T>(link);
            if (board != null)
                return true;
            SkitScripter.Report("the board is missing.");
            return false;
        }

        private bool AskForTap(Reader reader)
        {
            if (ShownBoard is not { } board)
                return true;
            board.TouchIn();
            page.WaitBlocker();
            return true;
        }

        /// <summary>
        /// This check also ends the tap: when the page no longer waits, it calls TouchOut. A board
        /// hidden meanwhile ends the wait without that call.
        /// </summary>
        private bool IsWaitingForTap()
        {
            if (ShownBoard is not { } board)
                return false;
            if (page.words.IsWaitingForTap)
                return true;
            board.TouchOut();
            return false;
        }
    }
}
