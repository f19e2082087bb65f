/*
 * Checks how UI mesh data is fitted to a rectangle, tiled, coloured and cut down to the triangles
 * that show. Tests build small drawings with Draw, Part and Nine, and Places draws them into the
 * shared mesh builder and returns the vertex places as text. Whatever a test reads from the mesh
 * afterwards, directly or through GetArea and UvsAt, belongs to the latest call of Places.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn.UIMesh;
using Xunit;
using ImageType = Quarn.UIMesh.ImageType;

namespace Quarn.Tests.UI;

public sealed class UIMeshTests : IDisposable
{
    /// <summary>
    /// Fields are set up from top to bottom, so the host exists before the scene object is made.
    /// </summary>
    private readonly TestHost host = new();
    private readonly RectTransform rect = new SceneObject("Image", null, true).RectTransform;
    private readonly MeshBuilder mesh = new();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The fifth point shows the rule. Sliced9 keeps distances to the nearer edges: (-1, 2) is 9
    /// from the left and 8 from the top, so in 100 x 40 it lands at (9, 32). Single stretches: 9/20
    /// of 100 and 12/20 of 40 give (45, 24). An image smaller than the sliced drawing leaves it at
    /// its own size of 20.
    /// </summary>
    [Theory]
    [InlineData(SplitType.Sliced9, 100f, 40f, "0,0 0,40 100,40 100,0 9,32")]
    [InlineData(SplitType.Sliced9, 10f, 10f, "0,0 0,20 20,20 20,0 9,12")]
    [InlineData(SplitType.Single, 100f, 40f, "0,0 0,40 100,40 100,0 45,24")]
    public void ADrawingFillsItsImage(SplitType split, float width, float height, string expected)
    {
        var data = new UIMeshProcessData { draws = [Draw(split, "-10,-10 -10,10 10,10 10,-10 -1,2")] };
        Assert.Equal(expected, Places(data, width, height, Vector2.Zero));

        // Another pivot only moves it.
        var moved = new Vector2(width, height) * -0.5f;
        // The first point must be the origin, or the comparison with the moved corner would mean
        // nothing.
        Assert.Equal(expected.Split(' ')[0], Text(Vector2.Zero));
        Assert.StartsWith(Text(moved), Places(data, width, height, new Vector2(0.5f)));
        Assert.StartsWith("0,0", Places(data, width, height, Vector2.Zero));
    }

    /// <summary>
    /// The offset decides which edge a point holds to. At -3 it is left of the centre and stays 7
    /// from the left edge. Shifted by 5 it counts as right of it and keeps its 13 to the right
    /// edge: 100 - 13 = 87, with no trace of the 5 itself.
    /// </summary>
    [Fact]
    public void AnOffsetCountsOnlyWhileItIsFitted()
    {
        var data = new UIMeshProcessData { draws = [Draw(SplitType.Sliced9, "-10,-10 -10,10 10,10 10,-10 -3,4")] };
        Assert.EndsWith(" 7,34", Places(data, 100f, 40f, Vector2.Zero));
        data.SetOffset(5f, 0f);
        Assert.EndsWith(" 87,34", Places(data, 100f, 40f, Vector2.Zero));
    }

    [Fact]
    public void SeveralDrawingsAreOneMeshInTheColourOfTheImage()
    {
        var data = new UIMeshProcessData { draws = [Draw(SplitType.Single, "0,0 0,4 4,4"), Draw(SplitType.Single, "0,0 0,4 4,4")] };
        Places(data, 8f, 8f, Vector2.Zero, new Color(1f, 0.5f, 0f));
        // The second drawing's indices are raised by the three vertices of the first.
        Assert.Equal([0, 1, 2, 3, 4, 5], mesh.Indices.ToArray());
        // Half of 255 is 127.5, and the fraction is cut off.
        Assert.Equal(new Color32(255, 127, 0), mesh.Vertices[5].Color);
    }

    /// <summary>
    /// Vertex 3 has no colour of its own and takes the last one, 200, which the image's red of 0.5
    /// halves to 100.
    /// </summary>
    [Fact]
    public void AShortListGoesOnWithItsLastEntry()
    {
        var data = new UIMeshPrimitiveData
        {
            positions = new Vector2[4],
            colors = [new Color32(1, 2, 3), new Color32(200, 0, 0)],
            indexList = new Quarn.Collections.List<int>([0, 1, 2]),
        };
        Places(data, 8f, 8f, Vector2.Zero, new Color(0.5f, 1f, 1f));
        Assert.Equal(new Color32(100, 0, 0), mesh.Vertices[3].Color);
        Assert.Equal(3, mesh.IndexCount);
    }

    /// <summary>Looks at points all over the mesh, which nowhere lies over itself: each shows the right place of the picture.</summary>
    [Theory]
    [InlineData(ImageType.Tiled, 0f)]
    [InlineData(ImageType.Tiled, 6f)]
    [InlineData(ImageType.MirrorTiled, 0f)]
    [InlineData(ImageType.MirrorTiledH, 0f)]
    [InlineData(ImageType.MirrorTiledV, 0f)]
    public void TilesRepeatThePicture(ImageType type, float slant)
    {
        const float Tile = 64f;
        var data = new UIMeshProcessData { draws = [Nine(type, Tile)] };
        // The upper edge rises to the right.
        data.draws[0].vertices[14].position.Y += slant;
        // Vertices 14 and 15 are the two right ones of the top row.
        data.draws[0].vertices[15].position.Y += slant;
        Places(data, 300f, 240f, Vector2.Zero);
        // Tile borders lie at whole numbers and the samples never do, so none falls on a seam
        // where the picture jumps from 1 to 0.
        for (float x = 1.3f; x < 300f; x += 7f)
        {
            for (float y = 1.7f; y < 240f; y += 5f)
            {
                // Mirrored directions count from the nearer edge: x = 295.3 is 4.7 from the right
                // and shows 4.7 / 64 = 0.073. A direction that is not tiled stretches the picture
                // once over the whole length.
                var expected = type switch
                {
                    ImageType.Tiled => new Vector2(x, y) / Tile,
                    ImageType.MirrorTiledH => new Vector2(MathF.Min(x, 300f - x) / Tile, y / 240f),
                    ImageType.MirrorTiledV => new Vector2(x / 300f, MathF.Min(y, 240f - y) / Tile),
                    _ => new Vector2(MathF.Min(x, 300f - x), MathF.Min(y, 240f - y)) / Tile,
                };
                // Only the fraction counts: x = 71.3 is 1.114 tiles and shows 0.114.
                expected -= new Vector2(MathF.Floor(expected.X), MathF.Floor(expected.Y));
                Assert.All(UvsAt(new Vector2(x, y)),
                    uv => Assert.True(Vector2.Distance(expected, uv) < 1e-3f, $"({x}, {y}): {uv} is not {expected}"));
            }
        }

        // A point that no triangle covers passes the loop above, so the area has to reveal gaps
        // and overlaps. With a slant of 6 a strip of 10 * 6 and a triangle of 280 * 6 / 2 are
        // missing, together 900 = 6 * 150.
        Assert.Equal(300f * 240f - slant * 150f, GetArea(), 0);
    }

    /// <summary>
    /// 100 is a tile of 64 and a rest of 36, which grows to the 40 of the rectangle: 104. The rest
    /// of 110 is 46 and large enough, 128 has none, and 20 grows to 40.
    /// </summary>
    [Theory]
    [InlineData(100f, 104f)]
    [InlineData(110f, 110f)]
    [InlineData(128f, 128f)]
    [InlineData(20f, 40f)]
    public void ASnappedSizeEndsWithAWholeTile(float size, float expected)
    {
        var draw = new UIMeshDraw { sprite = new SpriteEx { size = new Vector2(64f) } };
        Assert.Equal(new Vector2(expected), UIMeshUtility.CalcUVSnapSize(draw, new Rect(0f, 0f, 40f, 40f), new Vector2(size)));
    }

    /// <summary>
    /// Vertices 0, 1 and 2 lie at the left edge, where the gradient is clear, so their triangle is
    /// dropped. The other one stays because vertex 3, at the right edge, is red. Vertices are not
    /// renumbered.
    /// </summary>
    [Fact]
    public void WhatAGradientLeavesTransparentIsNotDrawn()
    {
        var draw = Draw(SplitType.Single, "0,0 0,10 0,5 10,10");
        draw.parts = [Part(0, 1, 2, 1, 3, 2)];
        draw.gradientExs =
        [
            new GradientEx { x = new Gradient(new GradientKey(0f, Color.Clear), new GradientKey(0.5f, Color.Red)), y = new Gradient() },
        ];
        Places(new UIMeshProcessData { draws = [draw] }, 100f, 100f, Vector2.Zero);
        Assert.Equal([1, 3, 2], mesh.Indices.ToArray());
        Assert.Equal(new Color32(255, 0, 0), mesh.Vertices[3].Color);
    }

    /// <summary>
    /// The only triangle uses the first three points. Further points still appear in the result of
    /// Places, which lists vertices and not triangles.
    /// </summary>
    private static UIMeshStaticDraw Draw(SplitType split, string places) => new()
    {
        splitType = split,
        vertices = places.Split(' ').Select(text => new UIMeshVertex { position = Read(text) }).ToArray(),
        parts = [Part(0, 1, 2)],
    };

    private static UIMeshPart Part(params int[] indices) => new() { indexList = new Quarn.Collections.List<int>(indices) };

    /// <summary>Nine parts around (0, 0), with borders of 10.</summary>
    private static UIMeshStaticDraw Nine(ImageType type, float tile)
    {
        float[] cuts = [-20f, -10f, 10f, 20f];
        var parts = new List<UIMeshPart>();
        for (int row = 2; row >= 0; row--)
        {
            for (int column = 0; column < 3; column++)
            {
                // Vertices run from left to right, then upwards in rows of four, so first + 4 is
                // the one above. Part 10, for example, has the corners 10, 14, 15 and 11.
                int first = row * 4 + column;
                parts.Add(Part(first, first + 4, first + 5, first + 5, first + 1, first));
            }
        }

        return new UIMeshStaticDraw
        {
            splitType = SplitType.Sliced9,
            vertices = cuts.SelectMany(y => cuts.Select(x => new UIMeshVertex { position = new Vector2(x, y) })).ToArray(),
            parts = parts.ToArray(),
            spriteExs = [new SpriteEx { imageType = type, size = new Vector2(tile), innerUV = new Vector4(0f, 0f, 1f, 1f) }],
        };
    }

    private static Vector2 Read(string text)
    {
        var parts = text.Split(',');
        return new Vector2(int.Parse(parts[0]), int.Parse(parts[1]));
    }

    /// <summary>
    /// Rounding keeps small float errors out of the compared strings.
    /// </summary>
    private static string Text(Vector2 place) => $"{MathF.Round(place.X)},{MathF.Round(place.Y)}";

    private string Places(UIMeshDataBase data, float width, float height, Vector2 pivot, Color? color = null)
    {
        rect.SizeDelta = new Vector2(width, height);
        rect.Pivot = pivot;
        // Without this, vertices of an earlier drawing would stay in front and shift all indices.
        mesh.Clear();
        data.Draw(mesh, color ?? Color.White, rect);
        return string.Join(' ', mesh.Vertices.ToArray().Select(vertex => Text(vertex.Position.ToVector2())));
    }

    /// <summary>
    /// Takes each triangle's area without its sign, so the winding does not matter and overlapping
    /// parts count twice.
    /// </summary>
    private float GetArea()
    {
        float area = 0f;
        for (int i = 0; i < mesh.IndexCount; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[mesh.Indices[i]], mesh.Vertices[mesh.Indices[i + 1]], mesh.Vertices[mesh.Indices[i + 2]]);
            area += MathF.Abs(Vector2.Cross((b.Position - a.Position).ToVector2(), (c.Position - a.Position).ToVector2())) * 0.5f;
        }

        return area;
    }

    /// <summary>
    /// Finds the triangles that contain the point by its shares v and w of the two edges from a,
    /// and blends the texture coordinates with the same shares. A point on a common edge is found
    /// in both triangles.
    /// </summary>
    private List<Vector2> UvsAt(Vector2 point)
    {
        var found = new List<Vector2>();
        for (int i = 0; i < mesh.IndexCount; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[mesh.Indices[i]], mesh.Vertices[mesh.Indices[i + 1]], mesh.Vertices[mesh.Indices[i + 2]]);
            var (ab, ac, ap) = ((b.Position - a.Position).ToVector2(), (c.Position - a.Position).ToVector2(),
                point - a.Position.ToVector2());
            // The sign cancels out in the divisions, so either winding works. A triangle without
            // area gives NaN or infinity, which the test below rejects.
            float area = Vector2.Cross(ab, ac);
            float v = Vector2.Cross(ap, ac) / area;
            float w = Vector2.Cross(ab, ap) / area;
            if (v >= 0f && w >= 0f && v + w <= 1f)
                found.Add(a.Uv0 + (b.Uv0 - a.Uv0) * v + (c.Uv0 - a.Uv0) * w);
        }

        return found;
    }
}
