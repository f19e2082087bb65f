using System;

namespace Paperlight.Packer;

/// <summary>A table of the sine, several times as fast as the function: a tune has hundreds of millions of them.</summary>
internal static class Sine
{
    private const int Steps = 8192;

    private static readonly float[] table = Make();

    /// <summary>By full turns, from 0 up.</summary>
    internal static double At(double turns)
    {
        double place = (turns - Math.Floor(turns)) * Steps;
        int step = (int)place;
        return table[step] + (table[step + 1] - table[step]) * (place - step);
    }

    private static float[] Make()
    {
        float[] values = new float[Steps + 2];
        for (int i = 0; i < values.Length; i++)
            values[i] = (float)Math.Sin(Math.Tau * i / Steps);
        return values;
    }
}
