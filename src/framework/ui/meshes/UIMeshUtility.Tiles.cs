using System;
using System.Numerics;
using Engine;
using Quarn.Collections;
using ImageType = Quarn.UIMesh.ImageType;

namespace Quarn;

/// <summary>
/// Repeats a picture. Texture coordinates first count tiles from an anchor; the parts that stretch are cut into one rectangle for
/// each tile, and in the end every count becomes a place inside the picture.
/// </summary>
public static partial class UIMeshUtility
{
    private const int SlicedParts = 9;

    /// <summary>What stretches in a sliced drawing, by the number of its part.</summary>
    private const int Top = 1;
    private const int Left = 3;
    private const int Middle = 4;
    private const int Right = 5;
    private const int Bottom = 7;

    private static ReadOnlySpan<int> StrechParts => [Top, Left, Middle, Right, Bottom];

    private static void CalcVertexUVTiled(UIMeshDraw draw, Rect rect)
    {
        var grid = new Grid(draw, rect.Position, draw.sprite!.Tile);
        CountTiles(draw, 0, draw.vertexList.Count, grid);
        if (draw.parts.Length == SlicedParts)
        {
            foreach (int part in StrechParts)
            {
                if (TakeCorners(draw, part) is { } corners)
                    grid.Fill(part, corners, corners);
            }
        }

        FindPlaces(draw);
    }

    /// <summary>Half of each part, or a quarter of the middle, has its tiles counted from the nearest corner of the mesh.</summary>
    private static void CalcVertexUVMirrorTiled(UIMeshDraw draw, Rect rect, ImageType kind)
    {
        if (draw.parts.Length != SlicedParts)
            return;
        var tile = draw.sprite!.Tile;
        var far = new Vector2(rect.XMax, rect.YMax);
        if (kind == ImageType.MirrorTiledH)
            (tile.Y, far.Y) = (rect.Height, rect.YMin);
        else if (kind == ImageType.MirrorTiledV)
            (tile.X, far.X) = (rect.Width, rect.XMin);
        var lowerLeft = new Grid(draw, rect.Position, tile);
        var upperLeft = new Grid(draw, new Vector2(rect.XMin, far.Y), tile);
        var upperRight = new Grid(draw, far, tile);
        var lowerRight = new Grid(draw, new Vector2(far.X, rect.YMin), tile);

        // The corner parts; their order decides about vertices that belong to several.
        foreach (var (part, grid) in new[] { (0, upperLeft), (2, upperRight), (8, lowerRight), (6, lowerLeft) })
        {
            foreach (int index in draw.parts[part])
                CountTiles(draw, index, 1, grid);
        }

        foreach (int part in StrechParts)
        {
            if (TakeCorners(draw, part) is not { } all)
                continue;
            switch (part)
            {
                case Top or Bottom:
                    (part == Top ? upperLeft : lowerLeft).Fill(part, all.Part(0f, 0f, 0.5f, 1f), all);
                    (part == Top ? upperRight : lowerRight).Fill(part, all.Part(0.5f, 0f, 1f, 1f), all);
                    break;
                case Left or Right:
                    (part == Left ? upperLeft : upperRight).Fill(part, all.Part(0f, 0.5f, 1f, 1f), all);
                    (part == Left ? lowerLeft : lowerRight).Fill(part, all.Part(0f, 0f, 1f, 0.5f), all);
                    break;
                default:
                    upperLeft.Fill(part, all.Part(0f, 0.5f, 0.5f, 1f), all);
                    upperRight.Fill(part, all.Part(0.5f, 0.5f, 1f, 1f), all);
                    lowerRight.Fill(part, all.Part(0.5f, 0f, 1f, 0.5f), all);
                    lowerLeft.Fill(part, all.Part(0f, 0f, 0.5f, 0.5f), all);
                    break;
            }
        }

        FindPlaces(draw);
    }

    /// <summary>Gives the corners of a part and drops its triangles. A part that is empty, or no rectangle, stays as it is.</summary>
    private static Corners? TakeCorners(UIMeshDraw draw, int part)
    {
        var corners = Corners.Find(draw, part);
        if (corners is not null)
            draw.parts[part].Clear();
        return corners;
    }

    private static void CountTiles(UIMeshDraw draw, int first, int count, in Grid grid)
    {
        foreach (ref var vertex in draw.vertexList.datas.AsSpan(first, count))
            vertex.Uv0 = grid.Count(vertex.Position.ToVector2());
    }

    private static void FindPlaces(UIMeshDraw draw)
    {
        var uv = draw.sprite!.innerUV;
        foreach (ref var vertex in draw.vertexList.AsSpan())
            vertex.Uv0 = new Vector2(FindPlace(vertex.Uv0.X, uv.X, uv.Z), FindPlace(vertex.Uv0.Y, uv.Y, uv.W));
    }

    /// <summary>A whole number is the end of a tile; only 0 is a beginning.</summary>
    private static float FindPlace(float tiles, float low, float high)
    {
        float part = MathF.Abs(tiles - MathF.Truncate(tiles));
        return tiles == 0f ? low : part == 0f ? high : low + (high - low) * part;
    }

