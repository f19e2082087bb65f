/*
 * Copies the figures once, when the page opens: those of the current run from RunGameMainManager,
 * the best score from RunGameManager. A run must exist by then, and later changes would not be
 * seen; RunGameMain pauses it before it passes "ToPause" on.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>How the run stands that is interrupted.</summary>
public class RunGamePause : Page
{
    public ImageText txt_StageNum = null!;
    public ImageText txt_SpeedLv = null!;
    public ImageText txt_ScoreNum = null!;
    public ImageText txt_BestScoreNum = null!;
    public ImageText txt_EnemyKillNum = null!;
    public ImageText[] txt_BreadGetNums = [];

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        var run = RunGameMainManager.instance;
        txt_StageNum.text = RunGameFigures.Fill(run.stageShowIndex, RunGameFigures.StageDigits);
        txt_SpeedLv.text = RunGameFigures.Fill(run.moveSpeedIndex, RunGameFigures.SpeedDigits);
        txt_ScoreNum.text = RunGameFigures.Fill(run.score, RunGameFigures.ScoreDigits);
        txt_BestScoreNum.text = RunGameFigures.Fill(RunGameManager.instance.scoreBest, RunGameFigures.ScoreDigits);
        txt_EnemyKillNum.text = RunGameFigures.Fill(run.enemyKillNum, RunGameFigures.CountDigits);
        // The number of fields on the page decides how many are read, so the run must count at
        // least that many kinds.
        for (int i = 0; i < txt_BreadGetNums.Length; i++)
            txt_BreadGetNums[i].text = RunGameFigures.Fill(run.breadGetNums[i], RunGameFigures.CountDigits);
        return base.OnInitialize(ev);
    }
}
