/*
 * Matches source paths to importers by their endings, and computes the stamps that tell when an
 * importer's results are out of date. The static fields build on each other and are initialized in
 * the order of the text: byEnding needs all, and stamps needs assemblies. Only then does the
 * static constructor register the assemblies with TypeRegistry, still before the first call of
 * Find or StampOf goes on.
 */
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
        new ScriptImporter(),
        new DialogueImporter(),
        new ReactionImporter(),
        new MixImporter(),
    ];

    /// <summary>
    /// Longest first, so that the first match in Find is the most specific: with ".b.csv" and
    /// ".csv", a path "a.b.csv" goes to the former. If two importers name the same ending, the one
    /// that stands earlier in the list above wins, as the sort is stable.
    /// </summary>
    private static readonly (string Ending, IImporter Importer)[] byEnding =
        [.. all.SelectMany(importer => importer.Endings.Select(ending => (ending, importer)))
            .OrderByDescending(entry => entry.ending.Length)];

    /// <summary>The classes that sources may name, which decide what is right in them. Those of the game come last.</summary>
    private static readonly Assembly[] assemblies =
        [typeof(EngineObject).Assembly, typeof(Quarn.AssetPath).Assembly, typeof(DWAL.DwalSound).Assembly, typeof(TableImporter).Assembly];

    /// <summary>
    /// Holds a stamp for each single flag; StampOf joins those whose flags an importer's Code
    /// contains.
    /// </summary>
    private static readonly Dictionary<ImportCode, string> stamps = Enum.GetValues<ImportCode>()
        .ToDictionary(static code => code, ReadStamp);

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
    public static string StampOf(IImporter importer) =>
        string.Join(' ', stamps.Where(entry => importer.Code.HasFlag(entry.Key)).Select(static entry => entry.Value));

    /// <summary>
    /// The range [..^1] leaves out the last assembly, which has the Game stamp to itself, so the
    /// order of assemblies matters here.
    /// </summary>
    private static string ReadStamp(ImportCode code) => code switch
    {
        ImportCode.Game => StampOf(typeof(TableImporter).Assembly),
        ImportCode.Engine => string.Join(' ', assemblies[..^1].Select(StampOf).Append(ReadFileStamp(code))),
        _ => ReadFileStamp(code),
    };

    /// <summary>
    /// A new member of ImportCode that falls to this method needs an assembly metadata entry with
    /// its exact name as the key; without one, First throws and the class can't be initialized.
    /// </summary>
    private static string ReadFileStamp(ImportCode code) =>
        typeof(Importers).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(entry => entry.Key == code.ToString()).Value!;

    private static string StampOf(Assembly assembly) => assembly.ManifestModule.ModuleVersionId.ToString();
}
