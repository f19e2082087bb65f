using System;

namespace Engine;

/// <summary>
/// The texture that a font's glyphs are drawn into. A full one is replaced by a larger one, which moves all texture coordinates.
/// </summary>
internal sealed class GlyphSheet
{
    private const int FirstSize = 512;
    private const int LargestSize = 4096;

    private readonly ShelfPacker packer = new(FirstSize, FirstSize);
    private byte[] flipped = [];

    internal Texture Texture { get; private set; } = MakeTexture(FirstSize, FirstSize);

    internal int Width => packer.Width;

    internal int Height => packer.Height;

    /// <summary>Copies coverage, rows from the top, to where there is room. False when the sheet is full.</summary>
    internal bool TryAdd(ReadOnlySpan<byte> coverage, int width, int height, out int x, out int y)
    {
        if (!packer.TryPlace(width, height, out x, out y))
            return false;
        if (flipped.Length < coverage.Length)
            flipped = new byte[coverage.Length * 2];
        for (int row = 0; row < height; row++)
            coverage.Slice((height - 1 - row) * width, width).CopyTo(flipped.AsSpan(row * width));
        Texture.SetPixels(x, y, width, height, flipped.AsSpan(0, coverage.Length));
        return true;
    }

    /// <summary>Doubles the shorter side and keeps what is there. False when the sheet has its full size.</summary>
    internal bool TryGrow()
    {
        if (Width >= LargestSize && Height >= LargestSize)
            return false;
        var smaller = Texture;
        if (Height <= Width)
            packer.Grow(Width, Height * 2);
        else
            packer.Grow(Width * 2, Height);
        Texture = MakeTexture(Width, Height);
        if (!smaller.KeptPixels.IsEmpty)
            Texture.SetPixels(0, 0, smaller.Width, smaller.Height, smaller.KeptPixels);
        EngineObject.Destroy(smaller);
        return true;
    }

    internal void Clear()
    {
        packer.Clear();
        Texture.SetPixels(new byte[Width * Height]);
    }

    internal void Release() => EngineObject.DestroyNow(Texture);

    private static Texture MakeTexture(int width, int height) =>
        new(width, height, TextureFormat.Alpha8) { Name = "Glyphs", KeepsPixels = true };
}
