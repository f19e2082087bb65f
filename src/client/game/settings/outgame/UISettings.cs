/*
 * Plain values with no logic: the initialisers give the defaults, which stand until something
 * assigns other values. The pictures, characters and music are referred to by number, the effects
 * and the title movie by name, and the colour and home effect arrays start empty.
 */
using Engine;

namespace Paperlight;

/// <summary>Which characters, pictures, sounds and effects the screens use, and how fast they change.</summary>
[Authored]
public class UISettings
{
    public int defaultStoryCharaID = 1000101;
    public int missionTopStoryCharaID = 6000101;
    public int missionTopBGID = 2004001;
    public int missionEventIconID = 1;
    public int inviteFriendMissionTopStoryCharaID = 1000101;
    public int inviteFriendMissionTopBGID = 1003001;
    public int charaTopStoryCharaID = 4000101;
    public int shopTopStoryCharaID = 30000101;
    public int loginBonusCampaignShopCharaID = 30000101;
    public int storyEventTopStoryCharaID = 36000101;
    public int storyGrowBaseStoryCharaID = 37000101;
    public int memoriesLyrinBookCoverID = 900000100;
    public int recaptureBattleResultBGID = 1;
    public int recaptureBattleExtraResultBGID = 2;
    /// <summary>
    /// The background intervals below repeat this 5 but are separate fields, so a change here
    /// leaves them as they are.
    /// </summary>
    public float homeBannerInterbal = 5f;
    public float eventStoryBackgroundInterbal = 5f;
    public float omnivoGachaBackgroundInterbal = 5f;
    public float omnivoChallengeBackgroundInterbal = 5f;
    public float loginBonusCampaignBackgroundInterbal = 5f;
    public string itemRewardEffect = "ef_ui_00000_001_002_00";
    public string titleTopMovieName = "op_short";
    public string titleTopBgImageName = "bg_000001020";
    public int titleTopBGMID = 10010001;
    /// <summary>
    /// A long because 20000001010001 is far above the int limit of 2147483647.
    /// </summary>
    public long optionVoiceVolumeSampleID = 20000001010001;
    /// <summary>
    /// Starts at 0, the first place of a zero-based list.
    /// </summary>
    public int downloadDialogVoiceDefaultIndex;
    public int usertitleRankingDisplayMax = 999;
    public int usertitleRankingImageMax = 3;
    /// <summary>
    /// Empty rather than null by default, so a loop over it simply does nothing, but an index needs
    /// a length check.
    /// </summary>
    public string[] homeEffectFront = [];
    public string[] homeEffectBack = [];
    public string fesGachaEffectL = "ef_ui_00300_001_000_13";
    public string fesGachaEffectR = "ef_ui_00300_001_000_14";
    public int usertitleTournamentRankingImageMax = 4;
    public float campaignIconIntervalTime = 3f;
    public int defaultEventPointIconID = 140001001;
    public Color[] attackTypeEFColors = [];
    public Color[] elementEFColors = [];
    public int pullDownMax = 8;
    public int inviteFriendBanner = 300000000;
    public float commonFadeTime = 1f;
    public float commonFadeInterval = 3f;
    /// <summary>
    /// Runs from 0 at time 0 to 1 at time 1, so its input is a share of the fade and not seconds.
    /// </summary>
    public Curve commonFadeCurve = new(new CurveKey(0f, 0f), new CurveKey(1f, 1f));
    public int originalStoryItemLookupBookNum = 4;
}
