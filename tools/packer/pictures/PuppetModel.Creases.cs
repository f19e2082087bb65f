using System;
using System.Collections.Generic;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Where the sheets of a figure bend.</summary>
internal sealed partial class PuppetModel
{
    /// <summary>
    /// The lines across a sheet, from one end to the other, and what holds it there. Clothes on the spine that reach below the hips are
    /// folded there: their lower half stays over the legs.
    /// </summary>
    private IEnumerable<(SKPoint From, SKPoint To, BoneWeights Weights)> FindCreases(PuppetSheet sheet)
    {
        var area = sheet.Area;
        if (sheet.Chain is { } chain)
            return FindBends(chain, area);
        int bone = boneNumbers.GetValueOrDefault(sheet.Joint ?? FigureBones.Body);
        if (sheet.Joint != FigureBones.Spine)
            return [Across(area, area.Top, new BoneWeights(bone)), Across(area, area.Bottom, new BoneWeights(bone))];

        float hips = puppet.Joints[FigureBones.Spine].At.Y;
        int body = boneNumbers[FigureBones.Body];
        var end = Across(area, area.Bottom, new BoneWeights(area.Bottom > hips ? body : bone));
        return area.Top < hips && hips < area.Bottom
            ? [Across(area, area.Top, new BoneWeights(bone)), Across(area, hips, new BoneWeights(area.MidY > hips ? body : bone)), end]
            : [Across(area, area.Top, new BoneWeights(bone)), end];
    }

    private static (SKPoint From, SKPoint To, BoneWeights Weights) Across(SKRect area, float y, BoneWeights weights) =>
        (new SKPoint(area.Left, y), new SKPoint(area.Right, y), weights);

    /// <summary>
    /// A sheet on a chain bends at its points, across the way that the chain takes. Each bone holds what lies between it and the one
    /// before it.
    /// </summary>
    private IEnumerable<(SKPoint From, SKPoint To, BoneWeights Weights)> FindBends(Chain chain, SKRect area)
    {
        var way = chain.Points[^1] - chain.Points[0];
        bool isUpright = MathF.Abs(way.Y) >= MathF.Abs(way.X);
        float direction = (isUpright ? way.Y : way.X) < 0f ? -1f : 1f;
        float Along(SKPoint point) => direction * (isUpright ? point.Y : point.X);

        float start = MathF.Min(Along(new SKPoint(area.Left, area.Top)), Along(new SKPoint(area.Right, area.Bottom)));
        float end = MathF.Max(Along(new SKPoint(area.Left, area.Top)), Along(new SKPoint(area.Right, area.Bottom)));
        yield return Line(start, new BoneWeights(BoneAfter(start)));
        for (int i = 0; i < chain.Points.Count - 1; i++)
        {
            float at = Along(chain.Points[i]);
            if (at > start && at < end)
                yield return Line(at, new BoneWeights(Bone(i), Bone(i + 1), 0.5f));
        }

        yield return Line(end, new BoneWeights(BoneAfter(end)));

        int Bone(int point) => boneNumbers[chain.BoneAt(point)];

        int BoneAfter(float at)
        {
            int point = 0;
            while (point < chain.Points.Count - 1 && Along(chain.Points[point]) < at)
                point++;
            return Bone(point);
        }

        (SKPoint From, SKPoint To, BoneWeights Weights) Line(float at, BoneWeights weights) => isUpright
            ? Across(area, at * direction, weights)
            : (new SKPoint(at * direction, area.Top), new SKPoint(at * direction, area.Bottom), weights);
    }
}
