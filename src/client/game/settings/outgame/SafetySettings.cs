/*
 * Holds on/off switches that screens outside of battles read; only isLongDownThreshold is copied
 * elsewhere, by OutGameSettings when it is created.
 */
using Engine;

namespace Paperlight;

/// <summary>Switches for parts of the game.</summary>
[Authored]
public class SafetySettings
{
    public bool isGachaStar3EffectSkip = true;
    public bool isShowRewardHomeTop = true;
    public bool isBlockTutorialOtherPage = true;
    public bool isOptionWording = true;
    public bool isShowEventInformation = true;
    public bool isShowGuildBattleRankingInHome = true;
    public bool isShowGuildTrounamentSimpleRanking = true;
    public bool isDisableClearItemLookupDataOnLeader = true;
    public bool isAdjustEventQuestTab = true;
    public bool isContinueBackKeyDisablePage = true;
    /// <summary>
    /// This and the next switch have no initialiser, so they begin as false, while the others in
    /// this class begin as true.
    /// </summary>
    public bool isGuildPredictionScoreCommma;
    public bool isArenaPredictionScoreCommma;

    /// <inheritdoc cref="Quarn.UISystemManager.isLongDownThreshold"/>
    public bool isLongDownThreshold = true;

    public bool isLockArenaLeague = true;
    public bool isIgnoreReceiveEvent = true;
}
