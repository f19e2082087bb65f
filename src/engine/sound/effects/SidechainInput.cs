using System;

namespace Engine;

/// <summary>Changes nothing, but lets compressors of other buses hear how loud it is here.</summary>
public sealed class SidechainInput : SoundEffect
{
    private const float TestTone = 1000f;

    private readonly float[] levels = new float[Mixer.BlockLength];
    private float turn;

    public float SendLevel { get; set; } = 1f;

    /// <summary>Adds a steady tone that only those who listen here hear, to set them up by.</summary>
    public float TestToneLevel { get; set; }

    /// <summary>The last block. A bus that is mixed before this one hears it a block late.</summary>
    internal ReadOnlySpan<float> Levels => levels;

    public override void Process(Span<float> left, Span<float> right)
    {
        float send = IsBypassed ? 0f : SendLevel;
        float tone = IsBypassed ? 0f : TestToneLevel;
        for (int i = 0; i < left.Length; i++)
        {
            turn = (turn + TestTone / Mixer.Rate) % 1f;
            levels[i] = send * MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])) + tone * MathF.Abs(MathF.Sin(2f * MathF.PI * turn));
        }
    }
}
