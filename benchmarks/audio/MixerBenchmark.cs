using System;
using System.Linq;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Paperlight.Benchmarks.Audio;

/// <summary>
/// A tenth of a second of 64 voices, each with its own low-pass and half of them at another speed, through a bus with every effect. It may
/// take 5 ms, a twentieth of one core, and allocates nothing. Beside it, the plain sum of as many buffers.
/// </summary>
[MemoryDiagnoser]
public class MixerBenchmark
{
    private const int Voices = 64;

    private readonly Mixer mixer = new();
    private readonly Mixer rested = new();
    private readonly float[] output = new float[2 * Mixer.Rate / 10];
    private float[][] buffers = [];

    [GlobalSetup]
    public void Setup()
    {
        var random = new Random(1);
        short[] noise = Enumerable.Range(0, 2 * Mixer.Rate).Select(_ => (short)random.Next(-2000, 2000)).ToArray();
        buffers = Enumerable.Range(0, Voices).Select(_ => noise.Take(output.Length).Select(static sample => sample / 32768f).ToArray())
            .ToArray();
        Start(mixer, noise, true);
        Start(rested, noise, false);
        for (int i = 0; i < 600; i++)
            rested.Mix(output);
    }

    [Benchmark(Baseline = true)]
    public void PlainSum()
    {
        Array.Clear(output);
        foreach (float[] buffer in buffers)
        {
            for (int i = 0; i < output.Length; i++)
                output[i] += buffer[i];
        }
    }

    [Benchmark]
    public void Mix() => mixer.Mix(output);

    /// <summary>A minute after the last sound. What fades for ever must not end in numbers so small that they take long.</summary>
    [Benchmark]
    public void MixSilence() => rested.Mix(output);

    private static void Start(Mixer mixer, short[] noise, bool isLoop)
    {
        var bus = new Bus(
            new SidechainInput(), new Filter(), new Compressor(), new Flanger(), new PitchShift { Pitch = 1.2f },
            new FrequencyShift { Shift = 3f }, new Reverb(),
            new Spectrum());
        mixer.Add(bus);
        for (int i = 0; i < Voices; i++)
        {
            var voice = mixer.Take();
            var clip = new AudioClip(noise, 2, i % 2 == 0 ? Mixer.Rate : 44100);
            voice.SetLoop(0, isLoop ? clip.Frames : 0);
            voice.SetLowpass(4000f);
            voice.SetPan(i / 32f - 1f);
            voice.Play(clip, bus);
        }
    }
}
