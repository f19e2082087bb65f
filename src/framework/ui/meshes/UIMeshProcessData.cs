/*
 * Fits drawings to the size of an image and merges them into one list of vertices and one of
 * triangles. Draw compares size, pivot and colour with those of the last time: a new size repeats
 * the fitting from the description, while a new pivot or colour reuses the fitted drawings in
 * transDraws. The move for the pivot comes after the fitting, and lastRevisePivot holds how much
 * of it is already in the vertices. After a change of draws, Dirty has to be called.
 */
using System;
using System.Numerics;
using Engine;
using Quarn.Collections;
using Quarn.UIMesh;
using ImageType = Quarn.UIMesh.ImageType;

namespace Quarn;

/// <summary>A mesh that fits itself to the size and pivot of its image, whose anchors have to be one point.</summary>
public class UIMeshProcessData : UIMeshDataBase
{
    public UIMeshStaticDraw[]? draws;

    private UIMeshDraw[]? transDraws;

    /// <summary>Around all that was drawn.</summary>
    private Rect orgRect;

    private Vector2 lastSize;
    private Vector2 lastPivot;

    /// <summary>How far the vertices have been moved so that the pivot is at (0, 0).</summary>
    private Vector2 lastRevisePivot;

    public override bool IsValid() => draws is { Length: > 0 };

    public override void Clear()
    {
        base.Clear();
        draws = null;
    }

    public override void Clean()
    {
        base.Clean();
        orgRect = default;
        lastSize = lastPivot = lastRevisePivot = default;
        transDraws = null;
    }

    public override void Draw(MeshBuilder toFill, Color color, RectTransform rectTransform)
    {
        if (draws is not { Length: > 0 })
            return;
        UpdateMesh(draws, color, rectTransform.Pivot, rectTransform.SizeDelta);
        AddTo(toFill);
    }

    /// <summary>Does only what has become necessary: fitting, moving, colouring.</summary>
    private void UpdateMesh(UIMeshStaticDraw[] draws, Color color, Vector2 pivot, Vector2 size)
    {
        if (isDirty)
        {
            // Clean also sets lastSize to zero, so that a size clearly above it counts as new and
            // the drawings are fitted again.
            Clean();
            orgRect = GetOrgRect(draws);
        }

        bool isResized = !IsSame(size, lastSize);
        if (!isResized && IsSame(pivot, lastPivot) && IsSame(color, lastColor))
            return;
        if (isResized)
        {
            // Fitting starts from unmoved vertices, so the earlier move must not be taken off
            // again.
            lastRevisePivot = default;
            transDraws = Fit(draws, size);
        }

        if (transDraws is not null)
        {
            ReviseVertex4Pivot(transDraws, -pivot * size);
            CreateUIVertexList(transDraws, color);
            // A new pivot or colour leaves the vertex numbers as they are; only fitting rebuilds
            // the parts.
            if (isResized)
                CreateIndexList(transDraws);
        }

        (lastColor, lastPivot, lastSize) = (color, pivot, size);
    }

    private UIMeshDraw[] Fit(UIMeshStaticDraw[] draws, Vector2 size)
    {
        var fitted = transDraws is not null && transDraws.Length == draws.Length
            ? transDraws
            : Array.ConvertAll(draws, static _ => new UIMeshDraw());
        for (int i = 0; i < fitted.Length; i++)
        {
            var draw = fitted[i];
            draw.overwrite(draws[i]);
            // Shifts the vertices against orgRect and against the point where the slices meet,
            // which decides what ScaleVertex4Sliced9 moves.
            draw.Move(offset);
            var snapped = draw.sprite is { imageType: ImageType.SnapTiled } ? UIMeshUtility.CalcUVSnapSize(draw, orgRect, size) : size;
            if (draw.splitType == SplitType.Sliced9)
                draw.ScaleVertex4Sliced9(orgRect, snapped);
            else
                draw.ScaleVertex4Single(orgRect, snapped);
        }

        // One rectangle around all drawings, so that pictures and gradients run across the whole
        // mesh and do not begin anew in each drawing.
        var rect = GetRect(fitted);
        foreach (var draw in fitted)
        {
            UIMeshUtility.CalcVertexUV(draw, rect);
            UIMeshUtility.CalcVertexGradientColor(draw, rect);
            UIMeshUtility.ExcludeTriangle(draw);
            // The rectangle was measured with the offset in, so the offset may come off only after
            // the steps that use it.
            draw.Move(-offset);
        }

        return fitted;
    }

    private void ReviseVertex4Pivot(UIMeshDraw[] fitted, Vector2 place)
    {
        // Moves by the difference only. At size (200, 100) a pivot of (0.5, 0.5) gives the place
        // (-100, -50); a change to (0, 0) then moves by (100, 50).
        foreach (var draw in fitted)
            draw.Move(place - lastRevisePivot);
        lastRevisePivot = place;
    }

    private void CreateUIVertexList(UIMeshDraw[] fitted, Color color)
    {
        verts ??= new List<CanvasVertex>();
        verts.Clear();
        bool isWhite = IsSame(color, Color.White);
        foreach (var draw in fitted)
        {
            foreach (var vertex in draw.vertexList)
                verts.Add(isWhite ? vertex : Tinted(vertex, color));
        }
    }

    private void CreateIndexList(UIMeshDraw[] fitted)
    {
        indices ??= new List<int>();
        indices.Clear();
        // Indices count from 0 in each drawing: if the first has 4 vertices, index 2 of the second
        // becomes 6. This relies on the same order of drawings as in CreateUIVertexList.
        int first = 0;
        foreach (var draw in fitted)
        {
            foreach (var part in draw.parts)
            {
                foreach (int index in part)
                    indices.Add(first + index);
            }

            first += draw.vertexList.Count;
        }
    }

    private static Rect GetOrgRect(UIMeshStaticDraw[] draws)
    {
        var around = new Around();
        foreach (var draw in draws)
        {
            foreach (var vertex in draw.vertices)
                around.Include(vertex.position);
        }

        return around.Rect;
    }

    private static Rect GetRect(UIMeshDraw[] draws)
    {
        var around = new Around();
        foreach (var draw in draws)
        {
            foreach (var vertex in draw.vertexList)
                around.Include(vertex.Position.ToVector2());
        }

        return around.Rect;
    }
}
