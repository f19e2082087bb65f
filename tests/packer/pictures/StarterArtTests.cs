using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading.Tasks;
using SkiaSharp;
using Xunit;

namespace Paperlight.Packer.Tests;

public sealed class StarterArtTests
{
    private static readonly string Content =
        typeof(StarterArtTests).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(item => item.Key == "Content").Value!;

    private static readonly SourceErrors Errors = new();
    private static readonly PuppetShelf Puppets = new(Path.Combine(Content, "puppets"), Errors);
    private static readonly string[] Drawings = Directory.GetFiles(Content, "*.svg", SearchOption.AllDirectories);

    private static readonly PictureRow[] Rows = [.. Directory.GetFiles(Content, "*" + PicturesTable.Extension, SearchOption.AllDirectories)
        .SelectMany(table => PicturesTable.Read(table, 0.1f, Puppets, Errors))];

    [Fact]
    public void All_pictures_of_the_starter_content_can_be_drawn()
    {
        // A drawing with a place for the figure of a row is looked at with that figure.
        Parallel.ForEach(Drawings.Where(static drawing => !File.ReadAllText(drawing).Contains("data-figure=\"\"")),
            drawing => AssertDrawn(drawing, drawing, SvgPicture.Render(drawing, 0.25f, Puppets, Errors)));
        Parallel.ForEach(Rows, row => AssertDrawn(row.Path, row.Setting?.Path, PicturesTable.Render(row, Puppets, Errors)));

        Assert.Equal("", string.Join('\n', Errors.All));
        Assert.True(Drawings.Length > 0 && Rows.Length > 0);
    }

    /// <summary>There is something to see, but for the one drawing that says by its name that there is nothing.</summary>
    private static void AssertDrawn(string name, string? drawing, SKBitmap? picture)
    {
        bool isNothing = Path.GetFileName(drawing) == "nothing.svg";
        using (picture)
            Assert.True(picture != null && picture.Bytes.Any(value => value != 0) != isNothing,
                $"{name} is {(isNothing ? "not " : "")}empty");
    }
}
