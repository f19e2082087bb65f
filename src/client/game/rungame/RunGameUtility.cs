using System;

namespace Paperlight;

/// <summary>What a run counts, as the game's constants have it, and what touches what.</summary>
public static partial class RunGameUtility
{
    private static proto.ServerConstInfo? constants => PlayerData.Store?.server_const;

    public static int GetPlayNeedChallengePt() => constants?.run_game_play_need_play_point ?? 0;

    public static int GetLifeStart() => constants?.run_game_life_point_start ?? 0;

    public static int GetLifeMax() => constants?.run_game_life_point_max ?? 0;

    public static int GetBreadScore(bool is_rainbow) =>
        (is_rainbow ? constants?.run_game_score_bread_ex_get : constants?.run_game_score_bread_get) ?? 0;

    /// <summary>For a heart, or what comes on top when no life was missing.</summary>
    public static int GetLifeScore(bool is_bonus) =>
        (is_bonus ? constants?.run_game_score_life_get_by_life_max : constants?.run_game_score_life_get) ?? 0;

    public static int GetEnemyKillScore() => constants?.run_game_score_enemy_kill ?? 0;

    public static int GetFeverScoreRate() => constants?.run_game_score_rate_fever ?? 1;

    public static int GetStageClearScore() => constants?.run_game_score_stage_clear ?? 0;

    /// <summary>From 0 up to, and without, the range.</summary>
    public static int GetRandomVoiceIndex(int range) => Random.Shared.Next(int.MaxValue) % range;
}
