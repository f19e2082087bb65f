/*
 * Checks the real audio controller by mixing samples and looking at how loud they are, rather than
 * at calls. Clip makes a constant tone at half of full scale, so a level heard is 0.5 times the
 * volumes in force. Stepping the host moves fades and positions on before Listen takes the next
 * sample.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;
using Kind = Quarn.SoundManagerBase.Type;

namespace Quarn.Tests.Sound;

public sealed class EngineAudioControllerTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SoundManager manager = new SceneObject("Sound").Add<SoundManager>();

    public void Dispose() => host.Dispose();

    [Fact]
    public void ASoundIsHeardAndItsPlayerServesAgain()
    {
        var player = manager.Play(Kind.SE2D, null, Clip(0.2f))!;
        Assert.Equal(0.5f, Listen().Right, 3);
        Assert.True(player.audioSource!.IsPlaying);
        // Eight frames outlast the 0.2 second clip, so the player is switched off and free for the
        // next sound.
        host.Step(8);
        Assert.False(player.audioSource.Enabled);
        Assert.Same(player, manager.Play(Kind.SE2D, null, Clip(0.2f)));
        Assert.Null(manager.Play(Kind.SE2D, null, new TextAsset([])));
    }

    [Fact]
    public void MusicFadesOutBeforeTheNextPiece()
    {
        manager.PlayBGM(Clip(0.1f), 0.5f, 1f);
        host.Step(30);
        Assert.Equal(0.25f, Listen().Left, 3);

        manager.PlayBGM(Clip(0.1f), 1f, 1f);
        host.Step(15);
        // Halfway through the fade the old piece is at 0.5 * 0.5 * 0.5 = 0.125; the next one
        // starts only after it is gone.
        Assert.InRange(Listen().Left, 0.1f, 0.15f);
        host.Step(20);
        Assert.Equal(0.5f, Listen().Left, 3);
    }

    [Fact]
    public void ASoundFollowsItsMaster()
    {
        var master = new SceneObject("Master").Transform;
        master.Position = new Vector3(10f, 0f, 0f);
        manager.Play(Kind.SE3D, master, Clip(10f));
        host.Step(3);
        var near = Listen();
        Assert.True(near.Right > 2f * near.Left && near.Left > 0f);

        // Sixty units to the left is out of earshot, so both sides are exactly silent.
        master.Position = new Vector3(-60f, 0f, 0f);
        host.Step(3);
        Assert.Equal((0f, 0f), Listen());
    }

    /// <summary>
    /// 16384 / 32768 = 0.5 for each sample, in one channel.
    /// </summary>
    private static AudioClip Clip(float seconds) =>
        new(Enumerable.Repeat((short)16384, (int)(seconds * Mixer.Rate)).ToArray(), 1, Mixer.Rate);

    private static (float Left, float Right) Listen()
    {
        float[] heard = new float[1000];
        Mixer.Current.Mix(heard);
        // Samples alternate left and right, so the last two are the final pair.
        return (heard[^2], heard[^1]);
    }
}
