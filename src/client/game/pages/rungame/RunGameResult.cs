/*
 * Leads through the result in steps. OnInitialize sets up the figures, OnPageStart brings in the
 * bonus, and from there each tween or counter calls Next when it has ended, which raises the step
 * and lets Exec carry it out. At the end the OK button appears. "Hurry" shortens only the
 * counting, not the tweens around it.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What a run has brought. The bonus for its stages is counted into the score before everyone's eyes.</summary>
public class RunGameResult : Page
{
    public Counter cnt_TotalScoreNum = null!;
    public SceneObject go_NewRecord = null!;
    public ImageText txt_BestScoreNum = null!;
    public SceneObject go_ClearBonus = null!;
    public Counter cnt_ClearBonusNum = null!;
    public ImageText txt_ClearStageNum = null!;
    public ImageText txt_EnemyKillNum = null!;
    public ImageText[] txt_BreadGetNums = [];
    public ButtonEx btn_OK = null!;

    /// <summary>How the bonus comes, and how it goes.</summary>
    public TweenGroup[] twn_ClearBonuss = [];

    /// <summary>Nobody has to wait for the counting, and without a bonus there is none.</summary>
    private bool isHurried;

    /// <summary>
    /// Next adds one, so the values must follow each other in the order in which the steps are
    /// played.
    /// </summary>
    public enum STEP
    {
        SETUP = 0,
        CLEARBONUS_IN = 1,
        CLEARBONUS_COUNT = 2,
        CLEARBONUS_OUT = 3,
        END = 4,
    }

    public STEP step { get; private set; }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        RunGameFigures.LoadBackground();
        step = STEP.SETUP;
        Exec();
        return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        step = STEP.CLEARBONUS_IN;
        Exec();
        base.OnPageStart();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "Hurry")
            return base.OnEvent(ev);
        // Remembered, because a wish that comes before the counting takes effect as soon as that
        // begins.
        isHurried = true;
        if (step == STEP.CLEARBONUS_COUNT)
            EndCounting();
        return true;
    }

    private void EndCounting()
    {
        cnt_ClearBonusNum.End();
        cnt_TotalScoreNum.End();
    }

    private void Next()
    {
        step++;
        Exec();
    }

    private void Exec()
    {
        var figures = RunGameManager.instance;
        switch (step)
        {
            case STEP.SETUP:
                isHurried = figures.scoreStageClearBonus == 0;
                twn_ClearBonuss[0].ResetTweens();
                // The two count against each other: a score of 1500 with a bonus of 300 runs from
                // 1200 to 1500 while the bonus runs from 300 to 0.
                cnt_TotalScoreNum.Set((int)(figures.score - figures.scoreStageClearBonus), (int)figures.score);
                cnt_ClearBonusNum.Set(figures.scoreStageClearBonus, 0);
                RunGameFigures.Show(txt_BestScoreNum, txt_ClearStageNum, txt_EnemyKillNum, txt_BreadGetNums);
                go_NewRecord.SetActive(false);
                btn_OK.SceneObject.SetActive(false);
                break;
            case STEP.CLEARBONUS_IN:
                SoundManagerEx.instance.PlayVoice2FileName(RunGameSettings.instance.resources.resultVoiceName);
                twn_ClearBonuss[0].PlayTweens(Next);
                break;
            case STEP.CLEARBONUS_COUNT:
                // Only the total reports its end; if both did, a step would be skipped. It is set
                // before Play, so that an end in the same call is noticed.
                cnt_TotalScoreNum.onComplete = Next;
                cnt_ClearBonusNum.Play();
                cnt_TotalScoreNum.Play();
                if (isHurried)
                    EndCounting();
                break;
            case STEP.CLEARBONUS_OUT:
                // From here on the counter must not raise the step any more.
                cnt_TotalScoreNum.onComplete = null;
                twn_ClearBonuss[1].ResetTweens();
                twn_ClearBonuss[1].PlayTweens(Next);
                break;
            case STEP.END:
                go_NewRecord.SetActive(figures.isNewRecode);
                btn_OK.SceneObject.SetActive(true);
                break;
        }
    }
}
