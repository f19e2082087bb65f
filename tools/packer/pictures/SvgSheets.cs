/*
 * Turns the XML tree of a drawing into the list of sheets that SvgPicture.Render paints from first
 * to last, so document order decides what covers what. Cut walks down from the root and gathers
 * neighbouring shapes in one pending run. A lifted group or a figure closes that run through
 * Finish, which has Draw record it as one picture. The run and its lift are shared by the walking
 * methods, so Finish must also follow the walk, or the last shapes would be lost.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Paperlight.Packer;

/// <summary>
/// Cuts a drawing into sheets of paper. A group with "data-lift" begins a new sheet; what follows it in the same parent
/// lies in a sheet of its own. Each sheet is rasterised apart, so that shadows can fall between them.
/// </summary>
internal sealed partial class SvgSheets
{
    private static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    private readonly XElement _root;
    private readonly List<XElement> _definitions;
    private readonly List<SvgSheet> _sheets = [];
    private readonly List<XElement> _run = [];
    private float _runLift;

    private SvgSheets(XElement root)
    {
        _root = root;
        // Takes only the outermost definitions: nested ones come along inside them, and listing
        // both would repeat their ids in a drawing.
        _definitions = [.. root.Descendants().Where(element => IsDefinition(element) && !element.Ancestors().Any(IsDefinition))];
    }

    /// <param name="root">The root of the drawing, whose view box is the picture's space.</param>
    public static IReadOnlyList<SvgSheet> Cut(XElement root)
    {
        SvgSheets sheets = new(root);
        sheets.Walk(root, []);
        sheets.Finish();
        return sheets._sheets;
    }

    /// <summary>
    /// The root is not among the ancestors, because Draw gives its attributes to every drawing.
    /// </summary>
    private void Walk(XElement parent, IReadOnlyList<XElement> ancestors)
    {
        foreach (XElement element in parent.Elements())
        {
            if (IsDefinition(element) || element.Name.LocalName is "title" or "desc" or "view")
                continue;
            // Tested before any lift, because "data-lift" on a figure is the height of the puppet
            // and starts no run of shapes.
            if (element.Attribute("data-figure") != null)
                AddFigure(element, ancestors);
            else if (!element.DescendantsAndSelf().Any(IsCut))
                _run.Add(Wrap(element, ancestors));
            else
                WalkGroup(element, ancestors);
        }
    }

    private static bool IsDefinition(XElement element) =>
        element.Name.LocalName is "defs" or "style" or "mask" or "clipPath" or "symbol" or "linearGradient" or "radialGradient";

    private static bool IsCut(XElement element) => element.Attribute("data-lift") != null || element.Attribute("data-figure") != null;

    private void WalkGroup(XElement element, IReadOnlyList<XElement> ancestors)
    {
        float? lift = (float?)element.Attribute("data-lift");
        if (lift != null)
        {
            // Shapes before the group go out with their own lift first. With A, a group of lift 3
            // holding B, then C, the sheets are A at 0, B at 3 and C at 0.
            Finish();
            _runLift = lift.Value;
        }
        // Asks about descendants only: a lifted group with no cut inside it stays whole, though it
        // is a cut itself.
        if (element.Descendants().Any(IsCut))
            Walk(element, [.. ancestors, element]);
        else
            _run.Add(Wrap(element, ancestors));
        if (lift != null)
            Finish();
    }

    /// <summary>
    /// Rebuilds the groups around a shape, so that their transforms and styles still reach it in a
    /// separate drawing. It works from the inside out: ancestors [a, b] give b around the shape,
    /// then a around b. The copy leaves the source tree as it was.
    /// </summary>
    private static XElement Wrap(XElement element, IReadOnlyList<XElement> ancestors)
    {
        XElement wrapped = new(element);
        for (int i = ancestors.Count - 1; i >= 0; i--)
            wrapped = new XElement(ancestors[i].Name, ancestors[i].Attributes(), wrapped);
        return wrapped;
    }

    /// <summary>
    /// An empty run adds no sheet, so calling this twice in a row is harmless. The lift falls back
    /// to 0 for whatever follows.
    /// </summary>
    private void Finish()
    {
        if (_run.Count > 0)
            _sheets.Add(new SvgSheet(_runLift, Draw(_run), null));
        _run.Clear();
        _runLift = 0;
    }

    private SKPicture Draw(IEnumerable<XElement> shapes)
    {
        // Each drawing repeats the definitions, so that references such as url(#id) resolve in
        // every sheet, and the root's view box, so that all sheets share one space.
        XElement drawing = new(_root.Name, _root.Attributes(), _definitions, shapes);
        using SKSvg svg = new();
        SKPicture picture = svg.FromSvg(drawing.ToString(SaveOptions.DisableFormatting))
            ?? throw new InvalidOperationException("The drawing is empty.");
        // Records the picture anew while svg is still alive, so the sheet does not hold on to what
        // svg made.
        return Trim(picture);
    }

    // Recorded with a tree, a picture knows how far its shapes reach, so that shadows cost no more than they cover.
    private static SKPicture Trim(SKPicture picture)
    {
        using SKPictureRecorder recorder = new();
        picture.Playback(recorder.BeginRecording(picture.CullRect, true));
        return recorder.EndRecording();
    }

    private void AddFigure(XElement element, IReadOnlyList<XElement> ancestors)
    {
        // Closes the run, so that shapes written before the puppet lie beneath it and later ones
        // above.
        Finish();
        SKMatrix matrix = SKMatrix.Identity;
        // Goes from the outermost group to the element itself; with PreConcat the innermost
        // transform then acts on a point first, as SVG nests them.
        foreach (XElement ancestor in ancestors.Append(element))
            matrix = matrix.PreConcat(Transform((string?)ancestor.Attribute("transform")));
        // An empty attribute counts as missing, so data-figure="" marks a place whose puppet is
        // chosen by the caller of Render.
        string? Text(string name) => (string?)element.Attribute(name) is { Length: > 0 } text ? text : null;
        SKRect place = SKRect.Create(Number(element, "x"), Number(element, "y"), Number(element, "width"), Number(element, "height"));
        FigurePlace figure = new(matrix, place, (float?)element.Attribute("data-lift") ?? 1, Text("data-figure"), Text("data-pose"),
            Text("data-costume"), Text("data-face"), Text("data-crop"), Text("data-only"), Text("data-mirrored") == "true",
            ((System.Xml.IXmlLineInfo)element).LineNumber);
        _sheets.Add(new SvgSheet(0, null, figure));
    }

    private static float Number(XElement element, string name) => (float?)element.Attribute(name) ?? 0;

    /// <summary>Reads the transforms that place figures: translate, scale, rotate and matrix.</summary>
    internal static SKMatrix Transform(string? text)
    {
        SKMatrix matrix = SKMatrix.Identity;
        foreach (Match step in Steps().Matches(text ?? ""))
        {
            float[] n =
                [.. Numbers().Matches(step.Groups[2].Value).Select(match => float.Parse(match.Value, CultureInfo.InvariantCulture))];
            // Steps act from right to left: "translate(10,20) scale(2)" takes (3,4) to (6,8) and
            // then to (16,28). SVG lists a matrix by columns and SKMatrix by rows, hence the order
            // 0, 2, 4, 1, 3, 5. Any other name or count of numbers changes nothing.
            matrix = matrix.PreConcat((step.Groups[1].Value, n.Length) switch
            {
                ("translate", 1) => SKMatrix.CreateTranslation(n[0], 0),
                ("translate", 2) => SKMatrix.CreateTranslation(n[0], n[1]),
                ("scale", 1) => SKMatrix.CreateScale(n[0], n[0]),
                ("scale", 2) => SKMatrix.CreateScale(n[0], n[1]),
                ("rotate", 1) => SKMatrix.CreateRotationDegrees(n[0]),
                ("rotate", 3) => SKMatrix.CreateRotationDegrees(n[0], n[1], n[2]),
                ("matrix", 6) => new SKMatrix(n[0], n[2], n[4], n[1], n[3], n[5], 0, 0, 1),
                _ => SKMatrix.Identity,
            });
        }
        return matrix;
    }

    [GeneratedRegex(@"(\w+)\s*\(([^)]*)\)")]
    private static partial Regex Steps();

    /// <summary>
    /// Numbers need no separator where a sign or a second point starts the next: "10-5" gives 10
    /// and -5, "1.5.5" gives 1.5 and .5.
    /// </summary>
    [GeneratedRegex(@"[-+]?(\d+\.?\d*|\.\d+)(e[-+]?\d+)?", RegexOptions.IgnoreCase)]
    private static partial Regex Numbers();
}
