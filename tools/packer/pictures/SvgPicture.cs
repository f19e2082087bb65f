using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Xml.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>The parts of a nine-slice that keep their size, in the picture's own units.</summary>
public readonly record struct Border(float Left, float Bottom, float Right, float Top);

/// <summary>
/// A drawing made of sheets of paper, and of puppets standing between them. Its view box gives its size in the units of the
/// screen; "data-border" on its root ("left,bottom,right,top") makes it a nine-slice.
/// </summary>
public sealed class SvgPicture
{
    private static readonly Dictionary<string, string> NoColors = [];

    private readonly IReadOnlyList<SvgSheet> _sheets;

    private SvgPicture(string path, SKRect area, Border? border, IReadOnlyList<SvgSheet> sheets)
    {
        (Path, Area, Border) = (path, area, border);
        _sheets = sheets;
    }

    public string Path { get; }

    /// <summary>The part of the drawing that is shown.</summary>
    public SKRect Area { get; }

    public SKSize Size => Area.Size;

    public Border? Border { get; }

    /// <summary>The puppets that this picture names itself.</summary>
    public IEnumerable<string> Puppets => _sheets.Select(sheet => sheet.Figure?.Puppet).OfType<string>().Distinct();

    /// <param name="view">The id of a "view" in the drawing, whose view box is all that is shown.</param>
    /// <param name="change">What has happened: shapes that are there "data-since" then appear, and those "data-until" then go.</param>
    public static SvgPicture? Load(string path, SourceErrors errors, string? view = null, string? change = null)
    {
        XElement? root = SvgSource.Read(path, errors);
        if (root == null)
            return null;
        float[]? box = ReadNumbers((string?)root.Attribute("viewBox"));
        if (box == null || box[2] <= 0 || box[3] <= 0)
        {
            errors.Add(path, root, "the root needs viewBox=\"0 0 width height\"");
            return null;
        }
        string? border = (string?)root.Attribute("data-border");
        float[]? sides = ReadNumbers(border);
        if (border != null && (sides == null || sides[0] + sides[2] > box[2] || sides[1] + sides[3] > box[3]))
            errors.Add(path, root, $"data-border=\"{border}\" must be \"left,bottom,right,top\" and fit into the picture");
        SvgSource.Check(path, root.Descendants(), SvgSource.Ids(root), NoColors, errors);
        root.Descendants().Where(element => !IsThere(element, change)).Remove();
        float[]? part = view == null ? [0, 0, box[2], box[3]] : ReadView(root, view);
        if (part == null)
        {
            errors.Add(path, root, $"there is no <view id=\"{view}\" viewBox=\"x y width height\" />");
            return null;
        }
        root.SetAttributeValue("width", box[2]);
        root.SetAttributeValue("height", box[3]);
        return new SvgPicture(path, SKRect.Create(part[0], part[1], part[2], part[3]),
            sides == null ? null : new Border(sides[0], sides[1], sides[2], sides[3]), SvgSheets.Cut(root));
    }

    /// <summary>Draws a picture of its own size, or so many times as large.</summary>
    public static SKBitmap? Render(string path, float density, PuppetShelf puppets, SourceErrors errors) =>
        Load(path, errors)?.Render(density, puppets, errors);

    public SKBitmap Render(float density, PuppetShelf puppets, SourceErrors errors) =>
        Render((int)MathF.Round(Size.Width * density), (int)MathF.Round(Size.Height * density), puppets, errors, null);

    /// <param name="figure">The puppet for places that do not name one.</param>
    public SKBitmap Render(int width, int height, PuppetShelf puppets, SourceErrors errors, Figure? figure)
    {
        SKBitmap bitmap = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(bitmap);
        // Fills the picture, cutting what sticks out on the longer side.
        float scale = MathF.Max(width / Size.Width, height / Size.Height);
        canvas.Translate((width - Size.Width * scale) / 2, (height - Size.Height * scale) / 2);
        canvas.Scale(scale);
        canvas.Translate(-Area.Left, -Area.Top);
        foreach (SvgSheet sheet in _sheets)
        {
            if (sheet.Shapes is { } shapes)
                Paper.Lay(canvas, sheet.Lift, shapes.CullRect, target => target.DrawPicture(shapes));
            else
                DrawFigure(canvas, sheet.Figure!, puppets, errors, figure);
        }
        return bitmap;
    }

    private void DrawFigure(SKCanvas canvas, FigurePlace place, PuppetShelf puppets, SourceErrors errors, Figure? figure)
    {
        Figure? wanted = place.Puppet == null
            ? figure
            : new Figure(place.Puppet, place.Pose, place.Costume, place.Face, place.Crop, place.Only);
        if (wanted == null || puppets.Find(wanted, Path, place.Line, errors) is not { } puppet)
            return;
        Crop crop = puppet.CropOf(wanted.Crop);
        float scale = place.Place.Height / crop.Rect.Height;
        SKMatrix matrix = place.Matrix
            .PreConcat(SKMatrix.CreateTranslation(place.Place.MidX, place.Place.Top))
            .PreConcat(SKMatrix.CreateScale(place.Mirrored ? -scale : scale, scale))
            .PreConcat(SKMatrix.CreateTranslation(-crop.Rect.MidX, -crop.Rect.Top));
        canvas.Save();
        canvas.Concat(matrix);
        PuppetRenderer.DrawLifted(canvas, puppet, wanted, place.Lift / scale);
        canvas.Restore();
    }

    private static bool IsThere(XElement element, string? change) =>
        ((string?)element.Attribute("data-since") ?? change) == change && ((string?)element.Attribute("data-until") ?? "") != change;

    private static float[]? ReadView(XElement root, string view) => ReadNumbers((string?)root.Elements()
        .FirstOrDefault(element => element.Name.LocalName == "view" && (string?)element.Attribute("id") == view)?.Attribute("viewBox"));

    private static float[]? ReadNumbers(string? text)
    {
        string[] parts = (text ?? "").Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        float[] numbers = new float[4];
        if (parts.Length != 4)
            return null;
        for (int i = 0; i < 4; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        return numbers;
    }
}
