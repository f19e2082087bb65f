/*
 * Draws a split-alpha sprite with materials of its own, one for clipping and one without, each
 * made on first use and given the second alpha texture whenever it is asked for.
 */
using Engine;

namespace Quarn;

/// <summary>Shows a sprite that a second alpha texture cuts further.</summary>
public class SplitAlphaImageTwoAlpha : SplitAlphaImage
{
    private const string ShaderName = "Pyx/UI/SplitAlphaBlendTwoAlpha";

    private static readonly PropertyName secondAlpha = "_AlphaTex2";

    public Texture? alphaTexture2;

    private Material? defaultMaterialCache;
    private Material? defaultClippingMaterialCache;

    /// <summary>Its own, since the second texture is a value of the material.</summary>
    public override Material? DefaultMaterial
    {
        get
        {
            ref var own = ref clipping ? ref defaultClippingMaterialCache : ref defaultMaterialCache;
            if (own == null)
            {
                own = new Material(Shader.Find(ShaderName));
                if (clipping)
                    own.EnableKeyword("CLIPPING");
            }

            own.SetTexture(secondAlpha, alphaTexture2);
            return own;
        }
    }

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        // Under a soft mask the material drawn can be the mask's copy, which is made only once; a
        // texture set just on the own material would not reach it.
        if (Renderer.Material is { } drawn)
            drawn.SetTexture(secondAlpha, alphaTexture2);
    }

    protected override void OnDestroyed()
    {
        // Both were made here and belong to this image; a mask destroys its copies itself.
        Destroy(defaultMaterialCache);
        Destroy(defaultClippingMaterialCache);
    }
}
