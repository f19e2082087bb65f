using System.Collections.Generic;
using System.IO;
using System.Xml.Linq;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>What all importers of pictures share: how a picture becomes a texture, its second name and its sprites.</summary>
internal static class Pictures
{
    /// <summary>Pixels for each unit of the screen, so that pictures are sharp in a window of the usual size.</summary>
    internal const float Density = 1.5f;

    private const string Alias = "__a";

    private static readonly SKPngEncoderOptions options = new(SKPngEncoderFilterFlags.Sub, 6);

    /// <summary>The names under which a picture can be had.</summary>
    internal static readonly IReadOnlyList<AssetName> Names =
        [new("", nameof(Texture)), new(Alias, "TextureAlias"), new("", nameof(Sprite))];

    /// <summary>A picture with a texture of its own.</summary>
    internal static void AddPicture(this ImportContext context, Source source, SKBitmap? picture, Border? border = null)
    {
        if (picture is null)
            return;
        context.AddTexture(source, picture);
        context.AddSprite(source, Names[2], new SKRectI(0, 0, picture.Width, picture.Height), picture.Height, border);
    }

    internal static void AddTexture(this ImportContext context, Source source, SKBitmap picture)
    {
        context.Add(Names[0], TextureFile.Write(Encode(picture)));
        context.AddTemplate(Names[1], new TemplateSource(source.File, new XElement(nameof(TextureRecipe), TextureOf(source))));
    }

    internal static byte[] Encode(SKBitmap picture)
    {
        using var file = new MemoryStream();
        using var pixels = picture.PeekPixels();
        pixels.Encode(file, options);
        return file.ToArray();
    }

    /// <summary>A part of the source's texture, given from its upper left corner.</summary>
    internal static void AddSprite(
        this ImportContext context, Source source, AssetName name, SKRectI part, int textureHeight, Border? border)
    {
        var recipe = new XElement(
            nameof(SpriteRecipe),
            TextureOf(source),
            new XAttribute(nameof(SpriteRecipe.Rect), $"{part.Left},{textureHeight - part.Bottom},{part.Width},{part.Height}"),
            new XAttribute(nameof(SpriteRecipe.PixelsPerUnit), 100f * Density));
        if (border is { } edges)
            recipe.SetAttributeValue(nameof(SpriteRecipe.Border), ToPixels(edges));
        context.AddTemplate(name, new TemplateSource(source.File, recipe));
    }

    private static XAttribute TextureOf(Source source) => new("Texture", AssetPlace.Of(source.Path).Path);

    private static string ToPixels(Border edges) => string.Create(
        System.Globalization.CultureInfo.InvariantCulture,
        $"{edges.Left * Density},{edges.Bottom * Density},{edges.Right * Density},{edges.Top * Density}");
}
