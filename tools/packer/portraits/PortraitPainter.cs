using System;
using System.Collections.Generic;
using System.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Paints the pieces of a portrait, each with the shadows that others cast on it, since they will move but little.</summary>
internal sealed class PortraitPainter(Puppet puppet, Figure figure, IReadOnlyList<PortraitPiece> pieces)
{
    private readonly Pose pose = puppet.PoseOf(figure.Pose);
    private readonly string costume = puppet.CostumeOf(figure.Costume).Name;
    private readonly IGrouping<int, PuppetPart>[] casters = [.. puppet.Shown(figure with { Face = Puppet.NoFace })
        .Where(static part => part.Lift > 0)
        .GroupBy(part => puppet.LayerOf(part, puppet.PoseOf(figure.Pose)))];

    /// <summary>The pictures of all that is drawn, one for each part of the puppet however many pieces show it.</summary>
    /// <remarks>One after another: parts that are drawn at once come out a little different each time, and players would load them
    /// again.</remarks>
    internal Dictionary<PuppetPart, SKBitmap> Paint() =>
        pieces.Select(static piece => piece.Part).OfType<PuppetPart>().Distinct()
            .Select(part => (part, Picture: Paint(part, pieces.First(piece => piece.Part == part).Area)))
            .ToDictionary(static entry => entry.part, static entry => entry.Picture);

    private SKBitmap Paint(PuppetPart part, SKRect area)
    {
        var picture = new SKBitmap(
            new SKImageInfo((int)MathF.Ceiling(area.Width), (int)MathF.Ceiling(area.Height), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Translate(-area.Left, -area.Top);
        Draw(canvas, part);
        int layer = puppet.LayerOf(part, pose);
        foreach (var above in casters.Where(group => group.Key > layer))
        {
            Paper.Shadow(canvas, above.Max(static caster => caster.Lift) * puppet.Lift, area, target =>
            {
                foreach (var caster in above)
                    Draw(target, caster);
            });
        }

        return picture;
    }

    private void Draw(SKCanvas canvas, PuppetPart part)
    {
        canvas.Save();
        canvas.Concat(puppet.Place(part.Joint, pose));
        part.Draw(canvas, costume, puppet.Lift);
        canvas.Restore();
    }
}
