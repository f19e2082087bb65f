/*
 * Chooses a command by the shape of the argument list and returns its exit code: 0 for success, 1
 * for faults in the sources, 2 for arguments that fit no command. Packing takes two processes:
 * "pack" starts this program again through Witness, and that second process does the work in Pack
 * and sends notes through a pipe. The other commands run in this process. Most of them collect
 * faults in a SourceErrors object and report them before they return.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// Packs the game's content, or draws some of its sources into a folder of PNG files for authors who want to see them at once.
/// </summary>
internal static class Program
{
    private const float Density = 1;

    /// <summary>
    /// The command for the second process only, so Usage leaves it out.
    /// </summary>
    private const string Work = "pack-watched";

    private static readonly string Usage = """
        packer pack CONTENT CACHE OUTPUT          makes the bundles that the game loads
        packer preview PUPPETS OUTPUT SOURCE...   draws .svg files, .pictures.csv tables and figures
                                                  (puppet@pose,costume,face,crop; what is left out is the first)
        packer listen OUTPUT SOURCE...            plays .score.json files, and draws and measures what they and recordings
                                                  (.wav, .ogg, and .raw from SDL_AUDIO_DRIVER=disk) sound like
        packer icon SOURCE OUTPUT                 draws a program's icon, an .ico or an .icns
        packer licences PROGRAM.deps.json PACKAGES CONTENT OUTPUT TEXT...
                                                  writes the licences of a program beside it, and into the page that shows them
        """;

    private static int Main(string[] arguments)
    {
        switch (arguments)
        {
            case ["pack", var content, var cache, var output]:
                return Witness.Run(Work, content, cache, output);
            // Witness.Run puts the pipe's handle between the command and the arguments it was
            // given, so notes comes before content here.
            case [Work, var notes, var content, var cache, var output]:
                return Pack(content, cache, output, notes);
            case ["preview", var puppets, var output, .. var sources]:
                return Preview(puppets, output, sources);
            case ["listen", var output, .. var sources]:
                Hearing.Listen(output, sources);
                return 0;
            case ["icon", var source, var output]:
                return DrawIcon(source, output);
            case ["licences", var program, var packages, var content, var output, .. var texts]:
                return CollectLicences(program, packages, content, output, texts);
            case ["--help"]:
                Console.WriteLine(Usage);
                return 0;
            default:
                Console.Error.WriteLine(Usage);
                return 2;
        }
    }

    private static int Pack(string content, string cache, string output, string handle)
    {
        Stopwatch watch = Stopwatch.StartNew();
        using TextWriter notes = Witness.Open(handle);
        ContentPacker packer = new(content, cache, notes);
        bool isPacked = packer.Pack(output);
        Tell(packer.Errors);
        if (isPacked)
            Console.WriteLine(
                $"Packed {packer.SourceCount} sources, {packer.ImportCount} of them anew, in {watch.Elapsed.TotalSeconds:0.0} s");
        // Witness takes 0 and 1 for a regular end and reports any other code as a breakdown, so
        // faults in the content must give 1.
        return isPacked ? 0 : 1;
    }

    /// <summary>In the form in which builds list errors that editors can jump to.</summary>
    private static void Tell(IEnumerable<SourceError> errors)
    {
        foreach (SourceError error in errors)
            Console.WriteLine($"{error.File}({Math.Max(1, error.Line)}): error CONTENT: {error.Message}");
    }

    private static int DrawIcon(string source, string output)
    {
        SourceErrors errors = new();
        byte[] icon = ProgramIcon.Write(source, output.EndsWith(".icns", StringComparison.Ordinal), errors);
        Tell(errors.All);
        // Returning before the write leaves an earlier icon as it was when the source has faults.
        if (errors.Any)
            return 1;
        OutputFile.Write(output, icon);
        return 0;
    }

    private static int CollectLicences(string program, string packages, string content, string output, string[] texts)
    {
        SourceErrors errors = new();
        Licences licences = new(program, packages, texts, errors);
        Tell(errors.All);
        if (errors.Any)
            return 1;
        // Reached only without faults, so neither the folder nor the page is written from a faulty
        // collection.
        licences.WriteFolder(Path.Combine(output, "licences"));
        licences.WritePage(content, Path.Combine(output, "content"));
        return 0;
    }

    /// <summary>
    /// Reads all sources one after the other into a list of paths and drawing functions, then draws
    /// them in parallel. A fault in one picture doesn't keep the others from being saved, but makes
    /// the exit code 1.
    /// </summary>
    private static int Preview(string folder, string output, string[] sources)
    {
        Stopwatch watch = Stopwatch.StartNew();
        SourceErrors errors = new();
        PuppetShelf puppets = new(folder, errors);
        (string Path, Func<SKBitmap?> Draw)[] pictures =
            [.. sources.SelectMany(source => Read(source, puppets, errors)).DistinctBy(static picture => picture.Path)];
        // Groups the paths by file name, so that NameOf can see whether a name is shared. Given
        // "a/eye" and "b/eye", the files are "a-eye.png" and "b-eye.png"; "a/eye" alone gives
        // "eye.png".
        ILookup<string, string> paths = pictures.Select(static picture => picture.Path).ToLookup(static path => Path.GetFileName(path));
        Directory.CreateDirectory(output);
        // The drawing functions share puppets and errors across threads, so both must bear being
        // used at the same time.
        Parallel.ForEach(pictures, picture =>
        {
            using SKBitmap? drawn = picture.Draw();
            // A function gives null when it has nothing to draw, as DrawFigure does for a puppet
            // that isn't found.
            if (drawn != null)
                Save(drawn, Path.Combine(output, NameOf(picture.Path) + ".png"));
        });
        foreach (SourceError error in errors.All)
            Console.Error.WriteLine(error);
        Console.WriteLine($"{pictures.Length} pictures in {watch.Elapsed.TotalSeconds:0.0} s");
        return errors.Any ? 1 : 0;

        // Pictures of different folders may be called alike.
        string NameOf(string path) => paths[Path.GetFileName(path)].Skip(1).Any()
            ? string.Join('-', path.Split(['/', '\\', ':'], StringSplitOptions.RemoveEmptyEntries)) : Path.GetFileName(path);
    }

    /// <summary>
    /// Gives each picture a path without an extension, from which Preview makes the file name, and
    /// a function that draws it later. The table's ending is tested first, so a table whose path
    /// contains '@' is not taken for a figure.
    /// </summary>
    private static IEnumerable<(string Path, Func<SKBitmap?> Draw)> Read(string source, PuppetShelf puppets, SourceErrors errors)
    {
        if (source.EndsWith(PicturesTable.Extension, StringComparison.Ordinal))
            return PicturesTable.Read(source, Density, puppets, errors)
                .Select(row => (row.Path, (Func<SKBitmap?>)(() => PicturesTable.Render(row, puppets, errors))));
        // The signs of a figure become hyphens for the file name: "puppet@pose,costume" gives
        // "puppet-pose-costume".
        if (source.Contains('@'))
            return [(source.Replace('@', '-').Replace(',', '-'), () => DrawFigure(source, puppets, errors))];
        return [(Path.ChangeExtension(source, null), () => SvgPicture.Render(source, Density, puppets, errors))];
    }

    private static SKBitmap? DrawFigure(string source, PuppetShelf puppets, SourceErrors errors)
    {
        string[] names = source.Split('@', 2);
        // An empty word counts as left out, and the four nulls at the end make words[0] to
        // words[3] exist however few are given: "puppet@,red" gives null, "red", then nulls. Read
        // calls this only for a source with '@', so names[1] exists.
        string?[] words = [.. names[1].Split(',').Select(word => word.Length > 0 ? word : null), null, null, null, null];
        Figure figure = new(names[0], words[0], words[1], words[2], words[3]);
        if (puppets.Find(figure, source, 0, errors) is not { } puppet)
            return null;
        // The picture is as large as the figure's crop, with fractions of a pixel cut off.
        SKRect area = puppet.CropOf(figure.Crop).Rect;
        return PuppetRenderer.Render(puppet, figure, (int)area.Width, (int)area.Height);
    }

    internal static void Save(SKBitmap picture, string path)
    {
        using FileStream file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
