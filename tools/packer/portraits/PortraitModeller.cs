/*
 * Gives each piece a net of triangles in world units and the keys by which parameters move or hide
 * it. Model lays the points over the piece's area in the puppet's units, with matching places in
 * the texture. Bend then compares each point with where PortraitBends puts it, and Hide turns the
 * piece's opacity pairs into keys. Keys name their parameter by its index in the shared list,
 * which goes out with the shapes in the same order.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Lays nets over the pieces of a portrait and bends them by each parameter.</summary>
internal sealed class PortraitModeller(Puppet puppet, Figure figure)
{
    /// <summary>Of the puppet's units, for one of the world: a camera that is 3 high sees the figure down to its hips.</summary>
    private const float Scale = 320;

    /// <summary>
    /// About the size of a cell: a piece 200 wide gets (int)(200 / 56) = 3 columns. Small pieces
    /// still get one.
    /// </summary>
    private const float Mesh = 56;
    private const int MostCells = 9;
    private const string Blink = nameof(Blink);
    private const string Mouth = nameof(Mouth);
    private const string Face = nameof(Face);

    private readonly PortraitBends bends = new(puppet, puppet.PoseOf(figure.Pose));
    /// <summary>
    /// A bend with one end runs from 0 to 1, others from -1 to 1, and all rest at 0. Face starts at
    /// the number of the figure's own face.
    /// </summary>
    private readonly List<PortraitParameter> parameters =
    [
        .. PortraitBends.Keys.Select(static entry => new PortraitParameter(entry.Key, entry.Value.Length == 1 ? 0f : -1f, 1f, 0f)),
        new(Blink, 0f, 1f, 0f),
        new(Mouth, 0f, 1f, 0f),
        new(Face, puppet.Faces.Min(static face => face.Number), puppet.Faces.Max(static face => face.Number),
            puppet.FaceOf(figure.Face).Number),
    ];

    internal static bool HasParameter(string name) => PortraitBends.Keys.ContainsKey(name) || name is Blink or Mouth or Face;

    /// <param name="places">Where each part's picture lies in the texture, whose size follows.</param>
    internal PortraitShapes Model(
        IReadOnlyList<PortraitPiece> pieces, IReadOnlyDictionary<PuppetPart, SKRectI> places, SKSizeI texture) => new()
        {
            Parameters = [.. parameters],
            Parts = [.. pieces.Select(piece => Model(piece, piece.Part is { } part ? places[part] : null, texture))],
        };

    private PortraitForm Model(PortraitPiece piece, SKRectI? place, SKSizeI texture)
    {
        // Eyes get the finest net whatever their size. With 9 by 9 cells there are at most 100
        // points, well within a ushort.
        bool isEye = piece.Group.StartsWith("eye_", StringComparison.Ordinal);
        int columns = isEye ? MostCells : Math.Clamp((int)(piece.Area.Width / Mesh), 1, MostCells);
        int rows = isEye ? MostCells : Math.Clamp((int)(piece.Area.Height / Mesh), 1, MostCells);
        var points = new List<SKPoint>();
        var uv = new List<Vector2>();
        var triangles = new List<ushort>();
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column <= columns; column++)
            {
                float x = (float)column / columns;
                float y = (float)row / rows;
                // The picture is whole pixels large, and so a little larger than the part.
                float width = place?.Width ?? piece.Area.Width;
                float height = place?.Height ?? piece.Area.Height;
                points.Add(new SKPoint(piece.Area.Left + x * width, piece.Area.Top + y * height));
                // Pictures count their rows from the top and the texture from the bottom, hence
                // the 1 minus. Touch areas have no place, so their list stays empty.
                if (place is { } found)
                    uv.Add(
                        new Vector2((found.Left + x * found.Width) / texture.Width, 1f - (found.Top + y * found.Height) / texture.Height));
                if (row == rows || column == columns)
                    continue;
                // Points lie row by row, columns + 1 in each. With 3 columns, the cell in row 1,
                // column 2 starts at 1 * 4 + 2 = 6 and gives the triangles 6, 7, 10 and 7, 11, 10.
                int corner = row * (columns + 1) + column;
                foreach (int index in (ReadOnlySpan<int>)[corner, corner + 1, corner + columns + 1, corner + 1, corner + columns + 2,
                    corner + columns + 1])
                    triangles.Add((ushort)index);
            }
        }

        return new PortraitForm(piece.Name, [.. points.Select(ToWorld)], [.. uv], [.. triangles], [.. Bend(piece, points), .. Hide(piece)]);
    }

    /// <summary>
    /// Y turns round, as it grows downwards in the puppet and upwards in the world. The origin is
    /// 125 units above the neck, in the middle of the puppet's width.
    /// </summary>
    private Vector2 ToWorld(SKPoint point) => new((point.X - puppet.Size.Width / 2) / Scale, (bends.Neck.Y - 125 - point.Y) / Scale);

    private IEnumerable<PortraitKeys> Bend(PortraitPiece piece, List<SKPoint> points)
    {
        foreach (var (name, ends) in PortraitBends.Keys)
        {
            // The resting value 0 joins the ends. Moves follow value by value, each with all
            // points in net order: ends -1 and 1 with 16 points make 48 moves.
            float[] at = [.. ends.Append(0f).Order()];
            var moves = at.SelectMany(
                value => points.Select(point => Move(point, bends.Bend(name, value, piece.Group, piece.Joint, piece.Area, point))))
                    .ToArray();
            // Parameters that move no point by more than 0.00001 world units get no keys for this
            // piece.
            if (moves.Any(static move => move.LengthSquared() > 1e-10f))
                yield return new PortraitKeys(IndexOf(name), at, moves, []);
        }

        // Closed lips are .3 of the drawn height and .7 + .3 * .3 = .79 of its width; wide open
        // they are 1.15 and 1.045.
        if (piece.Name == "mouth_talk")
            yield return new PortraitKeys(
                IndexOf("Mouth"), [0f, 1f],
                [.. points.Select(point => Open(piece, point, .3f)), .. points.Select(point => Open(piece, point, 1.15f))], []);
    }

    private static Vector2 Move(SKPoint from, SKPoint to) => new((to.X - from.X) / Scale, (from.Y - to.Y) / Scale);

    /// <summary>The upper lip stays where it is.</summary>
    private static Vector2 Open(PortraitPiece mouth, SKPoint point, float height) =>
        Move(point, new SKPoint(
            mouth.Area.MidX + (point.X - mouth.Area.MidX) * (.7f + .3f * height), mouth.Area.Top + (point.Y - mouth.Area.Top) * height));

    /// <summary>
    /// These keys carry opacities and no moves, those of Bend the reverse. The names that
    /// PortraitCutter gives as opacity keys must be among the parameters, or IndexOf gives -1.
    /// </summary>
    private IEnumerable<PortraitKeys> Hide(PortraitPiece piece) =>
        piece.Opacity.Select(entry => new PortraitKeys(
            IndexOf(entry.Key), [.. entry.Value.Select(static key => key.At)], [], [.. entry.Value.Select(static key => key.Opacity)]));

    private int IndexOf(string parameter) => parameters.FindIndex(other => other.Name == parameter);
}
