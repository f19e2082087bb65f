using Silk.NET.OpenGL;

namespace Engine;

/// <summary>A texture that cameras and command buffers draw to. It keeps the size it is given.</summary>
public sealed class RenderTexture : Texture
{
    private RenderTexture? ownDepth;

    /// <param name="depthBits">0 for none; anything else gives 24 bits of depth and 8 of stencil.</param>
    public RenderTexture(int width, int height, int depthBits = 0, TextureFormat format = TextureFormat.Rgba8)
        : base(width, height, format)
    {
        DepthBits = format == TextureFormat.Depth ? 24 : depthBits;
        if (depthBits > 0 && format != TextureFormat.Depth)
            ownDepth = new RenderTexture(width, height, 24, TextureFormat.Depth);
    }

    public int DepthBits { get; }

    public bool IsCreated { get; private set; }

    /// <summary>What a camera's colours can be drawn to.</summary>
    public RenderBuffer ColorBuffer => Format == TextureFormat.Depth ? default : new RenderBuffer(this);

    /// <summary>What a camera's depth can be drawn to; none when there is no depth.</summary>
    public RenderBuffer DepthBuffer => Format == TextureFormat.Depth ? new RenderBuffer(this) : new RenderBuffer(ownDepth);

    /// <summary>Whoever draws to it tells nobody.</summary>
    internal override int Edition => DrawList.Picture;

    public static bool Supports(TextureFormat format) => format != TextureFormat.Alpha8;

    /// <summary>Makes it on the device now instead of at its first use. False when there is no room or no such format.</summary>
    public bool Create()
    {
        if (IsGone || Width <= 0 || Height <= 0 || !Supports(Format))
            return false;
        if (Gpu.IsOpen)
        {
            ToDriver();
            IsCreated = Gpu.Gl.GetError() != GLEnum.OutOfMemory;
        }
        else
        {
            IsCreated = true;
        }

        return IsCreated;
    }

    /// <summary>Gives the device's memory back until the next use.</summary>
    public void Discard()
    {
        IsCreated = false;
        base.OnReleased();
        if (ownDepth != null)
            ownDepth.Discard();
    }

    protected override void OnReleased()
    {
        Discard();
        DestroyNow(ownDepth);
        ownDepth = null;
    }

    private protected override GpuObject Store()
    {
        IsCreated = true;
        return Allocate(null);
    }
}

/// <summary>The colours or the depth of a render texture, as something to draw to.</summary>
public readonly record struct RenderBuffer(RenderTexture? Texture)
{
    public bool Exists => Texture != null;
}
