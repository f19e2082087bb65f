/*
 * Asks RunGameManager for the best score and fills the figures in the callback, from what the
 * manager holds by then; the page's own initialization does not wait for it.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>The best run so far.</summary>
public class RunGameBestScore : Page
{
    public ImageText txt_BestScoreNum = null!;
    public ImageText txt_ClearStageNum = null!;
    public ImageText txt_EnemyKillNum = null!;
    public ImageText[] txt_BreadGetNums = [];

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        RunGameFigures.LoadBackground();
        RunGameManager.instance.SendGetRunGameBestScore(
            () => RunGameFigures.Show(txt_BestScoreNum, txt_ClearStageNum, txt_EnemyKillNum, txt_BreadGetNums));
        return base.OnInitialize(ev);
    }
}
