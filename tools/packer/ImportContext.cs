using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>One import: what its source needs, what comes out of it and what is wrong with it.</summary>
public sealed class ImportContext(Source source, Content content)
{
    private readonly SourceErrors errors = new();
    private readonly HashSet<string> inputs = new(StringComparer.Ordinal);
    private readonly HashSet<Type> classes = new();
    private readonly List<ImportedAsset> assets = new();

    public Content Content => content;

    /// <summary>For this source alone.</summary>
    public SourceErrors Errors => errors;

    internal IReadOnlyCollection<string> Inputs => inputs;

    /// <summary>Whose fields were set, after whose change the source is to be imported anew too.</summary>
    internal IReadOnlyCollection<Type> Classes => classes;

    internal IReadOnlyList<ImportedAsset> Assets => assets;

    /// <summary>Names a file beside those of the source, after whose change the source is to be imported anew.</summary>
    public void DependsOn(string file) => inputs.Add(Path.GetFullPath(file));

    public void Refuse(int line, string message) => errors.Add(source.File, line, message);

    public void Add(AssetName name, byte[] bytes, params IReadOnlyList<AssetNeed> needs) =>
        assets.Add(new ImportedAsset(name, needs, bytes));

    public void Add(AssetName name, IPackedAsset asset)
    {
        var bytes = new ArrayBufferWriter<byte>();
        asset.Pack(bytes);
        Add(name, bytes.WrittenSpan.ToArray());
    }

    /// <summary>Checks and packs a template or data asset, and notes all that is wrong with it.</summary>
    public void AddTemplate(AssetName name, TemplateSource template)
    {
        try
        {
            var packed = new TemplateCompiler(FindTemplate, (path, type) => content.Find(path, type) is not null).Compile(template);
            classes.UnionWith(packed.Classes);
            Add(name, packed.Bytes, packed.Assets.Select(link => content.Find(link.Path, link.Type)!.Value).Distinct().ToArray());
        }
        catch (TemplateException error)
        {
            foreach (string fault in error.Faults)
                errors.Add(fault);
        }
    }

    private TemplateSource? FindTemplate(string name)
    {
        var template = content.FindTemplate(name);
        if (template is not null)
            DependsOn(template.File);
        return template;
    }
}

/// <summary>An asset in the form that bundles hold.</summary>
internal sealed record ImportedAsset(AssetName Name, IReadOnlyList<AssetNeed> Needs, byte[] Bytes);
