/*
 * Works out texture coordinates, gradient colours and the snapped size for a UIMeshDraw, and keeps
 * no state of its own. CalcUVSnapSize is needed before the drawing is scaled. Afterwards come
 * CalcVertexUV, CalcVertexGradientColor and ExcludeTriangle, in this order, because tiling adds
 * vertices that still need a colour, and the last step reads the alpha of those colours.
 */
using System;
using System.Numerics;
using Engine;
using Quarn.Collections;
using Quarn.UIMesh;
using ImageType = Quarn.UIMesh.ImageType;

namespace Quarn;

/// <summary>Lays pictures and colours over a fitted drawing, which covers <c>rect</c>. The tiles are in a file of their own.</summary>
public static partial class UIMeshUtility
{
    public static void CalcVertexUV(UIMeshDraw draw, Rect rect)
    {
        // A drawing without a sprite, or whose border leaves no tile, is stretched, because
        // counting tiles divides by the tile's size.
        var kind = draw.sprite is { Tile: { X: > 0f, Y: > 0f } } sprite ? sprite.imageType : ImageType.Simple;
        switch (kind)
        {
            case ImageType.Simple: CalcVertexUVSimple(draw, rect); break;
            case ImageType.Tiled or ImageType.SnapTiled: CalcVertexUVTiled(draw, rect); break;
            default: CalcVertexUVMirrorTiled(draw, rect, kind); break;
        }
    }

    /// <summary>
    /// The size at which a tiled drawing ends with a whole tile. <paramref name="rect"/> is what it covers as it was drawn.
    /// </summary>
    public static Vector2 CalcUVSnapSize(UIMeshDraw draw, Rect rect, Vector2 size) => draw.sprite is { Tile: var tile }
        ? new Vector2(Snap(size.X, rect.Width, rect.XMax, tile.X), Snap(size.Y, rect.Height, rect.YMax, tile.Y))
        : size;

    public static void CalcVertexGradientColor(UIMeshDraw draw, Rect rect)
    {
        if (draw.gradient is not { } gradient)
            return;
        for (int i = 0; i < draw.vertexList.Count; i++)
        {
            ref var vertex = ref draw.vertexList.datas[i];
            var share = (vertex.Position.ToVector2() - rect.Position) / rect.Size;
            // The y gradient starts at the top, so its share is turned round: the lower left
            // corner takes x at 0 and y at 1.
            var color = gradient.x.Evaluate(share.X) * gradient.y.Evaluate(1f - share.Y);
            vertex.Color = new Color32((byte)(color.R * 255f), (byte)(color.G * 255f), (byte)(color.B * 255f), (byte)(color.A * 255f));
        }
    }

    /// <summary>Drops the triangles that the gradients leave wholly transparent.</summary>
    public static void ExcludeTriangle(UIMeshDraw draw)
    {
        if (draw.gradient is not { } gradient || !(HasClearKey(gradient.x) || HasClearKey(gradient.y)))
            return;
        var vertices = draw.vertexList.datas;
        foreach (var part in draw.parts)
        {
            // Goes backwards, so that a removal shifts only triangles already looked at: with 6
            // indices it tests 3 to 5, then 0 to 2. The vertices stay, which keeps the other
            // indices right.
            for (int i = part.Count - 3; i >= 0; i -= 3)
            {
                var triangle = part.datas.AsSpan(i, 3);
                if (vertices[triangle[0]].Color.A == 0 && vertices[triangle[1]].Color.A == 0 && vertices[triangle[2]].Color.A == 0)
                    part.RemoveRange(i, 3);
            }
        }
    }

    private static void CalcVertexUVSimple(UIMeshDraw draw, Rect rect)
    {
        var uv = draw.sprite is { } sprite ? sprite.innerUV : new Vector4(0f, 0f, 1f, 1f);
        var low = new Vector2(uv.X, uv.Y);
        var span = new Vector2(uv.Z, uv.W) - low;
        for (int i = 0; i < draw.vertexList.Count; i++)
        {
            ref var vertex = ref draw.vertexList.datas[i];
            // With U from 0.25 to 0.75 and a width of 200, a vertex 100 from the left gets 0.25 +
            // 0.5 * 100 / 200 = 0.5.
            vertex.Uv0 = low + span * (vertex.Position.ToVector2() - rect.Position) / rect.Size;
        }
    }

    private static float Snap(float size, float drawnSize, float drawnMax, float tile)
    {
        if (tile <= 0f || drawnMax > tile)
            return size;
        size = MathF.Max(size, drawnSize);
        float tiles = size / tile;
        int whole = (int)tiles;
        // A remainder smaller than drawnMax is widened to it. With tile 10 and drawnMax 4, size 32
        // holds 3 whole tiles but (32 - 4) / 10 gives 2, so it becomes 34; 36 gives 3 both times
        // and stays.
        return whole != tiles && whole != (int)((size - drawnMax) / tile) ? drawnMax + tile * whole : size;
    }

    private static bool HasClearKey(Gradient gradient) => Array.Exists(gradient.Key, static key => key.Color.A <= 0f);
}
