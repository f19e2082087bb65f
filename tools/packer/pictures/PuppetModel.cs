using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// A puppet as a figure in space: its parts become thick sheets of paper that follow its joints. The thickness is a pile of copies
/// in the colour of the bare edge, which looks solid as long as nobody sees the figure from the side.
/// </summary>
internal sealed class PuppetModel
{
    private const int SheetWidth = 1536;
    private const float PixelsPerUnit = 0.75f;
    private const float Thickness = 0.04f;
    private const int Copies = 10;
    private const float Gap = 0.004f;
    private const int Margin = 3;

    private static readonly Color32 edge = new(247, 243, 232);

    private readonly Puppet puppet;
    private readonly string costume;
    private readonly float scale;
    private readonly List<Slab> slabs = new();
    private int sheetHeight;

    internal PuppetModel(Puppet puppet, Figure figure, float height)
    {
        this.puppet = puppet;
        costume = puppet.CostumeOf(figure.Costume).Name;
        scale = height / puppet.Size.Height;
        Bones = puppet.Joints.Values.ToArray();
        foreach (var part in puppet.Shown(figure))
        {
            // What lies flat is printed on the sheet below it.
            var below = part.Lift <= 0f ? slabs.FindLast(slab => slab.Joint == part.Joint) : null;
            if (below is null)
                slabs.Add(below = new Slab(part.Joint));
            below.Parts.Add(part);
        }

        foreach (var slab in slabs)
            slab.Area = Measure(slab);
        slabs.RemoveAll(static slab => slab.Area.IsEmpty);
        Arrange();
    }

    internal IReadOnlyList<Joint> Bones { get; }

    /// <summary>Where a joint is at rest. The figure looks forward, so that its right is the left of whoever sees its face.</summary>
    internal Vector3 PlaceOf(Joint joint) => ToSpace(joint.At.X, joint.At.Y, 0f);

    /// <summary>All sheets side by side.</summary>
    internal SKBitmap Draw()
    {
        SKBitmap bitmap = new(new SKImageInfo(SheetWidth, sheetHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(bitmap);
        foreach (var slab in slabs)
        {
            canvas.Save();
            canvas.ClipRect(slab.Cell);
            canvas.Translate(slab.Cell.Left, slab.Cell.Top);
            canvas.Scale(PixelsPerUnit);
            canvas.Translate(-slab.Area.Left, -slab.Area.Top);
            DrawParts(canvas, slab);
            canvas.Restore();
        }

        return bitmap;
    }

    internal Mesh Build()
    {
        var mesh = new Mesh();
        var triangles = new List<int>();
        for (int i = 0; i < slabs.Count; i++)
        {
            float front = (i - slabs.Count / 2) * Gap;
            for (int copy = Copies; copy >= 0; copy--)
                AddSheet(mesh, triangles, slabs[i], front - copy * Thickness / Copies, copy > 0 && copy < Copies);
        }

        mesh.Triangles.Add(triangles.ToArray());
        mesh.BindPlaces.AddRange(Bones.Select(bone => Matrix4x4.CreateTranslation(-PlaceOf(bone))));
        mesh.Apply();
        return mesh;
    }

    private void AddSheet(Mesh mesh, List<int> triangles, Slab slab, float depth, bool isEdge)
    {
        int first = mesh.Vertices.Count;
        int bone = Math.Max(0, Bones.ToList().FindIndex(joint => joint.Name == slab.Joint));
        for (int i = 0; i < 4; i++)
        {
            var corner = new Vector2(i & 1, i >> 1);
            mesh.Vertices.Add(ToSpace(slab.Area.Left + slab.Area.Width * corner.X, slab.Area.Top + slab.Area.Height * corner.Y, depth));
            mesh.Uv.Add(new Vector2(
                (slab.Cell.Left + slab.Cell.Width * corner.X) / SheetWidth, 1f - (slab.Cell.Top + slab.Cell.Height * corner.Y) / sheetHeight));
            mesh.Uv1.Add(new Vector2(isEdge ? 1f : 0f, 0f));
            mesh.Colors.Add(isEdge ? edge : Color32.White);
            mesh.Normals.Add(Vector3.UnitZ);
            mesh.Weights.Add(new BoneWeights(bone));
        }

        triangles.AddRange([first, first + 1, first + 2, first + 2, first + 1, first + 3]);
    }

    private void DrawParts(SKCanvas canvas, Slab slab)
    {
        foreach (var part in slab.Parts)
            part.Draw(canvas, costume, 0f);
    }

    /// <summary>How far its colours reach; what a drawing says of itself is too much.</summary>
    private SKRect Measure(Slab slab)
    {
        const int Step = 4;
        const int Beyond = 200;
        using SKBitmap small = new((int)(puppet.Size.Width + 2 * Beyond) / Step, (int)(puppet.Size.Height + 2 * Beyond) / Step, SKColorType.Rgba8888, SKAlphaType.Premul);
        using SKCanvas canvas = new(small);
        canvas.Scale(1f / Step);
        canvas.Translate(Beyond, Beyond);
        DrawParts(canvas, slab);
        var pixels = small.GetPixelSpan();
        var (left, top, right, bottom) = (small.Width, small.Height, 0, 0);
        for (int i = 3; i < pixels.Length; i += 4)
        {
            if (pixels[i] == 0)
                continue;
            var (y, x) = Math.DivRem(i / 4, small.Width);
            (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
        }

        return right == 0 ? SKRect.Empty : new SKRect(left * Step - Beyond, top * Step - Beyond, right * Step - Beyond, bottom * Step - Beyond);
    }

    private Vector3 ToSpace(float x, float y, float depth) => new((puppet.Size.Width / 2f - x) * scale, (puppet.Size.Height - y) * scale, depth);

    /// <summary>Gives every sheet its place in the picture, row by row, the highest first.</summary>
    private void Arrange()
    {
        float x = 0f, y = 0f, row = 0f;
        foreach (var slab in slabs.OrderByDescending(static slab => slab.Area.Height))
        {
            var size = new SKSize(MathF.Ceiling(slab.Area.Width * PixelsPerUnit), MathF.Ceiling(slab.Area.Height * PixelsPerUnit));
            if (x + size.Width > SheetWidth)
                (x, y, row) = (0f, y + row + Margin, 0f);
            slab.Cell = SKRect.Create(x, y, size.Width, size.Height);
            x += size.Width + Margin;
            row = MathF.Max(row, size.Height);
        }

        sheetHeight = (int)(y + row);
    }

    private sealed class Slab(string? joint)
    {
        internal readonly string? Joint = joint;
        internal readonly List<PuppetPart> Parts = new();
        internal SKRect Area;
        internal SKRect Cell;
    }
}
