using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using Engine;

namespace Paperlight.Packer;

/// <summary>
/// The folder of all sources, and what is known of it before anything is made: which assets there will be, templates and puppets.
/// Safe to use from many threads once <see cref="Announce"/> is over.
/// </summary>
public sealed class Content
{
    private const string Templates = "templates";

    private readonly Dictionary<string, List<(AssetName Name, Source Source)>> assets = new(StringComparer.Ordinal);
    private readonly ConcurrentDictionary<string, string> hashes = new(StringComparer.Ordinal);
    private readonly ConcurrentDictionary<string, Lazy<TemplateSource?>> templates = new(StringComparer.Ordinal);
    private readonly Dictionary<string, IReadOnlyList<PictureRow>> pictures = new(StringComparer.Ordinal);
    private PictureOffsets? offsets;

    public Content(string folder)
    {
        Folder = Path.GetFullPath(folder);
        Puppets = new PuppetShelf(Path.Combine(Folder, "puppets"), Errors);
    }

    public string Folder { get; }

    public SourceErrors Errors { get; } = new();

    public PuppetShelf Puppets { get; }

    /// <summary>The paths of all announced assets.</summary>
    internal IReadOnlyCollection<string> Assets => assets.Keys;

    /// <summary>What sources name by numbers, with the place where they do.</summary>
    internal List<(string Name, string File, int Line)> NamedAssets { get; } = new();

    /// <summary>The path that a file or folder has in the content, without this ending.</summary>
    public string PathOf(string file, string ending = "") => Path.GetRelativePath(Folder, file)[..^ending.Length].Replace('\\', '/');

    /// <summary>Tells whether a file has changed since it was last seen.</summary>
    public string HashOf(string file) => hashes.GetOrAdd(file, static name =>
    {
        using var stream = File.OpenRead(name);
        return Convert.ToHexString(SHA256.HashData(stream));
    });

    /// <summary>Lists an asset that a source will give.</summary>
    public void Announce(Source source, AssetName name)
    {
        var place = AssetPlace.Of(source.Path, name.Suffix);
        if (AssetPlace.FindFault(source.Path, name.Suffix) is { } fault)
            Errors.Add(source.File, 0, fault);
        if (!assets.TryGetValue(place.Path, out var same))
            assets[place.Path] = same = new();
        if (same.Find(other => other.Name.Type == name.Type) is { Source: { } other })
            Errors.Add(source.File, 0, $"{PathOf(other.File)} gives the {name.Type} \"{place.Path}\" too");
        same.Add((name, source));
    }

    /// <summary>The announced asset that can be had as a type, as bundles refer to it.</summary>
    public AssetNeed? Find(string path, Type type)
    {
        foreach (var (name, _) in assets.GetValueOrDefault(path, []))
        {
            if (AssetKind.Find(name.Type) is { } kind && kind.Class.IsAssignableTo(type))
                return new AssetNeed(path, name.Type);
        }

        return null;
    }

    /// <summary>The source that gives an asset, or null.</summary>
    public Source? FindSource(AssetNeed asset) =>
        assets.GetValueOrDefault(asset.Path, []).Find(entry => entry.Name.Type == asset.Type).Source;

    /// <summary>A template that others use: one of the shared set by its bare name, or any by its path.</summary>
    public TemplateSource? FindTemplate(string name) =>
        templates.GetOrAdd(name, key => new Lazy<TemplateSource?>(() => ReadTemplate(key))).Value;

    /// <summary>Reads an XML source, or notes why that cannot be done.</summary>
    public TemplateSource? ReadXml(string file)
    {
        try
        {
            return TemplateSource.Read(file);
        }
        catch (TemplateException error)
        {
            foreach (string fault in error.Faults)
                Errors.Add(fault);
            return null;
        }
    }

    /// <summary>The rows of a table of pictures. Not for many threads.</summary>
    public IReadOnlyList<PictureRow> ReadPictures(string file)
    {
        if (!pictures.TryGetValue(file, out var rows))
            pictures[file] = rows = PicturesTable.Read(file, Pictures.Density, Puppets, Errors);
        return rows;
    }

    /// <summary>Gives what stands for a cell of a table that begins with "=". Not for many threads.</summary>
    public string FillCell(string cell, string file, int line)
    {
        offsets ??= new PictureOffsets(
            Directory.EnumerateFiles(Folder, "*" + PicturesTable.Extension, SearchOption.AllDirectories).SelectMany(ReadPictures),
            Pictures.Density);
        return offsets.Fill(cell, file, line, Errors);
    }

    private TemplateSource? ReadTemplate(string name)
    {
        string file = Path.GetFullPath(Path.Combine(Folder, name.Contains('/') ? "" : Templates, name + ".xml"));
        return file.StartsWith(Folder, StringComparison.Ordinal) && File.Exists(file) ? ReadXml(file) : null;
    }
}
