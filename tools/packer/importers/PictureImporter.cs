/*
 * Makes bitmaps from two kinds of source and hands them to AddPicture, which adds a texture, its
 * alias and a sprite. A drawn or painted file gives one picture. A table is first split into one
 * source for each row, and Import later renders the row that Split left in Content. A bitmap that
 * could not be made is null, and AddPicture then adds nothing.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Single pictures, drawn or painted.</summary>
internal sealed class PictureImporter : IImporter
{
    public IReadOnlyList<string> Endings => [".svg", ".png"];

    public ImportCode Code => ImportCode.Pictures;

    public IEnumerable<AssetName> Announce(Source source, Content content) => Pictures.Names;

    public void Import(Source source, ImportContext context)
    {
        using var picture = Read(source.File, context, out var border);
        context.AddPicture(source, picture, border);
    }

    /// <summary>Draws or reads a file; what is wrong with it is noted.</summary>
    internal static SKBitmap? Read(string file, ImportContext context, out Border? border)
    {
        border = null;
        if (file.EndsWith(".png", StringComparison.Ordinal))
        {
            if (SKBitmap.Decode(file) is { } painted)
                return painted;
            context.Errors.Add(file, 0, "this is no picture");
            return null;
        }

        if (SvgPicture.Load(file, context.Errors) is not { } drawing)
            return null;
        // The drawing shows these puppets, so the result depends on their files as well as on its
        // own.
        foreach (string puppet in drawing.Puppets)
            context.DependsOn(context.Content.Puppets.PathOf(puppet));
        border = drawing.Border;
        // Drawn with the same density of 1.5 by which borders are scaled and from which the
        // sprite's 150 pixels per unit come, so the three must change together.
        return drawing.Render(Pictures.Density, context.Content.Puppets, context.Errors);
    }
}

/// <summary>Pictures that a table makes from puppets, each for itself.</summary>
internal sealed class PuppetPicturesImporter : IImporter
{
    public IReadOnlyList<string> Endings => [PicturesTable.Extension];

    public ImportCode Code => ImportCode.Pictures;

    public IEnumerable<Source> Split(Source source, Content content)
    {
        foreach (var row in content.ReadPictures(source.File))
        {
            var files = new List<string>();
            if (row.Figure is { } figure)
                files.Add(content.Puppets.PathOf(figure.Puppet));
            if (row.Setting is { } setting)
                files.AddRange(setting.Puppets.Select(content.Puppets.PathOf).Append(setting.Path));
            // Import casts Content back to PictureRow, so the row has to travel with its source.
            yield return new Source(row.Path, source.File)
            { Files = files, Text = $"{row.Figure} {row.Place} {row.Setting?.Area}", Content = row };
        }
    }

    public IEnumerable<AssetName> Announce(Source source, Content content) => Pictures.Names;

    public void Import(Source source, ImportContext context)
    {
        using var picture = PicturesTable.Render((PictureRow)source.Content!, context.Content.Puppets, context.Errors);
        context.AddPicture(source, picture);
    }
}
