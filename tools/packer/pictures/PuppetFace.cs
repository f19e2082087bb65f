using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// The features of a figure, each on a sheet of 4 x 8 cells that are shown by moving the texture: the puppet's faces in their order.
/// The topmost row lies in the middle of the sheet, around which a feature can be stretched.
/// </summary>
internal sealed class PuppetFace
{
    internal const string Mouth = "mouth";
    internal const string LeftEye = "l_eye";
    internal const string RightEye = "r_eye";

    private const int Columns = 4;
    private const int Rows = 8;
    private const float PixelsPerUnit = 0.75f;
    private const int Margin = 4;

    internal static readonly IReadOnlyList<string> Features = [Mouth, LeftEye, RightEye];

    internal static readonly Vector2 CellSize = new(1f / Columns, 1f / Rows);

    /// <summary>The lower left corner of the first cell.</summary>
    internal static readonly Vector2 FirstCell = new(0f, 0.5f - 1f / Rows);

    private readonly Puppet puppet;
    private readonly Figure figure;
    private readonly string costume;
    private readonly Dictionary<string, SKRect> areas;

    internal PuppetFace(Puppet puppet, Figure figure)
    {
        (this.puppet, this.figure) = (puppet, figure);
        costume = puppet.CostumeOf(figure.Costume).Name;
        areas = Features.ToDictionary(static feature => feature, Measure);
    }

    internal SKRect AreaOf(string feature) => areas[feature];

    internal SKBitmap Draw(string feature)
    {
        var area = areas[feature];
        var cell = new SKSizeI((int)MathF.Ceiling(area.Width * PixelsPerUnit), (int)MathF.Ceiling(area.Height * PixelsPerUnit));
        SKBitmap sheet = new(new SKImageInfo(cell.Width * Columns, cell.Height * Rows, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(sheet);
        for (int i = 0; i < puppet.Faces.Count; i++)
        {
            var (column, row) = PlaceOf(feature, i);
            if (row >= Rows / 2)
                break;
            using var shown = Draw(feature, puppet.Faces[i], area, cell);
            using var bare = Draw(null, puppet.Faces[i], area, cell);
            PuppetRenderer.KeepDifference(shown, bare);
            canvas.DrawBitmap(shown, column * cell.Width, (Rows / 2 + row) * cell.Height, SKSamplingOptions.Default);
        }

        return sheet;
    }

    /// <summary>Mouths stand four to a row. Eyes stand three to a row, and the thirteenth and later ones fill the last column.</summary>
    private static (int Column, int Row) PlaceOf(string feature, int face) => feature == Mouth
        ? (face % Columns, face / Columns)
        : face < 12 ? (face % 3, face / 3) : (3, face - 12);

    /// <summary>
    /// Draws the head with one feature or with none, so that what hangs over it covers it and what is thin lets the skin through.
    /// </summary>
    private SKBitmap Draw(string? feature, Face face, SKRect area, SKSizeI size)
    {
        SKBitmap picture = new(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(picture);
        canvas.Scale(size.Width / area.Width, size.Height / area.Height);
        canvas.Translate(-area.Left, -area.Top);
        foreach (var part in puppet.Shown(figure with { Face = face.Name }, false))
        {
            if (part.Joint == FigureBones.Head && (!puppet.FaceGroups.Contains(part.Group) || Shows(feature, part)))
                part.Draw(canvas, costume, 0f);
        }

        return picture;
    }

    /// <summary>Signs such as drops of sweat stand off the face and belong to pictures alone.</summary>
    private static bool Shows(string? feature, PuppetPart part)
    {
        bool IsOf(string side) => part.Group.EndsWith(side, StringComparison.Ordinal);
        return part.Lift <= 0f && feature == (IsOf("_l") ? LeftEye : IsOf("_r") ? RightEye : Mouth);
    }

    private SKRect Measure(string feature)
    {
        var all = new PuppetSheet(
            FigureBones.Head, [.. puppet.Parts.Where(part => puppet.FaceGroups.Contains(part.Group) && Shows(feature, part))]);
        all.Measure(costume, puppet.Size);
        var area = all.Area;
        area.Inflate(Margin, Margin);
        return area;
    }
}
