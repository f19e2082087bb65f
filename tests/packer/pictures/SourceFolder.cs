using System;
using System.IO;
using System.Linq;
using SkiaSharp;

namespace Paperlight.Packer.Tests;

/// <summary>A folder of sources that lives as long as one test.</summary>
public abstract class SourceFolder : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("packer-").FullName;

    protected SourceFolder() => Puppets = new PuppetShelf(_folder, Errors);

    protected SourceErrors Errors { get; } = new();

    protected PuppetShelf Puppets { get; }

    public void Dispose()
    {
        Directory.Delete(_folder, true);
        GC.SuppressFinalize(this);
    }

    protected string Write(string name, string text)
    {
        string path = Path.Combine(_folder, name);
        File.WriteAllText(path, text);
        return path;
    }

    protected string Messages() =>
        string.Join('\n', Errors.All.Select(
            error => error.ToString().Replace(_folder + Path.DirectorySeparatorChar, "", StringComparison.Ordinal)));

    /// <summary>Colour, and how much of it is there, so that tests can say what they see.</summary>
    protected static string At(SKBitmap picture, int x, int y)
    {
        SKColor color = picture.GetPixel(x, y);
        return color.Alpha == 0 ? "nothing" : color.ToString();
    }
}
