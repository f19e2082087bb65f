using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>How the run stands that is interrupted.</summary>
public class RunGamePause : Page
{
    public TextEx txt_StageNum = null!;
    public TextEx txt_SpeedLv = null!;
    public TextEx txt_ScoreNum = null!;
    public TextEx txt_BestScoreNum = null!;
    public TextEx txt_EnemyKillNum = null!;
    public TextEx[] txt_BreadGetNums = [];

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        var run = RunGameMainManager.instance;
        txt_StageNum.Content = RunGameFigures.Fill(run.stageShowIndex, RunGameFigures.StageDigits);
        txt_SpeedLv.Content = RunGameFigures.Fill(run.moveSpeedIndex, RunGameFigures.SpeedDigits);
        txt_ScoreNum.Content = RunGameFigures.Fill(run.score, RunGameFigures.ScoreDigits);
        txt_BestScoreNum.Content = RunGameFigures.Fill(RunGameManager.instance.scoreBest, RunGameFigures.ScoreDigits);
        txt_EnemyKillNum.Content = RunGameFigures.Fill(run.enemyKillNum, RunGameFigures.CountDigits);
        for (int i = 0; i < txt_BreadGetNums.Length; i++)
            txt_BreadGetNums[i].Content = RunGameFigures.Fill(run.breadGetNums[i], RunGameFigures.CountDigits);
        return base.OnInitialize(ev);
    }
}
