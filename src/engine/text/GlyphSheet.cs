using System;

namespace Engine;

/// <summary>The texture that a font's glyphs are drawn into. It grows when it is full, which moves all texture coordinates.</summary>
internal sealed class GlyphSheet
{
    private const int FirstSize = 512;
    private const int LargestSize = 4096;

    private readonly ShelfPacker packer = new(FirstSize, FirstSize);
    private byte[] pixels = new byte[FirstSize * FirstSize];
    internal bool IsStale { get; private set; } = true;

    internal int Width => packer.Width;

    internal int Height => packer.Height;

    /// <summary>Copies coverage, rows from the top, to where there is room. False when the sheet is full.</summary>
    internal bool TryAdd(ReadOnlySpan<byte> coverage, int width, int height, out int x, out int y)
    {
        if (!packer.TryPlace(width, height, out x, out y))
            return false;
        // Textures start at the bottom.
        for (int row = 0; row < height; row++)
            coverage.Slice((height - 1 - row) * width, width).CopyTo(pixels.AsSpan((y + row) * Width + x));
        IsStale = true;
        return true;
    }

    /// <summary>Doubles the shorter side and keeps what is there. False when the sheet has its full size.</summary>
    internal bool TryGrow()
    {
        int width = Width, height = Height;
        if (width >= LargestSize && height >= LargestSize)
            return false;
        if (height <= width)
            packer.Grow(width, height * 2);
        else
            packer.Grow(width * 2, height);
        var larger = new byte[Width * Height];
        for (int row = 0; row < height; row++)
            pixels.AsSpan(row * width, width).CopyTo(larger.AsSpan(row * Width));
        pixels = larger;
        IsStale = true;
        return true;
    }

    internal void Clear()
    {
        packer.Clear();
        Array.Clear(pixels);
        IsStale = true;
    }
}
