using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Something that a canvas draws. What depends on its layout, its vertices or its material is worked out anew before the next
/// picture, and only if it was marked dirty.
/// </summary>
[UsesRect]
public abstract class Graphic : Component
{
    private static readonly MeshBuilder builder = new();
    private static readonly List<MeshModifier> modifiers = new();

    private Color color = Color.White;

    // Not the property, which never reads as none: a copy would hold on to the default of its original.
    [Authored("Material")]
    private Material? material;

    private bool hasStaleVertices = true;
    private bool hasStaleMaterial = true;
    private bool isQueued;

    protected Graphic()
    {
        Renderer = new CanvasRenderer(this);
    }

    /// <summary>What every graphic draws with that has nothing else.</summary>
    public static Material CommonMaterial => Painter.CanvasMaterial;

    public CanvasRenderer Renderer { get; }

    [Authored]
    public virtual Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            color = value;
            SetVerticesDirty();
        }
    }

    /// <summary>Whether pointers can hit it.</summary>
    [Authored]
    public bool TakesPointers { get; set; } = true;

    /// <summary>Whether masks above it cut it.</summary>
    [Authored]
    public bool Maskable { get; set; } = true;

    /// <summary>The material that was set, else <see cref="DefaultMaterial"/>.</summary>
    public virtual Material? Material
    {
        get => material != null ? material : DefaultMaterial;
        set
        {
            if (ReferenceEquals(material, value))
                return;
            material = value;
            SetMaterialDirty();
        }
    }

    public virtual Material? DefaultMaterial => CommonMaterial;

    /// <summary>What is really drawn with: <see cref="Material"/> as masks and modifiers change it.</summary>
    public Material? DrawnMaterial => GetModifiedMaterial(Material);

    public virtual Texture? MainTexture => null;

    public override bool Restore() => MainTexture is not { } texture || texture.Restore();

    /// <summary>The nearest canvas above, switched on or not.</summary>
    public Canvas? Canvas => Canvas.FindAbove(Transform);

    /// <summary>The place among all that the outermost canvas draws, back to front; -1 when it is not drawn.</summary>
    public int Depth { get; internal set; } = -1;

    public void SetAllDirty()
    {
        SetLayoutDirty();
        SetMaterialDirty();
        SetVerticesDirty();
    }

    public virtual void SetLayoutDirty()
    {
        if (IsActiveAndEnabled)
            Layout.MarkDirty(RectTransform);
    }

    public virtual void SetVerticesDirty()
    {
        hasStaleVertices = true;
        if (IsActiveAndEnabled)
            Requeue();
    }

    public virtual void SetMaterialDirty()
    {
        hasStaleMaterial = true;
        if (IsActiveAndEnabled)
            Requeue();
    }

    /// <summary>The rectangle to fill, in the graphic's own space.</summary>
    public Rect GetPixelAdjustedRect() => RectTransform.Rect;

    /// <summary>Makes the rectangle as large as the picture.</summary>
    public virtual void SetNativeSize()
    {
    }

    /// <summary>Whether a pointer at this point of the camera's picture hits the graphic, masks and groups above included.</summary>
    public virtual bool IsHit(Vector2 point, Camera? camera)
    {
        if (!Screen.Contains(RectTransform, point, camera))
            return false;
        bool heedsGroups = true;
        for (var at = Transform; at is { }; at = at.Parent!)
        {
            var components = at.SceneObject.Components;
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is not IPointerFilter filter || !components[i].IsActiveAndEnabled)
                    continue;
                if (filter is CanvasGroup group)
                {
                    if (heedsGroups && !group.BlocksPointers)
                        return false;
                    heedsGroups &= !group.IgnoreParents;
                }
                else if ((Maskable || ReferenceEquals(at, Transform)) && !filter.LetsThrough(point, camera))
                {
                    return false;
                }
            }
        }

        return true;
    }

    /// <summary>Fills in the mesh, in the graphic's own space. The builder is empty.</summary>
    protected virtual void BuildMesh(MeshBuilder mesh) => mesh.AddQuad(GetPixelAdjustedRect(), new Vector4(0f, 0f, 1f, 1f), Color);

    /// <summary>Gives what is drawn with instead of this material. Stencil masks do their work here.</summary>
    protected virtual Material? GetModifiedMaterial(Material? original) =>
        original != null && Maskable ? Mask.Apply(original, this) : original;

    /// <summary>Hands material and textures to the renderer.</summary>
    protected virtual void UpdateMaterial()
    {
        Renderer.Material = DrawnMaterial;
        Renderer.Texture = MainTexture;
    }

    /// <summary>Takes the clip rectangle of the masks above, in the space of the outermost canvas; none when nothing clips.</summary>
    protected internal virtual void SetClipRect(Rect? rect) => Renderer.SetClip(rect);

    /// <summary>The canvas is drawn at another size: what depends on real pixels is to be built anew.</summary>
    protected internal virtual void OnPixelScaleChanged()
    {
    }

    internal override void OnSwitched(bool nowOn)
    {
        Transform.drawn = nowOn ? Renderer : null;
        Canvas.MarkOrderStale(Transform);
        if (!nowOn)
            Layout.MarkDirty(RectTransform);
    }

    /// <summary>Notes that something is to be worked out before the next picture, if it is and the graphic is to be drawn.</summary>
    internal void Requeue()
    {
        if (isQueued || !(hasStaleVertices || hasStaleMaterial))
            return;
        isQueued = true;
        CanvasUpdate.Add(this);
    }

    /// <summary>Works out what is stale. While the canvas is switched off it stays as it is.</summary>
    internal void Rebuild()
    {
        isQueued = false;
        if (!IsActiveAndEnabled || Depth < 0)
            return;
        try
        {
            if (hasStaleVertices)
                UpdateMesh();
            if (hasStaleMaterial)
            {
                hasStaleMaterial = false;
                UpdateMaterial();
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    protected internal override void OnEnabled() => SetAllDirty();

    protected internal override void OnRectChanged()
    {
        SetLayoutDirty();
        SetVerticesDirty();
    }

    protected internal override void OnParentChanged() => SetAllDirty();

    protected internal override void OnCanvasChanged() => SetAllDirty();

    private void UpdateMesh()
    {
        hasStaleVertices = false;
        builder.Clear();
        BuildMesh(builder);
        SceneObject.GetAll(modifiers);
        foreach (var modifier in modifiers)
        {
            if (modifier.IsActiveAndEnabled)
                modifier.ModifyMesh(builder);
        }

        modifiers.Clear();
        Renderer.SetMesh(builder);
    }
}
