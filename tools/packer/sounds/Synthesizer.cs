using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;

namespace Paperlight.Packer;

/// <summary>
/// Plays a score as players would: not quite in time, and not every note as loud. The same score always gives the same samples.
/// </summary>
internal static class Synthesizer
{
    private const int Rate = Mixer.Rate;

    /// <summary>By then what came before is no longer heard, so that a loop can lead back here.</summary>
    private const double Tail = 4.0;
    private const float Peak = 0.7f;

    /// <summary>By how many seconds a note may come late, and by how many each tone of a chord comes after the one below it.</summary>
    private const double Lateness = 0.008;
    private const double Spread = 0.014;

    /// <summary>Seconds that are played on one processor.</summary>
    private const int Stretch = 5 * Rate;

    /// <summary>The samples, and which of them repeat.</summary>
    internal static (AudioClip Clip, int LoopStart, int LoopEnd) Play(Score score)
    {
        var parts = score.Parts.Select(part => (Part: part, Written: part.Read(score.Phrases))).ToArray();
        double seconds = parts.Max(static part => part.Written.End) * 60.0 / score.Tempo;
        int length = (int)(seconds * Rate);
        int lead = score.Loop ? Math.Min((int)(Tail * Rate), length) : 0;
        int frames = score.Loop ? length + lead : length + (int)(0.1 * Rate) + (int)(score.Room * 2.0 * Rate);
        var played = new List<Played>();
        foreach (var (part, written) in parts)
        {
            for (int i = 0; i < written.Notes.Count; i++)
            {
                var note = Perform(score, part, written.Notes[i], (uint)i);
                played.Add(note);
                if (score.Loop && note.Start < lead)
                    played.Add(note with { Start = note.Start + length });
            }
        }

        float[] left = new float[frames];
        float[] right = new float[frames];
        Parallel.For(0, (frames + Stretch - 1) / Stretch, stretch =>
        {
            foreach (var note in played)
                note.Add(left, right, stretch * Stretch, Math.Min((stretch + 1) * Stretch, frames));
        });
        new Reverb { Wet = score.Room, Time = 1.8f, Damping = 0.5f }.Process(left, right);
        return (ToClip(left, right, score.Loop ? 1 : (int)(0.05 * Rate)), lead, frames);
    }

    private static Played Perform(Score score, ScorePart part, Note note, uint number)
    {
        double beat = 60.0 / score.Tempo;
        double late = score.Loop ? Lateness * (1.0 + Noise.Of(number)) / 2.0 + Spread * note.Place : 0.0;
        double accent = !score.Loop ? 1.0 : (note.Beat % score.Bar == 0.0 ? 1.0 : 0.9) + 0.05 * Noise.Of(number + 1000);
        double strength = note.Strength * accent;
        double frequency = 440.0 * Math.Pow(2.0, (note.Tone + part.Shift - 69) / 12.0);
        // Low tones carry further than high ones.
        double level = part.Volume * strength * 0.25 * Math.Pow(440.0 / frequency, 0.2);
        var timbre = Timbre.Of(part.Instrument);
        if (part.Breath > 0.0)
            timbre = timbre with { Breath = part.Breath };
        return new Played(
            timbre, timbre.For(frequency, strength, note.Vowel, part.Throat), frequency, (int)((note.Beat * beat + late) * Rate),
            note.Length * beat,
            (float)(level * Math.Sqrt((1.0 - part.Pan) / 2.0)), (float)(level * Math.Sqrt((1.0 + part.Pan) / 2.0)));
    }

    private static AudioClip ToClip(float[] left, float[] right, int fade)
    {
        float scale = Peak / MathF.Max(MathF.Max(left.Max(MathF.Abs), right.Max(MathF.Abs)), 1e-6f);
        short[] samples = new short[2 * left.Length];
        for (int i = 0; i < left.Length; i++)
        {
            float level = scale * short.MaxValue * MathF.Min(1f, (float)(left.Length - i) / fade);
            (samples[2 * i], samples[2 * i + 1]) = ((short)(left[i] * level), (short)(right[i] * level));
        }

        return new AudioClip(samples, 2, Rate);
    }

    /// <summary>A note as it is played, from the frame <paramref name="Start"/> on.</summary>
    private readonly record struct Played(
        Timbre Timbre, Partial[] Partials, double Frequency, int Start, double Seconds, float ToLeft, float ToRight)
    {
        /// <summary>Adds what of it falls into a stretch of frames.</summary>
        internal void Add(float[] left, float[] right, int from, int to)
        {
            int end = Math.Min(Start + (int)((Seconds + Timbre.Release * 5.0) * Rate), to);
            for (int i = Math.Max(Start, from); i < end; i++)
            {
                double time = (double)(i - Start) / Rate;
                double envelope = Timbre.Envelope(time, Seconds);
                double sample = Timbre.Wave(Partials, Frequency, time);
                left[i] += (float)(sample * envelope) * ToLeft;
                if (Timbre.Width > 0.0)
                    sample = Timbre.Wave(Partials, Frequency, time + Timbre.Width);
                right[i] += (float)(sample * envelope) * ToRight;
            }
        }
    }
}
