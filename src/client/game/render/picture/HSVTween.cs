using System.Numerics;
using Quarn;

namespace Paperlight;

/// <summary>Takes colour and brightness from the picture, and gives them back.</summary>
public class HSVTween : ScreenEffectTween
{
    public HSV? targetHSV { get; set; }

    protected override ScreenPostProcess? Target => targetHSV;

    protected override Float4 Value
    {
        get => new(targetHSV!.settings.hsv);
        set => targetHSV!.settings.hsv = value.Vector3;
    }

    protected override Float4 ResetValue => default;

    /// <param name="to_enable">Whether the effect is on afterwards.</param>
    /// <param name="hsv">See <see cref="HSV.Settings.hsv"/>.</param>
    /// <param name="time">Seconds; 0 for at once.</param>
    public void SetTween(bool to_enable, Vector3 hsv, float time) => Change(to_enable, new Float4(hsv), time);

    protected override void OnCreated()
    {
        base.OnCreated();
        targetHSV = targetPipeline != null ? targetPipeline.hsv : null;
    }
}
