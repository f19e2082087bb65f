/*
 * Holds the script ids, banner ids, ranking limits and prediction block sizes of the arena league
 * as plain values.
 */
using Engine;

namespace Paperlight;

/// <summary>Ceremonies, rankings and predictions of the arena league.</summary>
[Authored]
public class ArenaLeagueSetting
{
    /// <summary>
    /// The three result scripts begin with the same id but are separate fields, so changing one
    /// does not change the others.
    /// </summary>
    public int finalResultScriptId = 462000101;
    public int preliminaryResultScriptId = 462000101;
    public int TournamentGroupResultScriptId = 462000101;
    public string classStarEffect = "ef_ui_01700_001_001_00";
    public int rankingScoreDigit = 10;
    public int rankingPageMax = 4;
    public int rankingPageIndexMax = 2;
    public int rankingPageDisplayMax = 256;
    public int rankingPageDisplayMaxRecv = 100;
    /// <summary>
    /// 4096 is 4 multiplied by itself six times, so it divides evenly by tournamentMatchingNum down
    /// to 1.
    /// </summary>
    public int tournamentJoinNum = 4096;
    public int tournamentMatchingNum = 4;
    public int predictionBlockIdSNum = 10000;
    public int predictionBlockIdMNum = 100;
    public int predictionBlockIdLNum = 10;
    public int preliminaryBannerId = 6201;
    public int tournamentBannerId = 6300;
    public int[] tournamentGroupBannerIds = [];
    public bool isPredictionLockByTutorial = true;
    public int arenaLeagueRankingScoreFigure = 10;
}
