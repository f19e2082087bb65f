/*
 * Keeps the player's tournament rankings and feeds them to the history list.
 * CreateArenaLeagueItemList copies them from userProfile, which must be set by then;
 * UpdateArenaLeagueHistoryList hands their number to the list, and both the rows and the detail
 * page fetch theirs by index through GetRanking.
 */
using System.Linq;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The tournaments that the player was in.</summary>
public partial class ProfileBase
{
    public DynamicList? lst_ArenaLeagueHistory;

    /// <summary>Seen by those who were in none.</summary>
    public SceneObject? go_renaLeagueHistoryEmpty;

    private readonly Lenient.List<UserPlayArenaClassTournamentRankingInfo> arenaLeagueInfos = new();

    public void CreateArenaLeagueItemList()
    {
        arenaLeagueInfos.Clear();
        // A single ranking with points brings in the whole array, and those without points then
        // show as absence. If none has points, the list stays empty.
        if (userProfile?.play_arena_class_tournament_rankings is { } rankings
            && rankings.Any(static ranking => ranking.total_judge_score > 0))
            arenaLeagueInfos.AddArray(rankings);
    }

    public void UpdateArenaLeagueHistoryList()
    {
        if (lst_ArenaLeagueHistory != null)
        {
            // Set ahead of Initialize, so that rows made from then on know where to ask for their
            // ranking.
            lst_ArenaLeagueHistory.OnCreateItemCallback = (item, _, _, _) => ((ProfileArenaLeagueHistoryListItem)item).getParamFunc =
                GetRanking;
            lst_ArenaLeagueHistory.Initialize(arenaLeagueInfos.Count);
        }

        TemplateParts.Show(go_renaLeagueHistoryEmpty, arenaLeagueInfos.Count == 0);
    }

    /// <summary>Opens the ranking of a tournament: the first page is that of preliminaries.</summary>
    public void OpenArenaLeagueHistoryDetail(int index)
    {
        if (GetRanking(index) is not { } ranking)
            return;
        int page = ranking.ranking_type == RankingType.EventArenaClassTournamentPreliminaryRanking ? 1 : 2;
        var ev = (PageEvent?)PageEvent.Get();
        ev!.objects.Add(ranking);
        // Two digits are written, so page 2 opens ProfileArenaLeagueRankingHistory02.
        PageManager.instance.mainContext?.Change($"ProfileArenaLeagueRankingHistory{page:00}", ev);
        PageEvent.Release(ref ev);
    }

    /// <summary>
    /// Null for an index outside the list; as uint, a negative one is larger than any count.
    /// </summary>
    private UserPlayArenaClassTournamentRankingInfo? GetRanking(int index) =>
        (uint)index < (uint)arenaLeagueInfos.Count ? arenaLeagueInfos.datas[index] : null;
}
