/*
 * Gathers the primitives of a glTF mesh into one engine mesh. Build lets Add append the vertices
 * of each primitive to shared lists and give it a triangle list of its own, in the order in which
 * GltfTree lists the materials. Places, normals, bind matrices and texture coordinates go through
 * Mirrored on the way. What a primitive lacks is padded, so that the lists stay parallel, and
 * Build then clears or recalculates padding that means nothing. Input that cannot be used throws
 * InvalidDataException.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using Gltf = SharpGLTF.Schema2;

namespace Paperlight.Packer;

/// <summary>Makes a mesh of the engine out of a foreign one, with a part for each of its materials.</summary>
internal static class GltfMesh
{
    private const string Normal = "NORMAL";
    private const string Tint = "COLOR_0";

    /// <param name="skin">The bones that it follows, if any.</param>
    internal static Mesh Build(Gltf.Mesh source, Gltf.Skin? skin)
    {
        var mesh = new Mesh();
        foreach (var part in source.Primitives)
            Add(mesh, part, skin);
        // Without a skin the count is null, the comparison is false and no bind places are added.
        for (int i = 0; i < skin?.JointsCount; i++)
            mesh.BindPlaces.Add(Mirrored.Matrix(skin.GetJoint(i).InverseBindMatrix));
        // Add wrote white for parts without colours. That padding goes only if no part has
        // colours; beside a coloured part it must stay, or the list would be shorter than the
        // vertices.
        if (source.Primitives.All(static part => part.GetVertexAccessor(Tint) is null))
            mesh.Colors.Clear();
        mesh.Apply();
        // One part without normals is enough, since Add could only give it zeros.
        if (source.Primitives.Any(static part => part.GetVertexAccessor(Normal) is null))
            mesh.RecalculateNormals();
        return mesh;
    }

    private static void Add(Mesh mesh, Gltf.MeshPrimitive part, Gltf.Skin? skin)
    {
        if (part.DrawPrimitiveType is not (Gltf.PrimitiveType.TRIANGLES or Gltf.PrimitiveType.TRIANGLE_STRIP
            or Gltf.PrimitiveType.TRIANGLE_FAN))
            throw new InvalidDataException("it is drawn with points or lines, and only triangles can be shown");
        // The indices of a primitive count from its own first vertex. After a part with 24
        // vertices, index 0 of the next one becomes 24.
        int first = mesh.Vertices.Count;
        var places = part.GetVertexAccessor("POSITION")?.AsVector3Array() ?? throw new InvalidDataException("a mesh has no vertices");
        mesh.Vertices.AddRange(places.Select(Mirrored.Place));
        mesh.Normals.AddRange(Read(part.GetVertexAccessor(Normal)?.AsVector3Array(), places.Count).Select(Mirrored.Place));
        var colors = Read(part.GetVertexAccessor(Tint)?.AsColorArray(), places.Count, Vector4.One);
        mesh.Colors.AddRange(colors.Select(static color => (Color32)GltfMaterial.ToColor(color)));
        mesh.Uv.AddRange(ReadUv(part, places.Count).Select(Mirrored.Uv));
        if (skin is not null)
            AddWeights(mesh, part, places.Count, skin.JointsCount);

        // What is mirrored shows its back, unless its corners go round the other way.
        mesh.Triangles.Add(
            [.. part.GetTriangleIndices().SelectMany(corners => (int[])[first + corners.A, first + corners.C, first + corners.B])]);
    }

    /// <summary>
    /// Gives exactly as many values as there are vertices: a missing attribute is padded, and one
    /// of another length is refused, since it would shift the values of all later parts.
    /// </summary>
    private static IEnumerable<T> Read<T>(IReadOnlyList<T>? values, int count, T missing = default) where T : struct
    {
        if (values is null)
            return Enumerable.Repeat(missing, count);
        return values.Count == count ? values : throw new InvalidDataException("a mesh lacks values for some vertices");
    }

    /// <summary>The coordinates for the picture that is shown; there may be others, for light maps and the like.</summary>
    private static IEnumerable<Vector2> ReadUv(Gltf.MeshPrimitive part, int count)
    {
        // Relies on GltfModel having given a material to primitives that came without one.
        var channel = part.Material.FindChannel("BaseColor");
        // The set named by the texture transform wins over the channel's own, and set 0 serves
        // when neither is there.
        int set = channel?.TextureTransform?.TextureCoordinateOverride ?? channel?.TextureCoordinate ?? 0;
        var uv = Read(part.GetVertexAccessor("TEXCOORD_" + set)?.AsVector2Array(), count);
        // The transform is meant for coordinates counted from the top, so it comes before the
        // caller's flip by Mirrored.Uv.
        return channel?.TextureTransform is { } frame ? uv.Select(point => Vector2.Transform(point, frame.Matrix)) : uv;
    }

    private static void AddWeights(Mesh mesh, Gltf.MeshPrimitive part, int count, int bones)
    {
        var joints = Read(part.GetVertexAccessor("JOINTS_0")?.AsVector4Array(), count);
        var shares = Read(part.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array(), count);
        foreach (var (joint, share) in joints.Zip(shares))
            mesh.Weights.Add(Follow(joint, share, bones));
    }

    /// <summary>The engine looks at the strongest bones first, and stops at one that has no share.</summary>
    private static BoneWeights Follow(Vector4 joints, Vector4 shares, int bones)
    {
        Span<(float Share, ushort Bone)> order = stackalloc (float, ushort)[4];
        float all = 0f;
        for (int i = 0; i < order.Length; i++)
        {
            // Written as a negation so that NaN is skipped too. The slot stays zero, and the bone
            // index of an empty share is not checked.
            if (!(shares[i] > 0f))
                continue;
            if (joints[i] >= bones)
                throw new InvalidDataException($"a vertex follows bone {joints[i]}, and there are {bones}");
            order[i] = (shares[i], (ushort)joints[i]);
            all += shares[i];
        }

        // Nothing to sort here, and the division below would give NaN.
        if (all == 0f)
            return new BoneWeights(0);
        order.Sort(static (one, other) => other.Share.CompareTo(one.Share));
        var sorted = new Vector4(order[0].Share, order[1].Share, order[2].Share, order[3].Share);
        // Shares need not add up to 1 in the source: 1, 0, 3, 0 are sorted to 3, 1, 0, 0 and
        // become 0.75, 0.25, 0, 0.
        return new BoneWeights(order[0].Bone, order[1].Bone, order[2].Bone, order[3].Bone, sorted / all);
    }
}
