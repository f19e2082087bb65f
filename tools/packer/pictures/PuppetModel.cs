using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// A puppet as a figure in space: its parts become thick sheets of paper that follow its joints, one pile to be seen from the front
/// and one from behind. The thickness is a pile of copies in the colour of the bare edge, which looks solid as long as nobody sees
/// the figure from the side.
/// </summary>
internal sealed partial class PuppetModel
{
    private const int PictureWidth = 1536;
    private const float PixelsPerUnit = 0.75f;
    private const int Margin = 3;

    /// <summary>From the middle of the figure to its lowest sheet, and from one sheet to the next.</summary>
    private const float Thickness = 0.015f;
    private const float Gap = 0.001f;
    private const float EdgeStep = 0.004f;

    private const float HalfWidth = 0.32f;

    /// <summary>Between the legs and what hangs over them, so that no knee comes through a skirt that is bent.</summary>
    private const float Room = 0.008f;

    /// <summary>What is printed on one side must not be seen from the other.</summary>
    private const float Backing = 0.0002f;

    /// <summary>The second coordinates tell this to the shader.</summary>
    private const float PrintedOnBothSides = -0.5f;

    private static readonly Color32 edge = new(247, 243, 232);

    private readonly Puppet puppet;
    private readonly string costume;
    private readonly float scale;
    private readonly List<PuppetSheet> front;
    private readonly List<PuppetSheet> back;
    private readonly Dictionary<string, int> boneNumbers = new();

    /// <summary>Where the soles are on the puppet, whose sheet goes on below them.</summary>
    private readonly float ground;

    private int pictureHeight;

    internal PuppetModel(Puppet puppet, Figure figure, float height)
    {
        this.puppet = puppet;
        costume = puppet.CostumeOf(figure.Costume).Name;
        scale = height / puppet.Size.Height;
        Chains = FindChains(figure);
        var bare = figure with { Face = Puppet.NoFace };
        front = Pile(puppet.Shown(bare, false), []);
        back = Pile(puppet.Shown(bare, true), front);
        FindCovers(front);
        FindCovers(back);
        ground = front.Where(static sheet => FigureBones.IsLeg(sheet.Joint)).Select(static sheet => sheet.Area.Bottom)
            .DefaultIfEmpty(puppet.Size.Height).Max();
        Bones = FindBones();
        for (int i = 0; i < Bones.Count; i++)
            boneNumbers[Bones[i].Name] = i;
        Arrange();
        Face = new PuppetFace(puppet, figure);
    }

    /// <summary>Those that all figures have, then the puppet's own. A bone comes after the one that it hangs on.</summary>
    internal IReadOnlyList<FigureBone> Bones { get; }

    internal PuppetFace Face { get; }

    /// <summary>Those that have something to swing.</summary>
    internal IReadOnlyList<Chain> Chains { get; }

    internal IReadOnlyList<Ball> Balls => puppet.Balls;

    /// <summary>From the puppet's own units to metres.</summary>
    internal float Scale => scale;

