using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Draws sources into a folder of PNG files, for authors who want to see them at once.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        if (arguments is not ["preview", var puppets, var output, .. var sources])
        {
            Console.Error.WriteLine("packer preview PUPPET-FOLDER OUTPUT-FOLDER SOURCE...");
            return 2;
        }
        SourceErrors errors = new();
        PuppetShelf shelf = new(puppets, errors);
        Directory.CreateDirectory(output);
        Parallel.ForEach(sources.Where(source => source.EndsWith(".svg", StringComparison.Ordinal)), source =>
        {
            using SKBitmap? picture = SvgPicture.Render(source, 1, shelf, errors);
            if (picture != null)
                Save(picture, Path.Combine(output, Path.GetFileNameWithoutExtension(source) + ".png"));
        });
        foreach (SourceError error in errors.All)
            Console.Error.WriteLine(error);
        return errors.Any ? 1 : 0;
    }

    private static void Save(SKBitmap picture, string path)
    {
        using FileStream file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
