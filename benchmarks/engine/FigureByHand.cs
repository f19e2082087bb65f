/*
 * This is a skinned figure without scene objects. BuildMesh makes a mesh for a tree of bones, and
 * the constructor copies its data into arrays. Run then advances the time, has Pose mix two clips
 * into local bone places and turns, chains these into world matrices, bends the vertices and hands
 * them to the geometry. The order matters, since each stage reads the arrays that the one before
 * has filled.
 */
using System;
using System.Numerics;
using Engine;

namespace Paperlight.Benchmarks.Ground;

/// <summary>A figure that one would write for this very mesh and these very clips: arrays, and one loop for each step.</summary>
internal sealed class FigureByHand
{
    internal const int Count = 50;
    internal const int BoneCount = 40;

    private const int SheetsPerBone = 5;

    /// <summary>
    /// These four arrays are scratch space shared by all figures. Run refills them before reading,
    /// so figures have to run one after another.
    /// </summary>
    private static readonly Vector3[] places = new Vector3[BoneCount];
    private static readonly Quaternion[] turns = new Quaternion[BoneCount];
    private static readonly Matrix4x4[] world = new Matrix4x4[BoneCount];
    private static readonly Matrix4x4[] bends = new Matrix4x4[BoneCount];

    private readonly Geometry geometry = new();
    private readonly Matrix4x4 place;
    private readonly Matrix4x4[] rest;
    private readonly Vector3[] restVertices;
    private readonly Vector3[] restNormals;
    private readonly BoneWeights[] weights;
    private readonly DrawVertex[] vertices;
    private readonly Vector3[] normals;
    private readonly AnimationClip from;
    private readonly AnimationClip to;
    /// <summary>
    /// The start differs by 0.1 from figure to figure, so they do not all show the same pose.
    /// </summary>
    private float time;
    private float blended;

    internal FigureByHand(int index, Mesh mesh, AnimationClip from, AnimationClip to)
    {
        (this.from, this.to, time) = (from, to, index * 0.1f);
        place = Matrix4x4.CreateTranslation(PlaceOf(index));
        rest = mesh.BindPlaces.ToArray();
        restVertices = mesh.Vertices.ToArray();
        restNormals = mesh.Normals.ToArray();
        weights = mesh.Weights.ToArray();
        vertices = mesh.BuildVertices();
        normals = new Vector3[restNormals.Length];
        geometry.SetIndices(mesh.BuildIndices());
    }

    /// <summary>
    /// Fifty figures fill ten columns and five rows: index 37 stands at (2, 1).
    /// </summary>
    internal static Vector3 PlaceOf(int index) => new(index % 10 - 5, index / 10 - 2, 0f);

    /// <summary>
    /// Bones form a binary tree: 1 and 2 hang on 0, 3 and 4 on 1. A parent has a lower number than
    /// its child, which lets Run go through them in one pass. For bone 0 the division rounds to 0,
    /// its own number, so loops up the tree must stop there by themselves.
    /// </summary>
    internal static int ParentOf(int bone) => (bone - 1) / 2;

    internal static Vector3 RestOf(int bone) => bone == 0 ? Vector3.Zero : new Vector3(bone % 2 == 0 ? 0.1f : -0.1f, 0.15f, 0f);