    /// <summary>
    /// The four corners of a part. Two opposite edges may be slanted: the upper and lower one, or left and right at the sides.
    /// </summary>
    private readonly record struct Corners(Vector2 TopLeft, Vector2 TopRight, Vector2 BottomLeft, Vector2 BottomRight)
    {
        internal Vector2 Min => Vector2.Min(Vector2.Min(TopLeft, TopRight), Vector2.Min(BottomLeft, BottomRight));

        internal Vector2 Max => Vector2.Max(Vector2.Max(TopLeft, TopRight), Vector2.Max(BottomLeft, BottomRight));

        internal static Corners? Find(UIMeshDraw draw, int part)
        {
            Span<Vector2> found = stackalloc Vector2[4];
            int count = 0;
            foreach (int index in draw.parts[part])
            {
                var place = draw.vertexList.datas[index].Position.ToVector2();
                if (found[..count].Contains(place))
                    continue;
                if (count == found.Length)
                    return null;
                found[count++] = place;
            }

            if (count < found.Length)
                return null;
            bool isUpright = part is not (Left or Right);
            found.Sort((a, b) => isUpright ? a.X.CompareTo(b.X) : a.Y.CompareTo(b.Y));
            Order(ref found[0], ref found[1], isUpright);
            Order(ref found[2], ref found[3], isUpright);
            return isUpright
                ? new Corners(found[1], found[3], found[0], found[2])
                : new Corners(found[2], found[3], found[0], found[1]);
        }

        /// <summary>A share of it, from its lower left corner.</summary>
        internal Corners Part(float left, float bottom, float right, float top) =>
            new(At(left, top), At(right, top), At(left, bottom), At(right, bottom));

        /// <summary>Moves a point that lies beyond a slanted edge onto it.</summary>
        internal Vector2 Keep(Vector2 place, int part) => part switch
        {
            Top or Bottom =>
                place with { Y = Between(place.Y, HeightAt(BottomLeft, BottomRight, place.X), HeightAt(TopLeft, TopRight, place.X)) },
            Left or Right =>
                place with { X = Between(place.X, WidthAt(BottomLeft, TopLeft, place.Y), WidthAt(BottomRight, TopRight, place.Y)) },
            _ => place,
        };

        private static float Between(float value, float low, float high) => MathF.Max(low, MathF.Min(value, high));

        private static float HeightAt(Vector2 from, Vector2 to, float x) =>
            from.X == to.X ? from.Y : from.Y + (to.Y - from.Y) * float.Clamp((x - from.X) / (to.X - from.X), 0f, 1f);

        private static float WidthAt(Vector2 from, Vector2 to, float y) =>
            from.Y == to.Y ? from.X : from.X + (to.X - from.X) * float.Clamp((y - from.Y) / (to.Y - from.Y), 0f, 1f);

        private static void Order(ref Vector2 low, ref Vector2 high, bool byHeight)
        {
            if (byHeight ? low.Y > high.Y : low.X > high.X)
                (low, high) = (high, low);
        }

        private Vector2 At(float x, float y) =>
            Vector2.Lerp(Vector2.Lerp(BottomLeft, BottomRight, x), Vector2.Lerp(TopLeft, TopRight, x), y);
    }

    /// <summary>Tiles in all directions from an anchor.</summary>
    private readonly struct Grid(UIMeshDraw draw, Vector2 anchor, Vector2 tile)
    {
        internal Vector2 Count(Vector2 place)
        {
            var count = (place - anchor) / tile;
            return new Vector2(Settle(count.X), Settle(count.Y));
        }

        /// <summary>Adds one rectangle for each tile in an area of a part.</summary>
        internal void Fill(int part, Corners area, Corners whole)
        {
            var (min, max) = (Count(area.Min), Count(area.Max));
            for (float bottom = min.Y, top; ; bottom = top)
            {
                top = MathF.Min(MathF.Floor(bottom) + 1f, max.Y);
                for (float left = min.X, right; ; left = right)
                {
                    right = MathF.Min(MathF.Floor(left) + 1f, max.X);
                    AddTile(part, whole, new Vector2(left, bottom), new Vector2(right, top));
                    if (right >= max.X)
                        break;
                }

                if (top >= max.Y)
                    break;
            }
        }

        private void AddTile(int part, in Corners whole, Vector2 min, Vector2 max)
        {
            int first = draw.vertexList.Count;
            ReadOnlySpan<Vector2> corners = [new(min.X, max.Y), max, new(max.X, min.Y), min];
            foreach (var corner in corners)
            {
                var place = whole.Keep(anchor + corner * tile, part);
                var count = Count(place);
                draw.vertexList.Add(CanvasVertex.Default with
                {
                    Position = place.ToVector3(),
                    Uv0 = new Vector2(InTile(count.X, min.X, max.X), InTile(count.Y, min.Y, max.Y)),
                });
            }

            draw.parts[part].AddArray([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        /// <summary>0 where a tile begins, seen from the anchor, and 1 where it ends.</summary>
        private static float InTile(float count, float min, float max) =>
            min >= 0f ? count - MathF.Floor(min) : MathF.Ceiling(max) - count;

        /// <summary>Takes what is nearly whole as whole: a rounding error must not begin a new tile.</summary>
        private static float Settle(float count)
        {
            float whole = MathF.Round(count);
            return MathF.Abs(count - whole) < 1e-4f ? whole : count;
        }
    }
}
