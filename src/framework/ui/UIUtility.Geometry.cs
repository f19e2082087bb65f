using System;
using System.Numerics;
using Engine;

namespace Quarn;

public static partial class UIUtility
{
    /// <summary>Where a sprite is drawn inside a rectangle: left, bottom, right, top.</summary>
    public static Vector4 GetDrawingDimensions(bool preserveAspect, Sprite? sprite, Vector2 pivot, Rect rect)
    {
        if (sprite != null)
            rect = sprite.TrimTo(preserveAspect ? sprite.FitInto(rect, pivot) : rect);
        return new Vector4(rect.XMin, rect.YMin, rect.XMax, rect.YMax);
    }

    /// <summary>Adds one sprite to a mesh that has <paramref name="startIndex"/> vertices so far.</summary>
    public static void AddSimpleSprite(
        MeshBuilder mesh, bool preserveAspect, Sprite? sprite, Vector2 pivot, Rect rect, Color32 color, int startIndex)
    {
        var place = GetDrawingDimensions(preserveAspect, sprite, pivot, rect);
        var uv = sprite != null ? sprite.OuterUV : Vector4.Zero;
        mesh.AddVertex(new Vector3(place.X, place.Y, 0f), color, new Vector2(uv.X, uv.Y));
        mesh.AddVertex(new Vector3(place.X, place.W, 0f), color, new Vector2(uv.X, uv.W));
        mesh.AddVertex(new Vector3(place.Z, place.W, 0f), color, new Vector2(uv.Z, uv.W));
        mesh.AddVertex(new Vector3(place.Z, place.Y, 0f), color, new Vector2(uv.Z, uv.Y));
        mesh.AddTriangle(startIndex, startIndex + 1, startIndex + 2);
        mesh.AddTriangle(startIndex + 2, startIndex + 3, startIndex);
    }

    /// <summary>The box around all active rectangles from <paramref name="child"/> down, in the space of <paramref name="root"/>.</summary>
    public static Bounds CalculateRelativeRectTransformBounds(Transform root, Transform child)
    {
        Bounds? found = null;
        Include(child, root.WorldToLocal, ref found);
        return found ?? default;
    }

    /// <summary>A rectangle as it lies in another space; empty when one of them is missing.</summary>
    public static Rect GetTransformRect(RectTransform? rect, Transform? space)
    {
        if (rect == null || space == null)
            return default;
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var min = space.InverseTransformPoint(corners[0]);
        var max = space.InverseTransformPoint(corners[2]);
        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>The outermost active canvas from the component's object up.</summary>
    public static Canvas? GetParentCanvas(Component component)
    {
        Canvas? outermost = null;
        for (var at = component.Transform; at != null; at = at.Parent)
        {
            if (at.SceneObject.ActiveInScene && at.Get<Canvas>() is { } canvas)
                outermost = canvas;
        }

        return outermost;
    }

    private static void Include(Transform at, in Matrix4x4 toRoot, ref Bounds? found)
    {
        if (!at.SceneObject.ActiveInScene)
            return;
        if (at is RectTransform rect)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            rect.GetWorldCorners(corners);
            foreach (var corner in corners)
            {
                var point = Vector3.Transform(corner, toRoot);
                found = found is { } box ? box.Include(point) : new Bounds(point, Vector3.Zero);
            }
        }

        for (int i = 0; i < at.ChildCount; i++)
            Include(at.GetChild(i), toRoot, ref found);
    }
}
