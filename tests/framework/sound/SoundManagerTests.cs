/*
 * Checks the rules of the sound manager: repeats, single ids, disabled kinds, volumes, fades and
 * the reuse of players. The FakeController takes the place of the audio engine, so a test can end
 * a sound by clearing its Clip and let the manager notice it in the next frame. The constructor
 * sets the static controller before the manager is made and starts a song, which gives tests a
 * music source to look at.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;
using Kind = Quarn.SoundManagerBase.Type;

namespace Quarn.Tests.Sound;

public sealed class SoundManagerTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SoundManager manager;
    private readonly FakeController controller = new();

    public SoundManagerTests()
    {
        SoundManagerBase.controller = controller;
        manager = new SceneObject("Sound").Add<SoundManager>();
        manager.PlayBGM("song", 0.5f, 0f);
    }

    /// <summary>
    /// The music's source is the first one made, ahead of those for the sounds.
    /// </summary>
    private FakeController.Source music => controller.Sources[0];

    public void Dispose()
    {
        // The controller is static and would otherwise stay in use for the tests that follow.
        SoundManagerBase.controller = null;
        host.Dispose();
    }

    [Fact]
    public void ASoundDoesNotStartTwiceWithinATenthOfASecond()
    {
        var first = Play("a");
        Assert.NotNull(first);
        Assert.Null(Play("a"));
        Assert.NotNull(Play("b"));
        host.Step(4);
        Assert.NotNull(Play("a"));

        first = Play("c")!;
        FakeController.Of(first).Clip = null;
        host.Step();
        // The repeat comes only one frame later but is let through, because the first "c" has
        // already ended. It also gets the same player back.
        Assert.Same(first, Play("c"));
    }

    [Fact]
    public void ASingleIdIsHeldByTheMoreImportantSound()
    {
        var holder = Play("a", 7, 5)!;
        // Priority 4 loses against 5 and leaves the holder playing, while the equal priority 5 of
        // "c" below takes the id over.
        Assert.Null(Play("b", 7, 4));
        Assert.False(holder.isStop);
        // A refused clip must not leave id 9 taken.
        Assert.Null(Play("bad", 9, 1));
        Assert.False(manager.isPlayingBySingleID(9));

        var next = Play("c", 7, 5)!;
        Assert.True(holder.isStop);
        Assert.Equal(5, manager.GetPriorityBySingleID(7));

        // The old holder's player comes back without its id and frees nobody else's.
        host.Step(3);
        var reused = Play("d");
        Assert.Same(holder, reused);
        FakeController.Of(reused!).Clip = null;
        host.Step();
        Assert.True(manager.isPlayingBySingleID(7));
        // The first call stops "c" and counts 1; the second finds nobody holding the id and counts
        // 0.
        Assert.Equal((1, 0), (manager.StopBySingleID(7), manager.StopBySingleID(7)));
        Assert.True(next.isStop);
    }

    [Fact]
    public void AKindIsSilentUntilEveryReasonIsGone()
    {
        manager.SetTypeDisable(Kind.SE2D, true);
        manager.SetAllTypeDisable(true, 3);
        // Removes only the default reason. Reason 3 still holds, so the kind stays silent until
        // that is removed too.
        manager.SetTypeDisable(Kind.SE2D, false);
        Assert.Null(Play("a"));
        manager.SetAllTypeDisable(false, 3);
        Assert.NotNull(Play("a"));
    }

    [Fact]
    public void VolumesMultiplyAndReachWhatPlays()
    {
        var sound = FakeController.Of(manager.Play(Kind.SE2D, null, "a", 0.5f)!);
        manager.masterVolume = 0.5f;
        manager.SetVolume(Kind.SE2D, 0.5f);
        manager.SetVolume(Kind.ME, 0f);
        manager.bgmVolume = 0.5f;
        // The sound is its own 0.5 * master 0.5 * kind 0.5 = 0.125, and the music is 0.5 * 0.5 *
        // 0.5 likewise. The ME volume of 0 touches neither.
        Assert.Equal((0.125f, 0.125f), (sound.Volume, music.Volume));
    }

    [Fact]
    public void TheNextPieceBeginsWhenTheOldOneHasFadedAndAtTheVolumeOfThatMoment()
    {
        manager.PlayBGM("next", 1f, 1f);
        host.Step(15);
        manager.bgmVolume = 0.25f;
        // Half of the fade is over, so the song is at 0.5 * 0.5 = 0.25. The volume set just before
        // has not changed it; that would give 0.0625. The next piece then starts at 1 * 0.25.
        Assert.Equal(0.25f, music.Volume, 3);
        Assert.Equal("song", music.Clip);
        host.Step(20);
        Assert.Equal(("next", true, 0.25f), (music.Clip, music.Loops, music.Volume));

        manager.PlayBGM(null, 1f, 0f);
        host.Step(5);
        Assert.Null(music.Clip);
    }

    [Fact]
    public void ASoundFollowsItsMasterAndFadesWithIt()
    {
        var master = new SceneObject("Bell").Transform;
        var sound = (SoundObject)manager.Play(Kind.SE3D, master, "a", loop: true)!;
        master.Position = new Vector3(3f, 0f, 0f);
        host.Step();
        Assert.Equal(3f, FakeController.Of(sound).Position.X);
        // With its master gone the looping sound fades out and stops, and its player is free to be
        // handed out again.
        EngineObject.Destroy(master.SceneObject);
        host.Step(4);
        Assert.Null(FakeController.Of(sound).Clip);
        Assert.Same(sound, manager.Play3D(Kind.SE3D, null, "b", 1f, false, -1));
    }

    [Fact]
    public void ALoopThatHasEndedLeavesTheNextSoundOfItsPlayerAlone()
    {
        var loops = new LoopSoundWork();
        loops.Play(1, Kind.SE2D, null, "loop");
        Assert.True(loops.isPlaying(1));
        // Loop 1 is still playing, so asking for it again starts nothing new and the clip stays
        // "loop".
        loops.Play(1, Kind.SE2D, null, "other");
        Assert.Equal("loop", controller.Sources[^1].Clip);

        controller.Sources[^1].Clip = null;
        host.Step();
        var reused = Play("voice")!;
        // The loop's old player now carries "voice", so neither Stop nor Clear may reach through
        // to it.
        loops.Stop(1);
        loops.Clear();
        Assert.False(reused.isStop);
    }

    private SoundPlayer? Play(string clip, int singleId = -1, int priority = 0) =>
        manager.Play(Kind.SE2D, null, clip, 1f, false, singleId, priority);
}
