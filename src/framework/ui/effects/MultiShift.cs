/*
 * Rebuilds a graphic's mesh as one recoloured, moved copy for each entry of shifts, followed by
 * the untouched original. ModifyMesh does this with a cached group alpha, which it measures itself
 * only while the cache is unknown; OnCanvasGroupChanged keeps the cache current and OnDisabled
 * drops it. The property setters ask for a rebuild through SetDirty.
 */
using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Draws a graphic several times in one colour below itself: a shadow, or an outline.</summary>
public class MultiShift : MeshModifier
{
    private const float Unknown = -1f;

    /// <summary>
    /// Scratch space shared by all instances; its contents count only within one ModifyMesh call.
    /// </summary>
    private static CanvasVertex[] vertices = [];
    private static int[] indices = [];

    /// <summary>The copies, the lowest first.</summary>
    public Data[] shifts = [];

    private Vector2 m_OffsetScale = Vector2.One;
    private Color32 m_BaseColor = new(0, 0, 0);
    private bool m_UseGraphicAlpha = true;

    /// <summary>The alpha of the groups above, multiplied.</summary>
    private float canvasGroupAlpha = Unknown;

    /// <summary>Multiplies the way of every copy.</summary>
    [Authored]
    public Vector2 offsetScale
    {
        get => m_OffsetScale;
        set => Set(ref m_OffsetScale, value);
    }

    /// <summary>Multiplied by the colour of each copy.</summary>
    [Authored]
    public Color32 baseColor
    {
        get => m_BaseColor;
        set => Set(ref m_BaseColor, value);
    }

    /// <summary>The copies fade with the graphic's own colour.</summary>
    [Authored]
    public bool useGraphicAlpha
    {
        get => m_UseGraphicAlpha;
        set => Set(ref m_UseGraphicAlpha, value);
    }

    /// <summary>
    /// Has to be called after shifts is changed, since that field, unlike the properties, asks for
    /// no rebuild.
    /// </summary>
    public void SetDirty()
    {
        if (Graphic is { } graphic)
            graphic.SetVerticesDirty();
    }

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (shifts.Length == 0 || mesh.VertexCount == 0 || Graphic is not { } graphic)
            return;
        if (canvasGroupAlpha == Unknown)
            canvasGroupAlpha = GetGroupAlpha();
        if (canvasGroupAlpha == 0f)
            return;

        // Copied out first, because Clear empties the mesh and the original is added again for
        // each copy and once at the end.
        var original = Take(mesh.Vertices, ref vertices);
        var triangles = Take(mesh.Indices, ref indices);
        mesh.Clear();
        int alpha = GetAlpha(graphic.Color.A);
        foreach (ref readonly var shift in shifts.AsSpan())
        {
            int first = mesh.VertexCount;
            mesh.AddMesh(original, triangles);
            var way = (shift.offset * m_OffsetScale).ToVector3();
            var color = Multiply(m_BaseColor with { A = (byte)alpha }, shift.color);
            // Starts at first, so that the copies added before keep their own place and colour.
            foreach (ref var vertex in mesh.Vertices[first..])
            {
                vertex.Position += way;
                vertex.Color = color;
            }
        }

        mesh.AddMesh(original, triangles);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        canvasGroupAlpha = Unknown;
    }

    protected override void OnCanvasGroupChanged()
    {
        float alpha = GetGroupAlpha();
        if (alpha == canvasGroupAlpha)
            return;
        canvasGroupAlpha = alpha;
        SetDirty();
    }

    /// <summary>
    /// Grows to twice the need, so that somewhat larger meshes fit later without another
    /// allocation. The span is cut to the real length because the array may hold older data beyond
    /// it.
    /// </summary>
    private static Span<T> Take<T>(Span<T> from, ref T[] into)
    {
        if (into.Length < from.Length)
            into = new T[from.Length * 2];
        from.CopyTo(into);
        return into.AsSpan(0, from.Length);
    }

    private static Color32 Multiply(Color32 a, Color32 b) =>
        new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));

    /// <summary>Copies that lie over each other add up, so that a group that fades has to fade them faster.</summary>
    private int GetAlpha(float graphicAlpha)
    {
        float group = canvasGroupAlpha;
        int alpha = m_BaseColor.A;
        // With four copies, a base alpha of 255 and a group at 0.5, the factor is 0.0375 +
        // 0.23125, which gives 68 rather than 127.
        if (group < 1f)
            alpha = (int)((group * 0.075f + MathF.Pow(group, shifts.Length * 0.5f) * 0.925f) * alpha);
        return m_UseGraphicAlpha ? (int)(graphicAlpha * 255f) * alpha / 255 : alpha;
    }

    private float GetGroupAlpha()
    {
        float alpha = 1f;
        for (var at = Transform; at != null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { Enabled: true } group)
                continue;
            // A group that ignores its parents still counts itself, but nothing above it.
            alpha *= group.Alpha;
            if (group.IgnoreParents)
                break;
        }

        return alpha;
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        SetDirty();
    }

    /// <summary>One copy.</summary>
    public struct Data
    {
        public Vector2 offset;
        public Color32 color;
    }
}
