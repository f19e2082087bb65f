using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using System.Xml;
using Engine;
using Quarn;

namespace Paperlight.Packer;

/// <summary>Turns a folder of sources into the bundles, manifests and built-in assets of the game.</summary>
public sealed class ContentPacker
{
    private readonly Content content;
    private readonly ImportCache cache;
    private readonly TextWriter notes;
    private readonly List<(Source Source, IImporter Importer)> sources = new();

    /// <param name="folder">The sources.</param>
    /// <param name="cacheFolder">Keeps what was imported from one run to the next.</param>
    /// <param name="notes">Gets "+" and the path of what is begun, and "-" and the path when it is made.</param>
    public ContentPacker(string folder, string cacheFolder, TextWriter? notes = null)
    {
        this.notes = notes ?? TextWriter.Null;
        content = new Content(folder);
        cache = new ImportCache(cacheFolder, content);
    }

    /// <summary>What is wrong. Nothing is written unless all is right.</summary>
    public IReadOnlyList<SourceError> Errors => content.Errors.All;

    /// <summary>How many sources were made anew.</summary>
    public int ImportCount { get; private set; }

    public int SourceCount => sources.Count;

    /// <summary>Writes what the program needs beside it. False when there are errors.</summary>
    public bool Pack(string output)
    {
        using var alone = cache.Lock();
        FindSources();
        if (content.Errors.Any)
            return false;
        var assets = ImportAll();
        if (content.Errors.Any)
            return false;
        var graph = new AssetGraph(assets);
        graph.Check(content.Errors);
        CheckScreens(assets);
        // Only content with screens is a whole game, which has all that the code asks for.
        bool isWhole = Array.Exists(assets, static asset => asset.Entry.Type == nameof(PageSceneContainer));
        new AssetNames(content).Check(isWhole ? NamedAssets.All : []);
        if (content.Errors.Any)
            return false;
        new BundleStore(content.Folder, output).Write(assets, graph);
        cache.Clean();
        return true;
    }

    private static bool IsHidden(string path) => path.Split('/').Any(static part => part.StartsWith('.'));

    private void FindSources()
    {
        var taken = new List<string>();
        foreach (string file in Directory.EnumerateFileSystemEntries(content.Folder, "*", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal))
        {
            string path = content.PathOf(file);
            bool isFolder = Directory.Exists(file);
            if (IsHidden(path) || taken.Exists(folder => path.StartsWith(folder, StringComparison.Ordinal)))
                continue;
            if (Importers.Find(path) is var (importer, ending))
            {
                var source = new Source(content.PathOf(file, ending), file) { Files = isFolder ? FilesIn(file) : [file] };
                if (isFolder)
                    taken.Add(path + "/");
                foreach (var part in importer.Split(source, content))
                    Add(part, importer);
            }
            else if (!isFolder && AssetPlace.IsPacked(path))
            {
                content.Errors.Add(file, 0, "no importer knows sources of this kind");
            }
        }
    }

    private void Add(Source source, IImporter importer)
    {
        if (!AssetPlace.IsPacked(source.Path))
            return;
        sources.Add((source, importer));
        foreach (var name in importer.Announce(source, content))
            content.Announce(source, name);
    }

    private static string[] FilesIn(string folder) =>
        Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToArray();

    private PackedAsset[] ImportAll()
    {
        var imports = new IReadOnlyList<StoredImport>[sources.Count];
        int made = 0;
        Parallel.For(0, sources.Count, i =>
        {
            var (source, importer) = sources[i];
            string stamp = Importers.StampOf(importer);
            var found = cache.Find(source, stamp);
            if (found is null)
            {
                Interlocked.Increment(ref made);
                notes.WriteLine($"+{source.Path}");
                found = Import(source, importer, stamp);
                notes.WriteLine($"-{source.Path}");
            }

            imports[i] = found;
        });
        ImportCount = made;
        return [.. sources.SelectMany((entry, i) => imports[i].Select(import => new PackedAsset(entry.Source, import)))];
    }

    /// <summary>A screen that is not there would never call back whoever opened it.</summary>
    private void CheckScreens(PackedAsset[] assets)
    {
        foreach (var asset in assets.Where(static asset => asset.Entry.Type == nameof(PageSceneContainer)))
        {
            var screens = (PageSceneContainer)TemplateLoader.Load(asset.Entry.Name, asset.Import.ReadBytes(), static _ => null);
            var source = content.ReadXml(asset.Source.File)!;
            foreach (var fault in PageDataCheck.FindFaults(screens, HasScreen))
            {
                foreach (var (file, line) in PlacesOf(fault, source).DefaultIfEmpty((fault.File ?? asset.Source.File, fault.Line)))
                    content.Errors.Add(file, line, $"{fault.Name}: {fault.Message}");
            }
        }
    }

    /// <summary>Where the page or scene with a fault is written, which is more than one place when there are several of one name.</summary>
    private static IEnumerable<(string File, int Line)> PlacesOf(PageFault fault, TemplateSource screens) =>
        from part in screens.Parts.Prepend(screens)
        from element in part.Root.Descendants(fault.IsScene ? "scenes" : "pages")
        where element.Attribute("name")?.Value == fault.Name
        select (part.File, ((IXmlLineInfo)element).LineNumber);

    private bool HasScreen(string name) => content.Find("xor/one/ui_prefab/" + name.ToLowerInvariant(), typeof(SceneObject)) is not null;

    private IReadOnlyList<StoredImport> Import(Source source, IImporter importer, string stamp)
    {
        var context = new ImportContext(source, content);
        try
        {
            importer.Import(source, context);
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            context.Refuse(0, error.Message);
        }

        foreach (var error in context.Errors.All)
            content.Errors.Add(error.File, error.Line, error.Message);
        return context.Errors.Any ? [] : cache.Store(source, stamp, context);
    }
}
