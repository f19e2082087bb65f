using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Engine;

/// <summary>The outlines of a font file. Lengths are shares of the font size unless they are called pixels.</summary>
internal sealed class FontFace : IDisposable
{
    // Full width characters stand on a grid of their own; only proportional ones are moved together.
    private const int LastKernedCharacter = 0x2000;

    /// <summary>From this length on a file has far more glyphs than any player sees.</summary>
    private const int LargeFile = 1 << 20;

    private static readonly Feature[] kerning =
        [new(new Tag('k', 'e', 'r', 'n')), new(new Tag('l', 'i', 'g', 'a'), 0), new(new Tag('c', 'l', 'i', 'g'), 0)];

    // Both libraries read the file here, outside of what the garbage collector moves.
    private readonly SKData file;
    private readonly SKTypeface typeface;
    private readonly SKFont pen;
    private readonly Blob blob;
    private readonly Face face;
    private readonly HarfBuzzSharp.Font shaper;
    private readonly HarfBuzzSharp.Buffer pair = new();
    private readonly Dictionary<long, float> kernings = new();
    private readonly SKPaint paint = new() { Color = SKColors.White, IsAntialias = true };
    private bool isDisposed;
    private SKBitmap sheet = new(new SKImageInfo(64, 64, SKColorType.Alpha8));

    internal FontFace(byte[] data, int index)
    {
        file = Store(data);
        typeface = SKTypeface.FromData(file, index);
        if (typeface is not { UnitsPerEm: > 0 })
        {
            typeface?.Dispose();
            file.Dispose();
            throw new InvalidDataException("This is no font file.");
        }

        pen = new SKFont(typeface) { Subpixel = true, Edging = SKFontEdging.Antialias, BaselineSnap = true };

        blob = new Blob(file.Data, data.Length, MemoryMode.ReadOnly);
        face = new Face(blob, index);
        shaper = new HarfBuzzSharp.Font(face);
        shaper.SetFunctionsOpenType();
        shaper.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);

        pen.Size = typeface.UnitsPerEm;
        var metrics = pen.Metrics;
        Ascent = -metrics.Ascent / typeface.UnitsPerEm;
        Descent = metrics.Descent / typeface.UnitsPerEm;
        LineGap = metrics.Leading / typeface.UnitsPerEm;
    }

    internal string Name => typeface.FamilyName;

    internal float Ascent { get; }

    internal float Descent { get; }

    internal float LineGap { get; }

    /// <summary>From here on the face has no glyphs: texts may still ask for some.</summary>
    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        sheet.Dispose();
        paint.Dispose();
        pair.Dispose();
        shaper.Dispose();
        face.Dispose();
        blob.Dispose();
        pen.Dispose();
        typeface.Dispose();
        file.Dispose();
    }

    /// <summary>0 when the face lacks the character.</summary>
    internal ushort FindGlyph(int character) => isDisposed ? (ushort)0 : pen.GetGlyph(character);

    internal float GetAdvance(ushort glyph) => isDisposed ? 0f : (float)shaper.GetHorizontalGlyphAdvance(glyph) / typeface.UnitsPerEm;

    /// <summary>How much closer, when negative, the second character stands to the first.</summary>
    internal float GetKerning(int first, int second)
    {
        if (isDisposed || first >= LastKernedCharacter || second >= LastKernedCharacter)
            return 0f;
        long key = (long)first << 32 | (uint)second;
        if (!kernings.TryGetValue(key, out float kerned))
            kernings[key] = kerned = MeasureKerning(first, second);
        return kerned;
    }

    /// <summary>
    /// Draws a glyph whose pen stands <paramref name="shift"/> pixels right of a whole one. The bytes are rows of coverage
    /// from the top, valid until the next call; the rectangle's edges are pixels from the whole one, y down.
    /// </summary>
    internal ReadOnlySpan<byte> Draw(ushort glyph, float pixels, FontStyle style, float shift, out SKRectI bounds)
    {
        bounds = SKRectI.Empty;
        if (isDisposed)
            return [];
        pen.Size = pixels;
        pen.Embolden = (style & FontStyle.Bold) != 0;
        pen.SkewX = (style & FontStyle.Italic) != 0 ? -0.2f : 0f;
        pen.Hinting = style == FontStyle.Normal ? SKFontHinting.Slight : SKFontHinting.None;

        Span<SKRect> outline = stackalloc SKRect[1];
        pen.GetGlyphWidths([glyph], [], outline, paint);
        outline[0].Offset(shift, 0f);
        bounds = SKRectI.Ceiling(outline[0], true);
        if (bounds.Width <= 0 || bounds.Height <= 0)
            return [];
        // The edges are softened, which may reach one pixel further.
        bounds.Inflate(1, 1);

        if (sheet.Width < bounds.Width || sheet.Height < bounds.Height)
        {
            sheet.Dispose();
            sheet = new SKBitmap(new SKImageInfo(Math.Max(64, bounds.Width), Math.Max(64, bounds.Height), SKColorType.Alpha8));
        }

        sheet.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(sheet))
        using (var text = SKTextBlob.Create(MemoryMarshal.AsBytes<ushort>([glyph]), SKTextEncoding.GlyphId, pen))
            canvas.DrawText(text, shift - bounds.Left, -bounds.Top, paint);
        return Trim(ref bounds);
    }

    /// <summary>Cuts empty rows and columns off and writes the rest out without gaps.</summary>
    private ReadOnlySpan<byte> Trim(scoped ref SKRectI bounds)
    {
        var pixels = sheet.GetPixelSpan();
        int stride = sheet.RowBytes;
        int left = bounds.Width, right = -1, top = bounds.Height, bottom = -1;
        for (int y = 0; y < bounds.Height; y++)
        {
            var row = pixels.Slice(y * stride, bounds.Width);
            int first = row.IndexOfAnyExcept((byte)0);
            if (first < 0)
                continue;
            left = Math.Min(left, first);
            right = Math.Max(right, row.LastIndexOfAnyExcept((byte)0));
            top = Math.Min(top, y);
            bottom = y;
        }

        if (bottom < 0)
        {
            bounds = SKRectI.Empty;
            return [];
        }

        int width = right - left + 1;
        var cut = new byte[width * (bottom - top + 1)];
        for (int y = top; y <= bottom; y++)
            pixels.Slice(y * stride + left, width).CopyTo(cut.AsSpan((y - top) * width));
        bounds = new SKRectI(bounds.Left + left, bounds.Top + top, bounds.Left + right + 1, bounds.Top + bottom + 1);
        return cut;
    }

    private static SKData Store(byte[] data) =>
        data.Length >= LargeFile && DiskBytes.TryStore(data) is { } stored
            ? SKData.Create(stored.Start, data.Length, (_, _) => stored.Dispose())
            : SKData.CreateCopy(data);

    private float MeasureKerning(int first, int second)
    {
        pair.ClearContents();
        pair.AddUtf32([first, second]);
        pair.Direction = Direction.LeftToRight;
        pair.GuessSegmentProperties();
        shaper.Shape(pair, kerning);
        var places = pair.GetGlyphPositionSpan();
        if (places.Length != 2)
            return 0f;
        return (float)(places[0].XAdvance - shaper.GetHorizontalGlyphAdvance(FindGlyph(first))) / typeface.UnitsPerEm;
    }
}
