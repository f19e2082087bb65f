using Silk.NET.OpenGL;

namespace Engine;

/// <summary>How a pass meets what is already drawn.</summary>
internal record struct DrawState
{
    internal static readonly DrawState Canvas = new()
    {
        Blends = true,
        SourceFactor = BlendingFactor.One,
        TargetFactor = BlendingFactor.OneMinusSrcAlpha,
        SourceAlphaFactor = BlendingFactor.One,
        TargetAlphaFactor = BlendingFactor.OneMinusSrcAlpha,
        TestsDepth = true,
        WritesColor = true,
    };

    public bool Blends;
    public BlendingFactor SourceFactor;
    public BlendingFactor TargetFactor;
    public BlendingFactor SourceAlphaFactor;
    public BlendingFactor TargetAlphaFactor;
    public bool TestsDepth;
    public bool WritesDepth;
    public bool WritesColor;

    /// <summary>Nothing is cut off at the camera's near and far planes.</summary>
    public bool IgnoresPlanes;

    /// <summary>0 for none, else <see cref="TriangleFace"/>.</summary>
    public TriangleFace Culls;
    public StencilState Stencil;
}

/// <summary>Draws only where the stencil's masked bits equal the reference, and may write them, with or without colours.</summary>
internal record struct StencilState(byte Reference, byte ReadMask, byte WriteMask, bool HidesColor)
{
    public readonly bool IsUsed => ReadMask != 0 || WriteMask != 0;
}
