using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Quarn;

namespace Paperlight.Packer;

/// <summary>Trees of objects: screens, settings, and scenes.</summary>
internal sealed class TemplateImporter : IImporter
{
    private const string Scenes = "scenes/";
    private const string Effects = "off/one/effect";

    public IReadOnlyList<string> Endings => [".xml"];

    public IEnumerable<AssetName> Announce(Source source, Content content) =>
        [new("", source.Path.StartsWith(Scenes, StringComparison.Ordinal) ? AssetKind.Scene : nameof(SceneObject))];

    public void Import(Source source, ImportContext context)
    {
        if (context.Content.ReadXml(source.File) is not { } xml)
            return;
        string name = source.Path[(source.Path.LastIndexOf('/') + 1)..];
        if (source.Path.StartsWith(Effects, StringComparison.Ordinal) && xml.Root.Attribute("name")?.Value != name)
            context.Refuse(1, $"an effect is found by the name of its template, which must be \"{name}\"");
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
        if (context.Content.ReadXml(source.File) is not { } xml)
            return;
        // A scene consists of what lies below the outermost object.
        foreach (var component in xml.Root.Elements()
            .Where(static part => part.Name.LocalName is not ("Object" or "Use") && part.Attribute("name") is null))
            context.Errors.Add(source.File, component,
                $"the outermost object stands for the scene itself: {component.Name.LocalName} belongs on one below it");
        context.AddTemplate(scene, xml);
    }
}

/// <summary>Data assets in the grammar of templates, each a file or a folder of them. The root names the class.</summary>
internal sealed class DataImporter : IImporter
{
    public IReadOnlyList<string> Endings => [".data.xml", ".data"];

    /// <summary>A list that fills itself is made anew when there are other files to choose from.</summary>
    public IEnumerable<Source> Split(Source source, Content content) =>
        content.ReadXml(source.File) is { } xml && LinkLists.FindFiles(xml.Root, content) is { } files
            ? [source with { Text = string.Join('\n', files.SelectMany(static folder => folder)) }]
            : [source];

    public IEnumerable<AssetName> Announce(Source source, Content content)
    {
        string type = content.ReadXml(source.File)?.Root.Name.LocalName ?? nameof(DataAsset);
        if (TypeRegistry.Find<DataAsset>(type) is null)
            content.Errors.Add(source.File, 1, TypeRegistry.ExplainMissing<DataAsset>(type));
        return [new("", type)];
    }

    public void Import(Source source, ImportContext context)
    {
        if (context.Content.ReadXml(source.File) is not { } xml)
            return;
        string type = xml.Root.Name.LocalName;
        if (TypeRegistry.Find<ProceduralEventData>(type) is not null)
            EventLists.Check(xml, context.Errors);
        context.AddTemplate(
            new AssetName("", type), LinkLists.Complete(xml, source.Path[(source.Path.LastIndexOf('/') + 1)..], context.Content));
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
