/*
 * Keeps how visible and how bright the character is and passes this on to what draws it. The
 * setters of alpha, effectAlpha and effectBrightness store their value and call an update method,
 * which writes the property block and then goes through the loop effects. Outline values go
 * straight into the materials of the renderers instead. While there is no property block the
 * updates do nothing, but the stored values remain for the next update.
 */
using Engine;

namespace Paperlight;

/// <summary>How much of it is seen.</summary>
public partial class CharacterObject
{
    private static readonly PropertyName shaderPropertyIDAlpha = "_Alpha";
    private static readonly PropertyName shaderPropertyIDBaseAlpha = "_BaseAlpha";
    private static readonly PropertyName shaderPropertyIDBrightness = "_Brightness";
    private static readonly PropertyName outlineScale = "_OutlineScalePyx";
    private static readonly PropertyName outlineOffset = "_OutlineOffsetPyx";

    private float _alpha = 1f;
    private float _effectAlpha = 1f;
    private float _effectBrightness = 1f;

    /// <summary>Draws the spot below it, where it has one.</summary>
    public Renderer? shadowRenderer { get; set; }

    /// <summary>The spot below it.</summary>
    public Transform? shadowInstance { get; set; }

    /// <summary>Of the whole character, with its shadow and effects.</summary>
    public float alpha
    {
        get => _alpha;
        set
        {
            _alpha = value;
            UpdateAlpha();
        }
    }

    /// <summary>On top of <see cref="alpha"/>, and not for its shadow.</summary>
    public float effectAlpha
    {
        get => _effectAlpha;
        set
        {
            _effectAlpha = value;
            UpdateAlpha();
        }
    }

    public float effectBrightness
    {
        get => _effectBrightness;
        set
        {
            _effectBrightness = value;
            UpdateEffectBrightness();
        }
    }

    /// <summary>An act that ends makes it visible again.</summary>
    public bool alphaResetFlag { get; set; } = true;

    public override void UpdateRendererOff()
    {
        base.UpdateRendererOff();
        // The shadow has a renderer of its own, so it has to follow the flag separately; any value
        // but 0 hides it.
        if (isInitialized)
            VisibleShadow(rendererOffFlag == 0);
    }

    public void VisibleShadow(bool enable)
    {
        if (shadowRenderer != null)
            shadowRenderer.Enabled = enable;
    }

    public void SetOutline(float value) => SetOnMaterials(outlineScale, value);

    public void SetOutlineOffset(float value) => SetOnMaterials(outlineOffset, value);

    /// <summary>
    /// With alpha and effectAlpha both at 0.5, the base alpha and the loop effects get 0.25, while
    /// the shadow gets 0.5.
    /// </summary>
    public virtual void UpdateAlpha()
    {
        if (propertyBlock is null)
            return;
        propertyBlock.SetFloat(shaderPropertyIDAlpha, alpha);
        propertyBlock.SetFloat(shaderPropertyIDBaseAlpha, effectAlpha * alpha);
        UpdateMaterialProperty();
        // Only the alpha of the shadow's colour is replaced; its tint stays.
        if (shadowRenderer != null && shadowRenderer.Material.Alive is { } shadow)
            shadow.Color = shadow.Color with { A = alpha };
        foreach (var effect in loopEffectList)
        {
            if (effect != null)
                effect.SetAlpha(alpha * effectAlpha);
        }
    }

    /// <summary>
    /// The shadow is left out here: brightness reaches the model and its loop effects only.
    /// </summary>
    public virtual void UpdateEffectBrightness()
    {
        if (propertyBlock is null)
            return;
        propertyBlock.SetFloat(shaderPropertyIDBrightness, effectBrightness);
        UpdateMaterialProperty();
        foreach (var effect in loopEffectList)
        {
            if (effect != null)
                effect.SetBrightness(effectBrightness);
        }
    }

    /// <summary>
    /// Writes into the materials themselves, so it needs neither the property block nor
    /// UpdateMaterialProperty. Missing renderers and materials are passed over.
    /// </summary>
    private void SetOnMaterials(PropertyName property, float value)
    {
        foreach (var renderer in _renderers)
        {
            if (renderer == null)
                continue;
            foreach (var material in renderer.Materials)
            {
                if (material != null)
                    material.SetFloat(property, value);
            }
        }
    }
}
