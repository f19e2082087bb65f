using System;
using System.Globalization;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The running game outside of a run: the figures of the last one or of the best, and how the game is explained.</summary>
public partial class RunGameManager : SceneSingleton<RunGameManager>
{
    /// <summary>Of a script that has explained the game.</summary>
    public const string KEY_PLAY_SUBTUTORIAL = "rungame_play_subtutorial{0}";

    public const long ScoreMax = 999999999;

    private const int ClearStageMax = 98;

    public GetRunGameBestScoreReceiveData? bestscoreData { get; private set; }

    /// <summary>Of the last run, with its bonus; 0 while the best one is shown.</summary>
    public long score { get; private set; }

    public long scoreBest { get; private set; }

    public int scoreStageClearBonus { get; private set; }

    public int enemyKillNum { get; private set; }

    /// <summary>Ordinary and rainbow bread.</summary>
    public int[] breadGetNums { get; } = new int[2];

    public int clearStageNum { get; private set; }

    /// <summary>The last run was the best so far.</summary>
    public bool isNewRecode { get; private set; }

    /// <summary>Takes the run that is over into account. Nothing happens without one.</summary>
    public void SendEndRunGame(Action? on_complete)
    {
        if (!RunGameMainManager.isValid)
            return;
        var run = RunGameMainManager.instance;
        int bonus = RunGameUtility.GetStageClearScore() * (run.stageShowIndex - 1);
        bestscoreData = OfflineManager.instance.GetRunGameScore();

        // The record may be changed in its place.
        long before = bestscoreData?.best_score_info?.high_score ?? 0;
        var result = new EndRunGameSendData
        {
            total_score = long.Min(run.score + bonus, ScoreMax),
            distance = (int)double.Min(run.roadMove, int.MaxValue),
            stage_clear_count = run.stageIndex,
            enemy_kill_count = run.enemyKillNum,
            bread_get_count = run.breadGetNums[0],
            bread_ex_get_count = run.breadGetNums[1],
            life_get_count = run.lifeGetNum,
        };
        OfflineManager.instance.SaveRunGameScore(result);
        isNewRecode = result.total_score > before;
        SetScore(
            result.total_score, bonus, long.Max(result.total_score, before), result.stage_clear_count, result.enemy_kill_count,
            result.bread_get_count, result.bread_ex_get_count);
        on_complete?.Invoke();
    }

    /// <summary>Shows the best run in place of the last.</summary>
    public void SendGetRunGameBestScore(Action? on_complete)
    {
        bestscoreData = OfflineManager.instance.GetRunGameScore();
        isNewRecode = false;
        var best = bestscoreData?.best_score_info ?? new RunGameBestScoreInfo();
        SetScore(0, 0, best.high_score, best.stage_clear_count, best.enemy_kill_count, best.bread_get_count, best.bread_ex_get_count);
        on_complete?.Invoke();
    }

    public void SetScore(long total, int stage_clear_bonus, long best, int stage_num, int enemy_num, int bread_num, int bread_ex_num)
    {
        score = long.Min(total, ScoreMax);
        scoreBest = best;
        scoreStageClearBonus = stage_clear_bonus;
        clearStageNum = int.Clamp(stage_num, 0, ClearStageMax);
        enemyKillNum = enemy_num;
        (breadGetNums[0], breadGetNums[1]) = (bread_num, bread_ex_num);
    }

    /// <summary>Explains the game by a script, as a rule only once.</summary>
    /// <returns>Whether it plays.</returns>
    public bool PlaySubTutorial(int script_id, Action? on_end, bool is_ignore_played)
    {
        string key = string.Format(CultureInfo.InvariantCulture, KEY_PLAY_SUBTUTORIAL, script_id);
        if (!is_ignore_played && Preferences.GetInt(key) != 0)
            return false;
        (StoryManager.instance.storyId, StoryManager.instance.isMemories) = (0, false);
        SkitTop.Play(script_id, null, End, black_start: false);
        return true;

        void End(PageEvent ev)
        {
            Preferences.Set(key, 1);
            on_end?.Invoke();
        }
    }

    public bool PlaySubTutorialTop(Action? on_end, bool is_ignore_played) =>
        PlaySubTutorial(RunGameSettings.instance.outgame.topSubTutorialScriptID, on_end, is_ignore_played);

    public bool PlaySubTutorialHome(Action? on_end) =>
        PlaySubTutorial(RunGameSettings.instance.outgame.homeSubTutorialScriptID, on_end, false);
}
