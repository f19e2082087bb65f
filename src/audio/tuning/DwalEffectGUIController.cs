/*
 * Shows one effect parameter as a label with a slider below it. The effect is resolved once, at
 * the start, and only if the library is active then; otherwise the panel stays empty. Each frame
 * reads the parameter before the slider is drawn, and writes it back only when the player has
 * moved it.
 */
using System.Numerics;

namespace DWAL;

/// <summary>A slider for one parameter of one effect.</summary>
public class DwalEffectGUIController : DwalPanel
{
    public int BusNumber;
    public int EffectSlot;
    public DWAL_EFFECT_PARAMETER_TYPES ParamType;
    public float MinValue;
    public float MaxValue = 1f;
    public Vector2 UIPosition;

    private DwalEffectController? effectController_;
    private float effectParam_ = 1f;

    protected override void OnStarted()
    {
        if (API.dwalIsActive())
            effectController_ = new DwalEffectController(BusNumber, EffectSlot);
    }

    protected override void Draw(PanelControls gui)
    {
        if (!API.dwalIsActive() || effectController_ is not { } effect)
            return;
        // Presets and events change it too.
        effectParam_ = effect.GetEffectParam(ParamType);
        gui.Label(UIPosition.X, UIPosition.Y, 300f, 24f, ParamType.ToString());
        if (gui.Slider(UIPosition.X, UIPosition.Y + 24f, 300f, 24f, ref effectParam_, MinValue, MaxValue))
            effect.SetEffectParam(ParamType, effectParam_);
    }
}
