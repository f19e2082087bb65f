using System;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading.Tasks;
using SkiaSharp;
using Xunit;

namespace Paperlight.Packer.Tests;

public sealed class StarterArtTests
{
    [Fact]
    public void All_pictures_of_the_starter_content_can_be_drawn()
    {
        string content = typeof(StarterArtTests).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(item => item.Key == "Content").Value!;
        SourceErrors errors = new();
        PuppetShelf puppets = new(Path.Combine(content, "puppets"), errors);
        string[] drawings = Directory.GetFiles(content, "*.svg", SearchOption.AllDirectories);
        PictureRow[] rows = [.. Directory.GetFiles(content, "*" + PicturesTable.Extension, SearchOption.AllDirectories)
            .SelectMany(table => PicturesTable.Read(table, 0.1f, puppets, errors))];

        Parallel.ForEach(drawings, drawing => AssertDrawn(drawing, SvgPicture.Render(drawing, 0.25f, puppets, errors)));
        Parallel.ForEach(rows, row => AssertDrawn(row.Path, PicturesTable.Render(row, puppets, errors)));

        Assert.Equal("", string.Join('\n', errors.All));
        Assert.True(drawings.Length > 0 && rows.Length > 0);
    }

    private static void AssertDrawn(string name, SKBitmap? picture)
    {
        using (picture)
            Assert.True(picture != null && picture.Bytes.Any(value => value != 0), $"{name} is empty");
    }
}
