/*
 * Synthesizes a tune into one mono clip. Play walks through the words of each voice, PitchOf turns
 * a note into a frequency, and Pluck adds its decaying partials to a buffer that all voices share.
 * Only at the end is the sum limited, faded out and turned into 16-bit samples.
 */
using System;
using System.Globalization;
using Engine;

namespace Paperlight.Packer;

/// <summary>Plays a short tune on small tuned combs of steel.</summary>
internal static class MusicBox
{
    private const int Rate = 32000;
    private const float Loudness = 5200;

    // Where each letter lies in an octave that begins at C.
    private const string Letters = "C D EF G A B";

    /// <param name="refuse">Is told of notes that there are not.</param>
    internal static AudioClip Play(MovieTune tune, float seconds, Action<string> refuse)
    {
        float[] sum = new float[(int)(seconds * Rate)];
        foreach (string voice in tune.Voices)
        {
            // Each voice starts again at the beginning, so voices sound together.
            float beat = 0;
            foreach (string word in voice.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                string[] parts = word.Split(':');
                float length = 1;
                // A rest passes this test but has no pitch, so it only moves the beat on. A length
                // that cannot be read leaves 0 here.
                if ((parts.Length > 1 && !float.TryParse(parts[1], CultureInfo.InvariantCulture, out length))
                    || (parts[0] != "-" && PitchOf(parts[0]) is null))
                    refuse($"\"{word}\" is no note");
                else if (PitchOf(parts[0]) is { } pitch)
                    Pluck(sum, (int)(beat * 60 / tune.Tempo * Rate), pitch);
                beat += length;
            }
        }

        short[] samples = new short[sum.Length];
        // Tanh keeps the sum within 1, so samples stay within 10400 however many notes overlap.
        // The last 0.8 seconds fade to silence.
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)(MathF.Tanh(sum[i] * .5f) * 2 * Loudness * MathF.Min(1, (sum.Length - i) / (.8f * Rate)));
        return new AudioClip(samples, 1, Rate);
    }

    private static float? PitchOf(string note)
    {
        bool isSharp = note.Length == 3 && note[1] == '#';
        // The index in Letters is the number of semitones above C; the spaces stand for the sharps
        // and are refused as letters.
        int letter = note.Length == (isSharp ? 3 : 2) && note[0] != ' ' ? Letters.IndexOf(note[0]) : -1;
        // A4 has index 9 and gives 440; C5 gives 440 times 2 to the power of -9/12 + 1, about 523.
        return letter >= 0 && char.IsAsciiDigit(note[^1])
            ? 440 * MathF.Pow(2, (letter + (isSharp ? 1 : 0) - 9) / 12f + (note[^1] - '4')) : null;
    }

    /// <summary>High partials die away first, as they do on steel.</summary>
    private static void Pluck(float[] sum, int start, float pitch)
    {
        foreach (var (partial, strength, fade) in (ReadOnlySpan<(float, float, float)>)[(1f, 1f, 2.2f), (2f, .28f, 4f), (4.02f, .22f, 9f),
            (7.1f, .08f, 20f)])
        {
            // Stops after 2.5 seconds, when even the slowest partial is below half a percent, or
            // where the buffer ends.
            for (int i = start; i < sum.Length && i < start + 2.5f * Rate; i++)
            {
                float time = (i - start) / (float)Rate;
                // The rise over the first 2.5 milliseconds avoids a click.
                sum[i] += strength * MathF.Min(1, time * 400) * MathF.Exp(-fade * time) * MathF.Sin(MathF.Tau * pitch * partial * time);
            }
        }
    }
}
