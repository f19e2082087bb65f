/*
 * Stores a movie's bytes as a text asset, taken as they are from an .avi or rendered from a script
 * ending in .movie.json. Both kinds pass the same check before they are added, so a rendered movie
 * is tested just like a finished one.
 */
using System.Collections.Generic;
using System.IO;
using Engine;

namespace Paperlight.Packer;

/// <summary>Movies: finished ones, which must be whole, and scripts that are filmed here.</summary>
internal sealed class MovieImporter : IImporter
{
    private const string Script = ".movie.json";

    public IReadOnlyList<string> Endings => [Script, ".avi"];

    public ImportCode Code => ImportCode.Pictures | ImportCode.Films;

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", nameof(TextAsset))];

    public void Import(Source source, ImportContext context)
    {
        if (Read(source.File, context) is not { } movie)
            return;
        try
        {
            // Called for the MovieException it may throw, which skips the next line, so that a
            // broken movie is refused and not added.
            AviFile.Read(movie);
            context.Add(new AssetName("", nameof(TextAsset)), movie);
        }
        catch (MovieException error)
        {
            context.Refuse(0, error.Message);
        }
    }

    private static byte[]? Read(string file, ImportContext context)
    {
        if (!file.EndsWith(Script, System.StringComparison.Ordinal))
            return File.ReadAllBytes(file);
        if (MovieScript.Read(file, context.Errors) is not { } script)
            return null;
        using var renderer = new MovieRenderer(script, file, context);
        return renderer.Render();
    }
}
