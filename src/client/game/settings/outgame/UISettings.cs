using Engine;

namespace Paperlight;

/// <summary>Which characters, pictures, sounds and effects the screens use, and how fast they change.</summary>
[Authored]
public class UISettings
{
    public int defaultStoryCharaID = 1000101;
    public int memoriesLyrinBookCoverID = 900000100;
    public float eventStoryBackgroundInterbal = 5f;
    public string itemRewardEffect = "ef_ui_00000_001_002_00";
    public string titleTopMovieName = "op_short";
    public string titleTopBgImageName = "bg_000001020";
    public int titleTopBGMID = 10010001;
    public long optionVoiceVolumeSampleID = 20000001010001;
    public int downloadDialogVoiceDefaultIndex;
    public int usertitleRankingDisplayMax = 999;
    public int usertitleRankingImageMax = 3;
    public int usertitleTournamentRankingImageMax = 4;
    public Color[] attackTypeEFColors = [];
    public Color[] elementEFColors = [];
    public int pullDownMax = 8;
    public float commonFadeTime = 1f;
    public float commonFadeInterval = 3f;
    public Curve commonFadeCurve = new(new CurveKey(0f, 0f), new CurveKey(1f, 1f));
}
