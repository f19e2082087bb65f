using Engine;

namespace Quarn;

/// <summary>Shows a texture whose alpha lies in another one.</summary>
public class SplitAlphaRawImage : RawImageEx
{
    public Texture? alphaTexture;

    public override UIMaterials.Type GetDefaultShaderType() => UIMaterials.Type.SplitAlpha;

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        Renderer.AlphaTexture = alphaTexture != null ? alphaTexture : UIUtility.GetWhiteTexture();
    }
}
