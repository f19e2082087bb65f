/*
 * Reads and changes the effects in fxs, which Initialize fills and Terminate empties, so before
 * and after that the setters have nothing to act on. They write to an effect's switch or its
 * values but do not call Rebuild themselves; a caller can set several things and then rebuild
 * once. The default setters copy single values out of defaultParames, so later changes to an
 * effect leave those defaults as they are.
 */
using Engine;

namespace Paperlight;

/// <summary>Switches and settings of the effects. Where an effect is missing, they do nothing.</summary>
public partial class ScreenPostProcessPipeline
{
    /// <summary>What the settings go back to; null on a monitor.</summary>
    [NotAuthored]
    public ScreenPostProcessDefaultParams? defaultParames;

    public ScreenPostProcess? GetFx(Fx fx) => fxs[(int)fx];

    public bool IsFxEnabled(Fx fx) => fxs[(int)fx] is { enabled: true };

    /// <summary>Whether any is on.</summary>
    public bool IsFxEnabled()
    {
        foreach (var fx in fxs)
        {
            if (fx is { enabled: true })
                return true;
        }

        return false;
    }

    public void SetFxEnabled(Fx fx, bool b)
    {
        // Setting true is a request: the base effect keeps itself off when its shader is not
        // supported.
        if (fxs[(int)fx] is { } effect)
            effect.enabled = b;
    }

    /// <summary>Takes over which effects another chain has on.</summary>
    public void SetFxEnabled(ScreenPostProcessPipeline? ppp)
    {
        if (ppp == null)
            return;
        for (int i = 0; i < fxs.Length; i++)
        {
            // An empty slot in the other chain is skipped, so this chain keeps its own switch
            // there instead of turning it off.
            if (ppp.fxs[i] is { } effect)
                SetFxEnabled((Fx)i, effect.enabled);
        }
    }

    /// <summary>Is seen at once.</summary>
    public void SetDofFocusDistance(float dist) => dof?.SetFocusDistance(dist);

    /// <summary>Begins with the default settings and changes these.</summary>
    public void SetDofParams(bool enable, float focus_dist, float linear_max_rate, float linear_max_exp, float exponential)
    {
        if (dof is null)
            return;
        // Resets what has no parameter here, such as focusDistanceMin and the blur rates, which
        // would otherwise keep values from an earlier call. The order matters, as the defaults
        // also write the five values set below.
        SetDofDefaultParams();
        dof.enabled = enable;
        dof.model.focusDistance = focus_dist;
        dof.model.linearMaxRate = linear_max_rate;
        dof.model.linearMaxExp = linear_max_exp;
        dof.model.exponential = exponential;
    }

    public void SetDofDefaultParams()
    {
        if (dof is null || defaultParames == null)
            return;
        var (model, usual) = (dof.model, defaultParames.dof);
        dof.enabled = usual.enabled;
        model.focusDistanceMin = usual.focusDistanceMin;
        model.focusDistance = usual.focusDistance;
        model.linearMaxRate = usual.linearMaxRate;
        model.linearMaxExp = usual.linearMaxExp;
        model.exponential = usual.exponential;
        model.backBlurRate = usual.backBlurRate;
        model.isFrontBlur = usual.isFrontBlur;
        model.frontBlurRate = usual.frontBlurRate;
    }

    public void SetBloomParams(bool enable, float threshold, float intensity, float dyn_range_scale, float fx_dyn_range_scale)
    {
        if (bloom is null)
            return;
        bloom.enabled = enable;
        bloom.settings.threshold = threshold;
        bloom.settings.intensity = intensity;
        bloom.settings.dynamicRangeScale = dyn_range_scale;
        bloom.settings.fxDynamicRangeScale = fx_dyn_range_scale;
    }

    public void SetBloomDefaultParams()
    {
        // A missing bloom is caught in SetBloomParams.
        if (defaultParames != null && defaultParames.bloom is { } usual)
            SetBloomParams(usual.enabled, usual.threshold, usual.intensity, usual.dynamicRangeScale, usual.fxDynamicRangeScale);
    }

    public void SetFxaaDefaultParams()
    {
        // Only the preset is set: the defaults hold no switch for this effect, so it stays on or
        // off as it was.
        if (defaultParames != null && fxaa is not null)
            fxaa.model.preset = (Fxaa.Preset)defaultParames.fxaa.preset;
    }
}
