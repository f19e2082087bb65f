using System;

namespace Paperlight.Packer;

/// <summary>Chance that is the same every time.</summary>
internal static class Noise
{
    /// <summary>Noise whose middle is a tone, and whose loudness flickers as paper does.</summary>
    internal static double Around(double frequency, double time)
    {
        double at = 2.0 * frequency * time;
        return (At(at) - At(at + 1.0)) * (0.4 + 0.6 * Math.Abs(At(40.0 * time + 0.5)));
    }

    /// <summary>From -1 to 1.</summary>
    internal static double Of(uint number)
    {
        number = (number ^ 0x5bd1e995u) * 0x9e3779b1u;
        number = (number ^ (number >> 15)) * 0x85ebca6bu;
        return (number ^ (number >> 13)) / (double)uint.MaxValue * 2.0 - 1.0;
    }

    private static double At(double place)
    {
        double whole = Math.Floor(place);
        return double.Lerp(Of((uint)whole), Of((uint)whole + 1), place - whole);
    }
}
