/*
 * Plays clips through a real mixer and judges the samples that come out. Most tests take a voice
 * by way of Start and then pull sound with Listen, which is what moves time on, so the order of
 * Listen calls and voice changes is the timeline of a test. A clip from Numbers holds its own
 * frame numbers and shows which frame is heard; one from Steady holds half level throughout, so
 * that a fade or a sudden step stands out. xUnit makes a new instance for each test, so voices
 * never meet those of another test.
 */
using System;
using System.Linq;
using System.Threading;
using Xunit;

namespace Engine.Tests;

public class MixerTests
{
    private readonly Mixer mixer = new();

    [Fact]
    public void ARepeatedPartFollowsItselfToTheSample()
    {
        // Each frame holds its own number, so that a lost or doubled one shows.
        var voice = Start(Numbers(1000), start => start.SetLoop(300, 900));
        float[] heard = Listen(2000);

        // Frame 899 is followed by 300, and so is frame 1499: the loop's end, 900, is itself not
        // heard. A sample is heard as its value divided by 32768, so multiplying gives the frame
        // number back.
        for (int i = 0; i < heard.Length; i++)
            Assert.Equal(i < 900 ? i : 300 + (i - 900) % 600, heard[i] * 32768f, 2);
        Assert.True(voice.IsPlaying);
    }

    [Theory]
    [InlineData(700)]
    [InlineData(512)]
    [InlineData(1000)]
    public void AnotherVoiceTakesOverAtItsVerySample(int frame)
    {
        var first = Start(Numbers(1000), start => start.SetLoop(0, 1000));
        var second = mixer.Take();
        // The second voice is only made ready at place 2000 and starts through Continue. With
        // frame 700, heard[699] is 699 and heard[700] is 2000; with 1000 the change falls on the
        // very end of the loop.
        second.Prepare(Numbers(5000), mixer.Main, 2000.0);
        first.Continue(second, frame);

        float[] heard = Listen(1600);

        for (int i = 0; i < heard.Length; i++)
            Assert.Equal(i < frame ? i : 2000 + i - frame, heard[i] * 32768f, 2);
        Assert.False(first.IsPlaying);
        Assert.True(second.IsPlaying);
    }

