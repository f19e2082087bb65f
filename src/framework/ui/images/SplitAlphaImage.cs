using Engine;

namespace Quarn;

/// <summary>Shows a sprite whose alpha lies in a texture of its own.</summary>
public class SplitAlphaImage : ImageEx
{
    public Texture? alphaTexture;

    public override SpriteData spriteData
    {
        get => new(Sprite, alphaTexture);
        set
        {
            Sprite = value.sprite;
            if (ReferenceEquals(alphaTexture, value.alphaTexture))
                return;
            alphaTexture = value.alphaTexture;
            SetMaterialDirty();
        }
    }

    /// <summary>Without an alpha texture the sprite's own is used, in the way that suits its shape.</summary>
    public override UIMaterials.Type GetDefaultShaderType()
    {
        if (alphaTexture != null || OverrideSprite is not { } shown || shown.Size.X == shown.Size.Y)
            return UIMaterials.Type.SplitAlpha;
        return shown.Size.Y > shown.Size.X ? UIMaterials.Type.SplitAlphaOneTexU : UIMaterials.Type.SplitAlphaOneTexV;
    }

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        Renderer.AlphaTexture = alphaTexture != null ? alphaTexture : UIUtility.GetWhiteTexture();
    }
}
