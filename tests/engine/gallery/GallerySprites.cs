/*
 * Each shape is a method that gives Draw a size, a border and a callback that paints on the
 * canvas. Draw makes a square picture of it, sends it through PNG and the engine's own decoder,
 * and wraps the result in a texture and a sprite. Fill and Line supply the white paints. No sprite
 * is kept here, so a caller that wants to share one has to hold on to it.
 */
using System;
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests.Gallery;

/// <summary>The plain shapes that the gallery's controls are made of, white so that they take any colour.</summary>
internal static class GallerySprites
{
    /// <summary>
    /// The border of 10 is wider than the corner radius of 8, so the round corners lie wholly
    /// inside the border and the 12 pixels between are plain.
    /// </summary>
    internal static Sprite Box() => Draw(32, 10f, canvas => canvas.DrawRoundRect(0f, 0f, 32f, 32f, 8f, 8f, Fill()));

    /// <summary>An outline for boxes.</summary>
    internal static Sprite Frame() => Draw(32, 10f, canvas => canvas.DrawRoundRect(1f, 1f, 30f, 30f, 7f, 7f, Line(2f)));

    /// <summary>For tracks of this breadth.</summary>
    internal static Sprite Pill() => Draw(12, 6f, canvas => canvas.DrawCircle(6f, 6f, 6f, Fill()));

    /// <summary>
    /// A radius of 23 around the middle at 24 leaves one pixel on each side for the softened edge.
    /// </summary>
    internal static Sprite Disc() => Draw(48, 0f, canvas => canvas.DrawCircle(24f, 24f, 23f, Fill()));

    internal static Sprite Shadow() => Draw(64, 28f, canvas =>
    {
        // The square stands 16 pixels in from each edge, which gives the blur room to fade out.
        // The border of 28 leaves a middle of 64 - 2 * 28 = 8 pixels.
        using var paint = Fill();
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7f);
        canvas.DrawRoundRect(16f, 16f, 32f, 32f, 8f, 8f, paint);
    });

    internal static Sprite Check() => Draw(32, 0f, canvas =>
    {
        using var path = new SKPathBuilder();
        path.MoveTo(7f, 17f);
        path.LineTo(13.5f, 23f);
        path.LineTo(25f, 10f);
        canvas.DrawPath(path.Detach(), Line(4f));
    });

    internal static Sprite Arrow() => Draw(32, 0f, canvas =>
    {
        using var path = new SKPathBuilder();
        path.MoveTo(8f, 12f);
        path.LineTo(16f, 20f);
        path.LineTo(24f, 12f);
        canvas.DrawPath(path.Detach(), Line(3.5f));
    });

    /// <summary>A paper landscape, in colours of its own.</summary>
    internal static Sprite Scenery() => Draw(256, 0f, canvas =>
    {
        using var paint = Fill();
        // One paint serves the whole picture, so the colour set last holds for whatever is drawn
        // next.
        void Paint(uint color) => paint.Color = new SKColor(color);
        Paint(0xff22304a);
        canvas.DrawRect(0f, 0f, 256f, 256f, paint);
        Paint(0xffe9b44c);
        canvas.DrawCircle(176f, 84f, 34f, paint);
        (uint Color, float X, float Y, float Radius)[] hills =
        [
            (0xff6a4c93, 60f, 300f, 160f), (0xff6a4c93, 220f, 330f, 170f), (0xff2a9d8f, 150f, 360f, 180f), (0xffe8604c, 20f, 380f, 170f),
        ];
        // Later hills cover earlier ones, so their order matters. Their centres lie below the
        // bottom edge at 256 and only the tops show: the first reaches up to 300 - 160 = 140.
        foreach (var hill in hills)
        {
            Paint(hill.Color);
            canvas.DrawCircle(hill.X, hill.Y, hill.Radius, paint);
        }

        Paint(0xffebedf2);
        // The remainders scatter the stars without chance, so the picture is the same in each run.
        // Star 4 stands at 268 % 250 + 4 = 22 and 164 % 120 + 8 = 52. No centre is lower than 127,
        // above the highest hilltop at 140.
        for (int i = 0; i < 14; i++)
            canvas.DrawCircle(i * 67 % 250 + 4f, i * 41 % 120 + 8f, 2.2f, paint);
    });

    private static SKPaint Fill() => new() { Color = SKColors.White, IsAntialias = true };

    private static SKPaint Line(float width) => new()
    {
        Color = SKColors.White,
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };

    private static Sprite Draw(int size, float border, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        // The canvas is closed before the bitmap is encoded, so that the drawing is finished by
        // then.
        using (var canvas = new SKCanvas(bitmap))
        {
            // What the callback leaves unpainted stays transparent.
            canvas.Clear();
            draw(canvas);
        }

        var file = bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        // The sprite covers the whole picture and has the same border on its four sides; 0 means
        // none.
        return new Sprite(new Texture(Picture.Decode(file)), new Rect(0f, 0f, size, size), new Vector4(border));
    }
}
