using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// A rectangular mask whose edges fade out. Graphics whose <c>clipping</c> is switched on draw with a copy of their material
/// that the mask owns; all others are cut off hard.
/// </summary>
public class RectMask2DSoft : RectMask
{
    private const float HardestEdge = 0.001f;

    private static readonly PropertyName _ClipRectSoft_ID = "_ClipRectSoft";

    /// <summary>The width over which an edge fades, in units of the canvas.</summary>
    public float left = 32f;

    public float right = 32f;
    public float top = 32f;
    public float bottom = 32f;

    private readonly Dictionary<Material, Material> materialDict = new();
    private Canvas? canvas;

    /// <summary>Where the graphics are seen in full: left, bottom, right, top, in the space of the outermost canvas.</summary>
    private Vector4 softRect;

    /// <summary>The copies do not know yet where the edges are now.</summary>
    private bool isMaskDirty;

    /// <summary>The mask that is clipping its graphics right now.</summary>
    public static RectMask2DSoft? current { get; private set; }

    /// <summary>Gives the material with which a clipped graphic draws.</summary>
    public static Material? GetModifiedMaterial(IGraphicEx graphic, Material? m)
    {
        var mask = graphic.rectMask2DSoft;
        return mask == null || m == null ? m : mask.GetCopy(m);
    }

    /// <summary>To be called by a graphic whenever it is given its clip rectangle.</summary>
    public static void CheckMaterialDirty(IGraphicEx graphic)
    {
        if (!graphic.GetClipping())
            return;
        var mask = current;
        if (graphic.rectMask2DSoft == mask && (mask == null || !mask.isMaskDirty))
            return;
        graphic.rectMask2DSoft = mask;
        graphic.SetMaterialDirty();
    }

    public static void SetShaderProperty(Material m, Vector4 v) => m.SetVector(_ClipRectSoft_ID, v);

    /// <summary>How fast each edge fades: the share for each unit outwards, from the left, the bottom, the right and the top.</summary>
    public Vector4 GetShaderProperty() => -Vector4.One / GetInset();

    public void SetDirty() => canvas = null;

    protected override void Clip()
    {
        if (canvas == null)
            canvas = UIUtility.GetParentCanvas(this);
        if (canvas != null)
            FindEdges(canvas.Transform);
        var outer = current;
        current = this;
        base.Clip();
        current = outer;
    }

    protected override void OnParentChanged() => SetDirty();

    protected override void OnCanvasChanged() => SetDirty();

    protected override void OnDestroyed()
    {
        foreach (var pair in materialDict.list)
            Destroy(pair.value);
        materialDict.Clear();
    }

    private static float Soft(float width) => width > 0f ? width : HardestEdge;

    private Vector4 GetInset() => new(Soft(left), Soft(bottom), -Soft(right), -Soft(top));

    private void FindEdges(Transform space)
    {
        var rect = UIUtility.GetTransformRect(RectTransform, space);
        var inner = new Vector4(rect.XMin, rect.YMin, rect.XMax, rect.YMax) + GetInset();
        isMaskDirty = Vector4.DistanceSquared(inner, softRect) >= UIUtility.Tolerance;
        softRect = inner;
    }

    private Material GetCopy(Material original)
    {
        if (!materialDict.TryGetValue(original, out var copy))
        {
            copy = new Material(original);
            materialDict.Add(original, copy);
            SetShaderProperty(copy, GetShaderProperty());
        }

        copy.EnableKeyword("CLIPPING");
        copy.EnableKeyword("SOFT_CLIPPING");
        if (isMaskDirty)
        {
            isMaskDirty = false;
            foreach (var pair in materialDict.list)
                SetShaderProperty(pair.value, GetShaderProperty());
        }

        return copy;
    }
}
