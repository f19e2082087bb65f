using System;
using System.Collections.Generic;
using System.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Draws puppets: part by part from the back to the front, with the shadows that fall between them.</summary>
public static class PuppetRenderer
{
    public static SKBitmap Render(Puppet puppet, Figure figure, int width, int height)
    {
        Crop crop = puppet.CropOf(figure.Crop);
        if (!crop.OnlyFace)
            return Render(puppet, figure, crop.Rect, width, height);
        SKBitmap face = Render(puppet, figure, crop.Rect, width, height);
        using SKBitmap bare = Render(puppet, figure with { Face = Puppet.NoFace }, crop.Rect, width, height);
        KeepDifference(face, bare);
        return face;
    }

    public static SKBitmap Render(Puppet puppet, Figure figure, SKRect area, int width, int height)
    {
        SKBitmap bitmap = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(bitmap);
        canvas.Scale(width / area.Width, height / area.Height);
        canvas.Translate(-area.Left, -area.Top);
        Draw(canvas, puppet, figure);
        return bitmap;
    }

    /// <summary>Draws a figure in the puppet's own space. The canvas must be empty there, or shadows reach beyond the figure.</summary>
    public static void Draw(SKCanvas canvas, Puppet puppet, Figure figure)
    {
        Pose pose = puppet.PoseOf(figure.Pose);
        string costume = puppet.CostumeOf(figure.Costume).Name;
        canvas.Save();
        if (pose.Back)
            canvas.Scale(-1, 1, puppet.Size.Width / 2, 0);
        foreach (IGrouping<int, PuppetPart> layer in puppet.Shown(figure).GroupBy(part => puppet.LayerOf(part, pose)))
            DrawLayer(canvas, puppet, [.. layer], pose, costume);
        canvas.Restore();
    }

    /// <summary>Draws a figure that stands on a picture and casts one shadow on it.</summary>
    public static void DrawLifted(SKCanvas canvas, Puppet puppet, Figure figure, float lift) =>
        Paper.Lay(canvas, lift, target =>
        {
            target.SaveLayer();
            Draw(target, puppet, figure);
            target.Restore();
        });

    // Parts of one layer lie side by side: none casts a shadow on another.
    private static void DrawLayer(SKCanvas canvas, Puppet puppet, IReadOnlyList<PuppetPart> parts, Pose pose, string costume)
    {
        void DrawParts(SKCanvas target)
        {
            foreach (PuppetPart part in parts)
            {
                target.Save();
                target.Concat(puppet.Place(part.Joint, pose));
                part.Draw(target, costume, puppet.Lift);
                target.Restore();
            }
        }

        float lift = parts.Max(part => part.Lift) * puppet.Lift;
        Paper.Lay(canvas, lift, target =>
        {
            if (parts.Any(part => part.Sheets(costume).Count > 1))
                target.SaveLayer();
            else
                target.Save();
            DrawParts(target);
            target.Restore();
        });
    }

    // Only what the features change is kept, at full strength, so that a face laid over the bare head gives the same picture.
    private static void KeepDifference(SKBitmap picture, SKBitmap bare)
    {
        Span<uint> pixels = Pixels(picture);
        ReadOnlySpan<uint> same = Pixels(bare);
        for (int i = 0; i < pixels.Length; i++)
            if (pixels[i] == same[i])
                pixels[i] = 0;
    }

    private static unsafe Span<uint> Pixels(SKBitmap bitmap) => new((void*)bitmap.GetPixels(), bitmap.Width * bitmap.Height);
}
