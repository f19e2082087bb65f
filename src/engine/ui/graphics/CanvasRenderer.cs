using System.Numerics;

namespace Engine;

/// <summary>What a canvas draws for one graphic.</summary>
public sealed class CanvasRenderer
{
    private readonly Graphic graphic;
    private Color tint = Color.White;
    private Material? material;
    private Texture? texture;
    private Texture? alphaTexture;

    internal CanvasRenderer(Graphic graphic)
    {
        this.graphic = graphic;
    }

    /// <summary>Multiplied into the colours of the mesh, which stays as it is.</summary>
    public Color Tint
    {
        get => tint;
        set => tint = value;
    }

    public float Alpha
    {
        get => tint.A;
        set => Tint = tint with { A = value };
    }

    public Material? Material
    {
        get => material;
        set => material = value;
    }

    public Texture? Texture
    {
        get => texture;
        set => texture = value;
    }

    /// <summary>A second texture that gives only alpha, for shaders that take one.</summary>
    public Texture? AlphaTexture
    {
        get => alphaTexture;
        set => alphaTexture = value;
    }

    /// <summary>In the space of the outermost canvas.</summary>
    public Rect? ClipRect { get; private set; }

    /// <summary>Lies wholly outside of its clip rectangle and is not drawn.</summary>
    public bool IsCulled { get; private set; }

    internal void SetClip(Rect? rect) => ClipRect = rect;

    internal void SetMesh(MeshBuilder mesh)
    {
    }
}
