using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Turns the picture into its negative, and back.</summary>
public class InvertTween : ScreenEffectTween
{
    public Invert? targetInvert { get; set; }

    protected override ScreenPostProcess? Target => targetInvert;

    protected override Float4 Value
    {
        get => new(targetInvert!.settings.color);
        set => targetInvert!.settings.color = value.Color;
    }

    protected override Float4 ResetValue => new(Color.Black);

    /// <param name="to_enable">Whether the effect is on afterwards.</param>
    /// <param name="color">See <see cref="Invert.Settings.color"/>. Its alpha counts only at once.</param>
    /// <param name="time">Seconds; 0 for at once.</param>
    public void SetTween(bool to_enable, Color color, float time) => Change(to_enable, new Float4(color), time);

    protected override void OnCreated()
    {
        base.OnCreated();
        targetInvert = targetPipeline != null ? targetPipeline.invert : null;
    }
}
