/*
 * Multiplies vertex colours by a blend of left and right and one of bottom and top, according to
 * where each vertex lies. ModifyMesh unrolls the mesh into a shared triangle stream, has it tinted
 * against one rectangle or against each quad's own extent, and writes it back. SetDirty has to
 * follow a change to the fields, which ask for no rebuild themselves.
 */
using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Tints a graphic from side to side, in all or each of its rectangles by itself.</summary>
public class SideColor : MeshModifier
{
    /// <summary>
    /// Two triangles of three vertices each.
    /// </summary>
    private const int QuadSize = 6;

    private static CanvasVertex[] stream = [];

    public RangeType rangeType = RangeType.Rect;
    public Color left = Color.White;
    public Color right = Color.White;
    public Color top = Color.White;
    public Color bottom = Color.White;

    /// <summary>Moves the colours: 0.5 makes everything from the middle on as the right side.</summary>
    public float shiftHorizontal;

    public float shiftVertical;

    public enum RangeType
    {
        Quad = 0,
        Rect = 1,
    }

    public void SetDirty()
    {
        if (Graphic is { } graphic)
            graphic.SetVerticesDirty();
    }

    /// <summary>Leaves meshes alone that are no rectangles.</summary>
    public override void ModifyMesh(MeshBuilder mesh)
    {
        int count = mesh.IndexCount;
        if (count % QuadSize != 0)
            return;
        if (stream.Length < count)
            stream = new CanvasVertex[count * 2];
        var corners = stream.AsSpan(0, count);
        mesh.CopyTriangles(corners);
        if (rangeType == RangeType.Rect)
        {
            var bounds = UIUtility.CalculateRelativeRectTransformBounds(Transform, Transform);
            Tint(corners, bounds.Min.ToVector2(), bounds.Max.ToVector2());
        }
        else
        {
            for (int i = 0; i < count; i += QuadSize)
                TintQuad(corners.Slice(i, QuadSize));
        }

        mesh.SetTriangles(corners);
    }

    private void TintQuad(Span<CanvasVertex> quad)
    {
        // Starts from a real corner, since starting from zero would stretch the range to the
        // origin.
        var min = quad[0].Position.ToVector2();
        var max = min;
        foreach (ref readonly var corner in quad)
        {
            min = Vector2.Min(min, corner.Position.ToVector2());
            max = Vector2.Max(max, corner.Position.ToVector2());
        }

        Tint(quad, min, max);
    }

    private void Tint(Span<CanvasVertex> corners, Vector2 min, Vector2 max)
    {
        var size = max - min;
        // A flat range would divide by zero below, so its colours stay as they are.
        if (size.X <= 0f || size.Y <= 0f)
            return;
        foreach (ref var corner in corners)
        {
            // In a range from -50 to 150, a vertex at x = 0 gets 0.25, a quarter of the way from
            // left to right before the shift.
            var place = (corner.Position.ToVector2() - min) / size;
            corner.Color = (Color)corner.Color
                * Color.Lerp(left, right, place.X + shiftHorizontal)
                * Color.Lerp(bottom, top, place.Y + shiftVertical);
        }
    }
}
