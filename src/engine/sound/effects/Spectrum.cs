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
    private int at;

    public override void Process(Span<float> left, Span<float> right)
    {
        for (int i = 0; i < left.Length; i++)
        {
            int place = (at + i) & (Kept - 1);
            this.left[place] = left[i];
            this.right[place] = right[i];
        }

        Volatile.Write(ref at, (at + left.Length) & (Kept - 1));
    }

    /// <summary>Fills each span with as many bands, from the lowest to the highest tones. A power of two up to 4096 suits best.</summary>
    public void Read(Span<float> left, Span<float> right)
    {
        Read(this.left, left);
        Read(this.right, right);
    }

    private void Read(float[] samples, Span<float> bands)
    {
        int size = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Clamp(2 * bands.Length, 2, Kept));
        var values = new Complex[size];
        int start = Volatile.Read(ref at) - size;
        for (int i = 0; i < size; i++)
        {
            double window = 0.5 - 0.5 * Math.Cos(2.0 * Math.PI * i / size);
            values[i] = samples[(start + i) & (Kept - 1)] * window;
        }

        Transform(values);
        for (int i = 0; i < bands.Length; i++)
            bands[i] = i < size / 2 ? (float)(4.0 * values[i].Magnitude / size) : 0f;
    }

    private static void Transform(Span<Complex> values)
    {
        if (values.Length == 1)
            return;
        int half = values.Length / 2;
        var even = new Complex[half];
        var odd = new Complex[half];
        for (int i = 0; i < half; i++)
            (even[i], odd[i]) = (values[2 * i], values[2 * i + 1]);
        Transform(even);
        Transform(odd);
        for (int i = 0; i < half; i++)
        {
            var turned = Complex.FromPolarCoordinates(1.0, -Math.PI * i / half) * odd[i];
            (values[i], values[i + half]) = (even[i] + turned, even[i] - turned);
        }
    }
}
