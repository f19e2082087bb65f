using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>A run of SVG shapes that lie in one sheet of paper, or a place for a puppet between two sheets.</summary>
public sealed record SvgSheet(float Lift, SKPicture? Shapes, FigurePlace? Figure);

/// <summary>Where a puppet stands in a picture, and how. What is left out comes from the table row that uses the picture.</summary>
public sealed record FigurePlace(
    SKMatrix Matrix, SKRect Place, float Lift, string? Puppet, string? Pose, string? Costume, string? Face, string? Crop, string? Only,
    bool Mirrored, int Line);
