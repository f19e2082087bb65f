using System;
using System.Numerics;

namespace Engine;

/// <summary>The vertices of a mesh at rest, and room for them in a pose.</summary>
internal sealed class Skin
{
    private readonly Mesh mesh;
    private readonly int version;
    private readonly DrawVertex[] vertices;
    private readonly Vector3[] places;
    private readonly Vector3[] restNormals;
    private readonly BoneWeights[] weights;
    private readonly Bounds?[] reach;

    internal Skin(Mesh mesh)
    {
        this.mesh = mesh;
        version = mesh.Version;
        vertices = mesh.BuildVertices();
        places = mesh.Vertices.ToArray();
        weights = mesh.Weights.ToArray();
        restNormals = mesh.Normals.Count == places.Length ? mesh.Normals.ToArray() : [];
        Normals = new Vector3[restNormals.Length];
        reach = new Bounds?[mesh.BindPlaces.Count];
        for (int i = 0; i < places.Length; i++)
            Reach(weights[i], places[i]);
    }

    internal Vector3[] Normals { get; }

    internal bool IsOf(Mesh other) => ReferenceEquals(mesh, other) && version == other.Version;

    /// <summary>Lets every vertex follow its bones. Most of them, in figures of paper, follow only one.</summary>
    internal DrawVertex[] Bend(ReadOnlySpan<Matrix4x4> bones)
    {
        for (int i = 0; i < weights.Length; i++)
        {
            ref readonly var weight = ref weights[i];
            if (weight.Shares.X >= 1f)
            {
                Put(i, bones[weight.First]);
                continue;
            }

            var shares = weight.Shares;
            var mixed = bones[weight.First] * shares.X + bones[weight.Second] * shares.Y;
            if (shares.Z > 0f)
                mixed += bones[weight.Third] * shares.Z + bones[weight.Fourth] * shares.W;
            Put(i, mixed);
        }

        return vertices;
    }

    /// <summary>The box around all that follows each bone, wherever the bones are.</summary>
    internal Bounds GetBounds(ReadOnlySpan<Matrix4x4> bones)
    {
        Bounds? all = null;
        for (int i = 0; i < reach.Length; i++)
        {
            if (reach[i] is not { } near)
                continue;
            var here = near.Transform(bones[i]);
            all = all is { } others ? others.Include(here) : here;
        }

        return all ?? default;
    }

    private void Put(int index, in Matrix4x4 bone)
    {
        vertices[index].Place = Vector3.Transform(places[index], bone);
        if (restNormals.Length > 0)
            Normals[index] = Vector3.TransformNormal(restNormals[index], bone);
    }

    private void Reach(in BoneWeights weight, Vector3 place)
    {
        Reach(weight.First, weight.Shares.X, place);
        Reach(weight.Second, weight.Shares.Y, place);
        Reach(weight.Third, weight.Shares.Z, place);
        Reach(weight.Fourth, weight.Shares.W, place);
    }

    private void Reach(int bone, float share, Vector3 place)
    {
        if (bone >= reach.Length)
            throw new InvalidOperationException($"{mesh} has no bone {bone}.");
        if (share > 0f)
            reach[bone] = reach[bone] is { } known ? known.Include(place) : new Bounds(place, default);
    }
}
