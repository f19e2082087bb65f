using System;

namespace Paperlight.Packer;

/// <summary>What some numbers are at one time.</summary>
internal sealed record ClipKey(float Time, float[] Values, Ease Ease)
{
    /// <summary>How much of the way is done after a share of the time.</summary>
    internal static float Travel(Ease ease, float share) => ease switch
    {
        Ease.Jump => share < 1f ? 0f : 1f,
        Ease.In => share * share * share,
        Ease.Out => 1f - MathF.Pow(1f - share, 3f),
        Ease.Over => 1f + 2.7f * MathF.Pow(share - 1f, 3f) + 1.7f * MathF.Pow(share - 1f, 2f),
        Ease.Spring => 1f - MathF.Exp(-5.5f * share) * MathF.Cos(share * 2.5f * MathF.Tau) * (1f - share),
        _ => share,
    };
}
