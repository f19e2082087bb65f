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
        Parallel.ForEach(sources.Where(source => source.Contains('@')), source => PreviewFigure(source, output, shelf, errors));
        foreach (SourceError error in errors.All)
            Console.Error.WriteLine(error);
        return errors.Any ? 1 : 0;
    }

    // puppet@pose,costume,face,crop
    private static void PreviewFigure(string source, string output, PuppetShelf shelf, SourceErrors errors)
    {
        string[] names = source.Split('@', 2);
        string?[] words = [.. names[1].Split(',').Select(word => word.Length > 0 ? word : null), null, null, null, null];
        Figure figure = new(names[0], words[0], words[1], words[2], words[3]);
        if (shelf.Find(figure, source, 0, errors) is not { } puppet)
            return;
        SKSize size = puppet.CropOf(figure.Crop).Rect.Size;
        using SKBitmap picture = PuppetRenderer.Render(puppet, figure, (int)size.Width, (int)size.Height);
        Save(picture, Path.Combine(output, source.Replace('@', '-').Replace(',', '-') + ".png"));
    }

    private static void Save(SKBitmap picture, string path)
    {
        using FileStream file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
