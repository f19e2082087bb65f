using System;
using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// The shape of a mesh image. It remembers the mesh that it last made, so images of different sizes need one each.
/// </summary>
public abstract class UIMeshDataBase : DataAsset
{
    private protected bool isDirty = true;
    private protected Color lastColor;

    /// <summary>The mesh as last drawn.</summary>
    public List<CanvasVertex>? verts { get; private protected set; }

    /// <inheritdoc cref="verts"/>
    public List<int>? indices { get; private protected set; }

    private protected Vector2 offset { get; private set; }

    /// <summary>Forgets the description too.</summary>
    public virtual void Clear() => Clean();

    /// <summary>Forgets what was made from the description.</summary>
    public virtual void Clean()
    {
        isDirty = false;
        lastColor = default;
        verts = null;
        indices = null;
    }

    public abstract bool IsValid();

    public abstract void Draw(MeshBuilder toFill, Color color, RectTransform rectTransform);

    /// <summary>To be called when the description was changed.</summary>
    public void Dirty() => isDirty = true;

    /// <summary>Fits the shape as if it had been drawn elsewhere.</summary>
    public void SetOffset(Vector2 offset)
    {
        this.offset = offset;
        Dirty();
    }

    public void SetOffset(float x, float y) => SetOffset(new Vector2(x, y));

    private protected static bool IsSame(Color a, Color b) => Vector4.DistanceSquared(a.ToVector(), b.ToVector()) < UIUtility.Tolerance;

    private protected static bool IsSame(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < UIUtility.Tolerance;

    private protected static CanvasVertex Tinted(CanvasVertex vertex, Color color)
    {
        var own = vertex.Color;
        vertex.Color = new Color32((byte)(own.R * color.R), (byte)(own.G * color.G), (byte)(own.B * color.B), (byte)(own.A * color.A));
        return vertex;
    }

    private protected void AddTo(MeshBuilder mesh)
    {
        if (verts is not null && indices is not null)
            mesh.AddMesh(verts.AsSpan(), indices.AsSpan());
    }
}
