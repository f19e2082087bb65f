/*
 * Measures loudness in three steps: filter, cut into blocks, and average those that are loud
 * enough. Measure sends each channel through a Shelf and then a HighPass filter and adds the
 * squares of both channels sample by sample. Overlapping blocks of these sums pass two gates, a
 * fixed one and one relative to what passed the first. Filters remember earlier samples, so a
 * channel needs fresh ones and must be fed in order.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Paperlight.Packer;

/// <summary>
/// How loud a recording seems to an ear, as broadcasters measure it (ITU-R BS.1770): pauses and quiet passages do not count.
/// </summary>
internal static class Loudness
{
    private const double Silence = -70.0;
    private const double Quiet = -10.0;

    /// <summary>In LUFS.</summary>
    internal static double Measure(float[] left, float[] right, int rate)
    {
        // Sized by the left channel, so the right one must not be longer.
        double[] squares = new double[left.Length];
        foreach (float[] channel in new[] { left, right })
        {
            // The head lifts high tones, and the ear cares little for the lowest.
            var head = Filter.Shelf(1681.974, 3.999843, 0.7071752, rate);
            var ear = Filter.HighPass(38.13547, 0.5003270, rate);
            for (int i = 0; i < channel.Length; i++)
            {
                double heard = ear.Next(head.Next(channel[i]));
                squares[i] += heard * heard;
            }
        }

        // A block lasts 0.4 seconds, 19200 samples at a rate of 48000, and the next starts a
        // quarter of that later. A shorter recording is one block; an empty one has none and ends
        // as negative infinity.
        int block = Math.Min(rate * 2 / 5, squares.Length);
        var powers = new List<double>();
        for (int start = 0; block > 0 && start + block <= squares.Length; start += Math.Max(1, block / 4))
            powers.Add(squares.AsSpan(start, block).ToArray().Sum() / block);
        double[] heardBlocks = [.. powers.Where(static power => ToLevel(power) > Silence)];
        if (heardBlocks.Length == 0)
            return double.NegativeInfinity;
        // Powers are averaged, not levels. If the mean lies at -20, blocks at or below -30 drop
        // out; for finite powers the loudest block always stays, as it is not below the mean.
        double floor = ToLevel(heardBlocks.Average()) + Quiet;
        return ToLevel(heardBlocks.Where(power => ToLevel(power) > floor).Average());
    }

    /// <summary>
    /// A power of zero gives negative infinity, which fails the gate for silence.
    /// </summary>
    private static double ToLevel(double power) => -0.691 + 10.0 * Math.Log10(power);

    private sealed class Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private double first;
        private double second;

        internal static Filter Shelf(double frequency, double gain, double quality, int rate)
        {
            double k = Math.Tan(Math.PI * frequency / rate);
            double high = Math.Pow(10.0, gain / 20.0);
            double band = Math.Pow(high, 0.4996667741545416);
            double scale = 1.0 + k / quality + k * k;
            return new Filter(
                (high + band * k / quality + k * k) / scale, 2.0 * (k * k - high) / scale, (high - band * k / quality + k * k) / scale,
                2.0 * (k * k - 1.0) / scale, (1.0 - k / quality + k * k) / scale);
        }

        internal static Filter HighPass(double frequency, double quality, int rate)
        {
            double k = Math.Tan(Math.PI * frequency / rate);
            double scale = 1.0 + k / quality + k * k;
            // The first three factors add up to zero, so a constant offset in the recording dies
            // away.
            return new Filter(1.0, -2.0, 1.0, 2.0 * (k * k - 1.0) / scale, (1.0 - k / quality + k * k) / scale);
        }

        internal double Next(double sample)
        {
            double result = b0 * sample + first;
            // The order counts: first must take the old value of second before the next line
            // replaces it.
            first = b1 * sample - a1 * result + second;
            second = b2 * sample - a2 * result;
            return result;
        }
    }
}
