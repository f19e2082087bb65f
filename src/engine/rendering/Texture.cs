using System.Numerics;

namespace Engine;

public enum TextureFilter
{
    Linear,
    Point,
}

public enum TextureWrap
{
    Clamp,
    Repeat,
    Mirror,
}

/// <summary>A picture that shaders read. Its rows start at the bottom.</summary>
public partial class Texture : EngineObject
{
    protected Texture(int width, int height)
    {
        Width = width;
        Height = height;
    }

    public int Width { get; private protected set; }

    public int Height { get; private protected set; }

    public Vector2 Size => new(Width, Height);
}
