using System;
using System.Linq;
using Engine;

namespace Paperlight.Packer;

public enum Instrument
{
    /// <summary>Small and bright, and soon gone.</summary>
    MusicBox,

    /// <summary>A plucked string.</summary>
    Harp,

    /// <summary>A warm background that swells.</summary>
    Pad,

    /// <summary>A round low string.</summary>
    Bass,

    /// <summary>Breath and a clear tone, for melodies.</summary>
    Flute,

    /// <summary>Paper that is touched.</summary>
    Tap,

    /// <summary>A sheet that slides or turns. Higher tones are thinner paper.</summary>
    Paper,

    /// <summary>A small block that is struck.</summary>
    Wood,

    /// <summary>A syllable without words.</summary>
    Voice,
}

/// <summary>Plays a score. The same score always gives the same samples, on every pass of a loop.</summary>
internal static class Synthesizer
{
    private const int Rate = Mixer.Rate;

    /// <summary>By then what came before is no longer heard, so that a loop can lead back here.</summary>
    private const double Tail = 4.0;
    private const float Peak = 0.7f;

    /// <summary>The samples, and which of them repeat.</summary>
    internal static (AudioClip Clip, int LoopStart, int LoopEnd) Play(Score score)
    {
        var parts = score.Parts.Select(part => (Part: part, Written: part.Read(score.Phrases))).ToArray();
        double seconds = parts.Max(static part => part.Written.End) * 60.0 / score.Tempo;
        int length = (int)(seconds * Rate);
        int lead = score.Loop ? Math.Min((int)(Tail * Rate), length) : 0;
        int frames = score.Loop ? length + lead : length + (int)(0.1 * Rate) + (int)(score.Room * 2.0 * Rate);
        float[] left = new float[frames];
        float[] right = new float[frames];
        foreach (var (part, written) in parts)
        {
            foreach (var note in written.Notes)
            {
                int start = (int)(note.Beat * 60.0 / score.Tempo * Rate);
                Add(left, right, part, note, start, note.Length * 60.0 / score.Tempo);
                if (score.Loop && start < lead)
                    Add(left, right, part, note, start + length, note.Length * 60.0 / score.Tempo);
            }
        }

        new Reverb { Wet = score.Room, Time = 1.8f, Damping = 0.5f }.Process(left, right);
        float scale = Peak / MathF.Max(left.Concat(right).Max(MathF.Abs), 1e-6f);
        short[] samples = new short[2 * frames];
        int fade = score.Loop ? 1 : (int)(0.05 * Rate);
        for (int i = 0; i < frames; i++)
        {
            float level = scale * short.MaxValue * MathF.Min(1f, (float)(frames - i) / fade);
            (samples[2 * i], samples[2 * i + 1]) = ((short)(left[i] * level), (short)(right[i] * level));
        }

        return (new AudioClip(samples, 2, Rate), lead, frames);
    }

    private static void Add(float[] left, float[] right, ScorePart part, Note note, int start, double seconds)
    {
        var sound = Timbre.Of(part.Instrument);
        double frequency = 440.0 * Math.Pow(2.0, (note.Tone - 69) / 12.0);
        int end = Math.Min(start + (int)((seconds + sound.Release * 5.0) * Rate), left.Length);
        // Low tones carry further than high ones.
        float level = part.Volume * 0.25f * (float)Math.Pow(440.0 / frequency, 0.2);
        float toLeft = level * MathF.Sqrt((1f - part.Pan) / 2f);
        float toRight = level * MathF.Sqrt((1f + part.Pan) / 2f);
        for (int i = start; i < end; i++)
        {
            double time = (double)(i - start) / Rate;
            float sample = (float)(sound.Wave(frequency, time) * sound.Envelope(time, seconds));
            left[i] += sample * toLeft;
            right[i] += sample * toRight;
        }
    }
}
