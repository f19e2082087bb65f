using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Fades an effect on the picture in and out. It belongs on the object of the chain that has the effect.</summary>
[ExecutionOrder(UpdateOrder.EffectTween)]
public abstract class ScreenEffectTween : Component
{
    private readonly Tween tween = new(Tween.ValueType.Clamp01_3);
    private bool toEnable;

    public ScreenPostProcessPipeline? targetPipeline { get; set; }

    protected abstract ScreenPostProcess? Target { get; }

    /// <summary>The value that is moved, and the one that a broken-off change leaves.</summary>
    protected abstract Float4 Value { get; set; }

    protected abstract Float4 ResetValue { get; }

    /// <summary>Breaks a change off, after which the effect is off.</summary>
    public void Reset()
    {
        if (!tween.isPlaying)
            return;
        tween.Stop();
        Apply(ResetValue, false);
    }

    protected void Change(bool to_enable, Float4 value, float time)
    {
        if (targetPipeline == null || Target is null)
            return;
        tween.Stop();
        toEnable = to_enable;
        if (time > 0f)
            tween.Play(Value, value, time, 0f, null, OnTweenComplete, OnTweenUpdate);
        else
            Apply(value, to_enable);
    }

    protected override void OnCreated() => targetPipeline = SceneObject.Get<ScreenPostProcessPipeline>();

    protected override void OnLateFrame() => tween.Update();

    /// <summary>An effect that goes stays on until it is gone.</summary>
    private void OnTweenUpdate() => Apply(tween.value, toEnable || Target is { enabled: true });

    private void OnTweenComplete() => Apply(tween.value, toEnable);

    private void Apply(Float4 value, bool isOn)
    {
        if (targetPipeline == null || Target is not { } effect)
            return;
        Value = value;
        effect.enabled = isOn;
        targetPipeline.Rebuild();
    }
}
