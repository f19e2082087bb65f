using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// A picture cut out of a thick sheet: its front, its back, and a wall along every edge. It stands with the middle of its lower edge
/// in the origin and looks towards -z, where the audience sits.
/// </summary>
internal sealed class CutoutMesh(SKBitmap picture, float unitsPerPixel, float thickness, Color32 edge)
{
    // Walls that meet more sharply than this keep a corner between them.
    private const float RoundedCosine = 0.75f;

    /// <summary>So many pixels are printed together, or left out.</summary>
    private const int Cell = 48;

    private readonly Mesh mesh = new();
    private readonly List<int> triangles = new();

    internal Mesh Build()
    {
        AddFace(0f, -Vector3.UnitZ);
        if (thickness > 0f)
        {
            AddFace(thickness, Vector3.UnitZ);
            var inside = FindSolidPlace();
            foreach (var outline in Outline.Trace(picture))
                AddWall(outline, inside);
        }

        mesh.Triangles.Add(triangles.ToArray());
        mesh.Apply();
        return mesh;
    }

    private void AddFace(float depth, Vector3 normal)
    {
        foreach (var part in FindPrinted())
        {
            int first = mesh.Vertices.Count;
            for (int i = 0; i < 4; i++)
            {
                var pixel = new Vector2((i & 1) == 0 ? part.Left : part.Right, i < 2 ? part.Top : part.Bottom);
                Add(ToSpace(pixel, depth), normal, new Vector2(pixel.X / picture.Width, 1f - pixel.Y / picture.Height), 0f, Color32.White);
            }

            triangles.AddRange([first, first + 1, first + 2, first + 2, first + 1, first + 3]);
        }
    }

    /// <summary>
    /// Rectangles around all that is printed. The holes of a frame or the air beside a tree would cost as much to draw as the paper.
    /// They overlap by a pixel, so that no light comes through between them.
    /// </summary>
    private List<SKRectI> FindPrinted()
    {
        var whole = picture.Info.Rect;
        var found = new List<SKRectI>();
        var above = new List<SKRectI>();
        for (int top = 0; top < whole.Height; top += Cell)
        {
            var row = new List<SKRectI>();
            for (int left = 0; left < whole.Width; left += Cell)
            {
                var cell = SKRectI.Intersect(whole, SKRectI.Create(left - 1, top - 1, Cell + 2, Cell + 2));
                if (!IsPrinted(cell))
                    continue;
                if (row.Count > 0 && row[^1].Right > cell.Left)
                    row[^1] = SKRectI.Union(row[^1], cell);
                else
                    row.Add(cell);
            }

            // What is as wide as in the row above goes on.
            for (int i = 0; i < row.Count; i++)
            {
                int same = above.FindIndex(other => other.Left == row[i].Left && other.Right == row[i].Right);
                if (same >= 0)
                    found.Remove(above[same]);
                row[i] = same >= 0 ? SKRectI.Union(above[same], row[i]) : row[i];
                found.Add(row[i]);
            }

            above = row;
        }

        return found;
    }

    private bool IsPrinted(SKRectI area)
    {
        var pixels = picture.GetPixelSpan();
        for (int y = area.Top; y < area.Bottom; y++)
        {
            for (int x = area.Left; x < area.Right; x++)
            {
                if (pixels[(y * picture.Width + x) * 4 + 3] != 0)
                    return true;
            }
        }

        return false;
    }

    private void AddWall(Vector2[] outline, Vector2 uv)
    {
        int count = outline.Length;
        for (int i = 0; i < count; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % count]);
            var normal = NormalOf(from, to);
            int first = mesh.Vertices.Count;
            AddBoth(from, Meet(normal, NormalOf(outline[(i + count - 1) % count], from)), uv);
            AddBoth(to, Meet(normal, NormalOf(to, outline[(i + 2) % count])), uv);
            triangles.AddRange([first, first + 1, first + 2, first + 2, first + 1, first + 3]);
        }
    }

    private void AddBoth(Vector2 pixel, Vector3 normal, Vector2 uv)
    {
        Add(ToSpace(pixel, 0f), normal, uv, 1f, edge);
        Add(ToSpace(pixel, thickness), normal, uv, 1f, edge);
    }

    private void Add(Vector3 place, Vector3 normal, Vector2 uv, float bareness, Color32 color)
    {
        mesh.Vertices.Add(place);
        mesh.Normals.Add(normal);
        mesh.Uv.Add(uv);
        mesh.Uv1.Add(new Vector2(bareness, thickness));
        mesh.Colors.Add(color);
    }

    private Vector3 ToSpace(Vector2 pixel, float depth) =>
        new((pixel.X - picture.Width / 2f) * unitsPerPixel, (picture.Height - pixel.Y) * unitsPerPixel, depth);

    /// <summary>Points away from the paper.</summary>
    private static Vector3 NormalOf(Vector2 from, Vector2 to)
    {
        var way = Vector2.Normalize(to - from);
        return new Vector3(way.Y, way.X, 0f);
    }

    private static Vector3 Meet(Vector3 one, Vector3 other) =>
        Vector3.Dot(one, other) < RoundedCosine ? one : Vector3.Normalize(one + other);

    /// <summary>Walls take their colour from the vertices, but must not be cut out themselves.</summary>
    private Vector2 FindSolidPlace()
    {
        var pixels = picture.GetPixelSpan();
        for (int y = 1; y < picture.Height - 1; y++)
        {
            for (int x = 1; x < picture.Width - 1; x++)
            {
                int pixel = y * picture.Width + x;
                if (pixels[pixel * 4 + 3] == 255 && pixels[(pixel - 1) * 4 + 3] == 255 && pixels[(pixel + 1) * 4 + 3] == 255
                    && pixels[(pixel + picture.Width) * 4 + 3] == 255)
                    return new Vector2((x + 0.5f) / picture.Width, 1f - (y + 0.5f) / picture.Height);
            }
        }

        return new Vector2(0.5f);
    }
}
