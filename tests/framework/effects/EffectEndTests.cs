/*
 * Checks in which update an effect reports its end, depending on its flags, its parts and an early
 * stop. Each case authors a template with the wanted parts, creates an effect from it and runs 30
 * updates of 0.1 s. OnEnd counts its calls, and the loop notes the first update after which there
 * was one. An expected 0 stands for an effect that does not end within the run.
 */
using System;
using System.Linq;
using Engine;
using Engine.Testing;
using Xunit;
using static Quarn.EffectCtrl.Flag;
using static Quarn.TweenAction;

namespace Quarn.Tests.Effects;

public sealed class EffectEndTests : IDisposable
{
    private const EffectCtrl.Flag Nothing = 0;

    private readonly TestHost host = new();
    private readonly TestEffects effects = TestEffects.Start();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Updates are 0.1 s long. Parts are "p" (particles for 0.2 s that live for 0.3 s) and "P" (the same without end), "t" (a tween of 0.5
    /// s) and "T" (one without end). Effects in real time play while the game stands still.
    /// </summary>
    [Theory]
    [InlineData("", Nothing, 0f, 0, 1)]
    [InlineData("P", Nothing, 0f, 0, 2)]
    [InlineData("pt", WaitTime, 0.35f, 0, 5)]
    [InlineData("", WaitTime, 0.35f, 0, 4)]
    [InlineData("", WaitTime, 0.35f, 2, 3)]
    [InlineData("p", WaitParticle, 0f, 0, 7)]
    [InlineData("P", WaitParticle, 0f, 0, 5)]
    [InlineData("p", WaitParticle | IsRealTime, 0f, 0, 7)]
    [InlineData("t", WaitTween, 0f, 0, 6)]
    [InlineData("t", WaitTween | IsRealTime, 0f, 0, 6)]
    [InlineData("T", WaitTween, 0f, 0, 5)]
    [InlineData("T", WaitTween | IsLoop, 0.35f, 0, 0)]
    [InlineData("T", WaitTween | IsLoop, 0.35f, 9, 13)]
    [InlineData("P", WaitParticle | IsLoop, 0.35f, 9, 13)]
    public void EndsWithTheLastThingItWaitsFor(string parts, EffectCtrl.Flag flags, float time, int stopAfter, int expected)
    {
        // The wait of 0.35 s is over in update 4, at 0.4 s; with the parts "pt" the end comes one
        // update later. Parts without end do not hold up an effect that is no loop: P and T both
        // end in update 5.
        var template = effects.Author("ef_test");
        (template.flags, template.time, template.loopEndTweenAlphaFadeOutTime) = (flags, time, 0.4f);
        foreach (char part in parts)
            AddPart(template.SceneObject, char.ToLowerInvariant(part), char.IsUpper(part));
        template.Reset();
        // At scale 0 a real-time effect can only end if it counts unscaled time; its cases expect
        // the same update as those at normal speed.
        Time.Scale = template.isRealTime ? 0f : 1f;

        var effect = effects.Create("ef_test")!;
        int ended = 0;
        int calls = 0;
        effect.OnEnd = _ => calls++;
        for (int update = 1; update <= 30; update++)
        {
            host.StepBy(0.1);
            if (calls > 0 && ended == 0)
                ended = update;
            // Stopping comes after the check, so its result shows in the next update at the
            // earliest: stopped after 2, the timed effect ends in 3. The looping tween stopped
            // after 9 ends in 13, four updates that match its fade-out of 0.4 s.
            if (update == stopAfter)
                effect.Stop();
        }

        // Going on to update 30 also proves that the end is not reported a second time.
        Assert.Equal((expected, expected > 0 ? 1 : 0), (ended, calls));
    }

    private static void AddPart(SceneObject to, char kind, bool repeats)
    {
        if (kind == 'p')
        {
            var particles = to.Add<ParticleSystem>();
            (particles.Duration, particles.Loops, particles.Rate) = (0.2f, repeats, 20f);
            // Both bounds are equal, so each particle lives equally long and the update of the end
            // does not vary.
            particles.Lifetime = new(0.3f, 0.3f);
            return;
        }

        var group = to.Add<TweenGroup>();
        // Nothing here starts the tween, so it has to play by itself once the effect is created.
        group.playOnCreate = true;
        // The tween changes the alpha of this component.
        to.Add<CanvasGroup>();
        group.tweenArray =
        [
            new TweenAction(ActionType.UICanvasGroupAlpha)
            {
                from = 1f,
                duration = 0.5f,
                animType = repeats ? Tween.AnimType.Loop : Tween.AnimType.Once,
            },
        ];
    }
}
