/*
 * Turns a mesh into the bytes that a bundle stores, and back again. Nothing in those bytes names a
 * list, so Write and ReadLists have to go through the same lists in the same order and with the
 * same element types. Read fills a new mesh through ReadLists and only then calls Apply on it. The
 * table in AssetKind lets Read run beside the frames, so it must not count on the main thread.
 */
using System;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A mesh as bundles hold it: each of its lists with its length, as they lie in memory.</summary>
internal static class MeshFile
{
    internal static byte[] Write(Mesh mesh)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.WriteArray<Vector3>(CollectionsMarshal.AsSpan(mesh.Vertices));
        writer.WriteArray<Color32>(CollectionsMarshal.AsSpan(mesh.Colors));
        writer.WriteArray<Vector2>(CollectionsMarshal.AsSpan(mesh.Uv));
        writer.WriteArray<Vector2>(CollectionsMarshal.AsSpan(mesh.Uv1));
        writer.WriteArray<Vector3>(CollectionsMarshal.AsSpan(mesh.Normals));
        writer.WriteArray<BoneWeights>(CollectionsMarshal.AsSpan(mesh.Weights));
        writer.WriteArray<Matrix4x4>(CollectionsMarshal.AsSpan(mesh.BindPlaces));
        writer.Write(mesh.Triangles.Count);
        foreach (int[] part in mesh.Triangles)
            writer.WriteArray<int>(part);
        return stream.ToArray();
    }

    /// <summary>Throws <see cref="InvalidDataException"/> when the lists are not whole or do not fit together.</summary>
    internal static Mesh Read(byte[] bytes)
    {
        try
        {
            var mesh = ReadLists(bytes);
            mesh.Apply();
            return mesh;
        }
        catch (Exception error) when (error is EndOfStreamException or InvalidOperationException)
        {
            throw new InvalidDataException($"The mesh is damaged: {error.Message}", error);
        }
    }

    private static Mesh ReadLists(byte[] bytes)
    {
        var mesh = new Mesh();
        using var reader = new BinaryReader(new MemoryStream(bytes));
        reader.ReadInto(mesh.Vertices);
        reader.ReadInto(mesh.Colors);
        reader.ReadInto(mesh.Uv);
        reader.ReadInto(mesh.Uv1);
        reader.ReadInto(mesh.Normals);
        reader.ReadInto(mesh.Weights);
        reader.ReadInto(mesh.BindPlaces);
        // Each part takes at least the four bytes of its own length, so a number that is too large
        // runs out of bytes and ends in an EndOfStreamException.
        for (int parts = reader.ReadInt32(); parts > 0; parts--)
            mesh.Triangles.Add(reader.ReadArray<int>());
        foreach (ref readonly var weights in CollectionsMarshal.AsSpan(mesh.Weights))
        {
            // Possible only once BindPlaces is read. With two of them, 0 and 1 pass and 2 throws;
            // without weights nothing is checked.
            if (Math.Max(Math.Max(weights.First, weights.Second), Math.Max(weights.Third, weights.Fourth)) >= mesh.BindPlaces.Count)
                throw new InvalidDataException("A vertex follows a bone that there is not.");
        }

        return mesh;
    }
}
