using Engine;

namespace Quarn;

/// <summary>Shows a texture with one of the shared materials. While it is wholly transparent it has no vertices at all.</summary>
public class RawImageEx : RawImage, IGraphicEx
{
    /// <inheritdoc cref="ImageEx.clipping"/>
    public bool clipping;

    public UIMaterials.Type shaderType;

    /// <inheritdoc cref="ImageEx.enableBaseGetModifiedMaterial"/>
    public static bool enableBaseGetModifiedMaterial { get; set; }

    public virtual bool isEnableBaseGetModifiedMaterial => enableBaseGetModifiedMaterial;

    public virtual RectMask2DSoft? rectMask2DSoft { get; set; }

    public override Material? DefaultMaterial => UIMaterials.Get(shaderType, clipping, GetDefaultShaderType());

    public virtual void SetClipping(bool b) => clipping = b;

    public virtual bool GetClipping() => clipping;

    public virtual UIMaterials.Type GetDefaultShaderType() => UIMaterials.Type.Basic;

    /// <summary>Shows the part of the texture in which a sprite lies.</summary>
    public void SetUVRect(Sprite? sprite)
    {
        if (sprite == null)
            return;
        var uv = sprite.OuterUV;
        UVRect = Rect.FromEdges(uv.X, uv.Y, uv.Z, uv.W);
    }

    protected override Material? GetModifiedMaterial(Material? original)
    {
        if (clipping)
            return RectMask2DSoft.GetModifiedMaterial(this, original);
        return isEnableBaseGetModifiedMaterial ? base.GetModifiedMaterial(original) : original;
    }

    protected override void SetClipRect(Rect? rect)
    {
        base.SetClipRect(rect);
        RectMask2DSoft.CheckMaterialDirty(this);
    }

    protected override void BuildMesh(MeshBuilder mesh)
    {
        if (Color.A != 0f)
            base.BuildMesh(mesh);
    }
}
