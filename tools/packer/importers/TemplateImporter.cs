using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>Trees of objects: screens, settings, and scenes.</summary>
internal sealed class TemplateImporter : IImporter
{
    private const string Scenes = "scenes/";

    public IReadOnlyList<string> Endings => [".xml"];

    public IEnumerable<AssetName> Announce(Source source, Content content) =>
        [new("", source.Path.StartsWith(Scenes, StringComparison.Ordinal) ? AssetKind.Scene : nameof(SceneObject))];

    public void Import(Source source, ImportContext context)
    {
        if (context.Content.ReadXml(source.File) is { } xml)
            context.AddTemplate(Announce(source, context.Content).First(), xml);
    }
}

/// <summary>Scenes that come out of a bundle of their own, such as stages.</summary>
internal sealed class SceneImporter : IImporter
{
    private static readonly AssetName scene = new("", AssetKind.Scene);

    public IReadOnlyList<string> Endings => [".scene.xml"];

    public IEnumerable<AssetName> Announce(Source source, Content content) => [scene];

    public void Import(Source source, ImportContext context)
    {
        if (context.Content.ReadXml(source.File) is { } xml)
            context.AddTemplate(scene, xml);
    }
}

/// <summary>Data assets in the grammar of templates, each a file or a folder of them. The root names the class.</summary>
internal sealed class DataImporter : IImporter
{
    public IReadOnlyList<string> Endings => [".data.xml", ".data"];

    public IEnumerable<AssetName> Announce(Source source, Content content)
    {
        string type = content.ReadXml(source.File)?.Root.Name.LocalName ?? nameof(DataAsset);
        if (TypeRegistry.Find<DataAsset>(type) is null)
            content.Errors.Add(source.File, 1, TypeRegistry.ExplainMissing<DataAsset>(type));
        return [new("", type)];
    }

    public void Import(Source source, ImportContext context)
    {
        if (context.Content.ReadXml(source.File) is { } xml)
            context.AddTemplate(new AssetName("", xml.Root.Name.LocalName), xml);
    }
}

/// <summary>Materials: a shader with its values, keywords and textures.</summary>
internal sealed class MaterialImporter : IImporter
{
    public IReadOnlyList<string> Endings => [".mat.xml"];

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", nameof(Material))];

    public void Import(Source source, ImportContext context)
    {
        if (context.Content.ReadXml(source.File) is not { } xml)
            return;
        if (xml.Root.Name.LocalName != nameof(Material))
        {
            context.Refuse(1, "the root must be a Material");
            return;
        }

        // The copy keeps what is known of lines.
        xml.Root.Name = nameof(MaterialRecipe);
        context.AddTemplate(new AssetName("", nameof(Material)), xml);
        xml.Root.Name = nameof(Material);
    }
}
