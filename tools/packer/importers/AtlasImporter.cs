/*
 * Packs the pictures of a folder into one texture and adds a sprite for each, plus a list that
 * maps file names to sprite paths. Import reads all pictures, lets Arrange find a sheet size,
 * draws each picture at its place and then adds the texture, the sprites and the list. Arrange
 * tries growing sheets, and Place fills one in rows until something does not fit. Pictures, places
 * and borders are matched by their index in the source's files, so that order must be kept
 * throughout.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Engine;
using Quarn;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>A folder of small pictures that share one texture, with the list of their names.</summary>
internal sealed class AtlasImporter : IImporter
{
    private const string List = "__list";
    private const int LargestSide = 4096;

    // One pixel to repeat an edge in, so that a stretched picture never shows its neighbour or fades out.
    private const int Gap = 2;

    public IReadOnlyList<string> Endings => [".atlas"];

    public ImportCode Code => ImportCode.Pictures;

    public IEnumerable<AssetName> Announce(Source source, Content content) =>
        [Pictures.Names[0], Pictures.Names[1], new(List, nameof(TextureSpriteList)), .. source.Files.Select(SpriteOf)];

    public void Import(Source source, ImportContext context)
    {
        // ToArray makes each file be read once; without it every later pass over the pictures
        // would decode them anew.
        var pictures = source.Files.Select(
            file => (File: file, Picture: PictureImporter.Read(file, context, out var border), Border: border)).ToArray();
        // The code below takes every picture as present, so it must not be reached after a failed
        // read.
        if (context.Errors.Any)
            return;
        if (Arrange(pictures.Select(static entry => entry.Picture!).ToArray()) is not { } sheet)
        {
            context.Refuse(0, $"its pictures do not fit into {LargestSide} x {LargestSide} pixels");
            return;
        }

        using var texture = new SKBitmap(new SKImageInfo(sheet.Width, sheet.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(texture))
        {
            for (int i = 0; i < pictures.Length; i++)
                Draw(canvas, pictures[i].Picture!, sheet.Places[i]);
        }

        context.AddTexture(source, texture);
        for (int i = 0; i < pictures.Length; i++)
        {
            // The place is the picture's own rectangle, without the repeated edge around it.
            context.AddSprite(source, SpriteOf(pictures[i].File), sheet.Places[i], sheet.Height, pictures[i].Border);
            pictures[i].Picture!.Dispose();
        }

        context.AddTemplate(new AssetName(List, nameof(TextureSpriteList)), new TemplateSource(source.File, ListOf(source)));
    }

    /// <summary>
    /// The name is the file's without its ending, so two files in a folder that differ only in
    /// their endings would share one sprite name.
    /// </summary>
    private static AssetName SpriteOf(string file) => new("/" + Path.GetFileNameWithoutExtension(file), nameof(Sprite));

    /// <summary>
    /// The path written here is the source's path and the suffix from SpriteOf, and has to change
    /// together with it.
    /// </summary>
    private static XElement ListOf(Source source) => new(
        nameof(TextureSpriteList),
        source.Files.Select(Path.GetFileNameWithoutExtension).Select(name => new XElement(
            nameof(TextureSpriteList.items),
            new XAttribute("key", name!),
            new XAttribute("sprite", $"{source.Path}/{name}"))));

    /// <summary>Finds the smallest sheet that holds all, the highest pictures first.</summary>
    internal static Sheet? Arrange(SKBitmap[] pictures)
    {
        // Holds indices rather than pictures, so the places can be stored in the order of the
        // input. Equal heights are ordered by width.
        int[] order = Enumerable.Range(0, pictures.Length).OrderByDescending(i => pictures[i].Height)
            .ThenByDescending(i => pictures[i].Width).ToArray();
        // Doubles the sides in turn, the width first: 128 x 128, 256 x 128, 256 x 256, 512 x 256
        // and so on. The first size that holds everything wins.
        for (int width = 128, height = 128; height <= LargestSide; _ = width <= height ? width *= 2 : height *= 2)
        {
            if (Place(pictures, order, width, height) is { } places)
                return new Sheet(width, height, places);
        }

        return null;
    }

    private static SKRectI[]? Place(SKBitmap[] pictures, int[] order, int width, int height)
    {
        var places = new SKRectI[pictures.Length];
        int x = Gap;
        int y = Gap;
        int shelf = 0;
        foreach (int i in order)
        {
            var (wide, high) = (pictures[i].Width, pictures[i].Height);
            // Starts a new row below the highest picture of this one. In a sheet 128 wide,
            // pictures of 60 x 40 go to x = 2 and x = 64; the third would need 126 + 60 + 2 = 188,
            // so it goes to x = 2, y = 2 + 40 + 2 = 44.
            if (x + wide + Gap > width)
                (x, y, shelf) = (Gap, y + shelf + Gap, 0);
            // The width is tested again because a picture may be too wide even for an empty row.
            // Null tells Arrange to try the next size.
            if (x + wide + Gap > width || y + high + Gap > height)
                return null;
            places[i] = SKRectI.Create(x, y, wide, high);
            x += wide + Gap;
            shelf = int.Max(shelf, high);
        }

        return places;
    }

    internal static void Draw(SKCanvas canvas, SKBitmap picture, SKRectI place)
    {
        // The edge of what is half transparent is repeated as it is, and not laid over itself.
        using var edge = new SKPaint { BlendMode = SKBlendMode.Src };
        canvas.Save();
        // Keeps the shifted copies out of the picture's own place, so they leave only a ring one
        // pixel wide around it.
        canvas.ClipRect(place, SKClipOperation.Difference);
        // The corners come first: a copy shifted both ways also covers the sides, but one pixel
        // off, and the straight copies then replace that. Only the corner pixels remain from the
        // first four.
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (-1, 1), (1, 1), (-1, 0), (1, 0), (0, -1), (0, 1)])
            canvas.DrawBitmap(picture, place.Left + x, place.Top + y, SKSamplingOptions.Default, edge);
        canvas.Restore();
        // Drawn after Restore, since the clip would otherwise shut out the picture itself.
        canvas.DrawBitmap(picture, place.Left, place.Top, SKSamplingOptions.Default);
    }

    internal sealed record Sheet(int Width, int Height, SKRectI[] Places);
}
