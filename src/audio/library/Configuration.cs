using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace DWAL;

/// <summary>
/// How the mix is built: what all sounds belong to and pass through. It is JSON; <c>content/guides/sounds.md</c> tells how to write it.
/// </summary>
public sealed record Configuration
{
    /// <summary>The first one takes sounds whose category is not here.</summary>
    public IReadOnlyList<string> Categories { get; set; } = [];

    /// <inheritdoc cref="Categories"/>
    public IReadOnlyList<BusPlan> Buses { get; set; } = [];

    public IReadOnlyList<EffectPreset> Presets { get; set; } = [];

    public IReadOnlyList<MixEvent> Events { get; set; } = [];

    /// <summary>Throws <see cref="InvalidDataException"/> with what is wrong.</summary>
    public static Configuration Read(ReadOnlySpan<byte> text)
    {
        try
        {
            var read = JsonSerializer.Deserialize(text, ConfigurationJson.Default.Configuration) ?? new Configuration();
            read.Check();
            return read;
        }
        catch (JsonException error)
        {
            throw new InvalidDataException(error.Message, error);
        }
    }

    private void Check()
    {
        if (Categories.Count == 0 || Buses.Count == 0)
            throw new InvalidDataException("There must be a category and a bus.");
        foreach (var effect in Buses.SelectMany(static bus => bus.Effects))
        {
            foreach (string parameter in effect.Parameters.Keys)
                Effect.Check(effect.Kind, parameter);
            CheckInput(effect.Parameters);
        }

        foreach (var change in Presets.SelectMany(static preset => preset.Changes))
        {
            if (Buses.FirstOrDefault(bus => bus.Name == change.Bus)?.Effects.ElementAtOrDefault(change.Slot) is not { } effect)
                throw new InvalidDataException($"A preset changes the effect {change.Slot} of {change.Bus}, which is not there.");
            Effect.Check(effect.Kind, change.Parameter);
        }
    }

    /// <summary>A compressor that listens to nothing would never do anything.</summary>
    private void CheckInput(IReadOnlyDictionary<string, float> parameters)
    {
        if (!parameters.TryGetValue(nameof(DWAL_EFFECT_PARAMETER_TYPES.COMPRESSOR_PARAM_SIDECHAIN_INPUT_BUS), out float bus) || bus < 0f)
            return;
        parameters.TryGetValue(nameof(DWAL_EFFECT_PARAMETER_TYPES.COMPRESSOR_PARAM_SIDECHAIN_INPUT_SLOT), out float slot);
        if (Buses.ElementAtOrDefault((int)bus)?.Effects.ElementAtOrDefault((int)slot)?.Kind != EffectKind.SidechainInput)
            throw new InvalidDataException($"A compressor listens to the effect {slot} of the bus {bus}, which is no side-chain input.");
    }
}

/// <param name="Name">By which banks name it.</param>
/// <param name="Effects">In the order in which the sound passes them.</param>
public sealed record BusPlan(string Name)
{
    public IReadOnlyList<EffectPlan> Effects { get; set; } = [];
}

/// <summary>An effect, and what differs from its usual settings.</summary>
public sealed record EffectPlan(EffectKind Kind)
{
    /// <summary>By the names of <see cref="DWAL_EFFECT_PARAMETER_TYPES"/>.</summary>
    public IReadOnlyDictionary<string, float> Parameters { get; set; } = new Dictionary<string, float>();
}

/// <summary>Other settings for some effects, all at once.</summary>
public sealed record EffectPreset(string Name)
{
    public IReadOnlyList<EffectChange> Changes { get; set; } = [];
}

public sealed record EffectChange(string Bus, int Slot, string Parameter, float Value);

/// <summary>Something that happens in the game, and what becomes of the mix then.</summary>
public sealed record MixEvent(string Name)
{
    public IReadOnlyList<MixAction> Actions { get; set; } = [];
}

/// <summary>Sets a category's volume, stops it, or changes the preset, within so many seconds.</summary>
public sealed record MixAction
{
    public string Category { get; set; } = "";
    public float? Volume { get; set; }
    public bool Stop { get; set; }
    public string Preset { get; set; } = "";
    public float Fade { get; set; }
}

[JsonSourceGenerationOptions(
    PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase, UseStringEnumConverter = true, ReadCommentHandling = JsonCommentHandling.Skip,
    AllowTrailingCommas = true, RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true,
    UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow)]
[JsonSerializable(typeof(Configuration))]
internal sealed partial class ConfigurationJson : JsonSerializerContext;
