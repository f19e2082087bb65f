using System;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Lays sheets of paper on one another: each casts a short soft shadow on what lies below it, and none beside it.</summary>
public static class Paper
{
    private const float Drop = 6;
    private const float Blur = 6;

    private static readonly SKColor Shade = new(0x14, 0x1c, 0x30, 0x59);

    /// <param name="lift">How far the sheet stands off the one below: 1 is the common height, 0 casts nothing.</param>
    /// <param name="area">All that is drawn lies in it.</param>
    public static void Lay(SKCanvas canvas, float lift, SKRect area, Action<SKCanvas> draw)
    {
        if (lift > 0)
            Shadow(canvas, lift, area, draw);
        draw(canvas);
    }

    // "Atop" keeps what is already there in its outline, so the outer edge of a cut-out stays clean.
    internal static void Shadow(SKCanvas canvas, float lift, SKRect area, Action<SKCanvas> draw)
    {
        float sigma = Blur * lift / 2;
        using SKImageFilter shadow = SKImageFilter.CreateDropShadowOnly(0, Drop * lift, sigma, sigma, Shade);
        using SKPaint paint = new() { ImageFilter = shadow, BlendMode = SKBlendMode.SrcATop };
        canvas.SaveLayer(area, paint);
        draw(canvas);
        canvas.Restore();
    }
}
