/*
 * Decides whether an effect may end, and ends it. OnUpdate asks IsWaiting unless a loop still
 * plays, and calls End once nothing holds the effect back. While it plays, what repeats counts for
 * one pass; after Stop or a first End, only what is left of it does. InitAlphaFade runs at each
 * start and readies the fade that ProcessAlpha multiplies into alpha.
 */
using Engine;

namespace Quarn;

/// <summary>When an effect has ended.</summary>
public partial class EffectCtrl
{
    /// <summary>What is left of repeating alpha tweens once the effect was stopped.</summary>
    private MoveFloat tweenAlphaFade = new(1f, 1f, 0f);

    private bool IsWaiting() =>
        (Has(Flag.WaitTime) && isPlaying && progressTime < time)
        || (Has(Flag.WaitAnimator) && IsAnimatorBusy())
        || (Has(Flag.WaitParticle) && IsAnyParticleBusy())
        || (Has(Flag.WaitTween) && IsAnyTweenBusy());

    private bool IsAnimatorBusy()
    {
        if (animator == null || !animator.IsActiveAndEnabled)
            return false;
        // A looping state holds the effect back only during a transition, or the wait would have
        // no end.
        return animator.IsInTransition() || animator.GetState() is { Loops: false, Time: < 1f };
    }

    private bool IsAnyParticleBusy()
    {
        foreach (var particle in particles)
        {
            if (particle == null)
                continue;
            // With a delay of 0.5 and a duration of 2, a looping system is busy until 2.5; once
            // stopped, it is busy while IsAlive.
            bool busy = particle.Loops && particle.IsPlaying && IsPlayingOnce
                ? progressTime < particle.StartDelay + particle.Duration
                : particle.IsAlive;
            if (busy)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Asking also moves the fade on, so ask only once per update.
    /// </summary>
    private bool IsAnyTweenBusy()
    {
        if (tweenAlphaFade.speed > 0f)
            tweenAlphaFade.Update(Time.Delta);
        foreach (var component in tweens)
        {
            if (component != null && component.IsActiveAndEnabled && CheckTweenWait(component.tween))
                return true;
        }

        foreach (var group in tweenGroups)
        {
            if (group == null || !group.IsActiveAndEnabled)
                continue;
            foreach (var action in group.tweenArray)
            {
                if (CheckTweenWait(action))
                    return true;
            }
        }

        return false;
    }

    /// <summary>What repeats counts for one pass while an effect without end plays, and for its fade afterwards.</summary>
    private bool CheckTweenWait(TweenAction action)
    {
        if (!action.active)
            return false;
        if (action.animType == Tween.AnimType.Once)
            return action.isPlaying;
        return IsPlayingOnce
            ? progressTime < action.delay + action.duration
            : tweenAlphaFade is { speed: > 0f, isMoving: true };
    }

    private bool IsPlayingOnce => isPlaying && !isLoop;

    /// <summary>What its particles still show is waited for with the next updates.</summary>
    private void End()
    {
        // An effect that still plays and has particles only stops them here; a later call, with
        // isPlaying false, gets past this and ends it.
        if (isPlaying)
        {
            isPlaying = false;
            if (particles.Length > 0)
            {
                StopParticles();
                return;
            }
        }

        isEnd = true;
        // Cleared before the call, so that a handler set during the callback is kept.
        var callback = OnEnd;
        OnEnd = null;
        callback?.Invoke(this);
    }

    private void InitAlphaFade()
    {
        tweenAlphaFade = new MoveFloat(1f, 1f, 0f);
        if (!isLoop || !Has(Flag.WaitTween) || loopEndTweenAlphaFadeOutTime <= 0f)
            return;
        bool fades = false;
        foreach (var component in tweens)
        {
            // The |= calls SetupAlphaFade even when fades is already true, as each action needs
            // its alphaProcessor set.
            if (component != null)
                fades |= SetupAlphaFade(component.tween);
        }

        foreach (var group in tweenGroups)
        {
            if (group == null)
                continue;
            foreach (var action in group.tweenArray)
                fades |= SetupAlphaFade(action);
        }

        // A fade time of 0.5 gives a speed of 2 per second. It stands still until Stop, as a
        // playing loop skips IsWaiting.
        if (fades)
            tweenAlphaFade = new MoveFloat(1f, 0f, 1f / loopEndTweenAlphaFadeOutTime);
    }

    private bool SetupAlphaFade(TweenAction action)
    {
        if (!action.actionType.IsAlpha())
            return false;
        bool repeats = action.animType != Tween.AnimType.Once;
        action.alphaProcessor = repeats ? this : null;
        return repeats;
    }
}
