/*
 * Tests the sound manager and the sound files that it plays. The constructor loads the internal
 * manifest, adds the loader and the manager, and puts a SilentOutput in place of real playback,
 * whose lists show what was started and what still plays. One test swaps in the real controller to
 * follow the lifetime of a bank. The last ones unpack the music and voice files and measure their
 * samples.
 */
using System;
using System.Linq;
using DWAL;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UI;

/// <summary>The game's sounds, as they come with it.</summary>
public sealed class SoundTests : IDisposable
{
    private const int Title = 10010001;
    private const int Home = 10020001;
    private const int Missing = 10990001;

    private readonly TestHost host = new();
    private readonly SoundManagerEx sounds;
    private readonly SilentOutput output = new();
    private readonly AssetLoader loader;

    public SoundTests()
    {
        var boot = new SceneObject("boot");
        boot.Add<InstantiateManager>();
        var assets = boot.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        // The manifest has to be there before anything is asked of the loader.
        host.StepUntil(() => !assets.isLoading);
        loader = boot.Add<AssetLoader>();
        sounds = boot.Add<SoundManagerEx>();
        // Set after the manager has been added, so that this controller is the one in use whatever
        // adding it has set.
        SoundManagerBase.controller = output;
    }

    public void Dispose()
    {
        // The host goes first, while its objects can still reach a controller. The field is static
        // and has to be cleared for the next test.
        host.Dispose();
        SoundManagerBase.controller = null;
    }

    [Fact]
    public void OnlyTheMusicThatWasAskedForLastPlays()
    {
        sounds.ChangeBGM(Title);
        // Both requests come before any frame has passed, so Title must never start.
        sounds.ChangeBGM(Home);
        Settle();
        Assert.Equal([NameOf(Home)], output.Started);

        sounds.ChangeBGM(Title);
        // -1 asks for silence: Home stops, and Title, asked for just before, must not begin when
        // its file arrives.
        sounds.ChangeBGM(-1);
        Settle();
        Assert.Equal([NameOf(Home)], output.Started);
        Assert.Empty(output.Playing);

        sounds.ChangeBGM(Title);
        Settle();
        Assert.Equal([NameOf(Title)], output.Playing.Values);
    }

    [Fact]
    public void MusicThatCannotBeLoadedLeavesThePresentPieceAndCanBeTriedAgain()
    {
        sounds.ChangeBGM(Home);
        Settle();
        sounds.ChangeBGM(Missing);
        Settle();

        // Asking again for a number that is current would do nothing.
        Assert.Equal(Home, sounds.GetBGMID());
        Assert.Equal([NameOf(Home)], output.Playing.Values);
        // Home was neither stopped nor begun a second time.
        Assert.Single(output.Started);
    }

    [Fact]
    public void AHandleKeepsToItsSoundWhenThePlayerServesAnother()
    {
        var first = Play("one");
        Assert.True(first.IsPlaying());
        // Stands for the sound coming to its end. The step lets the manager notice and free the
        // player for the next sound.
        output.Playing.Clear();
        host.Step();
        var second = Play("two");
        Assert.Same(first.soundPlayer, second.soundPlayer);

        Assert.False(first.IsPlaying());
        // The old handle must not reach through the shared player and stop the second sound.
        first.Stop();
        host.Step(10);
        Assert.True(second.IsPlaying());
        second.Stop();
        host.Step(10);
        Assert.False(second.IsPlaying());
    }

    [Fact]
    public void ATuneThatAlsoPlaysElsewhereOutlivesItsEndAsMusic()
    {
        var controller = new DwalSoundManager.DwalController();
        // The real controller is needed here, since SilentOutput keeps no banks. It has to be in
        // place before DoInitialize runs.
        SoundManagerBase.controller = controller;
        sounds.StartRoutine(sounds.DoInitialize());
        var file = loader.Load<TextAsset>(new AssetPath($"xor/one/bgm/{NameOf(Title)}"));
        host.StepUntil(() => !loader.isLoading && DwalSoundManager.DwalController.isEnabled);
        var tune = file.GetAsset<TextAsset>()!;
        object music = controller.CreateSource2D(null), other = controller.CreateSource2D(null);
        controller.Play(music, tune, true);
        controller.Play(other, tune, true);

        controller.Dispose(music);
        // One of two sources is gone, yet clearing the cache must leave the bank that the other
        // still plays from. Only when that one is disposed may the list become empty.
        DwalSoundManager.DwalBank.ClearCache();
        Assert.True(controller.IsPlaying(other));
        controller.Dispose(other);
        Assert.Equal(0, controller.banks.list.Count);
    }

