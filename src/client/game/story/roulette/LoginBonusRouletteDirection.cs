using System;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The lucky wheel: it comes in, waits for a tap, turns, and leaves when it has told what was won.</summary>
public class LoginBonusRouletteDirection : Component
{
    /// <summary>Results above this have an encore of their own.</summary>
    private const int LastWithUsualEncore = 4;
    private const int UsualEncore = 2;

    private TweenGroup? twn_in;
    private TweenGroup? twn_touch_in;
    private TweenGroup? twn_touch_out;
    private TweenGroup? twn_main;

    /// <summary>The wheel stops on another prize first, and these two go on to the real one.</summary>
    private TweenGroup? twn_rateup;

    /// <inheritdoc cref="twn_rateup"/>
    private TweenGroup? twn_main2;
    private TweenGroup? twn_out;

    /// <summary>A tap turns the wheel.</summary>
    private bool isShowTouch;

    /// <summary>The one that is shown; null when there is none.</summary>
    public static LoginBonusRouletteDirection? instanse { get; private set; }

    /// <summary>Until it leaves.</summary>
    public bool isPlay { get; private set; }

    /// <param name="roulette_info">The player's wheel.</param>
    /// <param name="dummy_result">On what it stops first; 0 for the real prize.</param>
    public void Setup(NoticeLotteryRouletteInfo roulette_info, int dummy_result) => Setup(
        NoticeLotteryRouletteInfoEx.GetCurrentResult(roulette_info), dummy_result,
        NoticeLotteryRouletteInfoEx.IsCurrentFixed(roulette_info, true));

    /// <inheritdoc cref="Setup(NoticeLotteryRouletteInfo, int)"/>
    public void Setup(int result, int dummy_result, bool is_fixed)
    {
        isPlay = isShowTouch = false;
        int variant = Random.Shared.Next(2) + 1;
        bool hasEncore = !is_fixed && dummy_result > 0;
        int encore = result > LastWithUsualEncore ? result : UsualEncore;
        twn_in = StagingTweens.FindAsleep(SceneObject, is_fixed ? "in_hit" : "in");
        twn_touch_in = StagingTweens.FindAsleep(SceneObject, "touch_in");
        twn_touch_out = StagingTweens.FindAsleep(SceneObject, "touch_out");
        twn_main = StagingTweens.FindAsleep(
            SceneObject, is_fixed ? $"p{result:D2}_hit_{variant}" : $"p{(hasEncore ? dummy_result : result):D2}_{variant}");
        twn_rateup = hasEncore ? StagingTweens.FindAsleep(SceneObject, $"rateup_p{encore:D2}") : null;
        twn_main2 = hasEncore ? StagingTweens.FindAsleep(SceneObject, $"p{result:D2}_rateup") : null;
        twn_out = StagingTweens.FindAsleep(SceneObject, $"out_p{result:D2}");
    }

    /// <summary>Without its movements the wheel is gone at once.</summary>
    public void Play()
    {
        isPlay = twn_in != null && twn_touch_in != null && twn_touch_out != null && twn_main != null && twn_out != null;
        if (isPlay)
            StagingTweens.Wake(twn_in, () => StagingTweens.Wake(twn_touch_in, () => isShowTouch = true));
        else
            Destroy(SceneObject);
    }

    public void OnTouch()
    {
        if (!isShowTouch)
            return;
        isShowTouch = false;
        twn_touch_in!.FinishImmediate(false);
        twn_touch_in.Enabled = false;
        StagingTweens.Wake(twn_touch_out);
        StagingTweens.Wake(twn_main, OnStopped);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        instanse = this;
    }

    protected override void OnDestroyed()
    {
        if (instanse == this)
            instanse = null;
        base.OnDestroyed();
    }

    private void OnStopped()
    {
        if (twn_rateup == null || twn_main2 == null)
        {
            Leave();
            return;
        }

        StagingTweens.Wake(twn_rateup);
        StagingTweens.Wake(twn_main2, Leave);
    }

    private void Leave()
    {
        isPlay = false;
        StagingTweens.Wake(twn_out, () => Destroy(SceneObject));
    }
}
