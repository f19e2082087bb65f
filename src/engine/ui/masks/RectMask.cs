using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Cuts what lies below it at the edges of its rectangle, which must stand upright on its canvas.</summary>
[UsesRect]
public class RectMask : Component, IPointerFilter
{
    private static readonly List<RectMask> active = new();

    private readonly List<Graphic> graphics = new();
    private RectMask? outer;

    public virtual bool LetsThrough(Vector2 point, Camera? camera) => Screen.Contains(RectTransform, point, camera);

    /// <summary>Hands each graphic below its clip rectangle. Done once a frame for every mask, before graphics are rebuilt.</summary>
    protected internal virtual void Clip()
    {
        if (Canvas.FindAbove(Transform) is not { IsReached: true } canvas)
            return;
        var rect = GetRect(canvas.Root.Transform.WorldToLocal);
        for (int i = 0; i < graphics.Count; i++)
            graphics[i].SetClipRect(rect);
    }

    internal static void ClipAll()
    {
        for (int i = 0; i < active.Count; i++)
            active[i].Clip();
    }

    /// <summary>The canvas starts to tell what lies below this mask.</summary>
    internal void Begin(RectMask? above)
    {
        outer = above;
        graphics.Clear();
    }

    internal void Add(Graphic graphic) => graphics.Add(graphic);

    internal override void OnSwitched(bool nowOn)
    {
        if (nowOn)
            active.Add(this);
        else
            active.Remove(this);
        graphics.Clear();
        Canvas.MarkOrderStale(Transform);
    }

    /// <summary>What this mask and those above leave of the outermost canvas.</summary>
    private Rect GetRect(in Matrix4x4 toCanvas)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        RectTransform.GetWorldCorners(corners);
        var min = Vector3.Transform(corners[0], toCanvas);
        var max = Vector3.Transform(corners[2], toCanvas);
        var rect = Rect.FromEdges(min.X, min.Y, max.X, max.Y);
        return outer != null ? rect.Intersect(outer.GetRect(toCanvas)) : rect;
    }
}
