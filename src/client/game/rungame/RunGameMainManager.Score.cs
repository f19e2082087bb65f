using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Points, and the fever in which they count more.</summary>
public partial class RunGameMainManager
{
    private EffectCtrl? feverDirectionFx;
    private float feverAfterTime;

    /// <summary>Points were won: where in the world, how many, and how many on top of them.</summary>
    public event Action<Transform?, int, int>? onAddScore;

    public bool isFever { get; private set; }

    public bool IsFeverAfterTime => feverAfterTime > 0f;

    public long score { get; private set; }

    public void AddScore(int points, int bonus, Transform? place)
    {
        int rate = isFever ? RunGameUtility.GetFeverScoreRate() : 1;
        SetScore(score + (long)points * rate + (long)bonus * rate);
        onAddScore?.Invoke(place, points * rate, bonus * rate);
    }

    public void SetScore(long value)
    {
        long before = score;
        score = long.Clamp(value, 0, RunGameManager.ScoreMax);
        long step = RungameScoreReachedContainer.instance.GetReachedScore(before, score);
        if (step > 0)
            PostEvent("ScoreReached", (int)step);
    }

    /// <summary>The run stands still until its page lets it go on.</summary>
    public void FeverStart()
    {
        if (isFever)
            return;
        DeleteFeverEffect();
        ChangeMusic(common.bgmFeverID, 0f);
        Pause();
        isFever = true;
        StageDarkness(true);
        feverDirectionFx = PlayScreenEffect(settings.resources.directionFeverEffectName);
        actionRecoveryTime = feverAfterTime = moveSpeedRecoveryTime = 0f;
        if (characterPlayer == null)
            return;
        characterPlayer.ActFever(true);
        characterPlayer.alpha = 1f;
        if (characterPlayer.IsRun())
            PlayRunMotion();
    }

    public void FeverUp(int amount) => feverValue += amount;

    /// <summary>The stage grows dark, and only she and what is on her way shine.</summary>
    public void StageDarkness(bool is_on)
    {
        if (!StageGroundManager.isValid || StageGroundManager.instance.sceneSettings == null)
            return;
        if (is_on)
            StageGroundManager.instance.SetColor(settings.stage.darknessColor, settings.stage.darknessTime);
        else
            DisableDarkness();
    }

    /// <summary>The same, unless something else colours the stage already.</summary>
    public void EnableDarkness()
    {
        if (StageGroundManager.isValid && !StageGroundManager.instance.isColorChange)
            StageDarkness(true);
    }

    public void DisableDarkness()
    {
        if (StageGroundManager.isValid)
            StageGroundManager.instance.ResetColor(settings.stage.darknessTime);
    }

    /// <summary>In the middle of the screen, between the stage and what the page shows.</summary>
    internal static EffectCtrl? PlayScreenEffect(string name) =>
        EffectManager.isValid && UIManager.isValid
            ? EffectManagerEx.instance.PlayOneShot2DEasy(Vector2.Zero, name, UIManager.instance.backEffectCanvas) : null;

    private void UpdateFever()
    {
        feverValue -= Time.Delta * common.feverCost;
        if (feverValue > 0f)
            return;
        isFever = false;
        if (characterPlayer != null)
            characterPlayer.ActFever(false);
        StageDarkness(false);
        EndFeverEffect();
        feverAfterTime = common.feverAfterTime;
        ChangeMusic(common.bgmID, 0f);
    }

    private void EndFeverEffect()
    {
        if (feverDirectionFx != null)
            feverDirectionFx.Stop();
        feverDirectionFx = null;
    }

    private void DeleteFeverEffect()
    {
        if (feverDirectionFx != null)
            feverDirectionFx.Delete();
        feverDirectionFx = null;
    }
}
