/*
 * Checks clips on their own and as played by SimpleAnimation: which values they write, how they
 * are packed and unpacked, and what happens when targets vanish or objects are switched off during
 * play. Each test builds its clip from functions of time with ClipBuilder and gives it to a player
 * on a small figure with a head and a camera. The host then runs frames of a thirtieth of a
 * second, so 15 steps are half of a one-second clip.
 */
using System;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Animation;

public sealed class ClipTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject figure = new("Figure");
    private readonly SceneObject head;
    private readonly Camera camera;
    private readonly SimpleAnimation player;

    public ClipTests()
    {
        head = new SceneObject("Head", figure.Transform);
        camera = new SceneObject("Eye", figure.Transform).Add<Camera>();
        player = figure.Add<SimpleAnimation>();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void ClipsMoveValuesOfComponents()
    {
        var clip = new ClipBuilder(1f)
            .Set("Eye", "Camera", "FieldOfView", static time => 30f + 60f * time)
            .Set("Eye", "Camera", "Background.R", static time => time)
            .Set("Eye", "Camera", "Orthographic", static time => time)
            .Set("Head", "", "Active", static time => 1f - time)
            .Build("zoom");
        player.Clip = clip;
        player.Play();
        host.Step(15);
        // Halfway, the view is 30 + 60 * 0.5 = 60. Switches are fed numbers as well: 0.5 leaves
        // Orthographic off and 1 turns it on.
        Assert.Equal((60f, 0.5f, false, true), (camera.FieldOfView, camera.Background.R, camera.Orthographic, player.IsPlaying));
        host.Step(15);
        // The clip does not loop, so the player stops at its end, but only after the last values
        // have been written.
        Assert.Equal((90f, 1f, true, false), (camera.FieldOfView, camera.Background.R, camera.Orthographic, player.IsPlaying));
        Assert.False(head.Active);
    }

    [Fact]
    public void PackedClipsStayTheSameAndDamagedOnesAreRefused()
    {
        var clip = new ClipBuilder(0.5f, true)
            .Turn("Head", static time => Euler.ToRotation(0f, 0f, 180f * time))
            .Set("", "Camera", "Depth", static time => time)
            .Walk(static time => new Vector3(time), static _ => Quaternion.Identity)
            .Build("turn");
        var buffer = new System.Buffers.ArrayBufferWriter<byte>();
        ((IPackedAsset)clip).Pack(buffer);
        byte[] bytes = buffer.WrittenSpan.ToArray();
        var copy = new AnimationClip();
        ((IPackedAsset)copy).Unpack(bytes);
        Assert.Equal((clip.Length, clip.Loops, clip.MotionBetween(0.5, 1.5)), (copy.Length, copy.Loops, copy.MotionBetween(0.5, 1.5)));
        Assert.Equal(clip.Rotations.Frames, copy.Rotations.Frames);
        Assert.Equal(clip.Values.Targets, copy.Values.Targets);

        // Every shortened length that is tried, from nothing upwards, must fail with this one
        // exception, not with an index error or a half-read clip.
        for (int length = 0; length < bytes.Length; length += 7)
            Assert.Throws<System.IO.InvalidDataException>(() => ((IPackedAsset)new AnimationClip()).Unpack(bytes[..length]));
    }

    [Theory]
    [InlineData(1e-30f, 1)]
    [InlineData(float.NaN, 1)]
    [InlineData(1f, 1 << 30)]
    public void AClipWithoutTimeOrFramesIsRefused(float length, int frames)
    {
        var buffer = new System.Buffers.ArrayBufferWriter<byte>();
        string[] targets = ["a", "b", "c", "d"];
        ((IPackedAsset)new AnimationClip
        {
            // With 1 << 30 frames the product with four targets is 2^32, which wraps to 0 in an
            // int. The array is then empty and packs without trouble, so Unpack has to notice that
            // the counts do not fit.
            Length = length,
            FrameCount = frames,
            Positions = new ClipChannel<string, Vector3>(targets, new Vector3[targets.Length * frames]),
        }).Pack(buffer);
        Assert.Throws<System.IO.InvalidDataException>(() => ((IPackedAsset)new AnimationClip()).Unpack(buffer.WrittenSpan.ToArray()));
    }

    /// <summary>However fast it is played.</summary>
    [Fact]
    public void AWalkOfManyRoundsTakesNoTime()
    {
        var walk = new ClipBuilder(1f, true).Walk(static time => new Vector3(time, 0f, 0f), static _ => Quaternion.Identity).Build("walk");
        // The way must be worked out from the number of rounds, for stepping through a billion of
        // them would take far too long.
        Assert.Equal(1.0, walk.MotionBetween(0.5, 1e9).Step.X / 1e9, 3);
    }

    [Fact]
    public void WhatAClipMovesStaysItsOwn()
    {
        player.Clip = new ClipBuilder(1f, true).Set("Eye", "Camera", "FieldOfView", static _ => 30f).Move("Head", static _ => Vector3.One)
            .Build("hold");
        player.Play();
        host.Step();
        // A change from outside lasts only until the next frame, when the playing clip writes its
        // value again.
        camera.FieldOfView = 80f;
        host.Step();
        Assert.Equal(30f, camera.FieldOfView);

        // What is gone is passed over.
        EngineObject.Destroy(head);
        EngineObject.Destroy(camera);
        host.Step(2);
    }

    [Fact]
    public void AClipMaySwitchItsOwnObjectOff()
    {
        player.Clip = new ClipBuilder(1f).Set("", "", "Active", static _ => 0f).Build("off");
        // The first player goes off in the midst of the frame's round of updates. This second one
        // must not miss a turn for it: three frames bring it to exactly 0.1.
        var other = new SceneObject("Other").Add<SimpleAnimation>();
        other.Clip = new ClipBuilder(1f).Move("", static time => new Vector3(time)).Build("move");
        player.Play();
        other.Play();
        host.Step(3);
        Assert.False(figure.Active);
        Assert.Equal(0.1f, other.Transform.LocalPosition.X, 3);

        // It plays by itself when its object comes back.
        figure.SetActive(true);
        Assert.True(player.IsPlaying);
    }

    /// <summary>Whoever stands first wakes first, and is heard all the same.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APlayerCanBeStoppedWhileItWakes(bool isFirst)
    {
        // The components are put on a template, so both wake together in the copy and their order
        // alone decides whether Stop comes before or after the player's own waking.
        var template = SceneObject.CreateTemplate("Waving");
        if (isFirst)
            template.Add<Stopper>();
        template.Add<SimpleAnimation>().Clip = new ClipBuilder(1f, true).Move("", static time => new Vector3(time)).Build("wave");
        if (!isFirst)
            template.Add<Stopper>();
        var copy = EngineObject.Instantiate(template).Get<SimpleAnimation>()!;
        host.Step();
        Assert.False(copy.IsPlaying);
        // The earlier Stop must not linger: played again, the clip starts from 0 and reaches 0.1
        // after three frames.
        copy.Play();
        host.Step(3);
        Assert.Equal((true, 0.1f), (copy.IsPlaying, MathF.Round(copy.Transform.LocalPosition.X, 3)));
    }

    /// <summary>
    /// Calls Stop as early as a component can act here, while the player beside it may not have
    /// woken yet.
    /// </summary>
    public class Stopper : Component
    {
        protected internal override void OnCreated() => Get<SimpleAnimation>()!.Stop();
    }
}
