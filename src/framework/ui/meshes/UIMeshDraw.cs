using System.Numerics;
using Engine;
using Quarn.Collections;
using Quarn.UIMesh;

namespace Quarn;

/// <summary>A drawing while it is fitted to an image.</summary>
public class UIMeshDraw
{
    public readonly List<CanvasVertex> vertexList = new();

    /// <summary>The triangles of each part.</summary>
    public List<int>[] parts = [];

    public SplitType splitType;

    /// <summary>The colours and the picture, if there are any.</summary>
    public GradientEx? gradient;

    /// <inheritdoc cref="gradient"/>
    public SpriteEx? sprite;

    /// <summary>Begins anew from the description.</summary>
    public void overwrite(UIMeshStaticDraw src)
    {
        splitType = src.splitType;
        gradient = src.gradientExs.Length > 0 ? src.gradientExs[0] : null;
        sprite = src.spriteExs.Length > 0 ? src.spriteExs[0] : null;
        vertexList.Clear();
        foreach (var vertex in src.vertices)
            vertexList.Add(CanvasVertex.Default with { Position = vertex.position.ToVector3() });
        if (parts.Length != src.parts.Length)
            parts = System.Array.ConvertAll(src.parts, static _ => new List<int>());
        for (int i = 0; i < parts.Length; i++)
        {
            parts[i].Clear();
            parts[i].AddArray(src.parts[i].indexList.datas, 0, src.parts[i].indexList.Count);
        }
    }

    /// <summary>Moves every vertex.</summary>
    internal void Move(Vector2 way)
    {
        for (int i = 0; i < vertexList.Count; i++)
            vertexList.datas[i].Position += way.ToVector3();
    }

    /// <summary>Fills the size; nothing is smaller than it was drawn. The corners keep their shape.</summary>
    internal void ScaleVertex4Sliced9(Rect drawn, Vector2 size)
    {
        var growth = Vector2.Max(size, drawn.Size) - drawn.Size;
        for (int i = 0; i < vertexList.Count; i++)
        {
            ref var place = ref vertexList.datas[i].Position;
            bool isOff = place.X != 0f && place.Y != 0f;
            float right = isOff && place.X > 0f ? growth.X : 0f;
            float down = isOff && place.Y < 0f ? growth.Y : 0f;
            place.X += right - drawn.XMin;
            place.Y += growth.Y - down - drawn.YMin;
        }
    }

    /// <summary>Fills the size by stretching all.</summary>
    internal void ScaleVertex4Single(Rect drawn, Vector2 size)
    {
        var scale = new Vector2(drawn.Width == 0f ? 0f : size.X / drawn.Width, drawn.Height == 0f ? 0f : size.Y / drawn.Height);
        for (int i = 0; i < vertexList.Count; i++)
        {
            ref var place = ref vertexList.datas[i].Position;
            place = ((place.ToVector2() - drawn.Position) * scale).ToVector3();
        }
    }
}
