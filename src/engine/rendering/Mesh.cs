using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Vertices and triangles. Change the lists as you like, then call <see cref="Apply"/>.</summary>
public sealed class Mesh : EngineObject
{
    private static DrawVertex[] vertexRoom = [];
    private static uint[] indexRoom = [];

    private readonly Geometry geometry = new();
    private readonly List<(int First, int Count)> parts = new();
    private bool isStale = true;

    public List<Vector3> Vertices { get; } = new();

    /// <summary>For each vertex, or empty for white.</summary>
    public List<Color32> Colors { get; } = new();

    /// <summary>For each vertex, or empty.</summary>
    public List<Vector2> Uv { get; } = new();

    /// <summary>A second set of texture coordinates, or empty.</summary>
    public List<Vector2> Uv1 { get; } = new();

    /// <summary>For each vertex, or empty.</summary>
    public List<Vector3> Normals { get; } = new();

    /// <summary>For each vertex, or empty for a mesh that does not bend.</summary>
    public List<BoneWeights> Weights { get; } = new();

    /// <summary>For each bone the way from the mesh, as it was made, into the bone's own space.</summary>
    public List<Matrix4x4> BindPlaces { get; } = new();

    /// <summary>The vertex numbers of each part's triangles; a renderer draws every part with a material of its own.</summary>
    public List<int[]> Triangles { get; } = new();

    public Bounds Bounds { get; set; }

    private int IndexCount => parts.Count == 0 ? 0 : parts[^1].First + parts[^1].Count;

    /// <summary>Grows with every <see cref="Apply"/>.</summary>
    internal int Version { get; private set; }

    /// <summary>Takes up what was changed and measures the bounds. Throws when a triangle names a vertex that there is not.</summary>
    public void Apply()
    {
        isStale = true;
        Version++;
        parts.Clear();
        int first = 0;
        foreach (int[] triangles in Triangles)
        {
            foreach (int index in triangles)
            {
                if ((uint)index >= (uint)Vertices.Count)
                    throw new InvalidOperationException($"{this} has no vertex {index}.");
            }

            parts.Add((first, triangles.Length));
            first += triangles.Length;
        }

        if (Vertices.Count == 0)
        {
            Bounds = default;
            return;
        }

        var bounds = new Bounds(Vertices[0], Vector3.Zero);
        foreach (var vertex in Vertices)
            bounds = bounds.Include(vertex);
        Bounds = bounds;
    }

    /// <summary>Works out a normal for each vertex from the triangles that meet in it.</summary>
    public void RecalculateNormals()
    {
        Normals.Clear();
        for (int i = 0; i < Vertices.Count; i++)
            Normals.Add(Vector3.Zero);
        foreach (int[] triangles in Triangles)
        {
            for (int i = 0; i + 2 < triangles.Length; i += 3)
            {
                var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
                var normal = Vector3.Cross(Vertices[b] - Vertices[a], Vertices[c] - Vertices[a]);
                Normals[a] += normal;
                Normals[b] += normal;
                Normals[c] += normal;
            }
        }

        for (int i = 0; i < Normals.Count; i++)
            Normals[i] = Normals[i].LengthSquared() > 0f ? Vector3.Normalize(Normals[i]) : -Vector3.UnitZ;
    }

    public void Clear()
    {
        Vertices.Clear();
        Colors.Clear();
        Uv.Clear();
        Uv1.Clear();
        Normals.Clear();
        Weights.Clear();
        BindPlaces.Clear();
        Triangles.Clear();
        Apply();
    }

    internal override EngineObject CopyAsset()
    {
        var copy = new Mesh { Name = Name };
        copy.Vertices.AddRange(Vertices);
        copy.Colors.AddRange(Colors);
        copy.Uv.AddRange(Uv);
        copy.Uv1.AddRange(Uv1);
        copy.Normals.AddRange(Normals);
        copy.Weights.AddRange(Weights);
        copy.BindPlaces.AddRange(BindPlaces);
        foreach (int[] triangles in Triangles)
            copy.Triangles.Add((int[])triangles.Clone());
        copy.Apply();
        copy.Bounds = Bounds;
        return copy;
    }

    internal void Draw(int part, Material? material, int pass, PropertyBlock? block, in DrawValues values)
    {
        if (IsGone)
            return;
        if (isStale || !geometry.IsValid)
            Send();
        Draw(geometry, part, material, pass, block, values);
    }

    /// <summary>Draws a part with vertices that were sent elsewhere, such as those of a figure in a pose.</summary>
    internal void Draw(Geometry geometry, int part, Material? material, int pass, PropertyBlock? block, in DrawValues values)
    {
        if (part >= parts.Count || parts[part].Count == 0)
            return;
        var (first, count) = parts[part];
        if (pass < 0)
            Painter.DrawAll(geometry, first, count, material, block, values);
        else
            Painter.Draw(geometry, first, count, material, pass, block, values);
    }

    protected override void OnReleased() => geometry.Free();

    private static T At<T>(List<T> list, int index, T missing) => index < list.Count ? list[index] : missing;

    internal DrawVertex[] BuildVertices()
    {
        var vertices = new DrawVertex[Vertices.Count];
        Fill(vertices);
        return vertices;
    }

    private void Fill(Span<DrawVertex> vertices)
    {
        for (int i = 0; i < vertices.Length; i++)
        {
            vertices[i] = new DrawVertex
            {
                Place = Vertices[i],
                Color = ((Color)At(Colors, i, Color32.White)).ToBytes(),
                Uv = At(Uv, i, Vector2.Zero),
                Uv1 = At(Uv1, i, Vector2.Zero),
            };
        }
    }

    internal uint[] BuildIndices()
    {
        uint[] indices = new uint[IndexCount];
        Fill(indices);
        return indices;
    }

    private void Fill(Span<uint> indices)
    {
        for (int i = 0; i < parts.Count; i++)
            Triangles[i].AsSpan().CopyTo(MemoryMarshal.Cast<uint, int>(indices[parts[i].First..]));
    }

    private void Send()
    {
        isStale = false;

        // What changes all the time takes no new memory.
        if (vertexRoom.Length < Vertices.Count)
            vertexRoom = new DrawVertex[Vertices.Count];
        if (indexRoom.Length < IndexCount)
            indexRoom = new uint[IndexCount];
        Fill(vertexRoom.AsSpan(0, Vertices.Count));
        Fill(indexRoom.AsSpan(0, IndexCount));
        geometry.SetVertices(vertexRoom.AsSpan(0, Vertices.Count));
        geometry.SetIndices(indexRoom.AsSpan(0, IndexCount));
        if (Normals.Count == Vertices.Count && Normals.Count > 0)
            geometry.SetNormals(CollectionsMarshal.AsSpan(Normals));
    }
}
