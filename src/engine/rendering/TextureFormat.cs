using Silk.NET.OpenGL;

namespace Engine;

public enum TextureFormat
{
    /// <summary>Red, green, blue and alpha, 8 bits each.</summary>
    Rgba8,

    /// <summary>8 bits that read as white of that opacity; what glyphs are kept in.</summary>
    Alpha8,

    /// <summary>Red, green, blue and alpha as half floats.</summary>
    HalfRgba,

    /// <summary>Colours above 1 without alpha, in 32 bits.</summary>
    Hdr,

    /// <summary>8 bits of red.</summary>
    R8,

    /// <summary>Red as a half float.</summary>
    HalfR,

    /// <summary>24 bits of depth and 8 of stencil.</summary>
    Depth,
}

internal static class TextureFormats
{
    internal static (InternalFormat Stored, PixelFormat Given, PixelType Type) ToDriver(this TextureFormat format) => format switch
    {
        TextureFormat.Alpha8 or TextureFormat.R8 => (InternalFormat.R8, PixelFormat.Red, PixelType.UnsignedByte),
        TextureFormat.HalfRgba => (InternalFormat.Rgba16f, PixelFormat.Rgba, PixelType.HalfFloat),
        TextureFormat.Hdr => (InternalFormat.R11fG11fB10f, PixelFormat.Rgb, PixelType.HalfFloat),
        TextureFormat.HalfR => (InternalFormat.R16f, PixelFormat.Red, PixelType.HalfFloat),
        TextureFormat.Depth => (InternalFormat.Depth24Stencil8, PixelFormat.DepthStencil, PixelType.UnsignedInt248),
        _ => (InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte),
    };

    /// <summary>Of the two formats whose pixels can be given by hand.</summary>
    internal static int BytesPerPixel(this TextureFormat format) => format == TextureFormat.Alpha8 ? 1 : 4;
}
