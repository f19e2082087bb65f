/*
 * Builds the animation clips of a portrait by giving its parameters curves over time. Make runs
 * one method per clip; each sets its curves through Set and ends with Build, which names the clip.
 * The curves are sums and products of Wave, which repeats, and Bump, which rises once and returns
 * to 0. Clip lengths are divided by tempo, so tempo must be above zero, and spirit scales most of
 * the swings.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Paperlight.Packer;

/// <summary>How portraits move by themselves and when they are touched.</summary>
/// <param name="tempo">How quickly; 1 is common.</param>
/// <param name="spirit">How far.</param>
internal sealed class PortraitClips(float tempo, float spirit)
{
    /// <summary>
    /// The names given to Build, in the order in which Make yields the clips; keep the three in
    /// step.
    /// </summary>
    internal static readonly IReadOnlyList<string> Names = ["idle", "talk", "touch_1", "touch_2"];

    /// <summary>
    /// Start times in seconds within the eight of an idle round at tempo 1. The last blink ends at
    /// 7.14, so the eyes are open when the loop closes; 4.1 and 4.45 make a double blink.
    /// </summary>
    private static readonly float[] blinks = [1.3f, 4.1f, 4.45f, 6.9f];

    internal IEnumerable<AnimationClip> Make() => [Idle(), Talk(), Delight(), Startle()];

    /// <summary>Shows one face as long as it is played.</summary>
    internal static AnimationClip Face(int number) => Set(new ClipBuilder(1f, true), "Face", _ => number).Build($"face_{number}");

    /// <summary>Breathes, shifts the weight, blinks, and looks aside for a moment.</summary>
    private AnimationClip Idle()
    {
        float length = 8f / tempo;
        var clip = new ClipBuilder(length, true);
        // Stays between 0 and 1, as PortraitBends keeps a shape of Breath only at 1. Waves run a
        // whole number of times per round, so that the loop has no jump.
        Set(clip, "Breath", time => .5f - .5f * Wave(time, length, 2));
        Set(clip, "BodyTilt", time => spirit * (.28f * Wave(time, length, 1, .1f) + .08f * Wave(time, length, 2)));
        Set(clip, "HeadTilt", time => spirit * (.34f * Wave(time, length, 1, .2f) + .1f * Wave(time, length, 3, .4f)));
        // time * tempo brings the clock back to the eight-second round: at tempo 2 the clip lasts
        // 4 seconds, and second 2 reads as 4. The glance ends at 7.1, before the loop closes.
        Set(clip, "HeadX", time => spirit * (.12f * Wave(time, length, 2, .3f) + .45f * Bump(time * tempo, 5.2f, 1.9f)));
        // The eyes set out .2 before the head, which follows them.
        Set(clip, "EyesX", time => .6f * Bump(time * tempo, 5f, 1.9f));
        Set(clip, "ArmR", time => spirit * .16f * Wave(time, length, 2, .15f));
        Set(clip, "ArmL", time => spirit * .16f * Wave(time, length, 2, .2f));
        Set(clip, "Blink", time => Blink(time * tempo));
        return clip.Build("idle");
    }

    /// <summary>Leans in and nods.</summary>
    private AnimationClip Talk()
    {
        var clip = Start(2f, out float length);
        // Negative values lower the head, so these are two nods, the second weaker.
        Set(clip, "HeadY", time => spirit
            * (-.7f * Bump(time, length * .08f, length * .3f) + -.4f * Bump(time, length * .42f, length * .3f)));
        Set(clip, "HeadTilt", time => spirit * .5f * Bump(time, 0f, length));
        Set(clip, "ArmR", time => spirit * .5f * Bump(time, length * .1f, length * .7f));
        // Shifts the clock so that the first blink starts at the middle of the clip: at tempo 1,
        // second 1 reads as 1.3.
        Set(clip, "Blink", time => Blink(time + blinks[0] - length * .5f));
        return clip.Build("talk");
    }

    /// <summary>Crouches, hops up with both arms and lands softly.</summary>
    private AnimationClip Delight()
    {
        var clip = Start(2.2f, out float length);
        // Crouch, hop and landing overlap slightly, so the body does not pause between them. At
        // tempo 1 they run from 0 to .40, .31 to .88 and .86 to 1.21 seconds.
        Set(
            clip, "Rise", time => spirit
                * (-.4f * Bump(time, 0f, length * .18f) + Bump(time, length * .14f, length * .26f)
                    - .3f * Bump(time, length * .39f, length * .16f)));
        Set(clip, "ArmR", time => spirit * Bump(time, length * .1f, length * .6f));
        Set(clip, "ArmL", time => spirit * Bump(time, length * .13f, length * .6f));
        Set(clip, "HeadTilt", time => -.9f * spirit * Bump(time, length * .25f, length * .7f));
        Set(clip, "HeadY", time => .8f * Bump(time, length * .12f, length * .4f));
        return clip.Build("touch_1");
    }

    /// <summary>Starts back, then shakes the head.</summary>
    private AnimationClip Startle()
    {
        var clip = Start(2.2f, out float length);
        Set(clip, "BodyTilt", time => spirit * 1f * Bump(time, 0f, length * .55f));
        Set(clip, "Rise", time => spirit * .35f * Bump(time, 0f, length * .2f));
        // The bump fades the shaking in and out. Tempo speeds up the sine as much as it shortens
        // the bump, so there are about 2.3 swings at any tempo.
        Set(clip, "HeadX", time => .9f * MathF.Sin(time * MathF.Tau * 1.6f * tempo) * Bump(time, length * .25f, length * .65f));
        Set(clip, "ArmR", time => .6f * spirit * Bump(time, 0f, length * .5f));
        Set(clip, "ArmL", time => .6f * spirit * Bump(time, 0f, length * .5f));
        // Starts at the double blink: the eyes begin to close at once and again after .35 seconds.
        Set(clip, "Blink", time => Blink(time + blinks[1]));
        return clip.Build("touch_2");
    }

    /// <summary>
    /// Gives a clip one breath that starts and ends at 0. The length is copied to a local because a
    /// lambda cannot capture an out parameter.
    /// </summary>
    private ClipBuilder Start(float seconds, out float length)
    {
        length = seconds / tempo;
        float end = length;
        return Set(new ClipBuilder(length), "Breath", time => Bump(time, 0f, end));
    }

    private static ClipBuilder Set(ClipBuilder clip, string parameter, Func<float, float> value) =>
        clip.Set("", nameof(Portrait), parameter, value);

    /// <summary>
    /// The shift is a part of one wave: with length 8, one wave and shift .1, the peak comes at 2.8
    /// instead of 2 seconds.
    /// </summary>
    private static float Wave(float time, float length, int times, float shift = 0f) =>
        MathF.Sin((time / length * times - shift) * MathF.Tau);

    /// <summary>Rises softly from 0 to 1 and falls again.</summary>
    private static float Bump(float time, float start, float length) =>
        time <= start || time >= start + length ? 0f : .5f - .5f * MathF.Cos((time - start) / length * MathF.Tau);

    /// <summary>
    /// Stretching the bump by 1.6 and capping it at 1 keeps the eyes fully shut for about .1 of the
    /// .24 seconds. Time is in the seconds of the blinks table, so callers shift or scale it first.
    /// </summary>
    private static float Blink(float time)
    {
        float shut = 0f;
        foreach (float start in blinks)
            shut = MathF.Max(shut, MathF.Min(1f, 1.6f * Bump(time, start, .24f)));
        return shut;
    }
}
