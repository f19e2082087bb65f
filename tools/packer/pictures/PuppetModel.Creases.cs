using System;
using System.Collections.Generic;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Where the sheets of a figure bend.</summary>
internal sealed partial class PuppetModel
{
    /// <summary>What of clothes hangs from one leg to the other.</summary>
    private const float BetweenLegs = 16f;

    /// <summary>
    /// The lines across a sheet, from one end to the other, and what holds each of their points. Clothes on the spine that reach below the
    /// hips are folded there: their lower half goes with the legs, which would come through it otherwise.
    /// </summary>
    private IEnumerable<(SKPoint Point, BoneWeights Weights)[]> FindCreases(PuppetSheet sheet)
    {
        var area = sheet.Area;
        if (sheet.Chain is { } chain)
            return FindBends(chain, area);
        var bone = new BoneWeights(boneNumbers.GetValueOrDefault(sheet.Joint ?? FigureBones.Body));
        float hips = puppet.Joints[FigureBones.LegR].At.Y;
        if (sheet.Joint != FigureBones.Spine || area.Bottom <= hips)
            return [Across(area, area.Top, bone), Across(area, area.Bottom, bone)];

        float middle = puppet.Joints[FigureBones.Spine].At.X;
        float[] places = [area.Left, Within(middle - BetweenLegs / 2f), Within(middle + BetweenLegs / 2f), area.Right];
        var fold = Line(hips, area.MidY > hips ? new BoneWeights(boneNumbers[FigureBones.Body]) : bone);
        var end = Array.ConvertAll(places, x =>
            (new SKPoint(x, area.Bottom), new BoneWeights(boneNumbers[x < middle ? FigureBones.LegR : FigureBones.LegL])));
        return area.Top < hips ? [Line(area.Top, bone), fold, end] : [Line(area.Top, bone), end];

        float Within(float x) => float.Clamp(x, area.Left, area.Right);

        (SKPoint Point, BoneWeights Weights)[] Line(float y, BoneWeights weights) =>
            Array.ConvertAll(places, x => (new SKPoint(x, y), weights));
    }

    private static (SKPoint Point, BoneWeights Weights)[] Across(SKRect area, float y, BoneWeights weights) =>
        [(new SKPoint(area.Left, y), weights), (new SKPoint(area.Right, y), weights)];

    /// <summary>
    /// A sheet on a chain bends at its points, across the way that the chain takes. Each bone holds what lies between it and the one
    /// before it.
    /// </summary>
    private IEnumerable<(SKPoint Point, BoneWeights Weights)[]> FindBends(Chain chain, SKRect area)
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

        (SKPoint Point, BoneWeights Weights)[] Line(float at, BoneWeights weights) => isUpright
            ? Across(area, at * direction, weights)
            : [(new SKPoint(at * direction, area.Top), weights), (new SKPoint(at * direction, area.Bottom), weights)];
    }
}