    /// <summary>All sheets side by side.</summary>
    internal SKBitmap Draw()
    {
        SKBitmap bitmap = new(new SKImageInfo(PictureWidth, pictureHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(bitmap);
        foreach (var sheet in front.Union(back))
        {
            canvas.Save();
            canvas.ClipRect(sheet.Cell);
            canvas.Translate(sheet.Cell.Left, sheet.Cell.Top);
            canvas.Scale(PixelsPerUnit);
            canvas.Translate(-sheet.Area.Left, -sheet.Area.Top);
            sheet.Draw(canvas, costume);
            canvas.Restore();
        }

        return bitmap;
    }

    internal Mesh Build()
    {
        var mesh = new Mesh();
        var triangles = new List<int>();
        var sheets = new List<(PuppetSheet Sheet, float Depth, float Side, bool IsEdge)>();
        foreach (var (pile, side) in new[] { (front, 1f), (back, -1f) })
        {
            for (int i = 0; i < pile.Count; i++)
            {
                float top = TopOf(pile, i);
                int copies = (int)MathF.Ceiling(top / EdgeStep);
                for (int copy = copies; copy >= 0; copy--)
                    sheets.Add((pile[i], top - Backing - (top - Gap) * copy / copies, side, true));
                sheets.Add((pile[i], top, side, false));
            }
        }

        // From either side the outermost come first, which hide most of the others: what is hidden already need not be drawn.
        foreach (var (sheet, depth, side, isEdge) in sheets.OrderByDescending(static sheet => sheet.Depth))
            AddSheet(mesh, triangles, sheet, side * depth, side, isEdge);

        mesh.Triangles.Add(triangles.ToArray());
        mesh.BindPlaces.AddRange(Bones.Select(static bone => Matrix4x4.CreateTranslation(-bone.Place)));
        mesh.Apply();
        return mesh;
    }

    /// <summary>
    /// The features, as seen from the head: they lie on the topmost sheet, each a part of the mesh. Their second coordinates tell the
    /// shader that no rim may cover them.
    /// </summary>
    internal Mesh BuildFace()
    {
        var mesh = new Mesh();
        var head = Bones[boneNumbers[FigureBones.Head]].Place;
        float depth = TopOf(front, front.FindLastIndex(static sheet => sheet.Joint == FigureBones.Head)) + Gap;
        foreach (var feature in PuppetFace.Features)
        {
            int first = mesh.Vertices.Count;
            var area = Face.AreaOf(feature);
            for (int i = 0; i < 4; i++)
            {
                var corner = new Vector2(i & 1, i >> 1);
                mesh.Vertices.Add(ToSpace(area.Left + area.Width * corner.X, area.Top + area.Height * corner.Y, depth) - head);
                mesh.Uv.Add(PuppetFace.FirstCell + new Vector2(corner.X, 1f - corner.Y) * PuppetFace.CellSize);
                mesh.Uv1.Add(new Vector2(-1f, RoundnessAt(area.Left + area.Width * corner.X)));
                mesh.Colors.Add(Color32.White);
                mesh.Normals.Add(Vector3.UnitZ);
            }

            mesh.Triangles.Add([first, first + 1, first + 2, first + 2, first + 1, first + 3]);
        }

        mesh.Apply();
        return mesh;
    }

    private static float TopOf(List<PuppetSheet> pile, int index) =>
        Thickness + index * Gap + (index > pile.FindLastIndex(static sheet => FigureBones.IsLeg(sheet.Joint)) ? Room : 0f);

    private Chain[] FindChains(Figure figure)
    {
        var shown = puppet.Shown(figure, false).Union(puppet.Shown(figure, true)).Select(static part => part.Name).ToHashSet();
        return [.. puppet.Chains.Where(chain => chain.Parts.Overlaps(shown))];
    }

    private List<FigureBone> FindBones()
    {
        var ground = new FigureBone(FigureBones.Body, null, Vector3.Zero);
        return
        [
            ground,
            ground with { Name = FigureBones.Shadow },
            .. puppet.Joints.Values.Select(
                joint => new FigureBone(joint.Name, FigureBones.ParentOf(joint), ToSpace(joint.At.X, joint.At.Y, 0f))),
            .. Chains.SelectMany(chain => chain.Points.Select((point, i) =>
                new FigureBone(chain.BoneAt(i), i == 0 ? chain.Joint : chain.BoneAt(i - 1), ToSpace(point.X, point.Y, 0f)))),
        ];
    }

    /// <summary>
    /// What lies flat is printed on the sheet below it, and what swings is cut out of that. Sheets that are the same on the other side
    /// share their picture.
    /// </summary>
    private List<PuppetSheet> Pile(IEnumerable<PuppetPart> parts, List<PuppetSheet> others)
    {
        var sheets = new List<(string? Joint, Chain? Chain, List<PuppetPart> Parts)>();
        foreach (var part in parts)
        {
            var chains = Chains.Where(chain => chain.Parts.Contains(part.Name)).ToArray();
            if (Array.Find(chains, static chain => chain.Area is null) is { } whole)
            {
                sheets.Add((whole.Name, whole, [part]));
                continue;
            }

            int below = part.Lift <= 0f ? sheets.FindLastIndex(sheet => sheet.Joint == part.Joint) : -1;
            if (below >= 0)
                sheets[below].Parts.Add(part);
            else
                sheets.Add((part.Joint, null, [part]));
            foreach (var chain in chains)
                sheets.Add((chain.Name, chain, [part]));
        }

        var pile = new List<PuppetSheet>();
        foreach (var (joint, chain, printed) in sheets)
        {
            var sheet = others.Find(other => other.Chain == chain && other.Parts.SequenceEqual(printed));
            if (sheet is null)
            {
                var cuts = chain is null ? Chains.Where(other => printed.Exists(part => other.Parts.Contains(part.Name))).ToArray() : [];
                (sheet = new PuppetSheet(joint, printed, chain, cuts)).Measure(costume, puppet.Size);
            }

            if (!sheet.Area.IsEmpty)
                pile.Add(sheet);
        }

        return pile;
    }

    private static void FindCovers(List<PuppetSheet> pile)
    {
        for (int i = 0; i < pile.Count; i++)
            pile[i].Covers.UnionWith(pile.Skip(i + 1).Where(above => pile[i].Joint == above.Joint || pile[i].Joint == above.Chain?.Joint));
    }

    private void AddSheet(Mesh mesh, List<int> triangles, PuppetSheet sheet, float depth, float side, bool isEdge)
    {
        CreasePoint[] above = [];
        foreach (var crease in FindCreases(sheet))
        {
            int row = mesh.Vertices.Count;
            foreach (var (point, weights, isBetweenLegs) in crease)
            {
                mesh.Vertices.Add(ToSpace(point.X, point.Y, depth));
                mesh.Uv.Add(new Vector2(
                    (sheet.Cell.Left + sheet.Cell.Width * (point.X - sheet.Area.Left) / sheet.Area.Width) / PictureWidth,
                    1f - (sheet.Cell.Top + sheet.Cell.Height * (point.Y - sheet.Area.Top) / sheet.Area.Height) / pictureHeight));
                mesh.Uv1.Add(new Vector2(isEdge ? 1f : isBetweenLegs ? PrintedOnBothSides : 0f, side * RoundnessAt(point.X)));
                mesh.Colors.Add(isEdge ? edge : Color32.White);
                mesh.Normals.Add(Vector3.UnitZ * side);
                mesh.Weights.Add(weights);
            }

            for (int i = 0; i < above.Length - 1; i++)
            {
                // Legs that swing apart pull this so steep that its edges would come through it.
                bool isBetweenLegs = above[i].IsBetweenLegs && above[i + 1].IsBetweenLegs;
                if (crease[i].Point == crease[i + 1].Point || (isEdge && isBetweenLegs))
                    continue;
                var (below, over) = (row + i, row + i - crease.Length);
                triangles.AddRange([over, over + 1, below, below, over + 1, below + 1]);
            }

            above = crease;
        }
    }

    /// <summary>Light falls on a figure as if it were a little round: -1 and 1 are its sides.</summary>
    private float RoundnessAt(float x) => float.Clamp(ToSpace(x, 0f, 0f).X / HalfWidth, -1f, 1f);

    internal Vector3 ToSpace(float x, float y, float depth) => new((puppet.Size.Width / 2f - x) * scale, (ground - y) * scale, depth);

    /// <summary>Gives every sheet its place in the picture, row by row, the highest first.</summary>
    private void Arrange()
    {
        float x = 0f, y = 0f, row = 0f;
        foreach (var sheet in front.Union(back).OrderByDescending(static sheet => sheet.Area.Height))
        {
            var size = new SKSize(MathF.Ceiling(sheet.Area.Width * PixelsPerUnit), MathF.Ceiling(sheet.Area.Height * PixelsPerUnit));
            if (x + size.Width > PictureWidth)
                (x, y, row) = (0f, y + row + Margin, 0f);
            sheet.Cell = SKRect.Create(x, y, size.Width, size.Height);
            x += size.Width + Margin;
            row = MathF.Max(row, size.Height);
        }

        pictureHeight = (int)(y + row);
    }
}
