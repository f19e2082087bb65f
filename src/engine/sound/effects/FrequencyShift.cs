using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Moves every tone by the same number of hertz. A little of it lets a sound beat or drift; more takes its tones apart, like a bell or a
/// broken radio.
/// </summary>
public sealed class FrequencyShift : SoundEffect
{
    // Two chains of all-passes. What they give is a quarter turn apart at every tone from 20 Hz up; together they tell where in its wave
    // each tone is.
    private static readonly float[] late = [0.6923878f, 0.93606543f, 0.98822952f, 0.99874885f];
    private static readonly float[] early = [0.40219212f, 0.85617109f, 0.97229095f, 0.99528848f];

    private readonly Stage[] stages = new Stage[late.Length];
    private Vector4 last;
    private float turn;
    private Glide shift = new();

    public FrequencyShift()
    {
        for (int i = 0; i < stages.Length; i++)
            stages[i] = new Stage(new Vector4(late[i] * late[i], early[i] * early[i], late[i] * late[i], early[i] * early[i]));
    }

    /// <summary>In hertz, up or down.</summary>
    public float Shift { get; set; }

    public override void Process(Span<float> left, Span<float> right)
    {
        shift.Follow(Math.Clamp(Shift, -Mixer.Rate / 4f, Mixer.Rate / 4f));
        for (int i = 0; i < left.Length; i++)
        {
            // Both chains of both channels go side by side.
            var now = new Vector4(left[i], left[i], right[i], right[i]) + new Vector4(Samples.Whisper);
            foreach (ref var stage in stages.AsSpan())
                now = stage.Pass(now);

            turn += shift.Next() / Mixer.Rate;
            turn -= MathF.Floor(turn);
            (float sin, float cos) = MathF.SinCos(2f * MathF.PI * turn);
            left[i] = now.Y * cos - last.X * sin;
            right[i] = now.W * cos - last.Z * sin;
            last = now;
        }
    }

    /// <summary>Lets all tones through as loud as they are, each a little later.</summary>
    private struct Stage(Vector4 weight)
    {
        private Vector4 in1;
        private Vector4 in2;
        private Vector4 out1;
        private Vector4 out2;

        internal Vector4 Pass(Vector4 given)
        {
            var result = weight * (given + out2) - in2;
            (in2, in1) = (in1, given);
            (out2, out1) = (out1, result);
            return result;
        }
    }
}
