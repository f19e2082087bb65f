using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Changes how a whole effect looks. It keeps that for its next use, so whoever changes it sets it for each.</summary>
public static class EffectCtrlEx
{
    private static readonly PropertyName baseAlpha = "_BaseAlpha";
    private static readonly PropertyName brightness = "_Brightness";

    public static void SetAlpha(this EffectCtrl self, float alpha) => SetFloat(self, baseAlpha, alpha);

    public static void SetBrightness(this EffectCtrl self, float value) => SetFloat(self, brightness, value);

    private static void SetFloat(EffectCtrl effect, PropertyName property, float value)
    {
        foreach (var renderer in effect.GetRenderers())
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
