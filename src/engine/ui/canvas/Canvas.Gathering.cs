using System.Collections.Generic;

namespace Engine;

public sealed partial class Canvas
{
    private static readonly List<Graphic> below = new();

    private readonly List<Graphic> graphics = new();
    private readonly List<Canvas> inners = new();
    private readonly List<Entry> entries = new();
    private bool orderIsStale = true;
    private float pixelScale;

    /// <summary>Whether the last walk came to this canvas: it and all above it are switched on.</summary>
    internal bool IsReached { get; private set; }

    /// <summary>Walks the tree of an outermost canvas when its order may have changed, and notes who draws what.</summary>
    internal void GatherIfStale()
    {
        if (!orderIsStale)
            return;
        orderIsStale = false;
        Forget();
        foreach (var inner in inners)
            inner.Forget();
        inners.Clear();
        if (!IsActiveAndEnabled)
            return;
        int depth = 0;
        IsReached = true;
        Walk(Transform, new Surroundings { Canvas = this, Alpha = 1f }, ref depth);
    }

    private void Walk(Transform at, Surroundings around, ref int depth)
    {
        Graphic? graphic = null;
        Mask? mask = null;
        RectMask? clipping = null;
        float outerAlpha = around.Alpha;
        var components = at.SceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case Canvas inner when !ReferenceEquals(inner, this):
                    inners.Add(inner);
                    if (!inner.IsActiveAndEnabled)
                        return;
                    inner.IsReached = true;
                    if (inner.overrideSorting)
                        around.Clipping = null;
                    else
                        around.Canvas.entries.Add(new Entry(null, inner, false));
                    around.Canvas = inner;
                    break;
                case CanvasGroup { IsActiveAndEnabled: true } group:
                    around.Alpha = group.IgnoreParents ? group.Alpha : outerAlpha * group.Alpha;
                    break;
                case RectMask { IsActiveAndEnabled: true } found:
                    clipping = found;
                    break;
                case Mask { IsActiveAndEnabled: true } found:
                    mask = found;
                    break;
                case Graphic { IsActiveAndEnabled: true } found:
                    graphic = found;
                    break;
            }
        }

        // A mask does not cut what lies beside it on the same object.
        if (graphic is { })
            around.Canvas.Take(graphic, around, depth++);
        if (clipping is { })
        {
            clipping.Begin(around.Clipping);
            around.Clipping = clipping;
        }

        for (int i = 0; i < at.ChildCount; i++)
        {
            var child = at.GetChild(i);
            if (child.SceneObject.ActiveInScene)
                Walk(child, around, ref depth);
        }

        if (mask is { } && graphic is { })
            around.Canvas.entries.Add(new Entry(graphic.Renderer, null, true));
    }

    /// <summary>Lets go of all it drew.</summary>
    private void Forget()
    {
        foreach (var graphic in graphics)
        {
            if (!ReferenceEquals(graphic.Renderer.Canvas, this))
                continue;
            graphic.Renderer.Canvas = null;
            graphic.Depth = -1;
        }

        graphics.Clear();
        entries.Clear();
        marked.Clear();
        IsReached = false;
        sizesAreStale = true;
    }

    private void Take(Graphic graphic, in Surroundings around, int depth)
    {
        graphics.Add(graphic);
        graphic.Depth = depth;
        var renderer = graphic.Renderer;
        renderer.Join(this, around.Alpha);
        entries.Add(new Entry(renderer, null, false));
        if (around.Clipping is { } clipping && graphic.Maskable)
            clipping.Add(graphic);
        else if (renderer.ClipRect is not null)
            graphic.SetClipRect(null);
        graphic.Requeue();
    }

    /// <summary>The canvas is drawn at another size, which glyphs are made for.</summary>
    private void TellPixelScale()
    {
        pixelScale = PixelScale;
        SceneObject.GetAllInChildren(below, true);
        foreach (var graphic in below)
            graphic.OnPixelScaleChanged();
        below.Clear();
    }

    private struct Surroundings
    {
        internal Canvas Canvas;
        internal RectMask? Clipping;
        internal float Alpha;
    }

    /// <summary>A graphic, an inner canvas, or the end of a mask, whose graphic is drawn a second time to take its shape back.</summary>
    private readonly record struct Entry(CanvasRenderer? Renderer, Canvas? Inner, bool EndsMask);
}
