using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How much the lights of the stage glow. Whoever owns it lets it run.</summary>
public class StageBloom
{
    private readonly Tween tween = new(Tween.ValueType.Vector3);

    /// <summary>It is not as the stage has it.</summary>
    private bool isChanged;

    private static ScreenPostProcessPipeline? pipeline => RenderManager.isValid ? RenderManager.instance.screenPostProcessPipeline : null;

    private static Bloom? bloom => pipeline.Alive is { } found ? found.bloom : null;

    /// <summary>Values of 0 stay as they are.</summary>
    public void Set(float time, float threshold, float intensity, float fxDynamicRangeScale)
    {
        if (bloom is not { } now)
            return;
        var settings = now.settings;
        isChanged = true;
        Blend(time, new Vector3(
            threshold > 0f ? threshold : settings.threshold,
            intensity > 0f ? intensity : settings.intensity,
            fxDynamicRangeScale > 0f ? fxDynamicRangeScale : settings.fxDynamicRangeScale));
    }

    /// <summary>Back to what the stage has, or to what is usual where there is none.</summary>
    public void Reset(float time)
    {
        if (!isChanged || bloom is null)
            return;
        isChanged = false;
        var stage = StageGroundManager.isValid ? StageGroundManager.instance.sceneSettings : null;
        var usual = stage != null && stage.overwriteBloom ? stage.bloom
            : RenderManager.instance.defaultParams.Alive is { } found ? found.bloom : new();
        Blend(time, new Vector3(usual.threshold, usual.intensity, usual.fxDynamicRangeScale));
    }

    public void Update() => tween.Update();

    private static void Apply(Vector3 values)
    {
        if (bloom is not { } now)
            return;
        (now.settings.threshold, now.settings.intensity, now.settings.fxDynamicRangeScale) = (values.X, values.Y, values.Z);
        pipeline!.Rebuild();
    }

    private void Blend(float time, Vector3 to)
    {
        var now = bloom!.settings;
        tween.Stop();
        if (time <= 0f)
            Apply(to);
        else
            tween.Play(new Vector3(now.threshold, now.intensity, now.fxDynamicRangeScale), to, time, on_update: () => Apply(tween.value));
    }
}
