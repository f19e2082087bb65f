using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Where the sheets of a figure bend.</summary>
internal sealed partial class PuppetModel
{
    /// <summary>What of clothes hangs from one leg to the other.</summary>
    private const float BetweenLegs = 16f;

    /// <summary>From the hips up to where clothes turn with the spine alone.</summary>
    private const float Waist = 70f;

    /// <summary>From where a leg ends to where its shin begins.</summary>
    private const float Bend = 1f;

    /// <summary>
    /// The lines across a sheet, from one end to the other, and what holds each of their points. What is on the spine and reaches further
    /// is folded there: a neck goes with the head, and clothes go with the legs and their knees, which would come through it otherwise.
    /// </summary>
    private IEnumerable<CreasePoint[]> FindCreases(PuppetSheet sheet)
    {
        var area = sheet.Area;
        if (sheet.Chain is { } chain)
            return FindBends(chain, area);
        if (FigureBones.IsLeg(sheet.Joint))
            return FindKnee(area, sheet.Joint is FigureBones.LegR or FigureBones.ShinR);
        if (sheet.Joint == FigureBones.Spine)
            return FindFolds(area);
        var bone = new BoneWeights(boneNumbers.GetValueOrDefault(sheet.Joint ?? FigureBones.Body));
        return [Across(area, area.Top, bone), Across(area, area.Bottom, bone)];
    }

    /// <summary>Thighs, stockings and hems all bend at the same place, so that none of them comes through another.</summary>
    private IEnumerable<CreasePoint[]> FindKnee(SKRect area, bool isRight)
    {
        var leg = new BoneWeights(boneNumbers[isRight ? FigureBones.LegR : FigureBones.LegL]);
        var shin = new BoneWeights(boneNumbers[isRight ? FigureBones.ShinR : FigureBones.ShinL]);
        float knee = puppet.Joints[FigureBones.ShinR].At.Y;
        bool bends = area.Top < knee && knee + Bend < area.Bottom;
        yield return Across(area, area.Top, area.Top < knee ? leg : shin);
        if (bends)
        {
            yield return Across(area, knee, leg);
            yield return Across(area, knee + Bend, shin);
        }

        yield return Across(area, area.Bottom, bends || area.Top >= knee ? shin : leg);
    }

    private IEnumerable<CreasePoint[]> FindFolds(SKRect area)
    {
        float head = puppet.Joints[FigureBones.Head].At.Y;
        float hips = puppet.Joints[FigureBones.LegR].At.Y;
        float waist = hips - Waist;
        float knees = puppet.Joints[FigureBones.ShinR].At.Y;
        float middle = puppet.Joints[FigureBones.Spine].At.X;
        float right = float.Clamp(middle - BetweenLegs / 2f, area.Left, area.Right);
        float left = float.Clamp(middle + BetweenLegs / 2f, area.Left, area.Right);
        float[] places = area.Bottom > hips ? [area.Left, right, right, left, left, area.Right] : [area.Left, area.Right];

        float[] folds = Array.FindAll([head, waist, hips, knees], y => area.Top < y && y < area.Bottom);
        foreach (float y in (float[])[area.Top, .. folds, area.Bottom])
            yield return [.. places.Select((x, i) => new CreasePoint(new SKPoint(x, y), Hold(x, y), y >= hips && i is 2 or 3))];

        BoneWeights Hold(float x, float y)
        {
            if (y < head && head < area.Bottom)
                return new BoneWeights(boneNumbers[FigureBones.Head]);
            if (y > knees)
                return new BoneWeights(boneNumbers[x < middle ? FigureBones.ShinR : FigureBones.ShinL]);
            if (y > hips)
                return new BoneWeights(boneNumbers[x < middle ? FigureBones.LegR : FigureBones.LegL]);
            float share = float.Clamp((y - waist) / Waist, 0f, 1f);
            return new BoneWeights(boneNumbers[FigureBones.Spine], boneNumbers[FigureBones.Body], share);
        }
    }

    private static CreasePoint[] Across(SKRect area, float y, BoneWeights weights) =>
        [new(new SKPoint(area.Left, y), weights), new(new SKPoint(area.Right, y), weights)];

    /// <summary>
    /// A sheet on a chain bends at its points, across the way that the chain takes. Each bone holds what lies between it and the one
    /// before it.
    /// </summary>
    private IEnumerable<CreasePoint[]> FindBends(Chain chain, SKRect area)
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

        CreasePoint[] Line(float at, BoneWeights weights) => isUpright
            ? Across(area, at * direction, weights)
            : [new(new SKPoint(at * direction, area.Top), weights), new(new SKPoint(at * direction, area.Bottom), weights)];
    }

    /// <param name="Point">On the puppet.</param>
    /// <param name="Weights">What holds it.</param>
    /// <param name="IsBetweenLegs">Whether it belongs to what hangs from one leg to the other.</param>
    private readonly record struct CreasePoint(SKPoint Point, BoneWeights Weights, bool IsBetweenLegs = false);
}
