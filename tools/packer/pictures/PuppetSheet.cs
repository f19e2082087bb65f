using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>One sheet of paper of a figure, with everything that is printed on it.</summary>
/// <param name="joint">What it is fixed to.</param>
/// <param name="parts">From the lowest to the topmost.</param>
/// <param name="chain">What it swings on; null for a sheet that does not.</param>
/// <param name="cuts">Chains that have taken their areas out of it.</param>
internal sealed class PuppetSheet(string? joint, IReadOnlyList<PuppetPart> parts, Chain? chain = null, IReadOnlyList<Chain>? cuts = null)
{
    // What swings reaches below what it was cut from, so that no gap opens.
    private const float Overlap = 0.35f;
    private const float Seam = 12f;

    // Below others a sheet is so much smaller. Who looks from the side would see its print between their bare edges.
    private const float Inset = 2f;

    internal string? Joint => joint;

    internal Chain? Chain => chain;

    internal IReadOnlyList<PuppetPart> Parts => parts;

    /// <summary>On the puppet.</summary>
    internal SKRect Area { get; private set; }

    /// <summary>In the figure's picture.</summary>
    internal SKRect Cell { get; set; }

    /// <summary>Those that lie on it and move with it.</summary>
    internal HashSet<PuppetSheet> Covers { get; } = [];

    internal void Draw(SKCanvas canvas, string costume)
    {
        DrawWhole(canvas, costume);
        using SKPaint away = new() { BlendMode = SKBlendMode.DstOut };
        using SKPaint inside = new() { BlendMode = SKBlendMode.DstOut, ImageFilter = SKImageFilter.CreateErode(Inset, Inset) };
        canvas.SaveLayer(away);
        foreach (var cover in Covers)
            cover.DrawWhole(canvas, costume);
        canvas.SaveLayer(inside);
        DrawWhole(canvas, costume);
        canvas.Restore();
        canvas.Restore();
    }

    private void DrawWhole(SKCanvas canvas, string costume)
    {
        canvas.Save();
        if (chain?.Area is { } own)
            canvas.ClipRoundRect(RoundAbove(own), antialias: true);
        foreach (var cut in cuts ?? [])
        {
            if (cut.Area is not { } area)
                continue;
            area.Top += area.Height * Overlap;
            if (cut.Points[^1].X > cut.Points[0].X)
                area.Left += Seam;
            else
                area.Right -= Seam;
            canvas.ClipRect(area, SKClipOperation.Difference);
        }

        foreach (var part in parts)
            part.Draw(canvas, costume, 0f);
        canvas.Restore();
    }

    private static SKRoundRect RoundAbove(SKRect area)
    {
        var corner = new SKPoint(area.Width * Overlap, area.Height * Overlap);
        var rounded = new SKRoundRect();
        rounded.SetRectRadii(area, [corner, corner, SKPoint.Empty, SKPoint.Empty]);
        return rounded;
    }

    /// <summary>Finds how far its colours reach; what a drawing says of itself is too much.</summary>
    internal void Measure(string costume, SKSize puppet)
    {
        const int Step = 4;
        const int Beyond = 200;
        using SKBitmap small = new(
            (int)(puppet.Width + 2 * Beyond) / Step, (int)(puppet.Height + 2 * Beyond) / Step, SKColorType.Rgba8888, SKAlphaType.Premul);
        using SKCanvas canvas = new(small);
        canvas.Scale(1f / Step);
        canvas.Translate(Beyond, Beyond);
        Draw(canvas, costume);
        var pixels = small.GetPixelSpan();
        var (left, top, right, bottom) = (small.Width, small.Height, 0, 0);
        for (int i = 3; i < pixels.Length; i += 4)
        {
            if (pixels[i] == 0)
                continue;
            var (y, x) = Math.DivRem(i / 4, small.Width);
            (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
        }

        Area = right == 0
            ? SKRect.Empty : new SKRect(left * Step - Beyond, top * Step - Beyond, right * Step - Beyond, bottom * Step - Beyond);
    }
}
