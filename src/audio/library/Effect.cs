using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using static DWAL.DWAL_EFFECT_PARAMETER_TYPES;

namespace DWAL;

public enum EffectKind
{
    Reverb,
    Compressor,
    Filter,
    SimpleFilter,
    Flanger,
    Analysis,
}

/// <summary>An effect in a bus, with its settings by their numbers.</summary>
internal sealed class Effect
{
    private readonly Setting[] settings;

    internal Effect(Library library, EffectPlan plan)
    {
        (Output, settings) = Make(plan.Kind);
        Handle = library.AddHandle(this);
        foreach (var setting in settings)
            setting.Begin(plan.Parameters.TryGetValue(setting.Parameter.ToString(), out float value) ? value : setting.Usual);
    }

    internal ulong Handle { get; }

    internal SoundEffect Output { get; }

    /// <summary>Throws when this kind of effect has no setting of that name.</summary>
    internal static void Check(EffectKind kind, string parameter)
    {
        if (!Make(kind).Settings.Any(setting => setting.Parameter.ToString() == parameter))
            throw new InvalidDataException($"A {kind} has no {parameter}.");
    }

    internal Result GetParameter(out float dest, DWAL_EFFECT_PARAMETER_TYPES param)
    {
        var setting = Find(param);
        dest = setting?.Value ?? 0f;
        return setting is null ? Result.NotFound : Result.Done;
    }

    internal Result SetParameter(DWAL_EFFECT_PARAMETER_TYPES param, float value, float fadetime)
    {
        if (Find(param) is not { } setting)
            return Result.NotFound;
        setting.MoveTo(value, fadetime);
        return Result.Done;
    }

    internal Result ResetParameters(float fadetime)
    {
        foreach (var setting in settings)
            setting.MoveTo(setting.First, fadetime);
        return Result.Done;
    }

    internal Result SetBypass(bool bypass)
    {
        Output.IsBypassed = bypass;
        return Result.Done;
    }

    internal Result GetAnalysisResult(Span<float> left, Span<float> right)
    {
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

    private static (SoundEffect Effect, Setting[] Settings) Make(EffectKind kind)
    {
        switch (kind)
        {
            case EffectKind.Reverb:
                var reverb = new Reverb();
                return (reverb,
                [
                    new(REVERB_PARAM_WET_VOLUME, reverb.Wet, value => reverb.Wet = value),
                    new(REVERB_PARAM_DRY_VOLUME, reverb.Dry, value => reverb.Dry = value),
                    new(REVERB_PARAM_REVERB_ROOM_SIZE, reverb.Size, value => reverb.Size = value),
                    new(REVERB_PARAM_REVERB_PREDELAY, reverb.PreDelay, value => reverb.PreDelay = value),
                    new(REVERB_PARAM_REVERB_TIME, reverb.Time, value => reverb.Time = value),
                    new(REVERB_PARAM_DAMPING, reverb.Damping, value => reverb.Damping = value),
                    new(REVERB_PARAM_DIFFUSION, reverb.Diffusion, value => reverb.Diffusion = value),
                ]);
            case EffectKind.Compressor:
                var compressor = new Compressor();
                return (compressor,
                [
                    new(COMPRESSOR_PARAM_THRESHOLD, compressor.Threshold, value => compressor.Threshold = value),
                    new(COMPRESSOR_PARAM_RATIO, compressor.Ratio, value => compressor.Ratio = value),
                    new(COMPRESSOR_PARAM_INPUTGAIN, compressor.InputGain, value => compressor.InputGain = value),
                    new(COMPRESSOR_PARAM_POSTGAIN, compressor.PostGain, value => compressor.PostGain = value),
                    new(COMPRESSOR_PARAM_ATTACK, compressor.Attack, value => compressor.Attack = value),
                    new(COMPRESSOR_PARAM_RELEASE, compressor.Release, value => compressor.Release = value),
                ]);
            case EffectKind.Filter:
                var filter = new Filter();
                return (filter,
                [
                    new(FILTER_PARAM_FREQUENCY, filter.Frequency, value => filter.Frequency = value),
                    new(FILTER_PARAM_Q, filter.Q, value => filter.Q = value),
                    new(FILTER_PARAM_GAIN, filter.Gain, value => filter.Gain = value),
                    new(FILTER_PARAM_TYPE, (int)filter.Kind, value => filter.Kind = (FilterKind)(int)value),
                ]);
            case EffectKind.SimpleFilter:
                var simple = new Filter();
                return (simple,
                [
                    new(SIMPLE_FILTER_PARAM_FREQUENCY, simple.Frequency, value => simple.Frequency = value),
                    new(SIMPLE_FILTER_PARAM_TYPE, (int)simple.Kind, value => simple.Kind = (FilterKind)(int)value),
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
            default:
                return (new Spectrum(), []);
        }
    }

    private Setting? Find(DWAL_EFFECT_PARAMETER_TYPES parameter) => Array.Find(settings, setting => setting.Parameter == parameter);

    /// <summary>One number of an effect, which can move to another over frames.</summary>
    private sealed class Setting(DWAL_EFFECT_PARAMETER_TYPES parameter, float usual, Action<float> apply)
    {
        private float target;
        private float left;

        internal DWAL_EFFECT_PARAMETER_TYPES Parameter => parameter;

        internal float Usual => usual;

        /// <summary>As the configuration has it.</summary>
        internal float First { get; private set; }

        internal float Value { get; private set; }

        internal void Begin(float value)
        {
            First = value;
            MoveTo(value, 0f);
        }

        internal void MoveTo(float value, float seconds)
        {
            target = value;
            left = seconds;
            if (seconds <= 0f)
                Apply(value);
        }

        internal void Update(float seconds)
        {
            if (left <= 0f)
                return;
            Apply(seconds >= left ? target : Value + (target - Value) * seconds / left);
            left -= seconds;
        }

        private void Apply(float value)
        {
            Value = value;
            apply(value);
        }
    }
}
