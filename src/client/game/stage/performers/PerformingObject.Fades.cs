/*
 * Runs three fades of its owner side by side: alpha, effect alpha and effect brightness. The start
 * methods store where each is going, and Update moves on those under way by the time of one frame,
 * so it belongs in every frame. The two alphas go at a speed from one end to the other, then set
 * an animator trigger and call back; brightness goes from its present value in a given time and
 * tells nobody. A new start replaces a fade under way, whose callback is dropped.
 */
using System;
using Engine;

namespace Paperlight;

public abstract partial class PerformingObject
{
    /// <summary>Lets it come and go, with or without its shadow, and its effects grow dark, all in their time.</summary>
    private sealed class Fades(PerformingObject owner)
    {
        /// <summary>How fast it fades where nobody says so: as a share a second.</summary>
        private const float defaultAlphaSpeed = 3f;

        /// <summary>
        /// The fields below count only while this is true; fadeMode is true on the way to 1 and
        /// false on the way to 0.
        /// </summary>
        private bool isFade;
        private bool fadeMode;
        private float alphaSpeed;
        private string fadeTriggerName = "";
        private Action? onFadeEnd;

        /// <summary>An event of the act has begun the fade.</summary>
        private bool isFadeOfAct;

        private bool isEffectFade;
        private bool effectFadeMode;
        private float effectAlphaSpeed;
        private string effectFadeTriggerName = "";
        private Action? onEffectFadeEnd;

        private bool isEffectBrightnessFade;
        private float effectBrightnessFrom;
        private float effectBrightnessTo;
        private float effectBrightnessTime;
        private float effectBrightnessTimer;

        /// <summary>
        /// Alpha jumps to the far end at once, so even a half-seen character appears from 0.
        /// Without a speed above 0 the default of 3 applies, about a third of a second for the
        /// whole way.
        /// </summary>
        internal void Start(bool appears, float speed, string trigger, Action? then, bool isOfAct = false)
        {
            (isFade, fadeMode, alphaSpeed, fadeTriggerName, onFadeEnd, isFadeOfAct) =
                (true, appears, GetSpeed(speed), trigger, then, isOfAct);
            owner.alpha = appears ? 0f : 1f;
        }

        internal void StartEffects(bool appears, float speed, string trigger, Action? then)
        {
            (isEffectFade, effectFadeMode, effectAlphaSpeed, effectFadeTriggerName, onEffectFadeEnd) =
                (true, appears, GetSpeed(speed), trigger, then);
            owner.effectAlpha = appears ? 0f : 1f;
        }

        /// <summary>
        /// Begins at the present brightness, so nothing jumps. SetEffectBrightness calls it only
        /// for a time above 0 and sets the value directly otherwise.
        /// </summary>
        internal void StartBrightness(float brightness, float time)
        {
            (effectBrightnessFrom, effectBrightnessTo, effectBrightnessTime, effectBrightnessTimer) =
                (owner.effectBrightness, brightness, time, 0f);
            isEffectBrightnessFade = true;
        }

        /// <summary>Breaks a fade off. Nobody is told.</summary>
        internal void Stop() => isFade = false;

        /// <summary>Belongs to the end of every act.</summary>
        internal void StopOfAct() => isFade &= !isFadeOfAct;

        internal void StopEffects() => isEffectFade = false;

        internal void StopBrightness() => isEffectBrightnessFade = false;

        internal void Update()
        {
            UpdateFade();
            UpdateEffectFade();
            UpdateEffectBrightnessFade();
        }

        private void UpdateFade()
        {
            if (!isFade)
                return;
            // Move writes isFade before TellEnd runs, so a callback that starts the next fade is
            // not switched off again.
            owner.alpha = Move(owner.alpha, fadeMode, alphaSpeed, out isFade);
            if (!isFade)
                TellEnd(fadeTriggerName, ref onFadeEnd);
        }

        private void UpdateEffectFade()
        {
            if (!isEffectFade)
                return;
            owner.effectAlpha = Move(owner.effectAlpha, effectFadeMode, effectAlphaSpeed, out isEffectFade);
            if (!isEffectFade)
                TellEnd(effectFadeTriggerName, ref onEffectFadeEnd);
        }

        private void UpdateEffectBrightnessFade()
        {
            if (!isEffectBrightnessFade)
                return;
            effectBrightnessTimer += Time.Delta;
            // Once the time is up the goal itself is shown, and the division is left out. From 1
            // to 0.5 in 2 seconds gives 0.75 after 1 second.
            isEffectBrightnessFade = effectBrightnessTimer < effectBrightnessTime;
            owner.effectBrightness = isEffectBrightnessFade
                ? float.Lerp(effectBrightnessFrom, effectBrightnessTo, effectBrightnessTimer / effectBrightnessTime)
                : effectBrightnessTo;
        }

        private static float GetSpeed(float speed) => speed > 0f ? speed : defaultAlphaSpeed;

        private static float Move(float alpha, bool appears, float speed, out bool goesOn)
        {
            // At 0.95 with speed 3 and a frame of 0.02 seconds the sum is 1.01, cut to 1. Because
            // of the clamp the end is met exactly, and the comparison below can rely on it.
            float next = float.Clamp(alpha + (appears ? speed : -speed) * Time.Delta, 0f, 1f);
            goesOn = next != (appears ? 1f : 0f);
            return next;
        }

        /// <summary>Who is told may begin the next fade.</summary>
        private void TellEnd(string trigger, ref Action? callback)
        {
            if (trigger.Length > 0)
                owner.SetAnimatorTrigger(trigger);
            // The field is emptied before the call, since the callback may start a fade that
            // stores its own there; emptying it afterwards would lose that one.
            var told = callback;
            callback = null;
            told?.Invoke();
        }
    }
}
