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

    internal static Mesh Read(byte[] bytes)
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
        for (int parts = reader.ReadInt32(); parts > 0; parts--)
            mesh.Triangles.Add(reader.ReadArray<int>());

        mesh.Apply();
        return mesh;
    }
}
