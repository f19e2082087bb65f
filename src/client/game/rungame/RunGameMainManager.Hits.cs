/*
 * Finds what the runner touches and settles what comes of it in lives, fever, score and effects.
 * Hit first gathers the gimmicks that pass the search test, then sends them on to StepOn or Crash,
 * and Crash picks the outcome by gimmick type and guard. A gimmick that is used up is marked with
 * isDestroy, which keeps it out of later passes and lets the course remove it.
 */
using System;
using System.Collections.Generic;
using Engine;
using MotionName = Paperlight.RunGameCharacterObject.RunGameMotionName;

namespace Paperlight;

/// <summary>What becomes of those who meet on the course.</summary>
public partial class RunGameMainManager
{
    private const int CountMax = 99999;
    private const string RainbowBread = "RunGameGimmick:3000102";

    private readonly List<RunGameCharacterObject> near = new();

    public int enemyKillNum { get; private set; }

    /// <summary>Ordinary and rainbow bread.</summary>
    public int[] breadGetNums { get; } = new int[2];

    public int lifeGetNum { get; private set; }

    /// <summary>Nothing hurts her: in fever and right after it, and after a hit.</summary>
    private bool isGuarded => isFever || IsFeverAfterTime || IsSpeedRecoveryTime;

    /// <summary>
    /// Stays at CountMax instead of growing past it: 99998 gives 99999, and so does 99999.
    /// </summary>
    private static int CountUp(int count) => Math.Min(count + 1, CountMax);

    private void Hit()
    {
        if (characterPlayer.Alive is not { } player)
            return;
        near.Clear();
        foreach (var gimmick in gimmickObjects)
        {
            if (!gimmick.isDestroy && gimmick.SceneObject.Active && RunGameUtility.IsHitSearch(out _, player, gimmick))
                near.Add(gimmick);
        }

        // Read once for the whole pass and then carried on by Crash, so that two hurdles met
        // together cost a runner who survives the first one life, not two.
        bool isGuard = isGuarded;
        bool isJumping = player.IsJump();
        foreach (var gimmick in near)
        {
            // Landing goes before crashing: a step-on hit in a jump skips the crash test, even
            // where StepOn leaves the gimmick alone.
            if (isJumping && RunGameUtility.IsHitStepOn(out _, player, gimmick))
                StepOn(gimmick);
            else if (RunGameUtility.IsHitCrash(out _, player, gimmick))
                Crash(player, gimmick, ref isGuard);
        }
    }

    private void StepOn(RunGameCharacterObject gimmick)
    {
        var row = gimmick.gimmickItem!;
        if (row.gimmicktype != RUNGAME_GIMMICK_TYPE.ENEMY || !isLive)
            return;
        BeatEnemy(gimmick, row.GetGain(isFever));
        Jump(true);
        _ChangeMotion(gimmick, MotionName.Down);
        // The object is left active here; RemoveGimmicks takes it once its action is Idle or she
        // has passed it.
        gimmick.isDestroy = true;
    }

    /// <summary>
    /// The order of the cases matters: a hurdle that she slides under has to be sorted out before
    /// damage is considered. When speed recovery alone guards her, neither of the last two cases
    /// matches, and the gimmick stays as it is.
    /// </summary>
    private void Crash(RunGameCharacterObject player, RunGameCharacterObject gimmick, ref bool isGuard)
    {
        var row = gimmick.gimmickItem!;
        switch (row.gimmicktype)
        {
            case RUNGAME_GIMMICK_TYPE.RECOVERY when isLive:
                TakeHeart(player, gimmick, row.GetGain(isFever));
                break;
            case RUNGAME_GIMMICK_TYPE.FEVERUP when isLive:
                TakeBread(player, gimmick, row.GetGain(isFever));
                break;
            case RUNGAME_GIMMICK_TYPE.HURDLE when player.IsSliding() && row.IsSlidUnder():
                break;
            case RUNGAME_GIMMICK_TYPE.ENEMY or RUNGAME_GIMMICK_TYPE.HURDLE when !isGuard:
                Damage(player, gimmick);
                isGuard = isLive;
                break;
            case RUNGAME_GIMMICK_TYPE.ENEMY or RUNGAME_GIMMICK_TYPE.HURDLE when isFever || IsFeverAfterTime:
                Smash(player, gimmick);
                break;
        }
    }

