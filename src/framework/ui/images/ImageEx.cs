using Engine;

namespace Quarn;

/// <summary>Shows a sprite with one of the shared materials. While it is wholly transparent it has no vertices at all.</summary>
public class ImageEx : Image, IGraphicEx
{
    /// <summary>Set on images below a soft mask.</summary>
    public bool clipping;

    public UIMaterials.Type shaderType;

    /// <summary>Lets masks of other shapes cut all images that are not <see cref="clipping"/>.</summary>
    public static bool enableBaseGetModifiedMaterial { get; set; }

    public virtual bool isEnableBaseGetModifiedMaterial => enableBaseGetModifiedMaterial;

    public virtual RectMask2DSoft? rectMask2DSoft { get; set; }

    /// <summary>What is shown, as loaders hand it over.</summary>
    public virtual SpriteData spriteData
    {
        get => new(Sprite, null);
        set => Sprite = value.sprite;
    }

    public override Material? DefaultMaterial => UIMaterials.Get(shaderType, clipping, GetDefaultShaderType());

    public virtual void SetClipping(bool b) => clipping = b;

    public virtual bool GetClipping() => clipping;

    public virtual UIMaterials.Type GetDefaultShaderType() => UIMaterials.Type.Basic;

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

    /// <summary>A sprite and the texture that holds its alpha, if that is another one.</summary>
    public readonly record struct SpriteData(Sprite? sprite, Texture? alphaTexture);
}
