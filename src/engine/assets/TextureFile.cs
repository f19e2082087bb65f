using System;
using System.IO;

namespace Engine;

/// <summary>A texture as bundles hold it: how it is sampled, then a PNG, JPEG or WebP file.</summary>
public static class TextureFile
{
    private const int HeaderLength = 3;

    // What every graphics device takes; a damaged size must not ask for endless memory.
    private const int LongestSide = 8192;

    public static byte[] Write(byte[] picture, TextureFilter filter = TextureFilter.Linear, TextureWrap wrap = TextureWrap.Clamp, bool mipMaps = false) =>
        [(byte)filter, (byte)wrap, (byte)(mipMaps ? 1 : 0), .. picture];

    internal static Texture Read(byte[] bytes)
    {
        if (bytes.Length <= HeaderLength)
            throw new InvalidDataException("The picture is missing.");
        var texture = new Texture(bytes.AsMemory(HeaderLength)) { Filter = (TextureFilter)bytes[0], Wrap = (TextureWrap)bytes[1], MipMaps = bytes[2] != 0 };
        if (texture.Width > LongestSide || texture.Height > LongestSide)
            throw new InvalidDataException($"A picture of {texture.Width} x {texture.Height} is too large.");

        // Without a window nobody looks at it, and hundreds of pictures would fill the memory.
        if (Gpu.IsOpen)
            texture.Decode();
        return texture;
    }
}
