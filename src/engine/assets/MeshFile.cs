using System.Collections.Generic;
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
        Write(writer, mesh.Vertices);
        Write(writer, mesh.Colors);
        Write(writer, mesh.Uv);
        Write(writer, mesh.Uv1);
        Write(writer, mesh.Normals);
        Write(writer, mesh.Weights);
        Write(writer, mesh.BindPlaces);
        writer.Write(mesh.Triangles.Count);
        foreach (int[] part in mesh.Triangles)
            Write(writer, new List<int>(part));
        return stream.ToArray();
    }

    internal static Mesh Read(byte[] bytes)
    {
        var mesh = new Mesh();
        using var reader = new BinaryReader(new MemoryStream(bytes));
        Read(reader, mesh.Vertices);
        Read(reader, mesh.Colors);
        Read(reader, mesh.Uv);
        Read(reader, mesh.Uv1);
        Read(reader, mesh.Normals);
        Read(reader, mesh.Weights);
        Read(reader, mesh.BindPlaces);
        for (int parts = reader.ReadInt32(); parts > 0; parts--)
        {
            var part = new List<int>();
            Read(reader, part);
            mesh.Triangles.Add(part.ToArray());
        }

        mesh.Apply();
        return mesh;
    }

    private static void Write<T>(BinaryWriter writer, List<T> list) where T : unmanaged
    {
        writer.Write(list.Count);
        writer.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(list)));
    }

    private static void Read<T>(BinaryReader reader, List<T> list) where T : unmanaged
    {
        int count = reader.ReadInt32();
        var stream = reader.BaseStream;
        if (count < 0 || (long)count * Marshal.SizeOf<T>() > stream.Length - stream.Position)
            throw new InvalidDataException("It is damaged.");
        CollectionsMarshal.SetCount(list, count);
        stream.ReadExactly(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(list)));
    }
}
