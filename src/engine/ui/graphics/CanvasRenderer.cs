using System;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>What a canvas draws for one graphic.</summary>
public sealed class CanvasRenderer
{
    /// <summary>Room for so many is not given back.</summary>
    private const int KeptVertices = 2048;

    private DrawVertex[] vertices = [];
    private int[]? indices;
    private Color tint = Color.White;
    private float groupAlpha = 1f;
    private bool isShaded;
    private bool isClear;
    private bool isMarked;
    private Material? material;
    private Texture? texture;
    private Texture? alphaTexture;

    internal CanvasRenderer(Graphic graphic)
    {
        Graphic = graphic;
    }

    /// <summary>Multiplied into the colours of the mesh, which stays as it is.</summary>
    public Color Tint
    {
        get => tint;
        set
        {
            if (tint == value)
                return;
            tint = value;
            SetShade();
        }
    }

    public float Alpha
    {
        get => tint.A;
        set => Tint = tint with { A = value };
    }

    public Material? Material
    {
        get => material;
        set => SetLook(ref material, value);
    }

    public Texture? Texture
    {
        get => texture;
        set => SetLook(ref texture, value);
    }

    /// <summary>A second texture that gives only alpha, for shaders that take one.</summary>
    public Texture? AlphaTexture
    {
        get => alphaTexture;
        set => SetLook(ref alphaTexture, value);
    }

    /// <summary>Puts an upright mesh on whole pixels of the window, which keeps glyphs sharp.</summary>
    public bool SnapsToPixels { get; set; }

    /// <summary>In the space of the outermost canvas.</summary>
    public Rect? ClipRect { get; private set; }

    /// <summary>Lies wholly outside of its clip rectangle and is not drawn.</summary>
    public bool IsCulled { get; private set; }

    internal Graphic Graphic { get; }

    /// <summary>The canvas that draws it; none while it is not drawn.</summary>
    internal Canvas? Canvas { get; set; }

    /// <summary>Where its vertices begin among the canvas's.</summary>
    internal int FirstVertex { get; set; }

    internal int VertexCount { get; private set; }

    internal int IndexCount { get; private set; }

    /// <summary>In the space of the outermost canvas, as last written; empty as long as nothing was drawn.</summary>
    internal Rect Area { get; private set; }

    /// <summary>Stands upright in the plane of its canvas, so that <see cref="Area"/> tells what it covers.</summary>
    internal bool IsFlat { get; private set; }

    internal bool IsSeen => IndexCount > 0 && !IsCulled && !isClear;

    /// <summary>It moved, or has other colours: the canvas writes its vertices anew.</summary>
    internal void Mark()
    {
        if (isMarked || Canvas is not { } canvas)
            return;
        isMarked = true;
        canvas.AddMarked(this);
    }

    /// <summary>Takes its place in the order of a canvas, which writes everything anew after that.</summary>
    internal void Join(Canvas canvas, float alpha)
    {
        Canvas = canvas;
        groupAlpha = alpha;
        isMarked = false;
        SetShade();
    }

    internal void SetClip(Rect? rect)
    {
        if (ClipRect == rect)
            return;
        ClipRect = rect;
        UpdateCulling();
        if (Canvas is { } canvas)
            canvas.MarkDrawsStale();
    }

    internal void SetMesh(MeshBuilder mesh)
    {
        var source = mesh.Vertices;
        if ((VertexCount != source.Length || IndexCount != mesh.IndexCount) && Canvas is { } canvas)
            canvas.MarkSizesStale();
        Mark();
        VertexCount = source.Length;
        IndexCount = mesh.IndexCount;
        // With room for a text that grows letter by letter, and for the next one that does.
        if (vertices.Length < VertexCount || vertices.Length > int.Max(VertexCount * 4, KeptVertices))
            vertices = new DrawVertex[BitOperations.RoundUpToPowerOf2((uint)VertexCount)];
        for (int i = 0; i < source.Length; i++)
        {
            ref var vertex = ref source[i];
            vertices[i] = new DrawVertex
            {
                Place = vertex.Position,
                Color = Unsafe.As<Color32, uint>(ref vertex.Color),
                Uv = vertex.Uv0,
                Uv1 = vertex.Uv1,
            };
        }

        TakeIndices(mesh.Indices);
    }