    [Fact]
    public void WhatStopsFadesOutInTimeAndIsSilentAfterwards()
    {
        var voice = Start(Steady(48000));
        Listen(480);
        voice.Stop(0.1f);
        float[] heard = Listen(9600);

        // The fade takes 0.1 s, which is 4800 frames at 48000 a second, so halfway through it the
        // level of 0.5 has to be near 0.25.
        Assert.InRange(heard[2400], 0.2f, 0.3f);
        Assert.All(heard.Skip(4800 + 256), static sample => Assert.Equal(0f, sample));
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void NothingThatChangesAtOnceCracks()
    {
        var voice = Start(Steady(48000));
        float[] heard = [.. Listen(1000)];
        // Each change gets 1000 frames to settle before the next. As the clip itself is level, a
        // step between neighbouring samples can only come from a change; going straight from 0.5
        // to 0 would be a hundred times the limit.
        foreach (var change in new Action[]
                 {
                     () => voice.SetVolume(0f), () => voice.SetVolume(1f), () => voice.SetPan(1f), () => voice.Pause(),
                     () => voice.Resume(),
                     () => mixer.SetPaused(true), () => mixer.SetPaused(false), () => voice.Stop(),
                 })
        {
            change();
            heard = [.. heard, .. Listen(1000)];
        }

        Assert.InRange(heard.Zip(heard.Skip(1), static (one, next) => MathF.Abs(next - one)).Max(), 0f, 0.005f);
    }

    [Fact]
    public void NeitherAJumpNorABusThatGoesCracks()
    {
        var bus = new Bus();
        mixer.Add(bus);
        // The level is 0.5 up to frame 24000 and -0.5 after it, so a seek from about 1000 to 30000
        // would show as a step of 1 if it were not smoothed.
        short[] stairs = Enumerable.Range(0, 48000).Select(static i => (short)(i < 24000 ? 16384 : -16384)).ToArray();
        var voice = mixer.Take();
        voice.Play(new AudioClip(stairs, 1, Mixer.Rate), bus);
        float[] heard = [.. Listen(1000)];
        voice.Seek(30000.0);
        heard = [.. heard, .. Listen(1000)];
        Assert.Equal(-0.5f, heard[^1], 3);
        mixer.Remove(bus);
        heard = [.. heard, .. Listen(1000)];

        Assert.Equal(0f, heard[^1]);
        Assert.InRange(heard.Zip(heard.Skip(1), static (one, next) => MathF.Abs(next - one)).Max(), 0f, 0.005f);
    }

    [Fact]
    public void WhatIsToFollowAtAFrameThatHasPassedFollowsAtOnce()
    {
        var first = Start(Numbers(5000), start => start.SetLoop(0, 5000));
        Listen(1000);
        var second = mixer.Take();
        second.Prepare(Numbers(5000), mixer.Main, 2000.0);
        first.Continue(second, 900.0);

        // Taking over at once makes the last of these frames 2000 + 999 = 2999; the range leaves
        // room for a few frames of delay.
        Assert.InRange(Listen(1000)[^1] * 32768f, 2990f, 3000f);
        Assert.False(first.IsPlaying);
    }

    [Fact]
    public void AClipThatIsStillWrittenIsWaitedFor()
    {
        var source = Numbers(1000);
        var clip = new AudioClip(1000, 1, Mixer.Rate);
        var voice = Start(clip);
        source.Samples.AsSpan(0, 302).CopyTo(clip.Samples);
        clip.Ready = 302;
        // With 302 frames ready the voice plays up to 299 and waits there; the next sample heard
        // after the rest arrives is 300, so nothing is skipped or repeated.
        Assert.Equal(299f, Listen(600)[299] * 32768f, 2);

        source.Samples.CopyTo(clip.Samples);
        clip.Ready = 1000;
        Assert.Equal(300f, Listen(100)[0] * 32768f, 2);
        Listen(1000);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void APackedRecordingIsUnpackedBeforeItIsHeard()
    {
        // Longer than what is kept of it, with a loop to go back to and places to jump to.
        const int frames = 500_000;
        const int numbers = 3000;
        var packed = new Packed(static frame => (short)(frame % numbers));
        var clip = new AudioClip(packed, frames, 1, Mixer.Rate);
        var voice = Start(clip, start => start.SetLoop(40_000, 400_000));
        // The two calls follow the voice through the loop's end at 400,000 and back to 40,000.
        // They have to run in this order, as Follow moves the voice on.
        Follow(0, 400_000);
        Follow(40_000, 300_000);
        voice.Seek(490_000.0);
        // Frames heard while the seek is still under way are thrown away, until the voice has
        // passed the new place.
        while (voice.Frame <= 490_000.0)
            Listen(1);
        Follow((int)voice.Frame, 499_000);
        // About 669,000 frames are followed in all. The upper limit fails if much of the clip is
        // unpacked twice.
        Assert.InRange(packed.Unpacked, 700_000, 1_200_000);

        void Follow(int from, int to)
        {
            for (int frame = from; frame < to; frame += 500)
            {
                // Waits for 600 frames though only 500 are heard next, as the voice needs some
                // beyond those it plays; near the end the clip's length is the limit.
                Assert.True(SpinWait.SpinUntil(() => clip.FindReady(frame) >= Math.Min(frame + 600, frames), TimeSpan.FromSeconds(20)),
                    $"{frame} stays packed.");
                float[] heard = Listen(500);
                for (int i = 0; i < heard.Length; i++)
                    Assert.Equal((frame + i) % numbers, heard[i] * 32768f, 2);
            }
        }
    }

    [Fact]
    public void APlaceThatIsStillPackedIsEnteredWithoutACrack()
    {
        var voice = mixer.Take();
        voice.Play(new AudioClip(new Packed(static _ => 16384), 500_000, 1, Mixer.Rate), mixer.Main, 300_000.0);
        float[] heard = [];
        foreach (double place in new[] { 300_000.0, 30_000.0 })
        {
            voice.Seek(place);
            // Goes on until the level is nearly back at 0.5 and the voice is close behind the new
            // place. All samples are kept, so that the way into silence and out of it is measured
            // too.
            while (heard.Length == 0 || heard[^1] < 0.49f || voice.Frame < place || voice.Frame > place + 5000.0)
                heard = [.. heard, .. Listen(256)];
        }

        Assert.InRange(heard.Zip(heard.Skip(1), static (one, next) => MathF.Abs(next - one)).Max(), 0f, 0.005f);
    }

    [Fact]
    public void ManyLoudSoundsStayBelowFullLevel()
    {
        // Twenty voices at 0.5 would add up to 10 without a limit.
        for (int i = 0; i < 20; i++)
            Start(Steady(4800));
        Assert.InRange(Listen(4800).Max(), 0.9f, 0.99f);
    }

    [Theory]
    [InlineData(24000, 1f, 2f)]
    [InlineData(48000, 2f, 0.5f)]
    [InlineData(44100, 1f, 48000f / 44100f)]
    public void RateAndPitchSetTheSpeed(int rate, float pitch, float stretch)
    {
        short[] wave = Enumerable.Range(0, 4800).Select(static i => (short)(16000 * Math.Sin(i * 0.05))).ToArray();
        var voice = Start(new AudioClip(wave, 1, rate), start => start.SetPitch(pitch));
        float[] heard = Listen(2000);

        // Output frame i lies at i / stretch in the clip: at 24000 Hz, frame 100 is heard as frame
        // 50 of the sine.
        for (int i = 4; i < heard.Length; i++)
            Assert.Equal(16000 / 32768.0 * Math.Sin(i / stretch * 0.05), heard[i], 0.001);
        Listen((int)(4800 * stretch) - 2000 + 1);
        Listen(1);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void AReleasedVoiceServesAgainAsNew()
    {
        var voice = Start(Steady(4800), static start => start.SetVolume(0.25f));
        voice.Release();
        Listen(1000);
        var again = mixer.Take();

        Assert.Same(voice, again);
        again.Play(Steady(4800), mixer.Main);
        Assert.Equal(0.5f, Listen(100)[50], 3);
    }

    private static AudioClip Numbers(int count) =>
        new(Enumerable.Range(0, count).Select(static i => (short)i).ToArray(), 1, Mixer.Rate);

    private static AudioClip Steady(int count) => new(Enumerable.Repeat((short)16384, count).ToArray(), 1, Mixer.Rate);

    private Voice Start(AudioClip clip, Action<Voice>? prepare = null)
    {
        var voice = mixer.Take();
        // Runs before Play, so that loop, pitch or volume hold from the first frame.
        prepare?.Invoke(voice);
        voice.Play(clip, mixer.Main);
        return voice;
    }

    /// <summary>The left channel of the next frames.</summary>
    private float[] Listen(int frames)
    {
        // Left and right alternate, so the left channel has the even places.
        float[] both = new float[2 * frames];
        mixer.Mix(both);
        return both.Where(static (_, i) => i % 2 == 0).ToArray();
    }

    private sealed class Packed(Func<int, short> make) : IPackedSamples
    {
        internal int Unpacked { get; private set; }

        public void Unpack(int first, Span<short> into)
        {
            // Counts repeated frames again, which is how needless unpacking shows.
            Unpacked += into.Length;
            for (int i = 0; i < into.Length; i++)
                into[i] = make(first + i);
        }
    }
}
