using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Paperlight.Packer;

/// <summary>A piece for the synthesiser. <c>content/guides/sounds.md</c> tells how to write one.</summary>
internal sealed record Score(IReadOnlyList<ScorePart> Parts)
{
    /// <summary>Beats a minute.</summary>
    public double Tempo { get; set; } = 120;

    /// <summary>It repeats without a seam.</summary>
    public bool Loop { get; set; }

    public string Category { get; set; } = "effect";
    public float Volume { get; set; } = 1f;

    /// <summary>How much of the room is heard.</summary>
    public float Room { get; set; } = 0.2f;

    /// <summary>Beats in a bar. The first of them is played a little louder.</summary>
    public double Bar { get; set; } = 4;

    /// <summary>Notes that parts use by name: "@verse".</summary>
    public IReadOnlyDictionary<string, string> Phrases { get; set; } = new Dictionary<string, string>();
}

internal sealed record ScorePart(Instrument Instrument, string Notes)
{
    private static readonly Dictionary<string, double> strengths =
        new() { ["pp"] = 0.4, ["p"] = 0.55, ["mp"] = 0.7, ["mf"] = 0.85, ["f"] = 1.0 };

    public float Volume { get; set; } = 0.5f;
    public float Pan { get; set; }

    /// <summary>How many half tones above the written notes it sounds.</summary>
    public int Shift { get; set; }

    /// <summary>For vowels: small throats, above 1, sound bright; large ones, below it, sound dark.</summary>
    public double Throat { get; set; } = 1.0;

    /// <summary>How much air is heard beside the tone.</summary>
    public double Breath { get; set; }

    /// <summary>The notes as they follow one another, and the beat at which they end.</summary>
    public (List<Note> Notes, double End) Read(IReadOnlyDictionary<string, string> phrases)
    {
        var notes = new List<Note>();
        double beat = 0.0;
        double length = 1.0;
        double strength = strengths["mf"];
        Read(Notes, 0);
        return (notes, beat);

        void Read(string text, int depth)
        {
            foreach (string word in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            {
                if (word == "|")
                    continue;
                if (word[0] == '@')
                {
                    if (depth > 8 || !phrases.TryGetValue(word[1..], out string? phrase))
                        throw new InvalidDataException($"there is no phrase {word}");
                    Read(phrase, depth + 1);
                    continue;
                }

                if (strengths.TryGetValue(word, out double wanted))
                {
                    strength = wanted;
                    continue;
                }

                string[] halves = word.Split('/');
                if (halves.Length > 1 && !double.TryParse(halves[1], CultureInfo.InvariantCulture, out length))
                    throw new InvalidDataException($"{word} has no length");
                string[] tones = halves[0] == "-" ? [] : halves[0].Split('+');
                for (int i = 0; i < tones.Length; i++)
                    notes.Add(ReadNote(tones[i]) with { Beat = beat, Length = length, Strength = strength, Place = i });
                beat += length;
            }
        }
    }

    private static Note ReadNote(string name) =>
        name.Length > 2 && char.IsAsciiLetterLower(name[^1])
            ? new Note(ReadTone(name[..^1]), name[^1]) : new Note(ReadTone(name), Note.NoVowel);

    /// <summary>C4 is 60.</summary>
    private static int ReadTone(string name)
    {
        int step = name.Length < 2 ? -1 : "C D EF G A B".IndexOf(name[0]);
        int shift = step < 0 ? 0 : name[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        if (step < 0 || !int.TryParse(name.AsSpan(shift == 0 ? 1 : 2), out int octave))
            throw new InvalidDataException($"{name} is no tone");
        return 12 * (octave + 1) + step + shift;
    }
}

/// <param name="Tone">60 is C4.</param>
/// <param name="Vowel">For voices.</param>
/// <param name="Place">Its number in its chord, from below.</param>
internal readonly record struct Note(int Tone, char Vowel, double Beat = 0.0, double Length = 1.0, double Strength = 1.0, int Place = 0)
{
    internal const char NoVowel = '\0';
}

[JsonSourceGenerationOptions(
    PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase, UseStringEnumConverter = true, ReadCommentHandling = JsonCommentHandling.Skip,
    AllowTrailingCommas = true, RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true,
    UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow)]
[JsonSerializable(typeof(Score))]
internal sealed partial class ScoreJson : JsonSerializerContext;