    private void TakeHeart(RunGameCharacterObject player, RunGameCharacterObject gimmick, int gain)
    {
        // Asked before the gain is added, so the heart that fills her up earns no bonus; one taken
        // at the maximum does.
        bool isFull = life >= RunGameUtility.GetLifeMax();
        life += gain;
        lifeGetNum = CountUp(lifeGetNum);
        AddScore(RunGameUtility.GetLifeScore(false), isFull ? RunGameUtility.GetLifeScore(true) : 0, gimmick.Transform);
        player.ActEffect(settings.resources.getHeartEffectName, false);
        PlaySound(settings.resources.getHeartSEName);
        gimmick.isDestroy = true;
    }

    private void TakeBread(RunGameCharacterObject player, RunGameCharacterObject gimmick, int gain)
    {
        // The course appends stage, block and number to the name, so only its beginning can be
        // compared.
        int kind = gimmick.SceneObject.Name.StartsWith(RainbowBread, StringComparison.Ordinal) ? 1 : 0;
        breadGetNums[kind] = CountUp(breadGetNums[kind]);
        feverValue += gain;
        AddScore(RunGameUtility.GetBreadScore(kind == 1), 0, gimmick.Transform);
        player.ActEffect(settings.resources.getFeverupEffectNames[isFever ? 1 : 0], false);
        PlaySound(settings.resources.getFeverupSENames[kind]);
        gimmick.isDestroy = true;
    }

    private void BeatEnemy(RunGameCharacterObject gimmick, int gain)
    {
        enemyKillNum = CountUp(enemyKillNum);
        feverValue += gain;
        AddScore(RunGameUtility.GetEnemyKillScore(), 0, gimmick.Transform);
    }

    /// <summary>In fever she runs through everything, and nothing of it is left.</summary>
    private void Smash(RunGameCharacterObject player, RunGameCharacterObject gimmick)
    {
        var row = gimmick.gimmickItem!;
        // A hurdle brings neither score nor fever. The gain is that of fever even in the time
        // after it, when isFever is already false.
        if (row.gimmicktype == RUNGAME_GIMMICK_TYPE.ENEMY)
            BeatEnemy(gimmick, row.GetGain(true));
        player.ActEffect(settings.resources.feverHitEffectName, false);
        string[] kills = settings.resources.feverKillEffectNames;
        int kill = row.GetKillEffect();
        if (kill >= 0 && kill < kills.Length)
            gimmick.ActEffect(kills[kill], false);
        gimmick.isDestroy = true;
        // Being inactive, it is removed by RemoveGimmicks without waiting for the Idle action.
        gimmick.SceneObject.SetActive(false);
    }

    private void Damage(RunGameCharacterObject player, RunGameCharacterObject gimmick)
    {
        life--;
        // Only a hit that she survives starts the recovery times and dims her; voice, sound and
        // the gimmick's motion come with the last one too.
        if (isLive)
        {
            PlayScreenEffect(settings.resources.damageEffectName);
            (moveSpeedRecoveryTime, actionRecoveryTime) = (common.moveSpeedRecoveryTime, common.actionRecoveryTime);
            if (player.IsRun())
                PlayRunMotion();
            SlidingUp();
            player.alpha = settings.character.moveSpeedRecoveryFlickerAlphas[0];
        }

        PlayVoice(settings.resources.damageVoiceNames);
        PlaySound(settings.resources.damageSEName);
        _ChangeMotion(gimmick, MotionName.Damage);
        gimmick.isDestroy = true;
    }
}
