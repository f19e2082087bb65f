using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Five filters one after the other, from the lowest tones to the highest. As they are made they change nothing.</summary>
public sealed class Equalizer
{
    private readonly Filter[] bands =
    [
        new() { Kind = FilterKind.LowShelf, Frequency = 120f },
        new() { Kind = FilterKind.Peak, Frequency = 400f },
        new() { Kind = FilterKind.Peak, Frequency = 1200f },
        new() { Kind = FilterKind.Peak, Frequency = 3500f },
        new() { Kind = FilterKind.HighShelf, Frequency = 8000f },
    ];

    private readonly bool[] isUsed;

    public Equalizer()
    {
        isUsed = new bool[bands.Length];

        // Each has to know that it was flat, or the first change would crack.
        foreach (var band in bands)
            band.Process(new float[1], new float[1]);
    }

    public IReadOnlyList<Filter> Bands => bands;

    internal void Process(Span<float> left, Span<float> right)
    {
        for (int i = 0; i < bands.Length; i++)
        {
            var band = bands[i];
            isUsed[i] |= band.Gain != 0f || band.Kind is FilterKind.Lowpass or FilterKind.Highpass or FilterKind.Bandpass;
            if (isUsed[i])
                band.Process(left, right);
        }
    }
}
