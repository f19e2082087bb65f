using System;
using System.Collections.Generic;

namespace Paperlight.Packer;

/// <summary>How an instrument sounds: its partial tones, how each fades, and how a note begins and ends.</summary>
/// <param name="Partials">Those of a loud note.</param>
/// <param name="Attack">Seconds until it is there.</param>
/// <param name="Release">Seconds in which it goes after its length.</param>
internal sealed record Timbre(Partial[] Partials, double Attack, double Release)
{
    private const double HighestTone = 15000.0;

    /// <summary>The middle of the noise that air makes between the lips, in hertz.</summary>
    private const double Air = 2200.0;

    private static readonly Timbre musicBox = new(
        [new(1, 1, 1.8), new(2, 0.3, 2.8), new(3.01, 0.22, 4.5), new(4.2, 0.12, 8), new(5.4, 0.14, 11), new(8.1, 0.05, 22)], 0.002,
        0.5)
    { Softness = 0.2 };
    private static readonly Timbre bell = new(
        [
            new(0.5, 0.5, 0.35), new(1, 0.6, 0.7), new(1.19, 0.45, 0.9), new(1.5, 0.2, 1.4), new(2, 1, 1.2), new(2.51, 0.16, 2.2),
            new(2.66, 0.2, 2.4),
            new(3.01, 0.3, 2.8), new(4.17, 0.2, 4.5), new(5.43, 0.12, 6), new(6.8, 0.08, 9), new(8.2, 0.06, 12), new(10.1, 0.05, 17),
            new(12.3, 0.03, 24),
        ], 0.001, 0.35)
    { Rustle = 0.3, RustleDecay = 70.0, Softness = 0.15 };
    private static readonly Timbre harp = new(
        [
            new(1, 1, 1.8), new(2, 0.6, 2.6), new(3, 0.42, 3.6), new(4, 0.28, 4.8), new(5, 0.2, 6), new(6, 0.13, 7.5), new(7, 0.09, 9),
            new(8, 0.06, 11), new(10, 0.03, 14),
        ], 0.003, 0.3)
    { Softness = 0.25 };
    private static readonly Timbre pad = new(
        [
            new(1, 0.5), new(0.9968, 0.35), new(1.0035, 0.35), new(2, 0.2), new(2.006, 0.2), new(3, 0.12), new(2.991, 0.1), new(4.01, 0.1),
            new(5, 0.06), new(6.01, 0.035), new(8, 0.015),
        ], 0.4, 0.4)
    { Vibrato = 0.0012, Width = 0.013 };
    private static readonly Timbre bass = new(
        [new(1, 1, 1.0), new(2, 0.6, 1.8), new(3, 0.35, 3), new(4, 0.18, 4.5), new(5, 0.1, 6), new(6, 0.05, 8)], 0.008,
        0.1)
    { Softness = 0.25 };
    private static readonly Timbre flute = new(
        [new(1, 1), new(2, 0.38), new(3, 0.2), new(4, 0.07), new(5, 0.04), new(6, 0.02)], 0.05, 0.09)
    {
        Vibrato = 0.0035, Rustle = 0.07,
        Softness = 0.25
    };
    private static readonly Timbre tap = new([new(1, 1, 45), new(1.6, 0.5, 60), new(2.7, 0.3, 90)], 0.001, 0.03);
    private static readonly Timbre paper = new([], 0.04, 0.03) { Rustle = 1.0 };
    private static readonly Timbre wood = new([new(1, 1, 32), new(2.76, 0.45, 50), new(5.4, 0.15, 90)], 0.001, 0.04) { Softness = 0.4 };
    private static readonly Timbre brush = new([], 0.006, 0.03) { Rustle = 1.0, RustleDecay = 22.0 };
    private static readonly Timbre drum = new([new(1, 1, 7), new(1.59, 0.45, 13), new(2.14, 0.25, 18), new(2.65, 0.15, 26)], 0.002, 0.12)
    { Rustle = 0.25, RustleDecay = 60.0, Scoop = -0.12, Softness = 0.5 };
    private static readonly Timbre voice = new([], 0.035, 0.05) { Vibrato = 0.006, Rustle = 0.03, Scoop = 0.05 };

    /// <summary>By which share the tone sways, once it has been held for a while.</summary>
    public double Vibrato { get; init; }

    /// <summary>How loud the noise around the tone is, and how fast it fades a second.</summary>
    public double Rustle { get; init; }

    /// <inheritdoc cref="Rustle"/>
    public double RustleDecay { get; init; }

    /// <summary>How loud the air is that goes with a voice.</summary>
    public double Breath { get; init; }

    /// <summary>By which share a note begins below its tone, or above it when this is negative.</summary>
    public double Scoop { get; init; }

    /// <summary>How much duller soft notes are.</summary>
    public double Softness { get; init; }

    /// <summary>Seconds by which the right ear hears it later.</summary>
    public double Width { get; init; }

    internal static Timbre Of(Instrument instrument) => instrument switch
    {
        Instrument.MusicBox => musicBox,
        Instrument.Bell => bell,
        Instrument.Harp => harp,
        Instrument.Pad => pad,
        Instrument.Bass => bass,
        Instrument.Flute => flute,
        Instrument.Tap => tap,
        Instrument.Paper => paper,
        Instrument.Wood => wood,
        Instrument.Brush => brush,
        Instrument.Drum => drum,
        _ => voice,
    };

    /// <summary>The partial tones that one note has.</summary>
    internal Partial[] For(double frequency, double strength, char vowel, double throat)
    {
        var sounding = new List<Partial>();
        foreach (var partial in vowel == Note.NoVowel ? Partials : Vowel.Of(vowel).Speak(frequency, throat))
        {
            double level = partial.Level * Math.Pow(strength, Softness * (partial.Ratio - 1.0));
            if (frequency * partial.Ratio < HighestTone && level > 1e-3)
                sounding.Add(partial with { Level = level });
        }

        return sounding.ToArray();
    }

    internal double Wave(Partial[] partials, double frequency, double time)
    {
        const double scoopTime = 0.03;
        double held = Math.Min(time / 0.4, 1.0);
        double turns = frequency * (time + Vibrato * held * (1.0 - Math.Cos(Math.Tau * 5.0 * time)) / (Math.Tau * 5.0));
        if (Scoop != 0.0)
            turns -= frequency * Scoop * scoopTime * (1.0 - Math.Exp(-time / scoopTime));
        double sum = Rustle > 0.0 ? Rustle * Noise.Around(frequency, time) * Math.Exp(-RustleDecay * time) : 0.0;
        // The throat lets it through in pulses, so that it belongs to the tone.
        if (Breath > 0.0)
            sum += Breath * Noise.Around(Air, time) * (0.6 + 0.4 * Sine.At(turns));
        foreach (var (ratio, level, decay) in partials)
            sum += level * Sine.At(turns * ratio) * (decay > 0.0 ? Math.Exp(-decay * time) : 1.0);
        return sum;
    }

    internal double Envelope(double time, double length)
    {
        double rise = Math.Min(time / Attack, 1.0);
        return rise * rise * (3.0 - 2.0 * rise) * (time > length ? Math.Exp((length - time) / Release) : 1.0);
    }
}

/// <summary>One of the tones that sound together: its multiple of the note's, its loudness, and how fast it fades a second.</summary>
internal readonly record struct Partial(double Ratio, double Level, double Decay = 0.0);
