/*
 * Turns a table of portraits into three kinds of source: one shared controller with its clips, and
 * for each row a model and a set of overriding clips. Split makes them, and Announce and Import
 * tell them apart by the same tests: an int array in Content marks the shared controller, a path
 * ending in Control marks the overrides, and the rest are models. They refer to one another by
 * path: a model names the controller in its own folder, which in turn names the common controller
 * and replaces its clips.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Xml.Linq;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Living portraits made from puppets: for each row of a table a model, and what plays its clips.</summary>
internal sealed class PortraitImporter : IImporter
{
    private const string Folder = "xor/dir/portrait2d/";
    private const string Control = "/anim_ctrl";
    private const string CommonControl = Folder + "common" + Control;

    private static readonly AssetName model = new("", nameof(SceneObject));
    private static readonly AssetName shapes = new("", nameof(PortraitShapes));
    private static readonly AssetName controller = new("", nameof(AnimationController));
    private static readonly AssetName overrides = new("", nameof(AnimationOverrides));

    public IReadOnlyList<string> Endings => [PortraitRow.Extension];

    public ImportCode Code => ImportCode.Pictures | ImportCode.Portraits;

    public IEnumerable<Source> Split(Source source, Content content)
    {
        var rows = PortraitRow.Read(source.File, content.Puppets, content.Errors);
        string[] puppets = [.. rows.Select(row => content.Puppets.PathOf(row.Figure.Puppet)).Distinct()];
        // The shared controller serves the whole table, so it gets the face numbers of all its
        // puppets, once each and ascending: faces 1, 3 and 2, 3 give 1, 2, 3. This relies on Get
        // finding the puppet of each row.
        int[] faces = [.. rows.SelectMany(row => content.Puppets.Get(row.Figure.Puppet)!.Faces).Select(static face => face.Number)
            .Distinct().Order()];
        if (rows.Count > 0)
            yield return new Source(CommonControl, source.File) { Files = puppets, Content = faces };
        foreach (var row in rows)
        {
            // Row 42 gets the folder ending in /000000042, its model the path /000000042/000000042
            // and its overrides /000000042/anim_ctrl. WriteModel takes the controller's path from
            // this layout.
            string folder = Folder + row.Number.ToString("D9", CultureInfo.InvariantCulture);
            yield return new Source($"{folder}/{row.Number:D9}", source.File)
            { Files = [content.Puppets.PathOf(row.Figure.Puppet)], Text = row.ToString(), Content = row };
            // No puppet is listed, because these clips are made from the row's tempo and spirit
            // alone.
            yield return new Source(folder + Control, source.File) { Files = [], Text = row.ToString(), Content = row };
        }
    }

    /// <summary>
    /// The test of Content must come first: the common controller's path ends with Control too, and
    /// would otherwise be taken for a row's overrides.
    /// </summary>
    public IEnumerable<AssetName> Announce(Source source, Content content) => source switch
    {
        { Content: int[] faces } =>
            [controller, .. PortraitClips.Names.Concat(faces.Select(static number => $"face_{number}")).Select(Clip)],
        _ when source.Path.EndsWith(Control, StringComparison.Ordinal) => [overrides, .. PortraitClips.Names.Select(Clip)],
        _ => [model, shapes, Pictures.Names[0], Pictures.Names[1]],
    };

    public void Import(Source source, ImportContext context)
    {
        if (source.Content is int[] faces)
        {
            // Clips with a tempo and spirit of 1, which the rows replace with their own, and the
            // faces, which stay shared since no row overrides them.
            AddClips(context, new PortraitClips(1f, 1f).Make().Concat(faces.Select(PortraitClips.Face)));
            context.AddTemplate(controller, new TemplateSource(source.File, PortraitStates.Write(source.Path, faces)));
            return;
        }

        var row = (PortraitRow)source.Content!;
        if (!source.Path.EndsWith(Control, StringComparison.Ordinal))
        {
            AddModel(source, row, context);
            return;
        }

        // Each replacement pairs a clip's name in the common controller with the path of this
        // row's clip of the same name.
        AddClips(context, new PortraitClips(row.Tempo, row.Spirit).Make());
        context.AddTemplate(overrides, new TemplateSource(source.File, new XElement(
            nameof(AnimationOverrides),
            new XAttribute(nameof(AnimationOverrides.Controller), CommonControl),
            PortraitClips.Names.Select(name => new XElement(
                nameof(AnimationOverrides.Replacements),
                new XAttribute(nameof(ClipReplacement.Clip), name),
                new XAttribute(nameof(ClipReplacement.With), $"{source.Path}/{name}"))))));
    }

    /// <summary>
    /// The slash makes the clip's path the source's path, a slash and the name, just as the
    /// overrides write it.
    /// </summary>
    private static AssetName Clip(string name) => new("/" + name, nameof(AnimationClip));

    private static void AddClips(ImportContext context, IEnumerable<AnimationClip> clips)
    {
        foreach (var clip in clips)
            context.Add(Clip(clip.Name), clip);
    }

    private static void AddModel(Source source, PortraitRow row, ImportContext context)
    {
        if (context.Content.Puppets.Get(row.Figure.Puppet) is not { } puppet)
            return;
        var pieces = new PortraitCutter(puppet, row.Figure).Cut();
        // The array fixes the order: Arrange gets the bitmaps in it, and below the place at index
        // i belongs to the picture at index i.
        var pictures = new PortraitPainter(puppet, row.Figure, pieces).Paint().ToArray();
        if (AtlasImporter.Arrange([.. pictures.Select(static entry => entry.Value)]) is not { } sheet)
        {
            context.Refuse(0, $"the parts of {row.Figure.Puppet} do not fit into one texture");
            return;
        }

        using var texture = new SKBitmap(new SKImageInfo(sheet.Width, sheet.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        // The block closes the canvas before the texture is encoded. Each part is disposed once
        // drawn, as later steps need just its key and place.
        using (var canvas = new SKCanvas(texture))
        {
            for (int i = 0; i < pictures.Length; i++)
            {
                canvas.DrawBitmap(pictures[i].Value, sheet.Places[i].Left, sheet.Places[i].Top, SKSamplingOptions.Default);
                pictures[i].Value.Dispose();
            }
        }

        context.AddTexture(source, texture);
        var places = pictures.Select((entry, i) => (entry.Key, Place: sheet.Places[i]))
            .ToDictionary(static entry => entry.Key, static entry => entry.Place);
        context.Add(shapes, new PortraitModeller(puppet, row.Figure).Model(pieces, places, new SKSizeI(sheet.Width, sheet.Height)));
        context.AddTemplate(model, new TemplateSource(source.File, WriteModel(source.Path, pieces)));
    }

    /// <summary>
    /// The model, its shapes and its texture share one path and differ by type, so the path serves
    /// for both references. From a path ending in /000000042/000000042 come the name 000000042 and
    /// the controller /000000042/anim_ctrl.
    /// </summary>
    private static XElement WriteModel(string path, IReadOnlyList<PortraitPiece> pieces) => new(
        "Object",
        new XAttribute("name", path[(path.LastIndexOf('/') + 1)..]),
        new XElement(nameof(Portrait), new XAttribute(nameof(Portrait.Shapes), path), new XAttribute(nameof(Portrait.Texture), path)),
        new XElement(nameof(Animator), new XAttribute(nameof(Animator.Controller), path[..path.LastIndexOf('/')] + Control)),
        new XElement(nameof(PortraitMouth), new XAttribute("enabled", "false")),
        new XElement(nameof(PortraitGaze)),
        Sway("Hair", "HeadX;HeadTilt;BodyTilt;Rise", 1.1f, .16f),
        Sway("Swing", "ArmL;BodyTilt;Rise;HeadTilt", .8f, .1f),
        new XElement(nameof(PortraitRaycaster)),
        new XElement("Object", new XAttribute("name", "Parts"), pieces.Select(static piece =>
            new XElement("Object", new XAttribute("name", piece.Name), new XElement(nameof(PortraitPart))))));

    /// <summary>
    /// XAttribute writes numbers without regard to the culture, so .16 becomes 0.16 on any machine.
    /// </summary>
    private static XElement Sway(string parameter, string from, float pace, float damping) => new(
        nameof(PortraitSway),
        new XAttribute(nameof(PortraitSway.Parameter), parameter),
        new XAttribute(nameof(PortraitSway.From), from),
        new XAttribute(nameof(PortraitSway.Pace), pace),
        new XAttribute(nameof(PortraitSway.Damping), damping));
}
