/*
 * Checks bus effects through the library's public calls: a compressor steered by another bus, a
 * spectrum analyzer, the parameters of every effect kind, and configurations that must be refused.
 * Each test initializes the library again with its own configuration in place of the one from the
 * base class. Effects are addressed by the index of their bus and their slot on it, so the order
 * in the JSON matters.
 */
using System;
using System.Linq;
using Xunit;
using static DWAL.DWAL_EFFECT_PARAMETER_TYPES;

namespace DWAL.Tests;

/// <summary>Effects as the configuration, presets and callers set them.</summary>
public sealed class EffectTests : LibraryTest
{
    /// <summary>
    /// Bus 0 is the music, whose compressor listens to bus 1, slot 0: the sidechain input of the
    /// voice. The preset cuts that tie with -1 and lifts the threshold to 0.
    /// </summary>
    private const string Ducking = """
        {
          "categories": ["effect"],
          "buses": [
            { "name": "music", "effects": [{ "kind": "compressor", "parameters": {
              "COMPRESSOR_PARAM_SIDECHAIN_INPUT_BUS": 1, "COMPRESSOR_PARAM_SIDECHAIN_INPUT_SLOT": 0,
              "COMPRESSOR_PARAM_THRESHOLD": -20, "COMPRESSOR_PARAM_RATIO": 1000 } }] },
            { "name": "voice", "effects": [{ "kind": "sidechainInput" }, { "kind": "analysis" }] },
          ],
          "presets": [{ "name": "alone", "changes": [
            { "bus": "music", "slot": 0, "parameter": "COMPRESSOR_PARAM_SIDECHAIN_INPUT_BUS", "value": -1 },
            { "bus": "music", "slot": 0, "parameter": "COMPRESSOR_PARAM_THRESHOLD", "value": 0 }] }],
        }
        """;

    [Fact]
    public void ACompressorListensToTheBusThatItIsTold()
    {
        Initialize(Ducking);
        Play(LoadSteady(40000, isLoop: true, bus: "music"));
        // Nothing sounds on the voice bus yet, so the music keeps its full 0.5.
        Assert.Equal(0.5f, Listen(9600)[^1], 2);
        // A threshold of -20 dB is a level of 0.1. At a ratio of 1000 practically all above it is
        // taken away, so the gain is 0.1 / 0.5 = 0.2 and the music falls from 0.5 to 0.1, beside
        // the voice's own 0.5.
        ulong voice = Play(LoadSteady(40000, isLoop: true, bus: "voice"));
        // The voice is five times as loud as the threshold, so that the music is left a fifth.
        Assert.Equal(0.5f + 0.1f, Listen(9600)[^1], 2);

        // The preset fades in over time, so both the host and the mixer are moved on before the
        // result is heard.
        API.dwalSetEffectPreset(0, 1f);
        Host.Step(31);
        Listen(48000);
        API.dwalSoundStop(voice, 0f);
        Assert.Equal(0.5f, Listen(9600)[^1], 2);

        // Taking the preset off brings back the configured value, bus 1, in place of the preset's
        // -1.
        API.dwalSetEffectPreset(-1);
        API.dwalGetBusHandle(out ulong bus, 0);
        API.dwalGetBusEffectHandle(bus, out ulong compressor, 0);
        API.dwalEffectGetParameter(compressor, out float input, COMPRESSOR_PARAM_SIDECHAIN_INPUT_BUS);
        Assert.Equal(1f, input);
    }

    [Fact]
    public void AnAnalyzerFillsTheArraysOfItsCaller()
    {
        Initialize(Ducking);
        Play(LoadSteady(40000, isLoop: true, bus: "voice"));
        Listen(9600);
        // The analysis effect is in slot 1 of bus 1, the voice.
        using var analyzer = new API.DwalSpectrumAnalyzer(512, 1, 1);
        float[] left = new float[512];
        // Shorter than the spectrum on purpose: only as many values as fit are filled in. The
        // sound is mono, so they equal the first 100 of the left.
        float[] right = new float[100];
        analyzer.GetAnalysisResult(left, right);

        // A level that never changes is the lowest tone of all.
        Assert.Equal(0, Array.IndexOf(left, left.Max()));
        Assert.InRange(left[0], 0.5f, 1.1f);
        Assert.Equal(left.Take(100), right);
    }

    [Fact]
    public void EveryParameterBelongsToAnEffect()
    {
        // Writes one effect of each kind, its name beginning with a small letter as the
        // configuration wants it, so that slots run from 0 to the number of kinds.
        string kinds = string.Join(
            ',', Enum.GetNames<EffectKind>().Select(static kind => $$"""{ "kind": "{{char.ToLowerInvariant(kind[0])}}{{kind[1..]}}" }"""));
        Initialize($$"""{ "categories": ["effect"], "buses": [{ "name": "all", "effects": [{{kinds}}] }] }""");
        API.dwalGetBusHandle(out ulong bus, 0);
        // A parameter is an orphan if reading it fails in every slot.
        var orphans = Enum.GetValues<DWAL_EFFECT_PARAMETER_TYPES>().Where(parameter => parameter != EFFECT_PARAM_NONE
            && Enumerable.Range(0, Enum.GetValues<EffectKind>().Length).All(slot =>
            {
                API.dwalGetBusEffectHandle(bus, out ulong effect, slot);
                return API.dwalResultFailed(API.dwalEffectGetParameter(effect, out _, parameter));
            }));
        Assert.Empty(orphans);
    }

    [Fact]
    public void AMixThatNamesWhatIsNotThereIsRefused()
    {
        Host.ExpectsErrors = true;
        // In turn: a bus 7 where there are two, a slot that holds the analysis and no sidechain
        // input, a parameter of another kind of effect, and a preset for a bus that doesn't exist.
        foreach (string broken in new[]
                 {
                     Ducking.Replace("INPUT_BUS\": 1", "INPUT_BUS\": 7"), Ducking.Replace("INPUT_SLOT\": 0", "INPUT_SLOT\": 1"),
                     Ducking.Replace("COMPRESSOR_PARAM_RATIO", "FLANGER_PARAM_DELAY"),
                     Ducking.Replace("\"bus\": \"music\"", "\"bus\": \"song\""),
                 })
            Assert.True(API.dwalResultFailed(Initialize(broken)), broken);
    }
}
