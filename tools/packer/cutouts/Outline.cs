/*
 * Turns the covered pixels of a picture into closed outlines, along which CutoutMesh builds its
 * walls. FindSteps lays a step along each pixel edge between covered and uncovered ground, Follow
 * joins steps into a line, and Simplify drops points that a straight line can stand for. Follow
 * uses the steps up, so none belongs to two lines. Their direction must stay as it is, because
 * CutoutMesh derives the walls' normals from it.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// Follows the edges of what a picture covers, in pixels from its upper left corner. Covered ground lies on the right hand.
/// </summary>
internal static class Outline
{
    private const int Covered = 128;

    // How far a straight line may stray from the pixels that it stands for.
    private const float Tolerance = 0.6f;

    /// <summary>One closed line for each piece and for each hole in it.</summary>
    internal static List<Vector2[]> Trace(SKBitmap picture)
    {
        var steps = FindSteps(picture);
        var outlines = new List<Vector2[]>();
        var line = new List<Vector2>();
        // Follow removes corners on its way, so this goes through a copy of the keys.
        foreach (var start in new List<(int X, int Y)>(steps.Keys))
        {
            while (steps.ContainsKey(start))
            {
                Follow(steps, start, line);
                var simple = Simplify(line);
                // Fewer than three points enclose nothing. A lone pixel gives four middles, two of
                // them only 0.5 off the line between the others, so two remain and it gets no
                // outline.
                if (simple.Length > 2)
                    outlines.Add(simple);
            }
        }

        return outlines;
    }

    /// <summary>From every corner of a pixel the ways along an edge.</summary>
    private static Dictionary<(int X, int Y), List<(int X, int Y)>> FindSteps(SKBitmap picture)
    {
        var pixels = picture.GetPixelSpan();
        var (width, height) = (picture.Width, picture.Height);
        var steps = new Dictionary<(int X, int Y), List<(int X, int Y)>>();
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                if (!Covers(pixels, x, y, width, height))
                    continue;
                // The four steps run clockwise as the picture is seen, so those of neighbouring
                // pixels join end to end, and a hole is circled the other way.
                if (!Covers(pixels, x, y - 1, width, height))
                    Add(steps, (x, y), (x + 1, y));
                if (!Covers(pixels, x + 1, y, width, height))
                    Add(steps, (x + 1, y), (x + 1, y + 1));
                if (!Covers(pixels, x, y + 1, width, height))
                    Add(steps, (x + 1, y + 1), (x, y + 1));
                if (!Covers(pixels, x - 1, y, width, height))
                    Add(steps, (x, y + 1), (x, y));
            }
        }

        return steps;
    }

    /// <summary>
    /// Ground outside the picture is uncovered, so paper that touches the border gets an edge
    /// there. The index needs four bytes a pixel, alpha last, and rows without padding.
    /// </summary>
    private static bool Covers(ReadOnlySpan<byte> pixels, int x, int y, int width, int height) =>
        x >= 0 && y >= 0 && x < width && y < height && pixels[(y * width + x) * 4 + 3] >= Covered;

    private static void Add(Dictionary<(int X, int Y), List<(int X, int Y)>> steps, (int X, int Y) from, (int X, int Y) to)
    {
        if (!steps.TryGetValue(from, out var ways))
            steps[from] = ways = new List<(int X, int Y)>(1);
        ways.Add(to);
    }

    /// <summary>Takes the steps of one closed line. The middles of steps lie closer to the true edge than their corners.</summary>
    private static void Follow(Dictionary<(int X, int Y), List<(int X, int Y)>> steps, (int X, int Y) start, List<Vector2> line)
    {
        line.Clear();
        var place = start;
        do
        {
            // As many steps lead into a corner as out of it, so the line finds its way back to the
            // start. Where pixels (0, 0) and (1, 1) touch, two ways leave the corner, and the one
            // added last is taken first.
            var ways = steps[place];
            var next = ways[^1];
            ways.RemoveAt(ways.Count - 1);
            if (ways.Count == 0)
                steps.Remove(place);
            // Steps over (0, 0), (1, 0), (1, 1) and (2, 1) give (0.5, 0), (1, 0.5) and (1.5, 1), a
            // straight line instead of a stair.
            line.Add(new Vector2(place.X + next.X, place.Y + next.Y) / 2f);
            place = next;
        }
        while (place != start);
    }

    private static Vector2[] Simplify(List<Vector2> line)
    {
        // A closed line has no ends, so it is split at its first point and the one farthest from
        // that.
        int opposite = 0;
        for (int i = 1; i < line.Count; i++)
        {
            if (Vector2.DistanceSquared(line[0], line[i]) > Vector2.DistanceSquared(line[0], line[opposite]))
                opposite = i;
        }

        // One more than the points, for the copy of the first that closes the line.
        var kept = new bool[line.Count + 1];
        line.Add(line[0]);
        kept[0] = kept[opposite] = true;
        var open = new Stack<(int First, int Last)>([(0, opposite), (opposite, line.Count - 1)]);
        // A span that strays too far keeps its farthest point and is split there. The order of
        // spans does not matter, since kept goes by index.
        while (open.TryPop(out var span))
        {
            var (farthest, distance) = FindFarthest(line, span.First, span.Last);
            if (distance <= Tolerance)
                continue;
            kept[farthest] = true;
            open.Push((span.First, farthest));
            open.Push((farthest, span.Last));
        }

        var simple = new List<Vector2>();
        for (int i = 0; i < line.Count - 1; i++)
        {
            if (kept[i])
                simple.Add(line[i]);
        }

        return simple.ToArray();
    }

    private static (int Index, float Distance) FindFarthest(List<Vector2> line, int first, int last)
    {
        var way = line[last] - line[first];
        // Keeps the division below from dividing by zero.
        float length = MathF.Max(way.Length(), 1e-6f);
        var farthest = (Index: first, Distance: 0f);
        for (int i = first + 1; i < last; i++)
        {
            // The cross product is the area that both vectors span, so dividing by the length of
            // one leaves the height above it.
            float distance = MathF.Abs(Vector2.Cross(way, line[i] - line[first])) / length;
            if (distance > farthest.Distance)
                farthest = (i, distance);
        }

        return farthest;
    }
}
