using System;
using System.Linq;
using Engine;

namespace Paperlight;

/// <summary>
/// Lets what is brighter than paper glow: its light is cut out, spread on smaller and smaller copies, and added to the picture.
/// </summary>
public class Bloom : ScreenPostProcess
{
    /// <summary>On while the main camera draws darker than it is seen, so that lights have room above the white of paper.</summary>
    public const string shaderKeyword_DynamicRange2 = "DR_2";

    public const int kMaxIterations = 16;

    private static readonly PropertyName prefiltered = "_Bloom_PrefilteredRT";
    private static readonly PropertyName[] blur1 = NameLevels("_Bloom_Blur1RT_");
    private static readonly PropertyName[] blur2 = NameLevels("_Bloom_Blur2RT_");
    private static readonly PropertyName baseTexture = "_BaseTex";

    private readonly (int Width, int Height)[] levels = new (int, int)[kMaxIterations];
    private readonly bool switchesKeyword;

    /// <param name="switches_keyword">Only the main camera's bloom decides about <see cref="shaderKeyword_DynamicRange2"/>.</param>
    public Bloom(bool switches_keyword = true)
    {
        switchesKeyword = switches_keyword;
    }

    private enum Pass
    {
        Prefilter = 0,
        FirstDownsample = 1,
        Downsample = 2,
        Upsample = 3,
        Combine = 4,
    }

    public Settings settings { get; } = new();

    public override bool enabled
    {
        get => base.enabled;
        set
        {
            base.enabled = value;
            if (switchesKeyword)
                Shader.SetKeyword(shaderKeyword_DynamicRange2, enabled);
        }
    }

    public override bool Initialize(int _width, int _height)
    {
        Initialize(CameraEvent.AfterEffects, "Hidden/Pyx/Bloom", _width, _height);
        (settings.highQuality, settings.intensity, settings.threshold, settings.radius) = (false, 0.17f, 0.98f, 4f);
        enabled = false;
        return true;
    }

    public override RenderTexture? Rebuild(CommandTarget src_id, RenderTexture? dst)
    {
        cmdBuf!.Clear();
        var own = dst == null ? CreateOutputRT(width, height) : null;
        if (dst == null && own == null)
            return null;

        int shift = settings.highQuality ? 0 : 1;
        var (wide, high) = (width >> shift, height >> shift);
        float depth = MathF.Log2(high) + settings.radius - 8f;
        int iterations = int.Clamp((int)depth, 1, kMaxIterations);
        SetMaterial(depth - (int)depth);

        cmdBuf.GetTemporary(prefiltered, wide, high, format: TextureFormat.Hdr);
        cmdBuf.Copy(src_id, prefiltered, material, (int)Pass.Prefilter);
        var last = prefiltered;
        for (int level = 0; level < iterations; level++)
        {
            (wide, high) = levels[level] = (wide / 2, high / 2);
            cmdBuf.GetTemporary(blur1[level], wide, high, format: TextureFormat.Hdr);
            cmdBuf.Copy(last, blur1[level], material, (int)(level == 0 ? Pass.FirstDownsample : Pass.Downsample));
            last = blur1[level];
        }

        for (int level = iterations - 2; level >= 0; level--)
        {
            cmdBuf.SetGlobalTexture(baseTexture, blur1[level]);
            cmdBuf.GetTemporary(blur2[level], levels[level].Width, levels[level].Height, format: TextureFormat.Hdr);
            cmdBuf.Copy(last, blur2[level], material, (int)Pass.Upsample);
            last = blur2[level];
        }

        cmdBuf.SetGlobalTexture(baseTexture, src_id);
        cmdBuf.Copy(last, own != null ? own : dst, material, (int)Pass.Combine);
        Forget(iterations);
        return own;
    }

    private void SetMaterial(float part)
    {
        float threshold = settings.thresholdLinear;
        float knee = threshold * 0.5f + 0.00001f;
        material.SetFloat("_Threshold", threshold);
        material.SetVector("_Curve", new(threshold - knee, knee * 2f, 0.25f / knee, 0f));
        material.SetFloat("_PrefilterOffs", settings.antiFlicker && !settings.highQuality ? -0.5f : 0f);
        material.SetFloat("_SampleScale", 0.5f + part);
        material.SetFloat("_Intensity", MathF.Max(settings.intensity, 0f));
        material.SetKeyword("HIGH_QUALITY", settings.highQuality);
        material.SetKeyword("ANTI_FLICKER", settings.antiFlicker);
    }

    private void Forget(int iterations)
    {
        for (int level = 0; level < iterations; level++)
        {
            cmdBuf!.ReleaseTemporary(blur1[level]);
            cmdBuf.ReleaseTemporary(blur2[level]);
        }

        cmdBuf!.ReleaseTemporary(prefiltered);
    }

    private static PropertyName[] NameLevels(string name) =>
        Enumerable.Range(0, kMaxIterations).Select(level => (PropertyName)(name + level)).ToArray();

    public class Settings
    {
        private const float Gamma = 2.2f;

        /// <summary>From which brightness on something glows; 1 is white paper.</summary>
        public float threshold = 0.9f;

        /// <summary>How far the light spreads. One more is twice as far.</summary>
        public float radius = 2f;

        public float intensity = 0.7f;

        /// <summary>Works on the picture at its full size.</summary>
        public bool highQuality = true;

        /// <summary>Keeps single bright points from flashing.</summary>
        public bool antiFlicker;

        /// <summary>What the colours of the scene are multiplied by while they are drawn.</summary>
        public float dynamicRangeScale = 0.5f;

        /// <summary>
        /// What the colours of what floats in the scene are multiplied by while they are drawn: more than the scene's makes effects
        /// brighter.
        /// </summary>
        public float fxDynamicRangeScale = 0.5f;

        public float thresholdGamma
        {
            get => MathF.Max(threshold, 0f);
            set => threshold = value;
        }

        /// <summary>The threshold as an amount of light.</summary>
        public float thresholdLinear
        {
            get => MathF.Pow(thresholdGamma, Gamma);
            set => threshold = MathF.Pow(value, 1f / Gamma);
        }
    }
}
