using System;
using System.IO;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Pixels in memory: red, green, blue and alpha as bytes, colours multiplied by their alpha, rows from the bottom up.
/// </summary>
public sealed class Picture
{
    // What every graphics device takes; a damaged size must not ask for endless memory.
    private const int LongestSide = 8192;

    public Picture(int width, int height, byte[]? pixels = null)
    {
        int length = checked(width * height * 4);
        if (pixels is not null && pixels.Length != length)
            throw new ArgumentException($"A picture of {width} x {height} has {length} bytes, not {pixels.Length}.", nameof(pixels));
        Width = width;
        Height = height;
        Pixels = pixels ?? new byte[length];
    }

    public int Width { get; }

    public int Height { get; }

    public byte[] Pixels { get; }

    public Color32 this[int x, int y]
    {
        get
        {
            var pixel = Pixels.AsSpan((y * Width + x) * 4, 4);
            return new Color32(pixel[0], pixel[1], pixel[2], pixel[3]);
        }
    }

    /// <summary>Reads a PNG, JPEG or WebP file. May run on any thread.</summary>
    public static Picture Decode(ReadOnlySpan<byte> file)
    {
        using var codec = OpenCodec(file);
        var picture = new Picture(codec.Info.Width, codec.Info.Height);
        if (Load(codec, picture.Pixels) is var result and not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
            throw new InvalidDataException($"The picture cannot be read: {result}.");
        return picture;
    }

    /// <summary>Reads a PNG, JPEG or WebP file into pixels that only the driver wants. May run on any thread.</summary>
    internal static LoosePixels DecodeLoose(ReadOnlySpan<byte> file)
    {
        using var codec = OpenCodec(file);
        var pixels = new LoosePixels(checked(codec.Info.Width * codec.Info.Height * 4));
        var result = Load(codec, pixels.Bytes);
        if (result is SKCodecResult.Success or SKCodecResult.IncompleteInput)
            return pixels;
        pixels.Dispose();
        throw new InvalidDataException($"The picture cannot be read: {result}.");
    }

    /// <summary>Reads only how large the picture in a file is.</summary>
    public static (int Width, int Height) ReadSize(ReadOnlySpan<byte> file)
    {
        using var codec = OpenCodec(file);
        return (codec.Info.Width, codec.Info.Height);
    }

    public byte[] EncodePng()
    {
        var turned = new Picture(Width, Height, (byte[])Pixels.Clone());
        TurnOver(turned.Pixels, Width * 4);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul), turned.Pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Reads a file of the same size over these pixels. Here it must be whole.</summary>
    internal void Load(ReadOnlySpan<byte> file)
    {
        using var codec = OpenCodec(file);
        if (codec.Info.Width != Width || codec.Info.Height != Height)
            throw new InvalidDataException($"It is {codec.Info.Width} x {codec.Info.Height} pixels large in place of {Width} x {Height}.");
        if (Load(codec, Pixels) is var result and not SKCodecResult.Success)
            throw new InvalidDataException($"The picture cannot be read: {result}.");
    }

    private static unsafe SKCodecResult Load(SKCodec codec, Span<byte> into)
    {
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        SKCodecResult result;
        fixed (byte* pixels = into)
            result = codec.GetPixels(info, (nint)pixels);
        TurnOver(into, info.RowBytes);
        return result;
    }

    private static SKCodec OpenCodec(ReadOnlySpan<byte> file)
    {
        using var copy = SKData.CreateCopy(file);
        var codec = SKCodec.Create(copy) ?? throw new InvalidDataException("This is no picture of a known kind.");
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        if (width <= LongestSide && height <= LongestSide)
            return codec;
        codec.Dispose();
        throw new InvalidDataException($"A picture of {width} x {height} is too large.");
    }

    /// <summary>Files have their first row at the top.</summary>
    private static void TurnOver(Span<byte> pixels, int stride)
    {
        Span<byte> kept = stride <= 16384 ? stackalloc byte[stride] : new byte[stride];
        for (int low = 0, high = pixels.Length / stride - 1; low < high; low++, high--)
        {
            var lower = pixels.Slice(low * stride, stride);
            var upper = pixels.Slice(high * stride, stride);
            lower.CopyTo(kept);
            upper.CopyTo(lower);
            kept.CopyTo(upper);
        }
    }
}
