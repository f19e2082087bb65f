using System.Numerics;

namespace Engine;

/// <summary>
/// The picture of one character at one size and style. Its edges are pixels from the pen on the base line, y up;
/// <see cref="Uv"/> holds the texture coordinates of its lower left (x, y) and upper right corner (z, w).
/// </summary>
public readonly record struct Glyph(float XMin, float YMin, float XMax, float YMax, float Advance, Vector4 Uv)
{
    /// <summary>Blanks have no picture.</summary>
    public bool IsEmpty => XMax <= XMin || YMax <= YMin;
}
