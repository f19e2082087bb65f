/*
 * Turns a bus number and a slot number into an effect handle once, in the constructor, and sends
 * each later read or change through that handle.
 */
namespace DWAL;

/// <summary>Changes the effect in one slot of a bus.</summary>
public class DwalEffectController
{
    private readonly ulong heffect_;

    public DwalEffectController(int busNumber, int effectSlotNumber)
    {
        // The slot is looked up on the handle of the bus, not on its number, so the bus has to be
        // resolved first.
        API.dwalGetBusHandle(out ulong bus, busNumber);
        API.dwalGetBusEffectHandle(bus, out heffect_, effectSlotNumber);
    }

    public float GetEffectParam(DWAL_EFFECT_PARAMETER_TYPES type)
    {
        API.dwalEffectGetParameter(heffect_, out float value, type);
        return value;
    }

    public void SetEffectParam(DWAL_EFFECT_PARAMETER_TYPES type, float param, float fadeTime = 0f) =>
        API.dwalEffectSetParameter(heffect_, type, param, fadeTime);

    public void SetBypass(bool bypass) => API.dwalEffectSetBypass(heffect_, bypass);

    public void ResetParameters(float fadeTime = 0f) => API.dwalEffectResetParameters(heffect_, fadeTime);
}
