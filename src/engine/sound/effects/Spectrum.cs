using System;
using System.Numerics;
using System.Threading;

namespace Engine;

/// <summary>Changes nothing, but can tell how loud each tone was just now.</summary>
public sealed class Spectrum : SoundEffect
{
    private const int Kept = 8192;

    private readonly float[] left = new float[Kept];
    private readonly float[] right = new float[Kept];
    private readonly Complex[] values = new Complex[Kept];
    private readonly float[] leftTones = new float[Kept / 2];
    private readonly float[] rightTones = new float[Kept / 2];
    private int at;
    private long heard;
    private long readAt;
    private int readSize;

    /// <summary>
    /// How many samples are looked at, a power of two up to 8192: more tell low tones apart, fewer are quicker. 0 suits who asks.
    /// </summary>
    public int BlockSize { get; set; }

    /// <summary>How often a second the answer changes; 0 is whenever it is asked for.</summary>
    public float UpdateRate { get; set; }

    public override void Process(Span<float> left, Span<float> right)
    {
        for (int i = 0; i < left.Length; i++)
        {
            int place = (at + i) & (Kept - 1);
            this.left[place] = left[i];
            this.right[place] = right[i];
        }

        Volatile.Write(ref at, (at + left.Length) & (Kept - 1));
        Volatile.Write(ref heard, heard + left.Length);
    }

    /// <summary>Fills each span with as many bands, from the lowest to the highest tones. A power of two up to 4096 suits best.</summary>
    public void Read(Span<float> left, Span<float> right)
    {
        int wanted = BlockSize > 0 ? BlockSize : 2 * Math.Max(left.Length, right.Length);
        int size = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Clamp(wanted, 2, Kept));
        long now = Volatile.Read(ref heard);
        if (size != readSize || UpdateRate <= 0f || now - readAt >= Mixer.Rate / UpdateRate)
        {
            (readSize, readAt) = (size, now);
            Analyse(this.left, leftTones);
            Analyse(this.right, rightTones);
        }

        Copy(leftTones, left);
        Copy(rightTones, right);
    }

    private void Copy(float[] tones, Span<float> bands)
    {
        int count = Math.Min(bands.Length, readSize / 2);
        tones.AsSpan(0, count).CopyTo(bands);
        bands[count..].Clear();
    }

    private void Analyse(float[] samples, float[] tones)
    {
        int start = Volatile.Read(ref at) - readSize;
        int shift = 32 - BitOperations.Log2((uint)readSize);
        for (int i = 0; i < readSize; i++)
        {
            double window = 0.5 - 0.5 * Math.Cos(2.0 * Math.PI * i / readSize);
            values[Reverse((uint)i) >> shift] = samples[(start + i) & (Kept - 1)] * window;
        }

        Transform(values.AsSpan(0, readSize));
        for (int i = 0; i < readSize / 2; i++)
            tones[i] = (float)(4.0 * values[i].Magnitude / readSize);
    }

    /// <summary>From waves to tones, in place. The values come in the order of their reversed bits.</summary>
    private static void Transform(Span<Complex> values)
    {
        for (int half = 1; half < values.Length; half *= 2)
        {
            for (int k = 0; k < half; k++)
            {
                var turn = Complex.FromPolarCoordinates(1.0, -Math.PI * k / half);
                for (int i = k; i < values.Length; i += 2 * half)
                {
                    var turned = turn * values[i + half];
                    (values[i], values[i + half]) = (values[i] + turned, values[i] - turned);
                }
            }
        }
    }

    private static uint Reverse(uint bits)
    {
        bits = (bits >> 1 & 0x55555555) | (bits & 0x55555555) << 1;
        bits = (bits >> 2 & 0x33333333) | (bits & 0x33333333) << 2;
        bits = (bits >> 4 & 0x0f0f0f0f) | (bits & 0x0f0f0f0f) << 4;
        return System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(bits);
    }
}
