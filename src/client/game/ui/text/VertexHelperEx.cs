using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Looks at a mesh of quads, and adds some.</summary>
internal static class VertexHelperEx
{
    /// <summary>The box around some of the quads; empty when there are none.</summary>
    internal static Rect GetRect(MeshBuilder mesh, int start, int count)
    {
        int first = int.Clamp(start * 4, 0, mesh.VertexCount);
        int end = int.Clamp((start + count) * 4, first, mesh.VertexCount);
        if (first == end)
            return default;
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (var vertex in mesh.Vertices[first..end])
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }

        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>Adds a quad whose texture coordinates are given as lower left and upper right corner.</summary>
    internal static void AddQuad(MeshBuilder mesh, Rect place, Vector4 uv, Color32 upper, Color32 lower) => mesh.AddQuad(
        new CanvasVertex(new Vector3(place.XMin, place.YMax, 0f), upper, new Vector2(uv.X, uv.W)),
        new CanvasVertex(new Vector3(place.XMax, place.YMax, 0f), upper, new Vector2(uv.Z, uv.W)),
        new CanvasVertex(new Vector3(place.XMax, place.YMin, 0f), lower, new Vector2(uv.Z, uv.Y)),
        new CanvasVertex(new Vector3(place.XMin, place.YMin, 0f), lower, new Vector2(uv.X, uv.Y)));
}
