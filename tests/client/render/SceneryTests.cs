/*
 * Plays an idle clip with pauses between, interrupts it with a clip for an occasion, and checks by
 * counting frames that the pauses then start over. AnimationRepeater and AnimationTrigger share
 * one SimpleAnimation on the same object, so the test follows which clip that player holds and
 * whether it is running.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Render;

public sealed class SceneryTests : IDisposable
{
    private readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>Bounds the wrong way round mean the first one.</summary>
    [Fact]
    public void AClipComesAgainAfterAPauseUnlessTheOccasionCallsForAnother()
    {
        var (idle, cheer) = (new ClipBuilder(0.5f).Build("idle"), new ClipBuilder(1f).Build("cheer"));
        var obj = new SceneObject("Guest");
        // Clips and times are set while the object is inactive; the frames below count from
        // SetActive(true).
        obj.SetActive(false);
        var player = obj.Add<SimpleAnimation>();
        player.Clip = idle;
        var repeater = obj.Add<AnimationRepeater>();
        (repeater.durationMinTime, repeater.durationMaxTime) = (2f, 1f);
        var trigger = obj.Add<AnimationTrigger>();
        trigger.clips = [new() { type = AnimationTrigger.TriggerType.Result, clip = cheer, restartRepeaterAfterPlaying = true }];
        obj.SetActive(true);

        // At 1/30 s a frame the pause takes 60 frames and idle 15, so it is silent at 55, playing
        // at 65 and over at 76.
        for (int round = 0; round < 2; round++)
        {
            host.Step(55);
            Assert.False(player.IsPlaying);
            host.Step(10);
            Assert.True(player.IsPlaying);
            host.Step(11);
        }

        trigger.Play(AnimationTrigger.TriggerType.Result);
        // No clip has this type, so cheer must go on undisturbed. It lasts 30 frames: still there
        // after 25, replaced by idle after 35.
        trigger.Play(AnimationTrigger.TriggerType.Result + 1);
        host.Step(25);
        Assert.Same(cheer, player.Clip);
        host.Step(10);
        Assert.Equal((idle, false, false), (player.Clip, player.IsPlaying, trigger.isPlaying));
        // Counted from the end of cheer at frame 30, the new pause ends at 90, and frame 100 falls
        // within idle.
        host.Step(65);
        Assert.True(player.IsPlaying);
    }
}
