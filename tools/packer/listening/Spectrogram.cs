/*
 * Draws a recording column by column into one array of pixels, with the spectrum above and a strip
 * for volume below. For a column, Hear weights a window of samples, runs it through Transform and
 * picks the loudest value for each half tone, which Light turns into a colour. DrawVolume fills
 * the same column of the strip from the peak of its samples. DrawTimes comes last, because its
 * marks are painted over the strip. Both channels are expected to be equally long.
 */
using System;
using System.Numerics;
using System.Threading.Tasks;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// A picture of a recording: time runs to the right, pitch rises by the same step for each half tone, and light is loudness. Below it the
/// volume of both ears.
/// </summary>
internal static class Spectrogram
{
    private const int LongestWidth = 3000;
    private const int ColumnsPerSecond = 20;
    private const int HalfToneHeight = 4;
    /// <summary>
    /// Tones are numbered so that 69 is 440 Hz and 12 steps double the pitch. The range starts at
    /// about 32.7 Hz and leaves out Highest itself.
    /// </summary>
    private const int Lowest = 24;
    private const int Highest = 132;
    private const int Window = 8192;
    private const int VolumeHeight = 60;
    private const double Darkest = -90.0;
    private const double Brightest = -25.0;

    /// <summary>The volume that is no longer drawn. All levels are in dB.</summary>
    private const double Quietest = -48.0;

    /// <summary>
    /// From dark to bright. The volume strip and the time marks also pick colours from here by
    /// index, so a new order changes them too.
    /// </summary>
    private static readonly SKColor[] lights =
        [new(0x14, 0x1c, 0x30), new(0x6a, 0x4c, 0x93), new(0xe8, 0x60, 0x4c), new(0xe9, 0xb4, 0x4c), new(0xf7, 0xf4, 0xee)];

    internal static SKBitmap Draw(float[] left, float[] right, int rate)
    {
        // 60 seconds give 1200 columns. Below 10 seconds the picture stays 200 wide, and beyond
        // 150 seconds more time is squeezed into a column.
        int width = Math.Clamp((int)((double)left.Length / rate * ColumnsPerSecond), 200, LongestWidth);
        int height = (Highest - Lowest) * HalfToneHeight;
        SKColor[] pixels = new SKColor[width * (height + VolumeHeight)];
        double step = (double)left.Length / width;
        // Columns can be drawn at the same time because each writes to its own pixels and just
        // reads the samples.
        Parallel.For(0, width, column =>
        {
            int start = (int)(column * step);
            double[] tones = Hear(left, right, start + (int)(step / 2.0), rate);
            // Row 0 is the top and shows the highest tone: (432 - 1 - 0) / 4 is 107, the last of
            // 108.
            for (int row = 0; row < height; row++)
                pixels[row * width + column] = Light((tones[(height - 1 - row) / HalfToneHeight] - Darkest) / (Brightest - Darkest));
            DrawVolume(pixels.AsSpan(height * width), width, column, left, right, start, (int)(start + step));
        });
        DrawTimes(pixels, width, height, (double)left.Length / rate);
        return new SKBitmap(width, height + VolumeHeight) { Pixels = pixels };
    }

