using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Serialization;
using DWAL;
using Engine;

namespace Paperlight.Packer;

/// <summary>What all characters say, each in a voice of its own: for each character and occasion a sound bank.</summary>
internal sealed class SpeechImporter : IImporter
{
    private const string Ending = ".speech.json";
    private const int Unit = 1_000_000;

    private static readonly AssetName bank = new("", nameof(TextAsset));

    public IReadOnlyList<string> Endings => [Ending];

    public ImportCode Code => ImportCode.Sounds;

    public IEnumerable<Source> Split(Source source, Content content)
    {
        foreach (var (character, voice) in Read(source.File, content.Errors).Voices)
        {
            foreach (var (occasion, notes) in voice.Lines)
            {
                string folder = $"{character:D3}000000{occasion / Unit}";
                yield return new Source($"xor/dir/voice_chara/{folder}/vc_chara_{folder}{occasion % Unit:D6}_m.sab", source.File)
                {
                    Files = [],
                    Text = voice.Describe(notes),
                    Content = voice.Say(notes),
                };
            }
        }
    }

    public IEnumerable<AssetName> Announce(Source source, Content content) => [bank];

    public void Import(Source source, ImportContext context)
    {
        try
        {
            context.Add(bank, SoundImporter.Play((Score)source.Content!).Write());
        }
        catch (InvalidDataException error)
        {
            context.Refuse(1, error.Message);
        }
    }

    /// <summary>The voices of all characters by their numbers, and those of guests by the numbers of their figures.</summary>
    internal static Dictionary<int, SpeechVoice> FindVoices(Content content) =>
        Directory.EnumerateFiles(content.Folder, "*" + Ending, SearchOption.AllDirectories)
            .Select(static file => Read(file, new SourceErrors())).SelectMany(static speech => speech.Voices.Concat(speech.Guests))
            .ToDictionary();

    private static Speech Read(string file, SourceErrors errors)
    {
        try
        {
            var speech = JsonSerializer.Deserialize(File.ReadAllBytes(file), SpeechJson.Default.Speech) ?? new Speech();
            foreach (var voice in speech.Voices.Values)
            {
                foreach (var (occasion, notes) in speech.Lines)
                    voice.Lines.TryAdd(occasion, notes);
            }

            return speech;
        }
        catch (JsonException error)
        {
            errors.Add(file, (int)(error.LineNumber ?? 0) + 1, error.Message);
            return new Speech();
        }
    }
}

internal sealed record Speech
{
    /// <summary>By the characters' numbers.</summary>
    public IReadOnlyDictionary<int, SpeechVoice> Voices { get; set; } = new Dictionary<int, SpeechVoice>();

    /// <summary>Those who are only met in stories, by the numbers of their figures.</summary>
    public IReadOnlyDictionary<int, SpeechVoice> Guests { get; set; } = new Dictionary<int, SpeechVoice>();

    /// <summary>The notes of what everybody says, by the numbers of the occasions.</summary>
    public IReadOnlyDictionary<int, string> Lines { get; set; } = new Dictionary<int, string>();
}

internal sealed record SpeechVoice
{
    /// <summary>Beats a minute.</summary>
    public double Tempo { get; set; } = 120;

    /// <summary>How many half tones above the written notes it speaks.</summary>
    public int Shift { get; set; }

    public float Volume { get; set; } = 0.6f;

    /// <inheritdoc cref="ScorePart.Throat"/>
    public double Throat { get; set; } = 1.0;

    /// <inheritdoc cref="ScorePart.Breath"/>
    public double Breath { get; set; }

    /// <summary>How far it goes from one tone to the next in stories: 1 for the calm, 3 for the lively.</summary>
    public int Leap { get; set; } = 2;

    /// <summary>What speaks the vowels, with its own way to begin and to end.</summary>
    public Instrument Instrument { get; set; } = Instrument.Voice;

    /// <summary>How much of the room is heard.</summary>
    public float Room { get; set; } = 0.1f;

    /// <summary>After how many beats all is heard again, from further away; 0 for never.</summary>
    public double Echo { get; set; }

    /// <summary>What only this character says so.</summary>
    public Dictionary<int, string> Lines { get; set; } = new();

    /// <summary>The same voice with a sheet of paper before it: closer, softer, and in no hurry.</summary>
    internal SpeechVoice Reading =>
        this with { Tempo = 0.9 * Tempo, Volume = 0.65f * Volume, Breath = Breath + 0.08, Leap = Math.Max(1, Leap - 1) };

    /// <summary>Changes with whatever changes the sound.</summary>
    internal string Describe(string notes) =>
        string.Create(CultureInfo.InvariantCulture, $"{notes} {Tempo} {Shift} {Volume} {Throat} {Breath} {Instrument} {Room} {Echo}");

    internal Score Say(string notes)
    {
        var voice = new ScorePart(Instrument, notes) { Shift = Shift, Throat = Throat, Breath = Breath };
        var echo = voice with { Notes = string.Create(CultureInfo.InvariantCulture, $"-/{Echo} {notes}"), Volume = 0.2f };
        return new Score(Echo > 0.0 ? [voice, echo] : [voice]) { Tempo = Tempo, Category = "voice", Volume = Volume, Room = Room };
    }
}

[JsonSourceGenerationOptions(
    PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase, UseStringEnumConverter = true, ReadCommentHandling = JsonCommentHandling.Skip,
    AllowTrailingCommas = true, RespectNullableAnnotations = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow)]
[JsonSerializable(typeof(Speech))]
internal sealed partial class SpeechJson : JsonSerializerContext;
