using System.Numerics;

namespace Engine;

/// <summary>A vertex as the driver gets it.</summary>
internal struct DrawVertex
{
    public Vector3 Place;
    public uint Color;
    public Vector2 Uv;
    public Vector2 Uv1;
}
