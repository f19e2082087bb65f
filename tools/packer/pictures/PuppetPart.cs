using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>From which sides a part is seen.</summary>
public enum PartSide
{
    Both,
    Front,
    Back,
}

/// <summary>One piece of paper of a puppet, drawn in the puppet's own space as it lies at rest.</summary>
public sealed class PuppetPart
{
    // Parts may reach out of the puppet's sheet, and are turned before they are drawn.
    private const float Margin = 600;

    private readonly Func<string, IReadOnlyList<SvgSheet>> _draw;
    private readonly ConcurrentDictionary<string, Lazy<IReadOnlyList<SvgSheet>>> _sheets = new();

    internal PuppetPart(
        string name, string? joint, string? costume, PartSide side, int layer, float lift, Func<string, IReadOnlyList<SvgSheet>> draw)
    {
        string[] names = name.Split('/', 2);
        (Name, Group, Option) = (name, names[0], names.Length > 1 ? names[1] : null);
        (Joint, Costume, Side, Layer, Lift) = (joint, costume, side, layer, lift);
        _draw = draw;
    }

    /// <summary>"group" for a part that always shows, "group/option" for one of several.</summary>
    public string Name { get; }

    public string Group { get; }

    public string? Option { get; }

    public string? Joint { get; }

    /// <summary>The only costume that has this part; none when all have it.</summary>
    public string? Costume { get; }

    public PartSide Side { get; }

    /// <summary>Counts from the back to the front.</summary>
    public int Layer { get; }

    public float Lift { get; }

    public bool IsSeen(bool fromBehind) => Side != (fromBehind ? PartSide.Front : PartSide.Back);

    /// <summary>The part's sheets in the colours of a costume.</summary>
    internal IReadOnlyList<SvgSheet> Sheets(string costume) =>
        _sheets.GetOrAdd(costume, name => new Lazy<IReadOnlyList<SvgSheet>>(() => _draw(name))).Value;

    internal static IReadOnlyList<SvgSheet> Draw(
        IEnumerable<XElement> definitions, XElement part, IReadOnlyDictionary<string, string> colors, SKSize size)
    {
        XElement root = new(SvgSource.Namespace + "svg",
            new XAttribute("width", size.Width + 2 * Margin), new XAttribute("height", size.Height + 2 * Margin),
            new XAttribute("viewBox",
                FormattableString.Invariant($"{-Margin} {-Margin} {size.Width + 2 * Margin} {size.Height + 2 * Margin}")),
            definitions.Select(element => SvgSource.Copy(element, colors)),
            part.Elements().Select(element => SvgSource.Copy(element, colors)));
        return SvgSheets.Cut(root);
    }

    /// <summary>How far the part reaches as it lies at rest.</summary>
    internal SKRect Area(string costume) =>
        Sheets(costume).Select(sheet => sheet.Shapes).OfType<SKPicture>().Select(Place).DefaultIfEmpty().Aggregate(SKRect.Union);

    private static SKRect Place(SKPicture shapes)
    {
        SKRect area = shapes.CullRect;
        area.Offset(-Margin, -Margin);
        return area;
    }

    internal void Draw(SKCanvas canvas, string costume, float lift)
    {
        foreach (SvgSheet sheet in Sheets(costume))
            if (sheet.Shapes is { } shapes)
                Paper.Lay(canvas, sheet.Lift * lift, Place(shapes), target => target.DrawPicture(shapes, -Margin, -Margin));
    }
}