    /// <summary>Packing changes the samples a little: a loud passage may clip, and a seam may open.</summary>
    [Theory]
    [InlineData(Title)]
    [InlineData(Home)]
    [InlineData(10030001)]
    [InlineData(20010001)]
    public void ATuneIsAsLoudAsTheOthersAndRepeatsWithoutASeam(int number)
    {
        var file = loader.Load<TextAsset>(new AssetPath($"xor/one/bgm/{NameOf(number)}"));
        host.StepUntil(() => !loader.isLoading);
        var material = BankImage.Read(file.GetAsset<TextAsset>()!.Bytes).Materials.Single();
        var packets = new OpusPackets(material);
        // Channels are interleaved, so every position in frames is multiplied by the number of
        // channels to get an index.
        short[] samples = new short[material.Frames * material.Channels];
        packets.Unpack(0, samples);
        // Widened to int first, because Math.Abs throws for the lowest short.
        Assert.InRange(samples.Max(static sample => System.Math.Abs((int)sample)), 12000, 32000);
        Assert.InRange(Loudness(samples), 1500.0, 6000.0);

        // What leads to the end of the loop is what leads to its start, up to the very last sample.
        int start = material.LoopStart * material.Channels;
        int end = material.LoopEnd * material.Channels;
        // 9600 values are 4800 frames in stereo. Both loop points must lie at least that far into
        // the tune, or the range throws.
        short[] before = samples[(start - 9600)..start];
        double[] difference = before.Zip(samples[(end - 9600)..end], static (one, other) => (double)(one - other)).ToArray();
        // The two stretches may differ by a fifth of their loudness: at 3000, by 600.
        Assert.InRange(System.Math.Sqrt(difference.Average(static step => step * step)), 0.0, 0.2 * Loudness(before));
        // In stereo the last two values are the left and right of the final frame, where a jump
        // would be heard as a click.
        Assert.All(difference[^2..], static step => Assert.InRange(step, -40.0, 40.0));

        // Who goes back there unpacks it anew, from a little before.
        short[] again = new short[9600];
        // Unpacking from the middle must give nearly what unpacking from the start gave: at a
        // loudness of 3000, the error may be 6. Zip ends with the shorter side, so the rest of the
        // tune is not compared.
        packets.Unpack(material.LoopStart, again);
        Assert.InRange(
            System.Math.Sqrt(again.Zip(samples[start..], static (one, other) => (double)(one - other) * (one - other)).Average()), 0.0,
            0.002 * Loudness(samples));
    }

    /// <summary>By the paths under which the game asks for them.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void ACharacterHasAVoiceAtHomeAndOnTheStage(int character)
    {
        foreach (int occasion in new[] { 1010001, 2010004, 4180001 })
        {
            var file = loader.Load<TextAsset>(new AssetPath(new CharaVoice(character, 0, 0, occasion).Path + "_m.sab"));
            host.StepUntil(() => !loader.isLoading);
            var bank = BankImage.Read(file.GetAsset<TextAsset>()!.Bytes);
            // Single also demands that the bank holds exactly one sound.
            Assert.Equal("voice", bank.Sounds.Single().Playing.Category);
            Assert.InRange(bank.Materials.Single().Length, 0.3f, 3f);
        }
    }

    /// <summary>
    /// Root mean square, in the units of the samples themselves.
    /// </summary>
    private static double Loudness(short[] samples) => System.Math.Sqrt(samples.Average(static sample => (double)sample * sample));

    /// <summary>
    /// Padded to nine digits: 10010001 gives "bgm_010010001_m.sab".
    /// </summary>
    private static string NameOf(int music) => $"bgm_{music:d9}_m.sab";

    /// <summary>
    /// The handle is returned right after the request, so this relies on PlaySE calling back before
    /// it returns.
    /// </summary>
    private SoundHandler Play(string name)
    {
        SoundHandler? started = null;
        sounds.PlaySE(new TextAsset([1]) { Name = name }, handler => started = handler);
        return started!;
    }

    /// <summary>Until all is loaded and the old piece has faded.</summary>
    private void Settle()
    {
        // Two frames let the request reach the loader; without them the wait could find nothing
        // loading and end too early. The 45 frames after it are one and a half seconds.
        host.Step(2);
        host.StepUntil(() => !AssetLoadManager.instance.isLoading);
        host.Step(45);
    }
}
