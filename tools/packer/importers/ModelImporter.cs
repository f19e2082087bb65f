using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Xml.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>Figures for the stage, made from puppets: a template with its bones, and the mesh, material and picture that it needs.</summary>
internal sealed class ModelImporter : IImporter
{
    private static readonly AssetName mesh = new("", nameof(Mesh));
    private static readonly AssetName material = new("", nameof(Material));
    private static readonly AssetName figure = new("", nameof(SceneObject));

    public IReadOnlyList<string> Endings => [".model.xml"];

    public IEnumerable<AssetName> Announce(Source source, Content content) => [.. Pictures.Names.Take(2), mesh, material, figure];

    public void Import(Source source, ImportContext context)
    {
        if (context.Content.ReadXml(source.File) is not { } xml)
            return;
        var root = xml.Root;
        string? name = (string?)root.Attribute("puppet");
        if (root.Name.LocalName != "Model" || name is null)
        {
            context.Refuse(1, "the root must be a Model with a puppet");
            return;
        }

        string height = (string?)root.Attribute("height") ?? "1.5";
        if (!float.TryParse(height, NumberStyles.Float, CultureInfo.InvariantCulture, out float metres) || !(metres > 0f))
        {
            context.Refuse(1, $"height=\"{height}\" is no length");
            return;
        }

        context.DependsOn(context.Content.Puppets.PathOf(name));
        var shown = new Figure(name, Costume: (string?)root.Attribute("costume"), Face: (string?)root.Attribute("face"));
        if (context.Content.Puppets.Find(shown, source.File, 1, context.Errors) is not { } puppet)
            return;
        var model = new PuppetModel(puppet, shown, metres);
        using var picture = model.Draw();
        context.AddTexture(source, picture);
        context.Add(mesh, MeshFile.Write(model.Build()));
        string path = AssetPlace.Of(source.Path).Path;
        context.AddTemplate(material, new TemplateSource(source.File, new XElement(
            nameof(MaterialRecipe),
            new XAttribute(nameof(MaterialRecipe.BuiltIn), "Paper"),
            new XElement(nameof(MaterialRecipe.Textures), new XAttribute("Name", "_MainTex"), new XAttribute("Texture", path)))));
        context.AddTemplate(figure, new TemplateSource(source.File, Tree(model, path)));
    }

    private static XElement Tree(PuppetModel model, string path)
    {
        var bones = model.Bones.ToDictionary(static bone => bone.Name, static bone => new XElement("Object", new XAttribute("name", bone.Name)));
        var root = new XElement("Object", new XAttribute("name", path[(path.LastIndexOf('/') + 1)..]));
        root.Add(new XElement(
            nameof(SkinnedMeshRenderer),
            new XAttribute(nameof(SkinnedMeshRenderer.Mesh), path),
            new XAttribute(nameof(Renderer.SharedMaterials), path),
            new XAttribute(nameof(SkinnedMeshRenderer.Bones), string.Join(';', model.Bones.Select(PathOf)))));
        foreach (var bone in model.Bones)
        {
            var place = model.PlaceOf(bone) - (bone.Parent is { } above ? model.PlaceOf(above) : default);
            bones[bone.Name].Add(new XAttribute("at", FormattableString.Invariant($"{place.X},{place.Y},{place.Z}")));
            (bone.Parent is { } parent ? bones[parent.Name] : root).Add(bones[bone.Name]);
        }

        return root;
    }

    private static string PathOf(Joint bone) => bone.Parent is { } parent ? $"{PathOf(parent)}/{bone.Name}" : bone.Name;
}
