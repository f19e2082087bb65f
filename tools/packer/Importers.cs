using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Engine;

namespace Paperlight.Packer;

/// <summary>Which importer takes which sources.</summary>
public static class Importers
{
    private static readonly IImporter[] all =
    [
        new TemplateImporter(),
        new SceneImporter(),
        new DataImporter(),
        new MaterialImporter(),
        new GlbImporter(),
        new ModelImporter(),
        new CutoutImporter(),
        new ClipImporter(),
        new ActsImporter(),
        new PictureImporter(),
        new AtlasImporter(),
        new PuppetPicturesImporter(),
        new PortraitImporter(),
        new MovieImporter(),
        new ShaderImporter(),
        new TextImporter(),
        new TablesImporter(),
        new FontImporter(),
        new SoundImporter(),
        new SpeechImporter(),
        new MixImporter(),
    ];

    private static readonly (string Ending, IImporter Importer)[] byEnding =
        [.. all.SelectMany(importer => importer.Endings.Select(ending => (ending, importer))).OrderByDescending(entry => entry.ending.Length)];

    /// <summary>The classes that sources may name, which decide what is right in them.</summary>
    private static readonly Assembly[] assemblies =
        [typeof(EngineObject).Assembly, typeof(Quarn.AssetPath).Assembly, typeof(DWAL.DwalSound).Assembly, typeof(TableImporter).Assembly];

    private static readonly string fullStamp =
        string.Join(' ', assemblies.Append(typeof(Importers).Assembly).Select(static assembly => assembly.ManifestModule.ModuleVersionId));

    private static readonly string drawingStamp =
        typeof(Importers).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(static entry => entry.Key == "Drawing").Value!;

    static Importers()
    {
        foreach (var assembly in assemblies)
            TypeRegistry.AddAssembly(assembly);
    }

    /// <summary>The importer for a path, with the ending by which it was found.</summary>
    public static (IImporter Importer, string Ending)? Find(string path)
    {
        foreach (var (ending, importer) in byEnding)
        {
            if (path.EndsWith(ending, StringComparison.Ordinal))
                return (importer, ending);
        }

        return null;
    }

    /// <summary>Changes with the code that an importer's results depend on.</summary>
    public static string StampOf(IImporter importer) => importer.IsDrawing ? drawingStamp : fullStamp;
}
