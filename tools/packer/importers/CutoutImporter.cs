/*
 * Makes a piece of scenery from an SVG drawing: a texture of the picture, a mesh cut from it with
 * some thickness, and a paper material that shows the texture. Import reads the file twice, once
 * as a picture and once as XML for the "data-" attributes on its root, which set thickness, glow,
 * shine and the colour of the edge. Attributes that are absent take the usual values.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Drawings cut out of thick paper, for stages: a hundred units of the drawing are a metre.</summary>
internal sealed class CutoutImporter : IImporter
{
    private const float MetresPerUnit = 0.01f;
    /// <summary>
    /// In units of the drawing, as is data-thickness: 4 units become 4 * 0.01 = 0.04 metres.
    /// </summary>
    private const float Thickness = 4f;
    private const float Grain = 0.07f;

    private static readonly AssetName mesh = new("", nameof(Mesh));
    private static readonly AssetName material = new("", nameof(Material));

    public IReadOnlyList<string> Endings => [".cutout.svg"];

    public IEnumerable<AssetName> Announce(Source source, Content content) => [.. Pictures.Names.Take(2), mesh, material];

    public void Import(Source source, ImportContext context)
    {
        using var picture = PictureImporter.Read(source.File, context, out _);
        if (picture is null || SvgSource.Read(source.File, context.Errors) is not { } root)
            return;
        float thickness = ReadNumber("data-thickness", Thickness);
        float glow = ReadNumber("data-glow", 0f);
        float shine = ReadNumber("data-shine", 0f);
        string edge = (string?)root.Attribute("data-edge") ?? "#f7f3e8";
        // Goes on after a bad colour, so that the remaining steps can still report what they find.
        if (!SKColor.TryParse(edge, out var color))
            context.Refuse(1, $"data-edge=\"{edge}\" is no colour");

        context.AddTexture(source, picture);
        // The first size is that of one pixel in metres: a unit's length divided by the pixels
        // drawn for each unit.
        var cut = new CutoutMesh(
            picture, MetresPerUnit / Pictures.Density, thickness * MetresPerUnit, new Color32(color.Red, color.Green, color.Blue));
        context.Add(mesh, MeshFile.Write(cut.Build()));
        // The material finds its texture by the path of this same asset.
        context.AddTemplate(material, new TemplateSource(source.File, PaperMaterial.Describe(
            PaperMaterial.Scenery, AssetPlace.Of(source.Path).Path,
            ("_Glow", new Vector4(glow, 0f, 0f, 0f)),
            ("_Shine", new Vector4(shine, 0f, 0f, 0f)),
            ("_Grain", new Vector4(Grain, 0f, 0f, 0f)))));

        float ReadNumber(string name, float usual)
        {
            if (root.Attribute(name) is not { Value: var text })
                return usual;
            // The comparison also turns away NaN, for which it is false. The usual value is
            // returned after a refusal, so the other attributes are still read.
            if (float.TryParse(text, CultureInfo.InvariantCulture, out float number) && number >= 0f)
                return number;
            context.Refuse(1, $"{name}=\"{text}\" must be a number from 0 on");
            return usual;
        }
    }
}
