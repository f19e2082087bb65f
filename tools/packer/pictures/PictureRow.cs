using System;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>One picture of a table: a figure by itself, or in a setting.</summary>
/// <param name="Path">The picture's asset path.</param>
/// <param name="Figure">Who is in it; none when the setting is all of it.</param>
/// <param name="Place">What it shows of the puppet, and how large it is on the screen.</param>
/// <param name="Setting">The drawing in which the figure stands; none for a cut-out.</param>
public sealed record PictureRow(string Path, Figure? Figure, PicturePlace Place, SvgPicture? Setting, int Line);

/// <summary>An area of a puppet's sheet and the size at which it is drawn.</summary>
public readonly record struct PicturePlace(SKRect Area, int Width, int Height, SKPoint Offset)
{
    /// <summary>Shows a crop at a number of pixels for each unit of the puppet.</summary>
    /// <param name="within">The crop over which this one will be laid: it is cut along that picture's pixels.</param>
    public static PicturePlace Scaled(Crop crop, Crop? within, float scale)
    {
        if (within == null)
            return new PicturePlace(crop.Rect, Size(crop.Rect.Width * scale), Size(crop.Rect.Height * scale), default).Exact(scale);
        float left = MathF.Floor((crop.Rect.Left - within.Rect.Left) * scale);
        float top = MathF.Floor((crop.Rect.Top - within.Rect.Top) * scale);
        int width = (int)(MathF.Ceiling((crop.Rect.Right - within.Rect.Left) * scale) - left);
        int height = (int)(MathF.Ceiling((crop.Rect.Bottom - within.Rect.Top) * scale) - top);
        SKRect area = SKRect.Create(within.Rect.Left + left / scale, within.Rect.Top + top / scale, 0, 0);
        float bottom = Size(within.Rect.Height * scale) - top - height;
        return new PicturePlace(area, width, height, new SKPoint(left, bottom)).Exact(scale);
    }

    /// <summary>Fills a size with a crop, keeping its middle.</summary>
    public static PicturePlace Fitted(Crop crop, int width, int height)
    {
        float scale = MathF.Max(width / crop.Rect.Width, height / crop.Rect.Height);
        SKRect area = SKRect.Create(crop.Rect.MidX - width / scale / 2, crop.Rect.MidY - height / scale / 2, width / scale, height / scale);
        return new PicturePlace(area, width, height, default);
    }

    private static int Size(float length) => Math.Max(1, (int)MathF.Round(length));

    private PicturePlace Exact(float scale) => this with { Area = SKRect.Create(Area.Left, Area.Top, Width / scale, Height / scale) };
}
