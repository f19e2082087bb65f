/*
 * Turns parallel arrays into a mesh and tints it. Draw builds the untinted vertices when the data
 * is dirty, tints a copy of them when the colour changes, and hands the result over through AddTo.
 * Whoever changes an array has to call Dirty, since only that flag makes the arrays be read again.
 */
using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>A mesh that is drawn as it is, whatever the size of the image. A list that is too short goes on with its last entry.</summary>
public class UIMeshPrimitiveData : UIMeshDataBase
{
    public Vector2[]? positions;
    public Color32[]? colors;
    public Vector3[]? normals;
    public Vector4[]? tangents;
    public Vector2[]? uv0s;
    public Vector2[]? uv1s;
    public Vector2[]? uv2s;
    public Vector2[]? uv3s;

    /// <summary>Three for each triangle.</summary>
    public List<int>? indexList;

    /// <summary>The vertices in their own colours.</summary>
    private List<CanvasVertex>? transVertexList;

    public override bool IsValid() => positions is not null && indexList is not null;

    public override void Clear()
    {
        base.Clear();
        positions = uv0s = uv1s = uv2s = uv3s = null;
        colors = null;
        normals = null;
        tangents = null;
        indexList = null;
    }

    public override void Clean()
    {
        base.Clean();
        transVertexList = null;
    }

    public override void Draw(MeshBuilder toFill, Color color, RectTransform rectTransform)
    {
        if (!IsValid())
            return;
        UpdateMesh(color);
        AddTo(toFill);
    }

    /// <summary>
    /// An index past the end takes the last entry: with two colours, vertex 5 takes entry 1. A null
    /// or empty array gives the fallback.
    /// </summary>
    private static T At<T>(T[]? values, int index, T fallback) =>
        values is { Length: > 0 } ? values[int.Min(index, values.Length - 1)] : fallback;

    private void UpdateMesh(Color color)
    {
        if (isDirty)
            Initialize();
        // Clean sets lastColor to the default, so a first draw in that colour would seem up to
        // date; the test of verts makes it go on.
        if (transVertexList is null || (verts is not null && IsSame(color, lastColor)))
            return;
        verts ??= new List<CanvasVertex>(transVertexList.Count);
        verts.Clear();
        foreach (var vertex in transVertexList)
            verts.Add(Tinted(vertex, color));
        // This is the same list, not a copy. Each number in it has to be below positions.Length.
        indices = indexList;
        lastColor = color;
    }

    private void Initialize()
    {
        // Clean comes first because it also resets isDirty. Without positions nothing is built,
        // and AddTo then finds no vertices.
        Clean();
        if (positions is not { Length: > 0 })
            return;
        transVertexList = new List<CanvasVertex>(positions.Length);
        var plain = CanvasVertex.Default;
        for (int i = 0; i < positions.Length; i++)
        {
            transVertexList.Add(new CanvasVertex
            {
                Position = positions[i].ToVector3(),
                Color = At(colors, i, plain.Color),
                Normal = At(normals, i, plain.Normal),
                Tangent = At(tangents, i, plain.Tangent),
                Uv0 = At(uv0s, i, default),
                Uv1 = At(uv1s, i, default),
                Uv2 = At(uv2s, i, default),
                Uv3 = At(uv3s, i, default),
            });
        }
    }
}
