using System;

namespace Paperlight.Packer;

/// <summary>How an instrument sounds: its partial tones, how each fades, and how a note begins and ends.</summary>
/// <param name="Partials">Multiple of the tone, loudness, and how fast it fades a second.</param>
/// <param name="Attack">Seconds until it is there.</param>
/// <param name="Release">Seconds in which it goes after its length.</param>
/// <param name="Vibrato">By which share the tone sways.</param>
/// <param name="Rustle">How loud the noise around the tone is.</param>
internal sealed record Timbre(
    (double Ratio, double Level, double Decay)[] Partials, double Attack, double Release, double Vibrato = 0.0, double Rustle = 0.0)
{
    private const double HighestTone = 16000.0;

    private static readonly Timbre musicBox = new([(1, 1, 2.2), (2, 0.25, 3.5), (3.01, 0.18, 6), (5.4, 0.08, 12)], 0.002, 0.5);
    private static readonly Timbre harp = new([(1, 1, 2.5), (2, 0.5, 4), (3, 0.25, 6), (4, 0.12, 8), (5, 0.06, 10)], 0.004, 0.25);
    private static readonly Timbre pad = new([(1, 0.7, 0), (1.003, 0.7, 0), (2, 0.2, 0), (2.996, 0.08, 0)], 0.5, 0.35, 0.001);
    private static readonly Timbre bass = new([(1, 1, 1.2), (2, 0.35, 3), (3, 0.1, 5)], 0.01, 0.08);
    private static readonly Timbre flute = new([(1, 1, 0), (2, 0.22, 0), (3, 0.1, 0), (4, 0.03, 0)], 0.06, 0.08, 0.003);
    private static readonly Timbre tap = new([(1, 1, 45), (1.6, 0.5, 60), (2.7, 0.3, 90)], 0.001, 0.03);
    private static readonly Timbre paper = new([], 0.04, 0.03, Rustle: 1.0);
    private static readonly Timbre wood = new([(1, 1, 32), (2.76, 0.45, 50), (5.4, 0.15, 90)], 0.001, 0.04);
    private static readonly Timbre voice = new([(1, 0.7, 0), (2, 0.8, 0), (3, 0.6, 0), (4, 0.25, 0), (5, 0.15, 0), (7, 0.08, 0)], 0.03, 0.04, 0.006);

    internal static Timbre Of(Instrument instrument) => instrument switch
    {
        Instrument.MusicBox => musicBox,
        Instrument.Harp => harp,
        Instrument.Pad => pad,
        Instrument.Bass => bass,
        Instrument.Flute => flute,
        Instrument.Tap => tap,
        Instrument.Paper => paper,
        Instrument.Wood => wood,
        _ => voice,
    };

    internal double Wave(double frequency, double time)
    {
        double turns = frequency * (time + Vibrato * (1.0 - Math.Cos(Math.Tau * 5.0 * time)) / (Math.Tau * 5.0));
        double sum = Rustle > 0.0 ? Rustle * Crackle(frequency, time) : 0.0;
        foreach (var (ratio, level, decay) in Partials)
        {
            if (frequency * ratio < HighestTone)
                sum += level * Math.Sin(Math.Tau * turns * ratio) * (decay > 0.0 ? Math.Exp(-decay * time) : 1.0);
        }

        return sum;
    }

    internal double Envelope(double time, double length)
    {
        double rise = Math.Min(time / Attack, 1.0);
        return rise * rise * (3.0 - 2.0 * rise) * (time > length ? Math.Exp((length - time) / Release) : 1.0);
    }

    /// <summary>Noise whose middle is the tone, and whose loudness flickers as paper does.</summary>
    private static double Crackle(double frequency, double time)
    {
        double at = 2.0 * frequency * time;
        return (Noise(at) - Noise(at + 1.0)) * (0.4 + 0.6 * Math.Abs(Noise(40.0 * time + 0.5)));
    }

    /// <summary>From -1 to 1, and always the same at the same place.</summary>
    private static double Noise(double at)
    {
        double whole = Math.Floor(at);
        return double.Lerp(Grain((uint)whole), Grain((uint)whole + 1), at - whole);

        static double Grain(uint number)
        {
            number = (number ^ 0x5bd1e995u) * 0x9e3779b1u;
            number = (number ^ (number >> 15)) * 0x85ebca6bu;
            return (number ^ (number >> 13)) / (double)uint.MaxValue * 2.0 - 1.0;
        }
    }
}
