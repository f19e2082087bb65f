/*
 * Holds the intervals, limits and digit counts that the guild's chat, battle and ranking screens
 * read, without checking them against each other.
 */
using Engine;

namespace Paperlight;

/// <summary>Chat, backgrounds and rankings of the guild screens.</summary>
[Authored]
public class GuildSettings
{
    public float ChatUpdateInterval = 1f;
    /// <summary>
    /// This array and BGs both begin empty, and nothing here keeps their lengths equal.
    /// </summary>
    public int[] BGChangeTimes = [];
    public float battleBGChangeInterval = 5f;
    public int[] BGs = [];
    public int contenLockWarnResendCount = 5;
    public int stampHistoryMax = 10;
    public int damageLogMax = 50;
    public int damageLogChallengeShowMin = 10;
    public bool battleStartWarning = true;
    public int rankingScoreDigit = 10;
    public int rankingPageMax = 4;
    public int rankingPageIndexMax = 2;
    public int rankingPageDisplayMax = 256;
    public int tournamentMatchingNum = 4;
    public int guildTitleTournamentRankingImageMax = 4;
    public int guildTitleRankingDisplayMax = 999;
    public int guildTitleRankingImageMax = 3;
    /// <summary>
    /// Separate from rankingScoreDigit above, which begins at 10 rather than 11.
    /// </summary>
    public int guildBattleRankingScoreFigure = 11;
    public int guildBattleRankingTotalScoreFigure = 11;
}
