/*
 * Holds what shapes the sound as a whole: master volume and pitch, categories, effect buses, and
 * the presets and events of the configuration. Callers get handles by number, while the library's
 * own objects look up categories and buses by name. An event runs its actions in order, and each
 * may apply a preset, change a category's volume and stop it. Update calls UpdateEffects once a
 * frame, ahead of the sounds.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace DWAL;

/// <summary>The mix: the volume and pitch of everything, categories, buses with their effects, presets and events.</summary>
internal sealed partial class Library
{
    private const int NoPreset = -1;

    private readonly List<Category> categories = new();
    private readonly List<EffectBus> buses = new();
    private readonly IReadOnlyList<EffectPreset> presets;
    private readonly IReadOnlyList<MixEvent> events;

    internal float MasterVolume { get; private set; } = 1f;

    internal float MasterPitch { get; private set; } = 1f;

    internal Result SetMasterVolume(float vol, float fadetime)
    {
        MasterVolume = Math.Max(vol, 0f);
        foreach (var sound in sounds)
            sound.ApplyGain(fadetime);
        return Result.Done;
    }

    internal Result SetMasterPitch(float pitch, float fadetime)
    {
        // A pitch of 0 or less becomes 0.01, which keeps the speed of playing above zero.
        MasterPitch = Math.Max(pitch, 0.01f);
        foreach (var sound in sounds)
            sound.ApplyPitch(fadetime);
        return Result.Done;
    }

    internal Result GetVolumeLevels(Span<float> dest, out int channelCount)
    {
        var (left, right) = mixer.Levels;
        // Says how many levels were written: 0 for an empty span, 1 for left alone, 2 for anything
        // longer, whose other elements stay untouched.
        channelCount = Math.Min(dest.Length, 2);
        if (channelCount > 0)
            dest[0] = left;
        if (channelCount > 1)
            dest[1] = right;
        return Result.Done;
    }

    internal Result GetCategoryHandle(out ulong dest, int number) => Give(categories, number, out dest);

    internal Result GetBusHandle(out ulong dest, int number) => Give(buses, number, out dest);

    internal Result GetCategoryInfo(Span<byte> pInfos, ref int numInfos) =>
        WriteTable(pInfos, ref numInfos, categories.Select(static category => category.Name));

    internal Result GetEffectPresetInfo(Span<byte> pInfos, ref int pNumInfos) =>
        WriteTable(pInfos, ref pNumInfos, presets.Select(static preset => preset.Name));

    internal Result GetEventInfo(Span<byte> pInfos, ref int pNumInfos) =>
        WriteTable(pInfos, ref pNumInfos, events.Select(static happening => happening.Name));

    /// <summary><see cref="NoPreset"/> brings every effect back to what the configuration says.</summary>
    internal Result SetEffectPreset(int number, float fadeTime)
    {
        // Here -1 is a valid number that means resetting only; -2 or presets.Count is refused
        // before any effect is touched.
        if (number < NoPreset || number >= presets.Count)
            return Result.NotFound;
        // Every effect is reset first, so that nothing set by an earlier preset stays behind where
        // the new one is silent.
        foreach (var bus in buses)
        {
            foreach (var effect in bus.Effects)
                effect.ResetParameters(fadeTime);
        }

        if (number == NoPreset)
            return Result.Done;
        // A change for a bus or slot that does not exist is passed over, and its parameter name is
        // then not even parsed.
        foreach (var change in presets[number].Changes)
            FindEffect(change.Bus, change.Slot)?.SetParameter(
                Enum.Parse<DWAL_EFFECT_PARAMETER_TYPES>(change.Parameter), change.Value, fadeTime);
        return Result.Done;
    }

    internal Result CallEvent(string? name)
    {
        if (events.FirstOrDefault(happening => happening.Name == name) is not { } found)
            return Result.NotFound;
        foreach (var action in found.Actions)
        {
            if (action.Preset.Length > 0)
                SetEffectPreset(IndexOf(presets, preset => preset.Name == action.Preset), action.Fade);
            if (action.Volume is { } volume)
                FindCategory(action.Category).SetVolume(volume, action.Fade);
            if (action.Stop)
                FindCategory(action.Category).Stop(action.Fade);
        }

        return Result.Done;
    }

    /// <summary>
    /// An unknown name falls back on the first category, so callers need no null check, but the
    /// configuration must have at least one. FindBus follows the same rule.
    /// </summary>
    internal Category FindCategory(string name) => categories.Find(category => category.Name == name) ?? categories[0];

    /// <summary>
    /// Gives null for a bus or slot out of range, negative ones included, and for an effect whose
    /// output is not a SidechainInput.
    /// </summary>
    internal SidechainInput? FindSidechainInput(int bus, int slot) =>
        buses.ElementAtOrDefault(bus)?.Effects.ElementAtOrDefault(slot)?.Output as SidechainInput;

    internal Bus FindBus(string name) => (buses.Find(bus => bus.Name == name) ?? buses[0]).Output;

    private static Result WriteTable(Span<byte> records, ref int count, IEnumerable<string> names)
    {
        // The count comes in as the number of records wanted and goes out as what API.WriteTable
        // returns. With 2 wanted and five names, the first two are passed on; a negative count is
        // taken as 0.
        count = API.WriteTable(records, names.Take(Math.Max(count, 0)).ToArray());
        return Result.Done;
    }

    private static Result Give<T>(List<T> list, int number, out ulong dest) where T : INamed
    {
        bool exists = (uint)number < (uint)list.Count;
        dest = exists ? list[number].Handle : Define.DWAL_INVALID_HANDLE;
        return exists ? Result.Done : Result.NotFound;
    }

    private static int IndexOf<T>(IReadOnlyList<T> list, Func<T, bool> isMeant)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (isMeant(list[i]))
                return i;
        }

        // This equals NoPreset, so an event's preset name that is not found makes SetEffectPreset
        // only reset the effects.
        return -1;
    }

    private Effect? FindEffect(string bus, int slot) =>
        buses.Find(candidate => candidate.Name == bus) is { } found && (uint)slot < (uint)found.Effects.Count ? found.Effects[slot] : null;

    /// <summary>
    /// Moves the effects on by unscaled time, so their fades do not follow a change in the game's
    /// time scale.
    /// </summary>
    private void UpdateEffects()
    {
        foreach (var bus in buses)
        {
            foreach (var effect in bus.Effects)
                effect.Update(Time.UnscaledDelta);
        }
    }
}

/// <summary>Something that the configuration has by number and name, and callers by its handle.</summary>
internal interface INamed
{
    string Name { get; }

    ulong Handle { get; }
}
