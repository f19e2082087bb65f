/*
 * Bends a mesh from its rest pose to a set of bone matrices. The constructor takes rest places,
 * normals and weights once; Bend then overwrites the same vertex array and Normals on each call,
 * so a result holds only until the next one. GetBounds bends nothing and moves only the boxes that
 * FindReach made. Both want matrices that lead from the mesh at rest straight to the pose, in the
 * order of its bind places.
 */
using System;
using System.Linq;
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
    private readonly (int Bone, Bounds Near)[] reach;

    internal Skin(Mesh mesh)
    {
        this.mesh = mesh;
        version = mesh.Version;
        vertices = mesh.BuildVertices();
        places = mesh.Vertices.ToArray();
        weights = mesh.Weights.ToArray();
        // Unless there is one normal for each vertex this stays empty, and Put then writes no
        // normals.
        restNormals = mesh.Normals.Count == places.Length ? mesh.Normals.ToArray() : [];
        Normals = new Vector3[restNormals.Length];
        reach = FindReach(mesh.BindPlaces.Count);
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
            // The fourth bone counts only when the third has a share. Nothing evens the shares
            // out, so they have to add up to one.
            if (shares.Z > 0f)
                mixed += bones[weight.Third] * shares.Z + bones[weight.Fourth] * shares.W;
            Put(i, mixed);
        }

        return vertices;
    }

    /// <summary>The box around all that follows each bone, wherever the bones are.</summary>
    internal Bounds GetBounds(ReadOnlySpan<Matrix4x4> bones)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        // A vertex with several bones lies at the weighted mean of where each would put it, so the
        // box around all the moved boxes holds it too.
        foreach (ref readonly var part in reach.AsSpan())
        {
            var here = part.Near.Transform(bones[part.Bone]);
            low = Vector3.Min(low, here.Min);
            high = Vector3.Max(high, here.Max);
        }

        return Bounds.FromCorners(low, high);
    }

    private void Put(int index, in Matrix4x4 bone)
    {
        vertices[index].Place = Vector3.Transform(places[index], bone);
        if (restNormals.Length > 0)
            Normals[index] = Vector3.TransformNormal(restNormals[index], bone);
    }

    /// <summary>What follows each bone at all, as it lies at rest.</summary>
    private (int Bone, Bounds Near)[] FindReach(int boneCount)
    {
        var near = new Bounds?[boneCount];
        for (int i = 0; i < places.Length; i++)
        {
            var (first, second, third, fourth, shares) = weights[i];
            foreach (var (bone, share) in (ReadOnlySpan<(int, float)>)[(first, shares.X), (second, shares.Y), (third, shares.Z),
                (fourth, shares.W)])
            {
                // Checked before the share, so a bone number that is too high throws even where
                // its share is zero.
                if (bone >= boneCount)
                    throw new InvalidOperationException($"{mesh} has no bone {bone}.");
                // The first vertex starts a box without size, and later ones widen it.
                if (share > 0f)
                    near[bone] = near[bone] is { } known ? known.Include(places[i]) : new Bounds(places[i], default);
            }
        }

        return near.Index().Where(static part => part.Item.HasValue).Select(static part => (part.Index, part.Item!.Value)).ToArray();
    }
}
