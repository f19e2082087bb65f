using System;
using System.IO;

namespace Engine;

/// <summary>A texture as bundles hold it: how it is sampled, then a PNG, JPEG or WebP file.</summary>
public static class TextureFile
{
    internal const int HeaderLength = 3;

    public static byte[] Write(
        byte[] picture, TextureFilter filter = TextureFilter.Linear, TextureWrap wrap = TextureWrap.Clamp, bool mipMaps = false) =>
            [(byte)filter, (byte)wrap, (byte)(mipMaps ? 1 : 0), .. picture];

    internal static Texture Read(byte[] bytes)
    {
        if (bytes.Length <= HeaderLength)
            throw new InvalidDataException("The picture is missing.");
        var texture = new Texture(bytes.AsMemory(HeaderLength))
        { Filter = (TextureFilter)bytes[0], Wrap = (TextureWrap)bytes[1], MipMaps = bytes[2] != 0 };
        // Without a window nobody looks at it, and hundreds of pictures would fill the memory.
        if (Gpu.IsOpen)
            texture.Decode();
        return texture;
    }
}
