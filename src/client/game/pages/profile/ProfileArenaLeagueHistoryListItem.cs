/*
 * Fills one row of the tournament history with the name, schedule, banner and result of a
 * tournament. UpdateItem asks getParamFunc for the ranking at its index, looks the tournament up
 * by the ranking's id, and passes the ranking on to LoadBanner and ShowPlace. getParamFunc has to
 * be set before that: without it, or without a ranking, the texts stay empty and the row counts as
 * absence.
 */
using System.Globalization;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>How the player did in a tournament.</summary>
public class ProfileArenaLeagueHistoryListItem : DynamicListItemBase
{
    private const string NoPoints = "-";
    /// <summary>
    /// Rank 4 still belongs to go_RankingHigh; rank 5 is the first that is written as a number.
    /// </summary>
    private const int Medals = 4;

    public ImageEx? img_Logo;
    public Text txt_Title = null!;

    /// <summary>The place that was reached; the other one is seen by those who did not take part.</summary>
    public SceneObject go_Ranking = null!;

    public SceneObject go_Absence = null!;

    /// <summary>Has a mark for each of the first places.</summary>
    public SceneObject go_RankingHigh = null!;

    public SceneObject go_RankingLow = null!;
    public ImageText? txt_RankingLow;
    public Text txt_ClassPoint = null!;
    public Text txt_BattlePoint = null!;
    public Text txt_Schedule = null!;
    public ButtonEx? btn_Detail;
    /// <summary>
    /// Element i belongs to rank i + 1, so the order of the array matters.
    /// </summary>
    public SceneObject[] go_Rankings = [];

    public delegate UserPlayArenaClassTournamentRankingInfo? GetParamFunc(int index);

    public GetParamFunc? getParamFunc { get; set; }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        // Hidden until LoadBanner's callback finds a sprite, so that a row updated for another
        // index does not go on showing the earlier banner.
        TemplateParts.Show(img_Logo, false);
        var ranking = getParamFunc?.Invoke(index);
        var row = ranking is null ? null : ArenaClassTournamentClientContainer.instance.Get(ranking.id);
        txt_Title.Content = row?.name ?? "";
        txt_Schedule.Content = row?.schedule ?? "";
        if (ranking is not null)
            LoadBanner(ranking);
        ShowPlace(ranking);
        if (btn_Detail != null)
            btn_Detail.clickEventID = index;
        base.UpdateItem(index, x_index, y_index);
    }

    private void ShowPlace(UserPlayArenaClassTournamentRankingInfo? ranking)
    {
        // A ranking without points counts as absence, just like a missing one. As true implies
        // that there is a ranking, the uses of it below need no check of their own.
        bool tookPart = ranking is { total_judge_score: > 0 };
        go_Ranking.SetActive(tookPart);
        go_Absence.SetActive(!tookPart);
        txt_ClassPoint.Content = tookPart ? Write(ranking!.class_point) : NoPoints;
        txt_BattlePoint.Content = tookPart ? Write(ranking!.total_judge_score) : NoPoints;
        if (!tookPart)
            return;
        int rank = ranking!.rank;
        go_RankingHigh.SetActive(rank <= Medals);
        go_RankingLow.SetActive(rank > Medals);
        for (int i = 0; i < go_Rankings.Length; i++)
            go_Rankings[i].SetActive(i + 1 == rank);
        if (txt_RankingLow != null && rank > Medals)
            txt_RankingLow.text = Utility.Text("arenaleague_tournament_ranking", 6, rank);
    }

    private static string Write(long number) => number.ToString(CultureInfo.InvariantCulture);

    private void LoadBanner(UserPlayArenaClassTournamentRankingInfo ranking)
    {
        if (img_Logo == null)
            return;
        var path = new AssetPath(LoadSupportUtility.GetEventTopBanner(GetBanner(ranking)));
        LoadSupportUtility.LoadSprite(loader, img_Logo, path, true, () => TemplateParts.Show(img_Logo, img_Logo.Sprite != null));
    }

    private static int GetBanner(UserPlayArenaClassTournamentRankingInfo ranking)
    {
        var banners = OutGameSettings.instance.arenaLeagueSetting;
        if (ranking.ranking_type == RankingType.EventArenaClassTournamentPreliminaryRanking)
            return banners.preliminaryBannerId;
        // The first entry of group_type picks the banner. The cast to uint turns a negative group
        // into a huge number, so one comparison refuses both ends: with three banners, group 2
        // takes the last one, while -1, 3 or an empty group_type get tournamentBannerId.
        return ranking.group_type is [var group, ..] && (uint)group < (uint)banners.tournamentGroupBannerIds.Length
            ? banners.tournamentGroupBannerIds[(int)group]
            : banners.tournamentBannerId;
    }
}
