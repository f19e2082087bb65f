/*
 * Collects what one camera sees into two sorted lists and draws them. Gather skips renderers by
 * layer, shadow mode and bounds, adds one item for each material and one for each canvas, sorts,
 * and then tells the seen objects that they are about to be drawn. DrawOpaque and DrawTransparent
 * walk the finished lists. Gather appends without emptying the lists, so Clear has to run before
 * the next Gather.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Everything that one camera draws, in order.</summary>
internal static class DrawList
{
    private static readonly List<Item> opaque = new();
    private static readonly List<Item> transparent = new();

    /// <summary>The number of the present picture. Shapes that depend on poses or on the view are made once for each.</summary>
    internal static int Picture { get; private set; }

    /// <summary>Who looks at the present picture.</summary>
    internal static Camera? Viewer { get; private set; }

    /// <summary>Whether anything in the picture can be lit.</summary>
    internal static bool HasRenderers { get; private set; }

    /// <summary>
    /// Works in view space for distances and in clip space for culling, both from the same view
    /// matrix. The hooks are called last, after sorting, so a change they make does not alter the
    /// order of this picture.
    /// </summary>
    internal static void Gather(Camera camera)
    {
        Picture++;
        Viewer = camera;
        HasRenderers = false;
        var view = camera.View;
        var toClip = view * camera.Projection;
        foreach (var renderer in Renderer.Active)
        {
            // The layer is a bit number: layer 5 is seen when the mask contains 32. Renderers that
            // only cast shadows are left out too.
            if ((camera.LayerMask & (1 << renderer.SceneObject.Layer)) == 0 || renderer.Casts == ShadowCasting.Only)
                continue;
            var bounds = renderer.Bounds;
            if (renderer.IsCulled && !IsSeen(bounds, toClip))
                continue;
            // Set once a renderer passes the culling, before its materials are looked at.
            HasRenderers = true;
            // The depth of the centre along the view direction, shared by all parts of the
            // renderer, so they tie on distance.
            float distance = Vector3.Transform(bounds.Center, view).Z;
            var materials = renderer.Used;
            for (int i = 0; i < materials.Length; i++)
                Add(renderer, materials[i], i, distance);
        }

        foreach (var canvas in Canvas.Active)
        {
            // Canvases go into the transparent list without a queue, which leaves it at 0.
            if (canvas.IsSeenBy(camera))
                transparent.Add(
                    new Item
                    {
                        Order = canvas.SortingOrder, Canvas = canvas, Distance = canvas.Root.PlaneDistance,
                        Sequence = transparent.Count
                    });
        }

        opaque.Sort(static (left, right) => left.CompareOpaque(right));
        transparent.Sort(static (left, right) => left.CompareTransparent(right));
        Announce(camera);
    }

    /// <summary>First the depth of all, so that no colour is worked out that something nearer would hide.</summary>
    internal static void DrawOpaque()
    {
        // The round is shared state that the painter keeps. It must be back at Only afterwards, or
        // later draws such as the transparent ones would still count as part of the colour round.
        Painter.Round = DrawRound.Depth;
        Draw(opaque);
        Painter.Round = DrawRound.Color;
        Draw(opaque);
        Painter.Round = DrawRound.Only;
    }

    internal static void DrawTransparent() => Draw(transparent);

    internal static void Clear()
    {
        opaque.Clear();
        transparent.Clear();
        Viewer = null;
    }

    private static void Add(Renderer renderer, Material? material, int part, float distance)
    {
        // An empty material slot adds no item, but the later parts keep their own index.
        if (material == null)
            return;
        int queue = material.Queue;
        var list = queue < Material.FirstTransparentQueue ? opaque : transparent;
        // The sequence is the place in the list at the time of adding. List.Sort does not keep the
        // order of equal items, so this number decides ties and keeps the order the same from
        // picture to picture.
        list.Add(
            new Item
            {
                Order = renderer.SortingOrder, Queue = queue, Distance = distance, Sequence = list.Count, Renderer = renderer,
                Part = part
            });
    }

    /// <summary>Tells the objects of all renderers, which may still move or change their materials.</summary>
    private static void Announce(Camera camera)
    {
        foreach (var list in (ReadOnlySpan<List<Item>>)[opaque, transparent])
        {
            for (int i = 0; i < list.Count; i++)
            {
                // A renderer has one item per material; looking at part 0 alone keeps it from
                // being announced once for each of them.
                if (list[i] is { Renderer: { } renderer, Part: 0 })
                    Announce(camera, renderer.SceneObject);
            }
        }
    }

    private static void Announce(Camera camera, SceneObject seen)
    {
        var components = seen.Components;
        // Counts by index and reads Count anew each time, because a hook may add components while
        // the loop runs, which would break an enumerator.
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.hooks.Has(Hook.BeforeDraw))
                continue;
            try
            {
                component.OnBeforeDraw(camera);
            }
            catch (Exception error)
            {
                // An exception in one hook is logged, and the remaining components and the picture
                // go on.
                Log.Exception(error, component);
            }
        }
    }

    private static void Draw(List<Item> items)
    {
        foreach (var item in items)
        {
            if (item.Canvas is { } canvas)
            {
                canvas.Draw();
                continue;
            }

            var renderer = item.Renderer!;
            // The hooks ran after the items were made, so a renderer may have been switched off or
            // have fewer materials by now. The material is read anew here and not kept in the
            // item, so a replaced one takes effect.
            if (renderer.IsActiveAndEnabled && item.Part < renderer.Used.Length)
                renderer.Draw(item.Part, -1, renderer.Used[item.Part], Painter.Place(renderer));
        }
    }

    /// <summary>False when all corners lie beyond one edge of the picture.</summary>
    private static bool IsSeen(in Bounds bounds, in Matrix4x4 toClip)
    {
        // One bit for each of the six edges. A bit survives only if every corner so far lies
        // beyond that edge, and the loop ends as soon as none is left.
        int outside = 0b111111;
        for (int i = 0; i < 8 && outside != 0; i++)
        {
            // The three low bits of i choose the corner, each turned into -1 or 1. For i = 5 this
            // gives (1, -1, 1).
            var side = new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1);
            var corner = Vector4.Transform(new Vector4(bounds.Center + bounds.Extents * side, 1f), toClip);
            // Compares with W before the division by it, so corners behind the camera need no
            // special case. If all eight corners have X above W, bit 2 remains and the box is not
            // seen. A box that is outside without lying wholly beyond a single edge still counts
            // as seen.
            int here = (corner.X < -corner.W ? 1 : 0) | (corner.X > corner.W ? 2 : 0)
                | (corner.Y < -corner.W ? 4 : 0) | (corner.Y > corner.W ? 8 : 0)
                | (corner.Z < -corner.W ? 16 : 0) | (corner.Z > corner.W ? 32 : 0);
            outside &= here;
        }

        return outside == 0;
    }

    private struct Item
    {
        internal int Order;
        internal int Queue;
        internal float Distance;
        internal int Sequence;
        internal Canvas? Canvas;
        internal Renderer? Renderer;
        internal int Part;

        /// <summary>
        /// Lower queue first, then nearer first: of distances 3 and 8 in one queue, 3 is drawn
        /// first.
        /// </summary>
        internal readonly int CompareOpaque(in Item other)
        {
            int result = Queue.CompareTo(other.Queue);
            if (result == 0)
                result = Distance.CompareTo(other.Distance);
            return result != 0 ? result : Sequence.CompareTo(other.Sequence);
        }

        /// <summary>Canvases come before renderers of the same order; they have the lowest queue.</summary>
        internal readonly int CompareTransparent(in Item other)
        {
            int result = Order.CompareTo(other.Order);
            if (result == 0)
                result = Queue.CompareTo(other.Queue);
            if (result == 0)
                result = other.Distance.CompareTo(Distance);
            return result != 0 ? result : Sequence.CompareTo(other.Sequence);
        }
    }
}
