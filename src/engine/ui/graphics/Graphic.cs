using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Something that a canvas draws. What depends on its layout, its vertices or its material is worked out anew before the next
/// picture, and only if it was marked dirty.
/// </summary>
public abstract partial class Graphic : Component
{
    private Color color = Color.White;
    private Material? material;
    private Canvas? canvas;

    protected Graphic()
    {
        Renderer = new CanvasRenderer(this);
    }

    public event Action? LayoutDirtied;

    public event Action? VerticesDirtied;

    public event Action? MaterialDirtied;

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
    [Authored]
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

    public virtual Material? DefaultMaterial => null;

    /// <summary>What is really drawn with: <see cref="Material"/> as masks and modifiers change it.</summary>
    public Material? DrawnMaterial => GetModifiedMaterial(Material);

    public virtual Texture? MainTexture => null;

    /// <summary>The nearest canvas above, switched on or not.</summary>
    public Canvas? Canvas => canvas != null ? canvas : canvas = GetInParents<Canvas>(true);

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
        if (!IsActiveAndEnabled)
            return;
        CanvasUpdate.MarkLayoutDirty(RectTransform);
        LayoutDirtied?.Invoke();
    }

    public virtual void SetVerticesDirty()
    {
        if (!IsActiveAndEnabled)
            return;
        CanvasUpdate.Add(this);
        VerticesDirtied?.Invoke();
    }

    public virtual void SetMaterialDirty()
    {
        if (!IsActiveAndEnabled)
            return;
        CanvasUpdate.Add(this);
        MaterialDirtied?.Invoke();
    }

    /// <summary>The rectangle to fill, its edges on whole pixels when the canvas asks for it.</summary>
    public Rect GetPixelAdjustedRect() => RectTransform.Rect;

    /// <summary>Makes the rectangle as large as the picture.</summary>
    public virtual void SetNativeSize()
    {
    }

    /// <summary>Whether a pointer at this point of the camera's picture hits the graphic, masks and groups above included.</summary>
    public virtual bool IsHit(Vector2 point, Camera? camera) => Screen.Contains(RectTransform, point, camera);

    /// <summary>Fills in the mesh, in the graphic's own space. The builder is empty.</summary>
    protected virtual void BuildMesh(MeshBuilder mesh) => mesh.AddQuad(GetPixelAdjustedRect(), new Vector4(0f, 0f, 1f, 1f), Color);

    /// <summary>Gives what is drawn with instead of this material. Stencil masks do their work here.</summary>
    protected virtual Material? GetModifiedMaterial(Material? original) => original;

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

    protected internal override void OnEnabled() => SetAllDirty();

    protected internal override void OnRectChanged()
    {
        SetLayoutDirty();
        SetVerticesDirty();
    }

    protected internal override void OnParentChanged()
    {
        canvas = null;
        SetAllDirty();
    }

    protected internal override void OnCanvasChanged()
    {
        canvas = null;
        SetAllDirty();
    }
}