    /// <summary>Sheets of paper as figures have them: most follow one bone, one of five bends at a joint.</summary>
    internal static Mesh BuildMesh()
    {
        var mesh = new Mesh();
        int[] triangles = new int[BoneCount * SheetsPerBone * 6];
        for (int i = 0; i < BoneCount; i++)
        {
            var middle = Vector3.Zero;
            // Steps up to the root are added: bone 4 gets (0.1, 0.15) + (-0.1, 0.15) = (0, 0.3).
            // The bind matrix takes this offset away again.
            for (int at = i; at > 0; at = ParentOf(at))
                middle += RestOf(at);
            mesh.BindPlaces.Add(Matrix4x4.CreateTranslation(-middle));
            for (int j = 0; j < SheetsPerBone * 4; j++)
            {
                // The lowest two bits of j pick the corner and the rest the sheet, so j = 6 is the
                // upper left corner of sheet 1.
                mesh.Vertices.Add(middle + new Vector3((j & 1) * 0.1f, (j >> 1 & 1) * 0.1f, (j >> 2) * 0.01f));
                mesh.Normals.Add(-Vector3.UnitZ);
                // The first sheet is shared half and half with the parent. Max gives the root bone
                // 0 as its partner.
                mesh.Weights.Add(j < 4 ? new BoneWeights(i, ParentOf(Math.Max(i, 1)), 0.5f) : new BoneWeights(i));
            }
        }

        for (int i = 0; i < triangles.Length; i++)
            triangles[i] = i / 6 * 4 + (0x312210 >> (i % 6 * 4) & 0xf);
        mesh.Triangles.Add(triangles);
        mesh.Apply();
        return mesh;
    }

    internal void Run(float seconds)
    {
        time += seconds;
        blended += seconds;
        // The share grows by a millionth per second, so the blend does not finish and both clips
        // keep being mixed.
        Pose(from.FrameAt(time / from.Length), to.FrameAt(blended / to.Length), MathF.Min(blended * 1e-6f, 1f));
        for (int i = 0; i < BoneCount; i++)
        {
            var local = Matrix4x4.CreateFromQuaternion(turns[i]);
            local.Translation = places[i];
            // Vectors stand on the left in System.Numerics, so the bone's own matrix comes before
            // its parent's. The root takes the figure's place instead.
            world[i] = local * (i == 0 ? place : world[ParentOf(i)]);
            bends[i] = rest[i] * world[i];
        }

        Bend();
        geometry.SetVertices(vertices);
        geometry.SetNormals(normals);
    }

    /// <summary>
    /// Each clip is mixed between two neighbouring frames, then the two results by share. Entry i
    /// of a frame has to belong to bone i, as no names are looked up.
    /// </summary>
    private void Pose(FramePlace first, FramePlace second, float share)
    {
        var firstPlaces = from.Positions.At(first.Frame);
        var firstNextPlaces = from.Positions.At(first.Next);
        var secondPlaces = to.Positions.At(second.Frame);
        var secondNextPlaces = to.Positions.At(second.Next);
        for (int i = 0; i < places.Length; i++)
        {
            places[i] = Vector3.Lerp(
                Vector3.Lerp(firstPlaces[i], firstNextPlaces[i], first.Share),
                Vector3.Lerp(secondPlaces[i], secondNextPlaces[i], second.Share), share);
        }

        var firstTurns = from.Rotations.At(first.Frame);
        var firstNextTurns = from.Rotations.At(first.Next);
        var secondTurns = to.Rotations.At(second.Frame);
        var secondNextTurns = to.Rotations.At(second.Next);
        for (int i = 0; i < turns.Length; i++)
        {
            // Quaternion.Lerp takes the shorter way and normalizes, so the results remain pure
            // rotations.
            turns[i] = Quaternion.Lerp(
                Quaternion.Lerp(firstTurns[i], firstNextTurns[i], first.Share),
                Quaternion.Lerp(secondTurns[i], secondNextTurns[i], second.Share), share);
        }
    }

    private void Bend()
    {
        for (int i = 0; i < vertices.Length; i++)
        {
            ref readonly var weight = ref weights[i];
            // A vertex with a full first share skips the mixing of matrices, which covers four
            // sheets out of five.
            if (weight.Shares.X == 1f)
                Bend(i, bends[weight.First]);
            else
                Bend(i, bends[weight.First] * weight.Shares.X + bends[weight.Second] * weight.Shares.Y);
        }
    }

    private void Bend(int vertex, in Matrix4x4 bend)
    {
        vertices[vertex].Place = Vector3.Transform(restVertices[vertex], bend);
        // TransformNormal leaves out the translation, as a direction must not shift with the bone.
        normals[vertex] = Vector3.TransformNormal(restNormals[vertex], bend);
    }
}
