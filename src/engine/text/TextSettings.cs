using System.Numerics;

namespace Engine;

/// <summary>
/// How a <see cref="TextGenerator"/> lays a text out. Sizes are units; what it gives back is in pixels, units times
/// <see cref="ScaleFactor"/>.
/// </summary>
public record struct TextSettings()
{
    public Font? Font { get; set; }

    public float FontSize { get; set; } = 14f;

    public FontStyle Style { get; set; }

    public Color Color { get; set; } = Color.White;

    public TextAnchor Anchor { get; set; }

    public float LineSpacing { get; set; } = 1f;

    /// <summary>Whether the tags size, color, b and i are markup.</summary>
    public bool RichText { get; set; } = true;

    /// <summary>Breaks lines that are longer than the extents are wide.</summary>
    public bool Wrap { get; set; } = true;

    /// <summary>Leaves out the lines that do not fit into the height; the first one always stays.</summary>
    public bool Truncate { get; set; }

    public Vector2 Extents { get; set; }

    /// <summary>The point of the extents that lies at the origin.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>Real pixels for each unit.</summary>
    public float ScaleFactor { get; set; } = 1f;
}
