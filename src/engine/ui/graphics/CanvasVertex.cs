using System.Numerics;

namespace Engine;

/// <summary>A corner of what a graphic draws, in the graphic's own space.</summary>
public record struct CanvasVertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector4 Tangent;
    public Color32 Color;
    public Vector2 Uv0;
    public Vector2 Uv1;
    public Vector2 Uv2;
    public Vector2 Uv3;

    public CanvasVertex(Vector3 position, Color32 color, Vector2 uv0 = default)
        : this()
    {
        Position = position;
        Color = color;
        Uv0 = uv0;
        Normal = -Vector3.UnitZ;
        Tangent = new Vector4(1f, 0f, 0f, -1f);
    }

    /// <summary>White at the origin.</summary>
    public static CanvasVertex Default => new(Vector3.Zero, Color32.White);
}
