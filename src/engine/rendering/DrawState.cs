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

    /// <summary>Draws only where the depth is exactly what was written before.</summary>
    public bool MatchesDepth;

    /// <summary>Nothing is cut off at the camera's near and far planes.</summary>
    public bool IgnoresPlanes;

    /// <summary>0 for none, else <see cref="TriangleFace"/>.</summary>
    public TriangleFace Culls;
    public StencilState Stencil;

    /// <summary>Hides whatever lies behind it, and is hidden by whatever lies before it.</summary>
    public readonly bool IsSolid => TestsDepth && WritesDepth && WritesColor && !Blends && !Stencil.IsUsed;
}

/// <summary>Draws only where the stencil's masked bits equal the reference, and may write them, with or without colours.</summary>
internal record struct StencilState(byte Reference, byte ReadMask, byte WriteMask, bool HidesColor)
{
    public readonly bool IsUsed => ReadMask != 0 || WriteMask != 0;
}
