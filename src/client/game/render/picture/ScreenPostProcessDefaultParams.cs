/*
 * Holds starting values for Dof, Bloom and Fxaa as plain data. ScreenPostProcessPipeline copies
 * them into its live effects through SetDofDefaultParams, SetBloomDefaultParams and
 * SetFxaaDefaultParams, so a change here reaches an effect only when one of those is called again.
 */
using Engine;

namespace Paperlight;

/// <summary>How the effects on the picture are set where a stage does not say otherwise.</summary>
public class ScreenPostProcessDefaultParams : DataAsset
{
    public Dof dof = new();
    public Bloom bloom = new();
    public Fxaa fxaa = new();

    /// <inheritdoc cref="Paperlight.Dof.Model"/>
    [Authored]
    public class Dof
    {
        public bool enabled = true;
        public float focusDistanceMin;
        public float focusDistance = 6f;
        public float linearMaxRate = 5f;
        public float linearMaxExp = 1f;
        public float exponential = 1f;
        public float backBlurRate = 1f;
        public bool isFrontBlur;
        public float frontBlurRate = 1f;
    }

    /// <inheritdoc cref="Paperlight.Bloom.Settings"/>
    [Authored]
    public class Bloom
    {
        public bool enabled = true;
        public float threshold = 1.3f;
        public float intensity = 0.22f;
        public float dynamicRangeScale = 0.5f;
        public float fxDynamicRangeScale = 0.5f;
    }

    [Authored]
    public class Fxaa
    {
        /// <summary>
        /// Kept as a number, which SetFxaaDefaultParams casts back to the enum without a range
        /// check.
        /// </summary>
        public int preset = (int)Paperlight.Fxaa.Preset.Default;
    }
}
