using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Text.Json;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// Lets authors hear with their eyes: plays scores into WAV files, measures how loud scores and recordings are, and draws what they hold.
/// A recording may also be what the game's window library writes when it plays to a file.
/// </summary>
internal static class Hearing
{
    private const string RawEnding = ".raw";

    internal static void Listen(string output, IEnumerable<string> sources)
    {
        Directory.CreateDirectory(output);
        foreach (string source in sources)
        {
            string name = Path.GetFileName(source);
            string place = Path.Combine(output, name[..name.IndexOf('.')]);
            byte[] file = File.ReadAllBytes(source);
            AudioClip clip = source.EndsWith(SoundImporter.ScoreEnding, StringComparison.Ordinal)
                ? Play(file, place + ".wav") : Open(source, file);
            float[] left = Channel(clip, 0);
            float[] right = Channel(clip, clip.Channels - 1);
            using (SKBitmap picture = Spectrogram.Draw(left, right, clip.Rate))
                Program.Save(picture, place + ".png");
            float peak = MathF.Max(left.Max(MathF.Abs), right.Max(MathF.Abs));
            Console.WriteLine(
                $"{name,-44} {clip.Length,7:0.0} s  {Loudness.Measure(left, right, clip.Rate),6:0.0} LUFS  peak {20f * MathF.Log10(peak),6:0.0} dB");
        }
    }

    /// <summary>At the volume at which the game plays it.</summary>
    private static AudioClip Play(byte[] file, string place)
    {
        Score score = SoundImporter.ReadScore(file);
        var (clip, start, _) = Synthesizer.Play(score);
        // A piece that repeats begins with what rings on from its end.
        int first = score.Loop ? start * clip.Channels : 0;
        AudioClip played = new([.. clip.Samples.Skip(first).Select(sample => (short)(sample * score.Volume))], clip.Channels, clip.Rate);
        File.WriteAllBytes(place, SoundFile.Write(played));
        return played;
    }

    private static AudioClip Open(string source, byte[] file)
    {
        if (!source.EndsWith(RawEnding, StringComparison.Ordinal))
            return SoundFile.Read(file);
        short[] samples = [.. MemoryMarshal.Cast<byte, float>(file).ToArray()
            .Select(static sample => (short)(Math.Clamp(sample, -1f, 1f) * short.MaxValue))];
        return new AudioClip(samples, 2, Mixer.Rate);
    }

    private static float[] Channel(AudioClip clip, int channel)
    {
        float[] samples = new float[clip.Frames];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = clip.Samples[clip.Channels * i + channel] / 32768f;
        return samples;
    }
}
