using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Points, and the fever in which they count more.</summary>
public partial class RunGameMainManager
{
    /// <summary>Points were won: where in the world, how many, and how many on top of them.</summary>
    public event Action<Transform?, int, int>? onAddScore;

    public bool isFever => fever.isFever;

    public bool IsFeverAfterTime => fever.IsFeverAfterTime;

    public float feverValue
    {
        get => fever.feverValue;
        set => fever.feverValue = value;
    }

    public bool isFeverMax => feverValue >= common.feverMax;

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
        ChangeMusic(common.bgmFeverID, 0f);
        Pause();
        fever.Start();
        StageDarkness(true);
        actionRecoveryTime = moveSpeedRecoveryTime = 0f;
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

    /// <summary>The stage grows dark, unless something else colours it already.</summary>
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
        if (!fever.Burn(Time.Delta))
            return;
        if (characterPlayer != null)
            characterPlayer.ActFever(false);
        StageDarkness(false);
        ChangeMusic(common.bgmID, 0f);
    }
}
