/*
 * Keeps the presets that the library reported at Iniatilize, and asks the library to change to one
 * of them or, with -1, to none.
 */
using System.Collections.Generic;
using Engine;

namespace DWAL;

/// <summary>The effect presets of the running library.</summary>
public class DwalEffectPresetList
{
    private readonly List<API.EffectPresetInfo> effectPresetInfos_ = new();

    public int Count => effectPresetInfos_.Count;

    /// <summary>Adds every preset that the library has now.</summary>
    public void Iniatilize()
    {
        if (API.dwalIsActive())
            effectPresetInfos_.AddRange(API.GetEffectPresetInfo());
        else
            Log.Error("DwalEffectPresetList.Initialize() Dwal is NOT active!");
    }

    /// <summary>
    /// Null for an index outside the list; the cast makes negative ones too large as well.
    /// </summary>
    public API.EffectPresetInfo? Item(int i) => (uint)i < (uint)Count ? effectPresetInfos_[i] : null;

    public void ResetEffectPreset(float fadeTime = 0f) => API.dwalSetEffectPreset(-1, fadeTime);

    public void SetEffectPreset(int index, float fadeTime = 0f) => API.dwalSetEffectPreset(index, fadeTime);

    /// <summary>
    /// Does nothing for a name that isn't in the list, as before Iniatilize. The first of several
    /// equal names counts.
    /// </summary>
    public void SetEffectPreset(string name, float fadeTime = 0f)
    {
        int index = effectPresetInfos_.FindIndex(preset => preset.Name == name);
        if (index >= 0)
            API.dwalSetEffectPreset(effectPresetInfos_[index].Number, fadeTime);
    }
}
