/*
 * Packs generated tones into a Material, unpacks them through OpusPackets and compares the
 * samples, since the packing is lossy and only nearness can be asked for.
 */
using System;
using System.Linq;
using System.Threading;
using Engine;
using Xunit;

namespace DWAL.Tests;

public sealed class MaterialTests
{
    private const int Seconds = 3;

    [Fact]
    public void APackedRecordingIsSmallAndSoundsTheSameAtTheSamePlace()
    {
        short[] tones = Tones(Seconds * Mixer.Rate);
        var material = Material.Pack(new AudioClip(tones, 1, Mixer.Rate));
        short[] heard = Unpack(material);

        Assert.InRange(material.Data.Length, 1, tones.Length / 4);
        // The root of the mean squared difference: 300 is small beside peaks of nearly 12000,
        // while a shift in time would exceed it.
        double error = Math.Sqrt(tones.Zip(heard, static (a, b) => (double)(a - b) * (a - b)).Average());
        Assert.InRange(error, 0, 300);
    }

    [Fact]
    public void ALoopHasNoSeam()
    {
        // A second of a tone that fits into it: what comes after the end is what comes after the start.
        short[] heard = Unpack(Material.Pack(new AudioClip(Tones(Seconds * Mixer.Rate), 1, Mixer.Rate), Mixer.Rate, 2 * Mixer.Rate));
        // The largest step between neighbours inside the loop; the jump from its last sample back
        // to its first may be no larger.
        int usual = Enumerable.Range(Mixer.Rate, Mixer.Rate - 1).Max(i => Math.Abs(heard[i + 1] - heard[i]));
        Assert.InRange(Math.Abs(heard[Mixer.Rate] - heard[2 * Mixer.Rate - 1]), 0, usual);
    }

    /// <summary>
    /// Two sines of 6000 add up to 12000 at most, which fits a short.
    /// </summary>
    private static short[] Tones(int count) =>
        Enumerable.Range(0, count)
            .Select(static i => (short)(6000 * (Math.Sin(i * Math.Tau * 440 / 48000) + Math.Sin(i * Math.Tau * 661 / 48000)))).ToArray();

    private static short[] Unpack(Material material)
    {
        short[] samples = new short[material.Frames * material.Channels];
        new OpusPackets(material).Unpack(0, samples);
        return samples;
    }
}