    /// <summary>Writes the vertices as the canvas draws them, moved by the matrix.</summary>
    internal void WriteVertices(Span<DrawVertex> into, in Matrix4x4 toCanvas, Vector2 pixelScale, Vector2 pixelOrigin)
    {
        var place = Graphic.Transform.World * toCanvas;
        IsFlat = MathF.Abs(place.M13) + MathF.Abs(place.M23) + MathF.Abs(place.M43) < 1e-3f;
        if (SnapsToPixels)
            Snap(ref place, pixelScale, pixelOrigin);
        var (x, y, z, origin) = (place.X, place.Y, place.Z, place.W);
        var min = new Vector4(float.MaxValue);
        var max = new Vector4(float.MinValue);
        var from = vertices.AsSpan(0, into.Length);
        for (int i = 0; i < from.Length; i++)
        {
            ref var vertex = ref from[i];
            ref var target = ref into[i];
            var point = origin + x * vertex.Place.X + y * vertex.Place.Y + z * vertex.Place.Z;
            min = Vector4.Min(min, point);
            max = Vector4.Max(max, point);

            // The fourth number falls on the colour, which is written next.
            Unsafe.As<Vector3, Vector4>(ref target.Place) = point;
            target.Color = vertex.Color;
            target.Uv = vertex.Uv;
            target.Uv1 = vertex.Uv1;
        }

        if (isShaded)
            Shade(into, tint with { A = tint.A * groupAlpha });
        Area = from.Length == 0 ? default : Rect.FromEdges(min.X, min.Y, max.X, max.Y);
        isMarked = false;
        UpdateCulling();
    }

    /// <summary>Writes the vertex numbers of its triangles.</summary>
    internal void WriteIndices(Span<uint> into)
    {
        uint first = (uint)FirstVertex;
        if (indices is not null)
        {
            for (int i = 0; i < into.Length; i++)
                into[i] = first + (uint)indices[i];
            return;
        }

        for (int i = 0; i + 5 < into.Length; i += 6, first += 4)
        {
            into[i] = first;
            into[i + 1] = first + 1;
            into[i + 2] = first + 2;
            into[i + 3] = first + 2;
            into[i + 4] = first + 3;
            into[i + 5] = first;
        }
    }

    private static void Shade(Span<DrawVertex> vertices, Color shade)
    {
        foreach (ref var vertex in vertices)
        {
            var color = Unsafe.As<uint, Color32>(ref vertex.Color);
            vertex.Color = ((Color)color * shade).ToBytes();
        }
    }

    /// <summary>Moves an upright mesh of full size by less than a pixel, so that it begins on a whole one.</summary>
    private static void Snap(ref Matrix4x4 place, Vector2 pixelScale, Vector2 pixelOrigin)
    {
        const float Tolerance = 1e-3f;
        if (MathF.Abs(place.M11 - 1f) > Tolerance || MathF.Abs(place.M22 - 1f) > Tolerance || MathF.Abs(place.M12) > Tolerance)
            return;
        var pixel = new Vector2(place.M41, place.M42) * pixelScale + pixelOrigin;
        place.M41 += (MathF.Round(pixel.X) - pixel.X) / pixelScale.X;
        place.M42 += (MathF.Round(pixel.Y) - pixel.Y) / pixelScale.Y;
    }

    private void SetLook<T>(ref T? field, T? value) where T : class
    {
        if (ReferenceEquals(field, value))
            return;
        field = value;
        if (Canvas is { } canvas)
            canvas.MarkDrawsStale();
    }

    private void SetShade()
    {
        isShaded = tint != Color.White || groupAlpha != 1f;
        Mark();
        bool clear = tint.A * groupAlpha <= 0f;
        if (clear == isClear)
            return;
        isClear = clear;
        if (Canvas is { } canvas)
            canvas.MarkDrawsStale();
    }

    /// <summary>Finds out anew whether the clip rectangle leaves anything to be seen.</summary>
    private void UpdateCulling()
    {
        bool culled = ClipRect is { } clip && Area != default && !clip.Overlaps(Area);
        if (culled == IsCulled)
            return;
        IsCulled = culled;
        if (Canvas is { } canvas)
            canvas.MarkDrawsStale();
    }

    /// <summary>Keeps no indices for plain rows of quads, which most meshes are.</summary>
    private void TakeIndices(ReadOnlySpan<int> given)
    {
        if (IsRowOfQuads(given))
        {
            indices = null;
            return;
        }

        if (indices is null || indices.Length != given.Length)
            indices = new int[given.Length];
        given.CopyTo(indices);
        foreach (int index in given)
        {
            if ((uint)index < (uint)VertexCount)
                continue;
            Log.Error($"{Graphic.SceneObject.Path}: its mesh has no vertex {index}.");
            IndexCount = 0;
            return;
        }
    }

    private bool IsRowOfQuads(ReadOnlySpan<int> given)
    {
        if (given.Length % 6 != 0 || given.Length / 6 * 4 != VertexCount)
            return false;
        for (int i = 0, first = 0; i < given.Length; i += 6, first += 4)
        {
            if (given[i] != first || given[i + 1] != first + 1 || given[i + 2] != first + 2
                || given[i + 3] != first + 2 || given[i + 4] != first + 3 || given[i + 5] != first)
                return false;
        }

        return true;
    }
}