    /// <summary>How loud each half tone is around a moment.</summary>
    private static double[] Hear(float[] left, float[] right, int middle, int rate)
    {
        Complex[] waves = new Complex[Window];
        for (int i = 0; i < Window; i++)
        {
            // The window is centred on the moment. Places before the start or after the end stay
            // zero, and the cosine fades both edges so that the cut does not show up as sound.
            int at = middle + i - Window / 2;
            if (at >= 0 && at < left.Length)
                waves[i] = (left[at] + right[at]) / 2.0 * (0.5 - 0.5 * Math.Cos(2.0 * Math.PI * i / Window));
        }

        Transform(waves);
        double[] tones = new double[Highest - Lowest];
        for (int tone = 0; tone < tones.Length; tone++)
        {
            // Low tones lie closer together than the steps of the transform, so the range is at
            // least one step wide. At a rate of 44100, tone 24 spans 5.90 to 6.25, which is
            // widened to 6.90 and reads steps 5 and 6.
            double low = Frequency(tone + Lowest - 0.5) * Window / rate;
            double high = Math.Max(low + 1.0, Frequency(tone + Lowest + 0.5) * Window / rate);
            // Keeps the logarithm finite: silence, and tones above half the rate, come out as -180
            // dB.
            double loudest = 1e-9;
            // The fading halves the sum and a sine splits between two mirrored steps, so a full
            // sine reaches Window / 4. The factor brings that back to 1, or 0 dB.
            for (int i = (int)low; i < high && i < Window / 2; i++)
                loudest = Math.Max(loudest, waves[i].Magnitude * 4.0 / Window);
            tones[tone] = 20.0 * Math.Log10(loudest);
        }

        return tones;
    }

    private static double Frequency(double tone) => 440.0 * Math.Pow(2.0, (tone - 69.0) / 12.0);

    /// <summary>
    /// A Fourier transform that overwrites its input. It splits into even and odd places down to
    /// single values, so the length must be a power of two.
    /// </summary>
    private static void Transform(Span<Complex> waves)
    {
        if (waves.Length == 1)
            return;
        int half = waves.Length / 2;
        Complex[] even = new Complex[half];
        Complex[] odd = new Complex[half];
        for (int i = 0; i < half; i++)
            (even[i], odd[i]) = (waves[2 * i], waves[2 * i + 1]);
        Transform(even);
        Transform(odd);
        for (int i = 0; i < half; i++)
        {
            Complex turned = Complex.FromPolarCoordinates(1.0, -Math.PI * i / half) * odd[i];
            (waves[i], waves[i + half]) = (even[i] + turned, even[i] - turned);
        }
    }

    private static void DrawVolume(Span<SKColor> pixels, int width, int column, float[] left, float[] right, int start, int end)
    {
        float loudest = 0f;
        for (int i = start; i < end && i < left.Length; i++)
            loudest = MathF.Max(loudest, MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])));
        // 0 dB fills the strip and -24 dB half of it, which is 30 of 60 rows. Anything below
        // Quietest turns negative and lights no row; the lower bound of 1e-6 avoids the logarithm
        // of zero.
        double height = 1.0 - 20.0 * Math.Log10(Math.Max(loudest, 1e-6f)) / Quietest;
        for (int row = 0; row < VolumeHeight; row++)
            pixels[row * width + column] = height * VolumeHeight >= VolumeHeight - row ? lights[3] : lights[0];
    }

    /// <summary>A mark every ten seconds, a long one every minute.</summary>
    private static void DrawTimes(SKColor[] pixels, int width, int height, double seconds)
    {
        // 75 seconds give marks at 0 to 70, with long ones at 0 and 60. As a mark lies before the
        // end, its column stays inside the picture.
        for (int mark = 0; mark * 10 < seconds; mark++)
        {
            int column = (int)(mark * 10 / seconds * width);
            for (int row = 0; row < (mark % 6 == 0 ? 24 : 8); row++)
                pixels[(height + row) * width + column] = lights[4];
        }
    }

    private static SKColor Light(double value)
    {
        double place = Math.Clamp(value, 0.0, 1.0) * (lights.Length - 1);
        // With five colours, 0.6 lands at 2.4: the third colour with 0.4 of the fourth. The bound
        // matters at 1.0, where it keeps the next index inside the array and mixes in the last
        // colour fully.
        int first = Math.Min((int)place, lights.Length - 2);
        double part = place - first;
        var (from, to) = (lights[first], lights[first + 1]);
        return new SKColor(Mix(from.Red, to.Red), Mix(from.Green, to.Green), Mix(from.Blue, to.Blue));

        byte Mix(byte one, byte other) => (byte)(one + (other - one) * part);
    }
}
