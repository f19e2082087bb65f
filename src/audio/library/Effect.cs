/*
 * Wraps one sound effect of a bus so that its values can be read, set and faded by parameter
 * number. Make builds the effect for a kind together with its settings, each of which holds an
 * action that writes one value into the effect. The constructor then begins each setting with the
 * plan's value or the usual one. Later changes go through SetParameter, and Update has to be
 * called with the elapsed seconds for fades to advance. Check uses the same Make to test names, so
 * a parameter added there is accepted in configurations too.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using static DWAL.DWAL_EFFECT_PARAMETER_TYPES;

namespace DWAL;

/// <summary>
/// The configuration names these values as text, so renaming one changes what its files must say.
/// </summary>
public enum EffectKind
{
    Reverb,
    Compressor,
    Filter,

    /// <summary>Where compressors of other buses can listen: they name this bus and slot by their numbers.</summary>
    SidechainInput,
    SimpleFilter,
    Flanger,
    GranularPitchshift,
    HilbertFilter,
    Analysis,

    /// <summary>A reverb with few settings.</summary>
    BuildReverb,
}

/// <summary>An effect in a bus, with its settings by their numbers.</summary>
internal sealed partial class Effect
{
    /// <summary>A compressor that listens to itself.</summary>
    private const int NoBus = -1;

    /// <summary>
    /// Kept in the order in which Make lists them, which is also the order in which the constructor
    /// applies them.
    /// </summary>
    private readonly Setting[] settings;

    internal Effect(Library library, EffectPlan plan)
    {
        (Output, settings) = Make(plan.Kind, library.FindSidechainInput);
        Handle = library.AddHandle(this);
        // The plan names parameters by the text of the enum value. One that is missing gets its
        // usual value, which is applied as well, so effect and setting agree from the start.
        foreach (var setting in settings)
            setting.Begin(plan.Parameters.TryGetValue(setting.Parameter.ToString(), out float value) ? value : setting.Usual);
    }

    internal ulong Handle { get; }

    internal SoundEffect Output { get; }

    /// <summary>Throws when this kind of effect has no setting of that name.</summary>
    internal static void Check(EffectKind kind, string parameter)
    {
        // Builds an effect just to see its list of settings and then drops it. No setting is
        // begun, so the finder that returns null is never called.
        if (!Make(kind, static (_, _) => null).Settings.Any(setting => setting.Parameter.ToString() == parameter))
            throw new InvalidDataException($"A {kind} has no {parameter}.");
    }

    /// <summary>
    /// During a fade this gives the value reached so far, not the target. An unknown parameter
    /// gives 0 with NotFound.
    /// </summary>
    internal Result GetParameter(out float dest, DWAL_EFFECT_PARAMETER_TYPES param)
    {
        var setting = Find(param);
        dest = setting?.Value ?? 0f;
        return setting is null ? Result.NotFound : Result.Done;
    }

    /// <summary>
    /// The value isn't limited here; a setting that needs a limit has it in its own action, as the
    /// inverse of Q does.
    /// </summary>
    internal Result SetParameter(DWAL_EFFECT_PARAMETER_TYPES param, float value, float fadetime)
    {
        if (Find(param) is not { } setting)
            return Result.NotFound;
        setting.MoveTo(value, fadetime);
        return Result.Done;
    }

    /// <summary>
    /// Goes back to what the configuration gave at construction, which may differ from the usual
    /// values.
    /// </summary>
    internal Result ResetParameters(float fadetime)
    {
        foreach (var setting in settings)
            setting.MoveTo(setting.First, fadetime);
        return Result.Done;
    }

    /// <summary>
    /// Fades go on while the effect is bypassed, since Update doesn't look at this.
    /// </summary>
    internal Result SetBypass(bool bypass)
    {
        Output.IsBypassed = bypass;
        return Result.Done;
    }

    internal Result GetAnalysisResult(Span<float> left, Span<float> right)
    {
        // Only the analysis kind has a spectrum to read. For other kinds both spans are left
        // untouched.
        if (Output is not Spectrum spectrum)
            return Result.NotFound;
        spectrum.Read(left, right);
        return Result.Done;
    }

    internal void Update(float seconds)
    {
        foreach (var setting in settings)
            setting.Update(seconds);
    }

    /// <summary>
    /// Usual values are mostly read from the new effect, so its own defaults hold without being
    /// repeated here. The actions capture that effect, which ties the returned settings to the
    /// returned effect.
    /// </summary>
    private static (SoundEffect Effect, Setting[] Settings) Make(EffectKind kind, Func<int, int, SidechainInput?> findInput)
    {
        switch (kind)
        {
            case EffectKind.Reverb:
                var reverb = new Reverb();
                return (reverb, [.. SettingsOf(reverb)]);
            case EffectKind.BuildReverb:
                var plain = new Reverb();
                return (plain, [.. PlainSettingsOf(plain)]);
            case EffectKind.Compressor:
                var compressor = new Compressor();
                // The input is found by bus and slot together, but each is a setting of its own.
                // These locals remember the other half when one changes.
                var (inputBus, inputSlot) = (NoBus, 0);
                return (compressor,
                [
                    new(COMPRESSOR_PARAM_THRESHOLD, compressor.Threshold, value => compressor.Threshold = value),
                    new(COMPRESSOR_PARAM_RATIO, compressor.Ratio, value => compressor.Ratio = value),
                    new(COMPRESSOR_PARAM_INPUTGAIN, compressor.InputGain, value => compressor.InputGain = value),
                    new(COMPRESSOR_PARAM_POSTGAIN, compressor.PostGain, value => compressor.PostGain = value),
                    new(COMPRESSOR_PARAM_ATTACK, compressor.Attack, value => compressor.Attack = value),
                    new(COMPRESSOR_PARAM_RELEASE, compressor.Release, value => compressor.Release = value),
                    new(COMPRESSOR_PARAM_SIDECHAIN_INPUT_BUS, NoBus, value => Listen((int)value, inputSlot)) { IsNumber = true },
                    new(COMPRESSOR_PARAM_SIDECHAIN_INPUT_SLOT, 0f, value => Listen(inputBus, (int)value)) { IsNumber = true },
                ]);

                // Looks the input up again at each change of either half. For bus 2 and slot 1 the
                // constructor first causes a search for (2, 0) and then for (2, 1), and the last
                // one counts. findInput must also accept a bus of -1, which is the usual value.
                void Listen(int bus, int slot)
                {
                    (inputBus, inputSlot) = (bus, slot);
                    compressor.Sidechain = findInput(bus, slot);
                }
            case EffectKind.Filter:
                var filter = new Filter();
                return (filter,
                [
                    new(FILTER_PARAM_FREQUENCY, filter.Frequency, value => filter.Frequency = value),
                    new(FILTER_PARAM_Q, filter.Q, value => filter.Q = value),
                    new(FILTER_PARAM_GAIN, filter.Gain, value => filter.Gain = value),
                    new(FILTER_PARAM_TYPE, (int)filter.Kind, value => filter.Kind = (FilterKind)(int)value) { IsNumber = true },
                ]);
            // The same filter class as above, with only two settings. Q and gain keep the defaults
            // of the class.
            case EffectKind.SimpleFilter:
                var simple = new Filter();
                return (simple,
                [
                    new(SIMPLE_FILTER_PARAM_FREQUENCY, simple.Frequency, value => simple.Frequency = value),
                    new(SIMPLE_FILTER_PARAM_TYPE, (int)simple.Kind, value => simple.Kind = (FilterKind)(int)value) { IsNumber = true },
                ]);
            case EffectKind.Flanger:
                var flanger = new Flanger();
                return (flanger,
                [
                    new(FLANGER_PARAM_DELAY, flanger.Delay, value => flanger.Delay = value),
                    new(FLANGER_PARAM_LFO_DEPTH, flanger.Depth, value => flanger.Depth = value),
                    new(FLANGER_PARAM_LFO_FREQUENCY, flanger.Frequency, value => flanger.Frequency = value),
                    new(FLANGER_PARAM_DRY_VOLUME, flanger.Dry, value => flanger.Dry = value),
                    new(FLANGER_PARAM_WET_VOLUME, flanger.Wet, value => flanger.Wet = value),
                ]);
            case EffectKind.SidechainInput:
                var input = new SidechainInput();
                return (input,
                [
                    new(SIDECHAIN_INPUT_PARAM_SEND_LEVEL, input.SendLevel, value => input.SendLevel = value),
                    new(SIDECHAIN_INPUT_PARAM_TEST_TONE_LEVEL, input.TestToneLevel, value => input.TestToneLevel = value),
                ]);
            case EffectKind.GranularPitchshift:
                var pitch = new PitchShift();
                return (pitch,
                [
                    new(GRANULAR_PITCHSHIFT_PARAM_PITCH, pitch.Pitch, value => pitch.Pitch = value),
                    new(GRANULAR_PITCHSHIFT_PARAM_GRAIN_FREQUENCY, pitch.GrainFrequency, value => pitch.GrainFrequency = value),
                ]);
            case EffectKind.HilbertFilter:
                var shift = new FrequencyShift();
                return (shift, [new(HILBERT_FILTER_PARAM_SHIFT, shift.Shift, value => shift.Shift = value)]);
            // Takes Analysis and any value that isn't defined in the enum.
            default:
                var spectrum = new Spectrum();
                return (spectrum,
                [
                    new(FOURIER_ANALYSIS_BLOCK_SIZE, spectrum.BlockSize, value => spectrum.BlockSize = (int)value) { IsNumber = true },
                    new(FOURIER_ANALYSIS_UPDATE_RATE, spectrum.UpdateRate, value => spectrum.UpdateRate = value),
                ]);
        }
    }

    /// <summary>
    /// Null when this kind of effect lacks the parameter; callers turn that into NotFound.
    /// </summary>
    private Setting? Find(DWAL_EFFECT_PARAMETER_TYPES parameter) => Array.Find(settings, setting => setting.Parameter == parameter);

    /// <summary>One number of an effect, which can move to another over frames.</summary>
    private sealed class Setting(DWAL_EFFECT_PARAMETER_TYPES parameter, float usual, Action<float> apply)
    {
        /// <summary>
        /// Where the value is going, and in the next field the seconds until it gets there. With no
        /// seconds left the setting is at rest.
        /// </summary>
        private float target;
        private float left;

        internal DWAL_EFFECT_PARAMETER_TYPES Parameter => parameter;

        internal float Usual => usual;

        /// <summary>It names something, so there is nothing between two of its values.</summary>
        internal bool IsNumber { get; init; }

        /// <summary>As the configuration has it.</summary>
        internal float First { get; private set; }

        internal float Value { get; private set; }

        /// <summary>
        /// The only place that sets First, so later moves don't change what a reset returns to.
        /// </summary>
        internal void Begin(float value)
        {
            First = value;
            MoveTo(value, 0f);
        }

        /// <summary>
        /// A new move replaces one under way and starts from the value reached by then. With no
        /// time, or for a setting that is a number, the value is applied at once and Update has
        /// nothing to do.
        /// </summary>
        internal void MoveTo(float value, float seconds)
        {
            target = value;
            left = IsNumber ? 0f : seconds;
            if (left <= 0f)
                Apply(value);
        }

        internal void Update(float seconds)
        {
            if (left <= 0f)
                return;
            // Covers the share of the remaining way that this frame has of the remaining time,
            // which makes a straight line. From 0 to 1 in 1 second with frames of 0.25: first
            // 0.25, then 0.25 + 0.75 * 0.25 / 0.75 = 0.5. The last frame takes the target itself,
            // so a long frame can't overshoot.
            Apply(seconds >= left ? target : Value + (target - Value) * seconds / left);
            // Only after the step, which divides by the time left before this frame.
            left -= seconds;
        }

        /// <summary>
        /// Each change of the value passes here, which keeps the number that is reported and the
        /// one in the effect together.
        /// </summary>
        private void Apply(float value)
        {
            Value = value;
            apply(value);
        }
    }
}
