/*
 * Moves threshold, intensity and dynamic range scale of the bloom to new values and back.
 * SetBloomParam and ResetBloomParam each work out a target and hand it to BlendBloom, which
 * applies it at once or has bloomTween do so bit by bit as OnFrame updates it. A Vector3 carries
 * the three values in that order.
 */
using System.Numerics;
using Quarn;

namespace Paperlight;

/// <summary>How much the lights of the stage glow.</summary>
public partial class InGameManager
{
    private readonly Tween bloomTween = new(Tween.ValueType.Vector3);

    /// <summary>The battle has changed it.</summary>
    private bool bloomFlag;

    private static ScreenPostProcessPipeline? pipeline => RenderManager.isValid ? RenderManager.instance.screenPostProcessPipeline : null;

    private static Bloom? bloom => pipeline is { } found && found != null ? found.bloom : null;

    /// <summary>Values of 0 stay as they are.</summary>
    public void SetBloomParam(float time, float threshold, float intensity, float fxDynamicRangeScale)
    {
        if (bloom is not { } now)
            return;
        var settings = now.settings;
        bloomFlag = true;
        // With a threshold of 0.8 now, asking for 0 and an intensity of 2 gives the target 0.8 and
        // 2. During a blend, what stays is the value reached so far.
        BlendBloom(time, new Vector3(
            threshold > 0f ? threshold : settings.threshold,
            intensity > 0f ? intensity : settings.intensity,
            fxDynamicRangeScale > 0f ? fxDynamicRangeScale : settings.fxDynamicRangeScale));
    }

    /// <summary>Back to what the stage has, or to what is usual where there is none.</summary>
    public void ResetBloomParam(float time)
    {
        // Without a bloom the flag stays set, so a later call can still reset it.
        if (!bloomFlag || bloom is null)
            return;
        bloomFlag = false;
        var stage = StageGroundManager.isValid ? StageGroundManager.instance.sceneSettings : null;
        var usual = stage != null && stage.overwriteBloom ? stage.bloom
            : RenderManager.instance.defaultParams is { } found && found != null ? found.bloom : new();
        BlendBloom(time, new Vector3(usual.threshold, usual.intensity, usual.fxDynamicRangeScale));
    }

    protected override void OnFrame() => bloomTween.Update();

    private static void ApplyBloom(Vector3 values)
    {
        // Asked again for each step of a blend, as the pipeline may be gone by then.
        if (bloom is not { } now)
            return;
        (now.settings.threshold, now.settings.intensity, now.settings.fxDynamicRangeScale) = (values.X, values.Y, values.Z);
        pipeline!.Rebuild();
    }

    private void BlendBloom(float time, Vector3 to)
    {
        // Both callers have made sure that there is a bloom.
        var now = bloom!.settings;
        // An earlier blend would otherwise go on writing over the new values.
        bloomTween.Stop();
        if (time <= 0f)
            ApplyBloom(to);
        else
            bloomTween.Play(
                new Vector3(now.threshold, now.intensity, now.fxDynamicRangeScale), to, time,
                on_update: () => ApplyBloom(bloomTween.value));
    }
}
