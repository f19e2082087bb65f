using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Takes up the vertices and triangles of a graphic. One is shared by all; it is empty when a build begins.</summary>
public sealed class MeshBuilder
{
    private readonly List<CanvasVertex> vertices = new();
    private readonly List<int> indices = new();

    public int VertexCount => vertices.Count;

    public int IndexCount => indices.Count;

    /// <summary>Valid until the next vertex is added.</summary>
    public Span<CanvasVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    /// <summary>Three for each triangle; valid until the next triangle is added.</summary>
    public Span<int> Indices => CollectionsMarshal.AsSpan(indices);

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
    }

    public void AddVertex(Vector3 position, Color32 color, Vector2 uv) => vertices.Add(new CanvasVertex(position, color, uv));

    public void AddTriangle(int first, int second, int third)
    {
        indices.Add(first);
        indices.Add(second);
        indices.Add(third);
    }

    /// <summary>Adds a rectangle; <paramref name="uv"/> holds the texture's lower left (x, y) and upper right corner (z, w).</summary>
    public void AddQuad(Rect rect, Vector4 uv, Color32 color)
    {
        int start = vertices.Count;
        AddVertex(new Vector3(rect.XMin, rect.YMin, 0f), color, new Vector2(uv.X, uv.Y));
        AddVertex(new Vector3(rect.XMin, rect.YMax, 0f), color, new Vector2(uv.X, uv.W));
        AddVertex(new Vector3(rect.XMax, rect.YMax, 0f), color, new Vector2(uv.Z, uv.W));
        AddVertex(new Vector3(rect.XMax, rect.YMin, 0f), color, new Vector2(uv.Z, uv.Y));
        AddQuadTriangles(start);
    }

    /// <summary>Adds four corners in the order lower left, upper left, upper right, lower right.</summary>
    public void AddQuad(in CanvasVertex first, in CanvasVertex second, in CanvasVertex third, in CanvasVertex fourth)
    {
        int start = vertices.Count;
        vertices.Add(first);
        vertices.Add(second);
        vertices.Add(third);
        vertices.Add(fourth);
        AddQuadTriangles(start);
    }

    /// <summary>Adds a whole mesh whose indices count from its own first vertex.</summary>
    public void AddMesh(ReadOnlySpan<CanvasVertex> moreVertices, ReadOnlySpan<int> moreIndices)
    {
        int start = vertices.Count;
        vertices.AddRange(moreVertices);
        foreach (int index in moreIndices)
            indices.Add(start + index);
    }

    /// <summary>Writes out <see cref="IndexCount"/> vertices, three for each triangle, shared ones again and again.</summary>
    public void CopyTriangles(Span<CanvasVertex> into)
    {
        for (int i = 0; i < indices.Count; i++)
            into[i] = vertices[indices[i]];
    }

    /// <summary>Replaces the mesh by triangles that were written out as <see cref="CopyTriangles"/> does.</summary>
    public void SetTriangles(ReadOnlySpan<CanvasVertex> triangles)
    {
        Clear();
        vertices.AddRange(triangles);
        for (int i = 0; i < triangles.Length; i++)
            indices.Add(i);
    }

    private void AddQuadTriangles(int start)
    {
        AddTriangle(start, start + 1, start + 2);
        AddTriangle(start + 2, start + 3, start);
    }
}
