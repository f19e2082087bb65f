/*
 * Draws a canvas from one vertex buffer and a list of batched draws, redoing only what has
 * changed. Changes are noted by AddMarked, MarkSizesStale and MarkDrawsStale, and stay noted until
 * Prepare works them off. Prepare writes vertices first and batches second, because writing may
 * make the draws stale. Draw calls Prepare and then issues the draws, handing over to inner
 * canvases at their place in the order.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public sealed partial class Canvas
{
    private readonly Geometry geometry = new();
    private readonly CanvasBatcher batcher = new();
    private readonly List<CanvasRenderer> marked = new();
    /// <summary>
    /// Kept after the upload, so that WriteMarked can change a part and send a range that includes
    /// unchanged neighbours.
    /// </summary>
    private DrawVertex[] vertices = [];
    private int vertexCount;
    private bool sizesAreStale = true;
    private bool drawsAreStale = true;
    private Look shown;

    private bool IsShown
    {
        get
        {
            // Without a sorting of its own, an inner canvas is drawn by the outer one and so is
            // seen only with it.
            if (Outer is { } above && !overrideSorting)
                return IsReached && above.IsShown;
            return Root.camera is { IsActiveAndEnabled: true } viewer && IsSeenBy(viewer);
        }
    }

    /// <summary>Whether this camera draws the canvas by itself, not as a part of an outer one.</summary>
    internal bool IsSeenBy(Camera viewer)
    {
        if (!IsRoot && !overrideSorting)
            return false;
        Root.GatherIfStale();
        // The mask has one bit for each layer: layer 3 is tested with 8.
        return IsReached && ReferenceEquals(Root.camera, viewer) && (viewer.LayerMask & (1 << SceneObject.Layer)) != 0;
    }

    /// <summary>Whether it would look different from when this was last asked.</summary>
    internal bool TakeChanges()
    {
        // Asking stores the present look, so a move is reported once, while stale parts are
        // reported until Prepare has run. Stale parts of a hidden canvas do not count; its return
        // changes IsShown and is reported by that.
        var now = new Look(Root.Transform.World, IsShown, SceneObject.Layer, SortingOrder);
        bool found = now != shown || (now.IsShown && (sizesAreStale || drawsAreStale || marked.Count > 0));
        shown = now;
        return found;
    }

    internal void AddMarked(CanvasRenderer renderer) => marked.Add(renderer);

    /// <summary>One has another number of vertices: all find a new place.</summary>
    internal void MarkSizesStale() => sizesAreStale = true;

    /// <summary>One has another look, or is seen no longer: the draws are put together anew.</summary>
    internal void MarkDrawsStale() => drawsAreStale = true;

    internal void Draw()
    {
        Prepare();
        // Vertices are written in the outermost canvas's space, so its matrix is right for inner
        // canvases too.
        var values = Painter.Place(Root.Transform.LocalToWorld);
        values.IgnoresPlanes = true;
        foreach (ref readonly var draw in batcher.Draws)
        {
            if (draw.Inner is { } inner)
            {
                inner.Draw();
                continue;
            }

            values.MainTexture = draw.Texture is { } texture ? texture : Texture.White;
            values.AlphaTexture = draw.AlphaTexture;
            values.ClipRect = draw.ClipRect;
            Painter.DrawAll(geometry, draw.FirstIndex, draw.IndexCount, draw.Material, null, values);
        }
    }

    /// <summary>Brings the driver's vertices and the list of draws up to date with what has changed.</summary>
    internal void Prepare()
    {
        // Everything is also written again when the geometry has lost its validity though there
        // are vertices to show.
        if (sizesAreStale || (vertexCount > 0 && !geometry.IsValid))
            WriteAll();
        else if (marked.Count > 0)
            WriteMarked();
        marked.Clear();
        // Must be tested after the writing above, since both ways of writing can set it.
        if (!drawsAreStale)
            return;
        drawsAreStale = false;
        batcher.Clear();
        foreach (var entry in entries)
            batcher.Add(entry.Renderer, entry.Inner, entry.EndsMask);
        var indices = batcher.Finish();
        if (indices.Length > 0)
            geometry.SetIndices(indices);
    }

    private void WriteAll()
    {
        sizesAreStale = false;
        // The indices point at the old places of the vertices.
        drawsAreStale = true;
        vertexCount = 0;
        foreach (var entry in entries)
        {
            // An entry that ends a mask gets no vertices of its own. The loop that writes must
            // skip the same entries as this one.
            if (entry.Renderer is not { } renderer || entry.EndsMask)
                continue;
            // Renderers with 4, 8 and 4 vertices start at 0, 4 and 12. WriteMarked relies on these
            // places until the next WriteAll.
            renderer.FirstVertex = vertexCount;
            vertexCount += renderer.VertexCount;
        }

        // At least doubles, so that slow growth does not allocate each time: from 100 with 120
        // needed it goes to 200. Nothing is copied over, as all is written below.
        if (vertices.Length < vertexCount)
            vertices = new DrawVertex[Math.Max(vertexCount, vertices.Length * 2)];
        // Made only now, because the writer holds on to the array that the canvas has at this
        // moment.
        var writer = new Writer(this);
        foreach (var entry in entries)
        {
            if (entry.Renderer is { } renderer && !entry.EndsMask)
                writer.Write(renderer);
        }

        if (vertexCount > 0)
            geometry.SetVertices(vertices.AsSpan(0, vertexCount));
    }

    /// <summary>
    /// Sends one range that spans all marked renderers: with 4 to 8 and 20 to 24 marked, 4 to 24 is
    /// sent.
    /// </summary>
    private void WriteMarked()
    {
        int first = int.MaxValue;
        int end = 0;
        var writer = new Writer(this);
        foreach (var renderer in marked)
        {
            writer.Write(renderer);
            first = Math.Min(first, renderer.FirstVertex);
            end = Math.Max(end, renderer.FirstVertex + renderer.VertexCount);
        }

        // The marked ones have no vertices, so there is nothing to send.
        if (first >= end)
            return;
        // Moved vertices can change which graphics may share a draw; a flag that is already set
        // stays set.
        drawsAreStale |= batcher.DependsOnPlaces;
        if (end - first == vertexCount)
            geometry.SetVertices(vertices.AsSpan(0, vertexCount));
        else
            geometry.UpdateVertices(first, vertices.AsSpan(first, end - first));
    }

    /// <summary>Puts vertices from their graphics' spaces into that of the outermost canvas.</summary>
    private readonly struct Writer
    {
        private readonly DrawVertex[] vertices;
        private readonly Matrix4x4 toCanvas;
        private readonly Vector2 pixelScale;
        private readonly Vector2 pixelOrigin;

        internal Writer(Canvas canvas)
        {
            var root = canvas.Root;
            vertices = canvas.vertices;
            toCanvas = root.Transform.WorldToLocal;
            pixelScale = new Vector2(root.PixelScale);
            // Half the canvas in pixels: a size of 800 by 600 at scale 2 gives 800 and 600.
            pixelOrigin = root.RectTransform.Size * 0.5f * pixelScale;
        }

        internal void Write(CanvasRenderer renderer) =>
            renderer.WriteVertices(vertices.AsSpan(renderer.FirstVertex, renderer.VertexCount), toCanvas, pixelScale, pixelOrigin);
    }

    private record struct Look(Matrix4x4 Place, bool IsShown, int Layer, int Order);
}
