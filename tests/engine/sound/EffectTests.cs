/*
 * Plays computed tones, steady values and clicks through sound effects and measures what comes
 * out. Play puts a clip on a new bus with the given effects, Listen mixes the next frames and
 * keeps the left channel, and LevelAt and Loudness turn samples into levels comparable with the
 * clip's own. Listening moves the mixer forward, so consecutive calls hear consecutive stretches,
 * and the order of Play, Listen and changes of settings matters.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Xunit;

namespace Engine.Tests;

/// <summary>What effects do to plain tones, by measure.</summary>
public class EffectTests
{
    private const float Level = 0.25f;

    /// <summary>
    /// Not readonly, because the test of jumping settings takes a fresh mixer for each case.
    /// </summary>
    private Mixer mixer = new();

    [Theory]
    [InlineData(1f, 440f)]
    [InlineData(2f, 440f)]
    [InlineData(0.5f, 440f)]
    [InlineData(1.26f, 1000f)]
    [InlineData(0.8f, 150f)]
    public void APitchShiftMovesATonesPitchAndKeepsItsLevel(float pitch, float tone)
    {
        Play(Tone(tone), new PitchShift { Pitch = pitch });
        // The first half second is left out, so that the start of the effect is not measured.
        float[] heard = Listen(Mixer.Rate)[(Mixer.Rate / 2)..];

        Assert.InRange(LevelAt(heard, tone * pitch), 0.9f * Level, 1.05f * Level);
        // The level at the new pitch and the loudness of everything are both close to the
        // original, so little else can be in the sound.
        Assert.InRange(Loudness(heard), 0.95f * Level, 1.05f * Level);
    }

    [Theory]
    [InlineData(1000f, 150f)]
    [InlineData(1000f, -300f)]
    [InlineData(60f, 5f)]
    [InlineData(9000f, 2000f)]
    public void AFrequencyShiftMovesATonesByHertzToOneSideOnly(float tone, float shift)
    {
        Play(Tone(tone), new FrequencyShift { Shift = shift });
        // After the first 4800 frames a whole second remains. Tones of whole hertz fit into it
        // with full cycles, so measuring one does not pick up another.
        float[] heard = Listen(Mixer.Rate + 4800)[4800..];

        Assert.Equal(Level, LevelAt(heard, tone + shift), 2);
        // Simply multiplying by a sine would leave half the level on either side; here the wrong
        // side may hold one percent.
        Assert.InRange(LevelAt(heard, tone - shift), 0f, 0.01f * Level);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MusicStepsBackWhileAVoiceIsHeard(bool isVoiceMixedFirst)
    {
        var input = new SidechainInput();
        var compressor = new Compressor { Sidechain = input, Threshold = -20f, Ratio = 4f, Attack = 0.01f, Release = 0.15f };
        var music = new Bus(compressor);
        var voice = new Bus(input);
        // The compressor must hear the voice whether the voice's bus was added before or after the
        // music's.
        foreach (var bus in isVoiceMixedFirst ? new[] { voice, music } : [music, voice])
            mixer.Add(bus);
        mixer.Take().Play(Steady(2 * Mixer.Rate, 0.25f), music);
        Assert.Equal(0.25f, Listen(4800)[^1], 3);

        // Seven times as loud as the threshold; of every four decibels above it, three are taken away.
        mixer.Take().Play(Steady(Mixer.Rate / 2, 0.7f), voice);
        // -20 decibels are 0.1, and 0.7 is seven times that. A ratio of 4 leaves a quarter of the
        // excess, so the gain is 7 to the power of -0.75, about 0.23, and the music falls to about
        // 0.058.
        float ducked = 0.25f * MathF.Pow(7f, -0.75f);
        float[] heard = Listen(Mixer.Rate / 2);
        // Both clips are constant, so taking off the voice's 0.7 leaves the music. Sample 480 is
        // one attack time in: well on the way down, but not yet there.
        Assert.InRange(heard[480] - 0.7f, ducked, 0.125f);
        Assert.Equal(ducked, heard[^1] - 0.7f, 2);

        // The voice lasted exactly the half second heard before, so the release starts with this
        // stretch. It takes 0.15 x 1.95 = 0.29 seconds, just short of the sample checked last.
        heard = Listen(Mixer.Rate / 2);
        Assert.InRange(heard[4800], ducked * 1.2f, 0.2f);
        // 0.15 s times the logarithm of 7, and it is all there again.
        Assert.Equal(0.25f, heard[(int)(0.3f * Mixer.Rate)], 3);
    }

    /// <summary>A click comes back from the nearest wall first, and the tail of the room is another matter.</summary>
    [Theory]
    [InlineData(RoomKind.Chamber, WallKind.Stone, 1f, 0.0043f)]
    [InlineData(RoomKind.Hall, WallKind.Stone, 1f, 0.0191f)]
    [InlineData(RoomKind.Hall, WallKind.Cloth, 0.5f, 0.00955f)]
    public void WallsAnswerAfterTheirDistance(RoomKind room, WallKind wall, float size, float seconds)
    {
        // With the dry sound and the tail silent, only the reflections from the walls are left to
        // hear.
        var reverb = new Reverb
        {
            Dry = 0f, Wet = 1f, TailVolume = 0f, ReflectionVolume = 1f, RoomKind = room, WallKind = wall,
            Size = size
        };
        Play(Make(Mixer.Rate / 2, static at => at == 0 ? Level : 0f), reverb);
        float[] heard = Listen(Mixer.Rate / 2);
        int first = Array.FindIndex(heard, static sample => MathF.Abs(sample) > 0.01f);

        // In the hall 0.0191 seconds are 916 samples, and half the size halves that. If nothing is
        // heard the index is -1, which fails here too.
        Assert.InRange(first, (int)(seconds * Mixer.Rate) - 2, (int)(seconds * Mixer.Rate) + 2);
        Assert.InRange(heard[(Mixer.Rate / 4)..].Max(MathF.Abs), 0f, 1e-5f);
    }

    [Fact]
    public void NoSettingCracksWhenItJumps()
    {
        // The effects are shared by the cases and keep their changes, so a later case starts from
        // the settings left by the earlier ones. Bypassing therefore comes last for each effect;
        // anywhere else it would hide the changes that follow.
        var reverb = new Reverb();
        var flanger = new Flanger();
        var filter = new Filter();
        var compressor = new Compressor();
        var pitch = new PitchShift();
        var shift = new FrequencyShift();
        // The last two changes capture the variable, not its value, and so reach the voice that
        // the loop has just started.
        Voice? voice = null;
        var cases = new (SoundEffect? Effect, Action Change)[]
        {
            (reverb, () => reverb.Wet = 1f), (reverb, () => reverb.Dry = 0f), (reverb, () => reverb.Size = 0.3f),
            (reverb, () => reverb.Time = 0.1f),
            (reverb, () => reverb.PreDelay = 0.1f), (reverb, () => reverb.Diffusion = 0f), (reverb, () => reverb.ReflectionVolume = 1f),
            (reverb, () => reverb.RoomKind = RoomKind.Square), (reverb, () => reverb.Scatter = 1f),
            (reverb, () => reverb.TailTone.Bands[0].Gain = 12f),
            (reverb, () => reverb.WallTone.Bands[4].Kind = FilterKind.Lowpass), (reverb, () => reverb.IsBypassed = true),
            (flanger, () => flanger.Wet = 0f), (flanger, () => flanger.Dry = 0f), (flanger, () => flanger.Delay = 0.008f),
            (flanger, () => flanger.IsBypassed = true),
            (filter, () => filter.Frequency = 100f), (filter, () => filter.Kind = FilterKind.Highpass),
            (filter, () => filter.IsBypassed = true),
            (compressor, () => compressor.PostGain = 0f), (compressor, () => compressor.Threshold = -60f),
            (compressor, () => compressor.Ratio = 20f),
            (pitch, () => pitch.Pitch = 2f), (pitch, () => pitch.Pitch = 0.6f), (pitch, () => pitch.IsBypassed = true),
            (shift, () => shift.Shift = 500f), (shift, () => shift.IsBypassed = true),
            (null, () => voice!.SetLowpass(300f)), (null, () => voice!.SetLowpass(0f)),
        };
        var cracks = new List<string>();
        for (int i = 0; i < cases.Length; i++)
        {
            var (effect, change) = cases[i];
            mixer = new Mixer();
            voice = Play(Tone(200f, 0.05f), effect is null ? [] : [effect]);
            Listen(Mixer.Rate / 2);
            change();
            // The bend is the second difference of three neighbouring samples. It is zero on a
            // straight line and small on a slow sine, but large where the signal jumps.
            float[] heard = Listen(4800);
            // The tone itself bends by 0.00003 from sample to sample, and is as loud as 0.05.
            float bend = heard.Skip(2).Select((sample, at) => MathF.Abs(sample - 2f * heard[at + 1] + heard[at])).Max();
            // The limit is some thirty times the bend of the tone itself.
            if (bend > 0.001f)
                cracks.Add($"case {i}: {bend}");
        }

        Assert.Empty(cracks);
    }

    [Fact]
    public void ASpectrumShowsATonesPlaceAndLevel()
    {
        var spectrum = new Spectrum();
        Play(Tone(3000f), spectrum);
        Listen(Mixer.Rate / 4);
        float[] left = new float[512];
        float[] right = new float[512];
        spectrum.Read(left, right);

        // 512 bands up to 24 kHz.
        Assert.Equal(64, Array.IndexOf(left, left.Max()));
        Assert.Equal(Level, left.Max(), 2);
        Assert.Equal(left, right);
        // Band 80 lies at 3750 Hz, where almost nothing may leak from the tone.
        Assert.InRange(left[80], 0f, 1e-4f);
    }

    /// <summary>
    /// Only the fraction of the turns so far goes into the sine, which keeps its argument below one
    /// full turn.
    /// </summary>
    private static AudioClip Tone(float hertz, float level = Level) =>
        Make(2 * Mixer.Rate, at => level * MathF.Sin(2f * MathF.PI * (hertz * at / Mixer.Rate % 1f)));

    private static AudioClip Steady(int frames, float level) => Make(frames, _ => level);

    /// <summary>
    /// Samples become 16-bit numbers: 0.25 is 8192. A level of 1 would give 32768, one more than a
    /// short holds, so levels must stay below 1.
    /// </summary>
    private static AudioClip Make(int frames, Func<int, float> sampleAt) =>
        new(Enumerable.Range(0, frames).Select(at => (short)MathF.Round(sampleAt(at) * 32768f)).ToArray(), 1, Mixer.Rate);

    /// <summary>How loud one tone is in whole seconds or halves of them.</summary>
    private static float LevelAt(float[] samples, float hertz)
    {
        // Multiplying by both a sine and a cosine makes the phase irrelevant. Over whole cycles a
        // tone of level 0.25 sums to 0.25 x length / 2, which the factor of 2 over the length
        // turns back into 0.25.
        double sin = samples.Select((sample, i) => sample * Math.Sin(2.0 * Math.PI * hertz * i / Mixer.Rate)).Sum();
        double cos = samples.Select((sample, i) => sample * Math.Cos(2.0 * Math.PI * hertz * i / Mixer.Rate)).Sum();
        return (float)(2.0 * Math.Sqrt(sin * sin + cos * cos) / samples.Length);
    }

    /// <summary>
    /// The mean square of a sine is half its squared level, so the factor of 2 makes this equal to
    /// LevelAt for a pure tone.
    /// </summary>
    private static float Loudness(float[] samples) => MathF.Sqrt(2f * samples.Average(static sample => sample * sample));

    private Voice Play(AudioClip clip, params SoundEffect[] effects)
    {
        var bus = new Bus(effects);
        mixer.Add(bus);
        var voice = mixer.Take();
        voice.Play(clip, bus);
        return voice;
    }

    /// <summary>The left channel of the next frames.</summary>
    private float[] Listen(int frames)
    {
        // Left and right samples alternate, so the even places hold the left channel.
        float[] both = new float[2 * frames];
        mixer.Mix(both);
        return both.Where(static (_, i) => i % 2 == 0).ToArray();
    }
}
