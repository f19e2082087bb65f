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
        int first = mesh.Vertices.Count;
        for (int i = 0; i < 4; i++)
        {
            var corner = new Vector2(i & 1, i >> 1);
            Add(ToSpace(corner * new Vector2(picture.Width, picture.Height), depth), normal, new Vector2(corner.X, 1f - corner.Y), 0f, Color32.White);
        }

        triangles.AddRange([first, first + 1, first + 2, first + 2, first + 1, first + 3]);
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
        mesh.Uv1.Add(new Vector2(bareness, 0f));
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

    private static Vector3 Meet(Vector3 one, Vector3 other) => Vector3.Dot(one, other) < RoundedCosine ? one : Vector3.Normalize(one + other);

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
