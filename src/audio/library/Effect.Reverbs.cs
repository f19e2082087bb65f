/*
 * Lists the settings of the two reverb kinds, the full one and the plain one, and of the equaliser
 * bands inside the full one. Each setting pairs a parameter with its usual value and an action
 * that writes to the reverb. The lists are iterators, which Make runs through once into an array;
 * the locals they capture then live on as state shared between settings.
 */
using System.Collections.Generic;
using Engine;
using static DWAL.DWAL_EFFECT_PARAMETER_TYPES;

namespace DWAL;

/// <summary>What can be set about rooms.</summary>
internal sealed partial class Effect
{
    /// <summary>The settings of one band of an equaliser have consecutive numbers.</summary>
    private const int SettingsPerBand = 4;

    private static IEnumerable<Setting> SettingsOf(Reverb reverb)
    {
        // The reverb has one wet level but two settings act on it, so both factors are kept here
        // and each change multiplies them anew. With wet at 0.5, a depth of 0.5 gives 0.25;
        // setting wet to 0.8 afterwards gives 0.4.
        var (depth, wet) = (1f, reverb.Wet);
        yield return new(REVERB_PARAM_DEPTH, depth, value => reverb.Wet = (depth = value) * wet);
        yield return new(REVERB_PARAM_WET_VOLUME, wet, value => reverb.Wet = depth * (wet = value));
        yield return new(REVERB_PARAM_DRY_VOLUME, reverb.Dry, value => reverb.Dry = value);
        // The number is cut to an integer and used as the enum value. IsNumber keeps a fade from
        // passing through other rooms on the way.
        yield return new(REVERB_PARAM_REFLECTION_ROOM_TYPE, 0f, value => reverb.RoomKind = (RoomKind)(int)value) { IsNumber = true };
        yield return new(REVERB_PARAM_REFLECTION_VOLUME, reverb.ReflectionVolume, value => reverb.ReflectionVolume = value);
        yield return new(REVERB_PARAM_REVERB_ROOM_SIZE, reverb.Size, value => reverb.Size = value);
        yield return new(REVERB_PARAM_REVERB_PREDELAY, reverb.PreDelay, value => reverb.PreDelay = value);
        yield return new(REVERB_PARAM_REVERB_VOLUME, reverb.TailVolume, value => reverb.TailVolume = value);
        yield return new(REVERB_PARAM_REVERB_TIME, reverb.Time, value => reverb.Time = value);
        yield return new(REVERB_PARAM_DAMPING, reverb.Damping, value => reverb.Damping = value);
        yield return new(REVERB_PARAM_DIFFUSION, reverb.Diffusion, value => reverb.Diffusion = value);
        yield return new(REVERB_PARAM_SCATTER_GAIN, reverb.Scatter, value => reverb.Scatter = value);
        yield return new(REVERB_PARAM_MATERIAL_TYPE, 0f, value => reverb.WallKind = (WallKind)(int)value) { IsNumber = true };
        // Band i begins i * 4 after the first band's type, so band 2 uses the offsets 8 to 11.
        // WallTone is read with the same index and must have at least as many bands as TailTone.
        for (int i = 0; i < reverb.TailTone.Bands.Count; i++)
        {
            foreach (var setting in SettingsOf(reverb.TailTone.Bands[i], REVERB_PARAM_REVERB_EQ_LOW_FILTER_TYPE + i * SettingsPerBand))
                yield return setting;
            foreach (var setting in SettingsOf(reverb.WallTone.Bands[i], REVERB_PARAM_MATERIAL_EQ_LOW_FILTER_TYPE + i * SettingsPerBand))
                yield return setting;
        }
    }

    private static IEnumerable<Setting> PlainSettingsOf(Reverb reverb)
    {
        var (depth, wet) = (1f, reverb.Wet);
        // The last band of the tail becomes the lowpass that BUILD_REVERB_REVERB_LPF moves. This
        // has to happen before that setting is yielded, as its usual value is read from the band.
        var dullness = reverb.TailTone.Bands[^1];
        (dullness.Kind, dullness.Frequency) = (FilterKind.Lowpass, 8000f);
        yield return new(BUILD_REVERB_DEPTH, depth, value => reverb.Wet = (depth = value) * wet);
        yield return new(BUILD_REVERB_DRY, reverb.Dry, value => reverb.Dry = value);
        yield return new(BUILD_REVERB_WET, wet, value => reverb.Wet = depth * (wet = value));
        // The usual value is given here instead of being read from the reverb. It takes effect
        // when the effect's constructor begins the settings.
        yield return new(BUILD_REVERB_EARLY, 0.5f, value => reverb.ReflectionVolume = value);
        yield return new(BUILD_REVERB_REVERB, reverb.TailVolume, value => reverb.TailVolume = value);
        yield return new(BUILD_REVERB_REVERB_DELAY, reverb.PreDelay, value => reverb.PreDelay = value);
        yield return new(BUILD_REVERB_REVERB_TIME, reverb.Time, value => reverb.Time = value);
        yield return new(BUILD_REVERB_REVERB_LPF, dullness.Frequency, value => dullness.Frequency = value);
    }

    /// <summary>
    /// Relies on four consecutive parameter numbers: kind, frequency, inverse of Q, gain.
    /// Renumbering the enum would attach them to the wrong fields.
    /// </summary>
    private static IEnumerable<Setting> SettingsOf(Filter band, DWAL_EFFECT_PARAMETER_TYPES type)
    {
        yield return new(type, (int)band.Kind, value => band.Kind = (FilterKind)(int)value) { IsNumber = true };
        yield return new(type + 1, band.Frequency, value => band.Frequency = value);
        // The setting is the inverse of Q, so a Q of 2 reads as 0.5. Values below 0.01 count as
        // 0.01, which avoids dividing by zero and limits Q to 100.
        yield return new(type + 2, 1f / band.Q, value => band.Q = 1f / float.Max(value, 0.01f));
        yield return new(type + 3, band.Gain, value => band.Gain = value);
    }
}
