using System;
using System.Collections.Generic;
using System.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Draws puppets: part by part from the back to the front, with the shadows that fall between them.</summary>
public static class PuppetRenderer
{
    /// <summary>Draws the figure's crop at a size.</summary>
    public static SKBitmap Render(Puppet puppet, Figure figure, int width, int height) =>
        Render(puppet, figure, puppet.CropOf(figure.Crop).Rect, width, height);

    /// <summary>Draws an area of the puppet's sheet; only the face's features when the figure's crop says so.</summary>
    public static SKBitmap Render(Puppet puppet, Figure figure, SKRect area, int width, int height)
    {
        SKBitmap picture = RenderAll(puppet, figure, area, width, height);
        if (!puppet.CropOf(figure.Crop).OnlyFace)
            return picture;
        using SKBitmap bare = RenderAll(puppet, figure with { Face = Puppet.NoFace }, area, width, height);
        KeepDifference(picture, bare);
        return picture;
    }

    private static SKBitmap RenderAll(Puppet puppet, Figure figure, SKRect area, int width, int height)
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
        Pose pose = puppet.PoseOf(figure);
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
        Paper.Lay(canvas, lift, Area(puppet, figure), target =>
        {
            target.SaveLayer(Area(puppet, figure), null);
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
        SKRect area = Area(puppet, parts, pose, costume);
        bool isStack = parts.Any(part => part.Sheets(costume).Count > 1);
        Paper.Lay(canvas, lift, area, target =>
        {
            // The sheets of one part cast shadows on each other before they lie on the puppet.
            if (isStack)
                target.SaveLayer(area, null);
            DrawParts(target);
            if (isStack)
                target.Restore();
        });
    }

    private static SKRect Area(Puppet puppet, Figure figure)
    {
        Pose pose = puppet.PoseOf(figure);
        SKRect area = Area(puppet, puppet.Shown(figure), pose, puppet.CostumeOf(figure.Costume).Name);
        return pose.Back ? SKRect.Create(puppet.Size.Width - area.Right, area.Top, area.Width, area.Height) : area;
    }

    private static SKRect Area(Puppet puppet, IEnumerable<PuppetPart> parts, Pose pose, string costume) =>
        parts.Select(part => puppet.Place(part.Joint, pose).MapRect(part.Area(costume))).Aggregate(SKRect.Union);

    // Only what the features change is kept, at full strength, so that a face laid over the bare head gives the same picture. Its rim is
    // kept too: drawn at another size, what it covers would shine through there.
    internal static void KeepDifference(SKBitmap picture, SKBitmap bare)
    {
        Span<uint> pixels = Pixels(picture);
        ReadOnlySpan<uint> same = Pixels(bare);
        bool[] isKept = new bool[pixels.Length];
        for (int i = 0; i < pixels.Length; i++)
            if (pixels[i] != same[i])
                foreach (int near in (ReadOnlySpan<int>)[i - picture.Width, i - 1, i, i + 1, i + picture.Width])
                    if ((uint)near < (uint)isKept.Length)
                        isKept[near] = true;
        for (int i = 0; i < pixels.Length; i++)
            if (!isKept[i])
                pixels[i] = 0;
    }

    private static unsafe Span<uint> Pixels(SKBitmap bitmap) => new((void*)bitmap.GetPixels(), bitmap.Width * bitmap.Height);
}
