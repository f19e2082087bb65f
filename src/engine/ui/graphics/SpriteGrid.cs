/*
 * Build turns a sprite and a rectangle into quads by cutting each axis on its own and crossing the
 * two results. Cut fills one list of strips for the columns and one for the rows, each strip
 * carrying its span on the canvas and in the texture. Every pair of column and row then becomes
 * one quad. Both lists are static and refilled by each build, so builds must run one after
 * another.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Lays a sprite with a border over a rectangle: corners as they are, edges and middle stretched or repeated.</summary>
internal static class SpriteGrid
{
    /// <summary>Beyond this, tiles are drawn larger.</summary>
    private const int MostTiles = 128;

    private static readonly List<Strip> columns = new();
    private static readonly List<Strip> rows = new();

    internal static void Build(MeshBuilder mesh, Sprite sprite, Rect rect, Color32 color, float pixelsPerUnit, bool tiles, bool fillsCenter)
    {
        var border = sprite.Border / pixelsPerUnit;
        var padding = sprite.Padding / pixelsPerUnit;
        var size = sprite.Size / pixelsPerUnit;
        var (outer, inner) = (sprite.OuterUV, sprite.InnerUV);

        // A rectangle too small for its border shows all of it smaller, so that round corners stay round.
        float shrink = MathF.Min(Share(rect.Width, border.X + border.Z), Share(rect.Height, border.Y + border.W));
        // One factor serves both axes: a width of 30 under borders of 20 + 20 gives 0.75, and the
        // top and bottom borders shrink by it too.
        border *= shrink;
        padding *= shrink;
        Cut(columns, rect.XMin, rect.Width, (border.X, border.Z), (padding.X, padding.Z), size.X, (outer.X, inner.X, inner.Z, outer.Z),
            tiles);
        Cut(rows, rect.YMin, rect.Height, (border.Y, border.W), (padding.Y, padding.W), size.Y, (outer.Y, inner.Y, inner.W, outer.W),
            tiles);
        foreach (var row in rows)
        {
            foreach (var column in columns)
            {
                // Only the cells that are inner in both directions make up the centre; edges stay.
                if (!fillsCenter && row.IsInner && column.IsInner)
                    continue;
                mesh.AddQuad(Rect.FromEdges(column.From, row.From, column.To, row.To),
                    new Vector4(column.UvFrom, row.UvFrom, column.UvTo, row.UvTo), color);
            }
        }
    }

    /// <summary>Cuts one direction into a first edge, what lies between, and a last edge.</summary>
    private static void Cut(
        List<Strip> into,
        float start,
        float length,
        (float First, float Last) border,
        (float First, float Last) padding,
        float size,
        (float Outer, float Inner, float InnerEnd, float OuterEnd) uv,
        bool tiles)
    {
        into.Clear();

        float from = start + border.First;
        float to = start + length - border.Last;
        // The outer strip starts after the padding, while the border is measured from the
        // rectangle's own edge.
        Add(into, start + padding.First, from, uv.Outer, uv.Inner, false);
        float tile = tiles ? size - border.First - border.Last : 0f;
        if (tile <= 0f)
        {
            Add(into, from, to, uv.Inner, uv.InnerEnd, true);
        }
        else
        {
            // With 5000 to cover and tiles of 20, each grows to about 39, which bounds the number
            // of quads along an axis.
            tile = MathF.Max(tile, (to - from) / MostTiles);
            // The small tolerance keeps rounding in the running sum from adding a sliver at the
            // end.
            for (float at = from; at < to - 1e-4f; at += tile)
            {
                float end = MathF.Min(at + tile, to);
                // A last tile that is cut short shows only its share of the texture: 50 filled by
                // tiles of 20 ends with 10, so half the span.
                Add(into, at, end, uv.Inner, uv.Inner + (uv.InnerEnd - uv.Inner) * ((end - at) / tile), true);
            }
        }

        Add(into, to, start + length - padding.Last, uv.InnerEnd, uv.OuterEnd, false);
    }

    private static float Share(float length, float border) => border > length ? length / border : 1f;

    private static void Add(List<Strip> into, float from, float to, float uvFrom, float uvTo, bool isInner)
    {
        // Drops strips without length, such as the edges of a sprite that has no border there.
        if (to > from)
            into.Add(new Strip(from, to, uvFrom, uvTo, isInner));
    }

    private readonly record struct Strip(float From, float To, float UvFrom, float UvTo, bool IsInner);
}
