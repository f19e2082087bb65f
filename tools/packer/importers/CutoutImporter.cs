using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Xml.Linq;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Drawings cut out of thick paper, for stages: a hundred units of the drawing are a metre.</summary>
internal sealed class CutoutImporter : IImporter
{
    private const float MetresPerUnit = 0.01f;
    private const float Thickness = 4f;

    private static readonly AssetName mesh = new("", nameof(Mesh));
    private static readonly AssetName material = new("", nameof(Material));

    public IReadOnlyList<string> Endings => [".cutout.svg"];

    public IEnumerable<AssetName> Announce(Source source, Content content) => [.. Pictures.Names.Take(2), mesh, material];

    public void Import(Source source, ImportContext context)
    {
        using var picture = PictureImporter.Read(source.File, context, out _);
        if (picture is null || SvgSource.Read(source.File, context.Errors) is not { } root)
            return;
        string thickness = (string?)root.Attribute("data-thickness") ?? Thickness.ToString(CultureInfo.InvariantCulture);
        if (!float.TryParse(thickness, NumberStyles.Float, CultureInfo.InvariantCulture, out float units) || !(units >= 0f))
            context.Refuse(1, $"data-thickness=\"{thickness}\" is no length");
        string glow = (string?)root.Attribute("data-glow") ?? "0";
        string edge = (string?)root.Attribute("data-edge") ?? "#f7f3e8";
        if (!SKColor.TryParse(edge, out var color))
            context.Refuse(1, $"data-edge=\"{edge}\" is no colour");

        context.AddTexture(source, picture);
        var cut = new CutoutMesh(picture, MetresPerUnit / Content.Density, units * MetresPerUnit, new Color32(color.Red, color.Green, color.Blue));
        context.Add(mesh, MeshFile.Write(cut.Build()));
        context.AddTemplate(material, new TemplateSource(source.File, new XElement(
            nameof(MaterialRecipe),
            new XAttribute(nameof(MaterialRecipe.BuiltIn), "Paper"),
            ValueOf("_Glow", glow),
            ValueOf("_Grain", "0.07"),
            new XElement(nameof(MaterialRecipe.Textures), new XAttribute("Name", "_MainTex"), new XAttribute("Texture", AssetPlace.Of(source.Path).Path)))));
    }

    private static XElement ValueOf(string name, string number) =>
        new(nameof(MaterialRecipe.Values), new XAttribute("Name", name), new XAttribute("Numbers", $"{number},0,0,0"));
}
