using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace Paperlight.Packer;

/// <summary>
/// Makes a melody of what somebody says, for a voice that has no words: a tone for each syllable with its vowel, a breath at each comma,
/// and an end that asks, calls out or trails off as the sentence does. The same words always give the same melody.
/// </summary>
internal static partial class Babble
{
    /// <summary>
    /// Seconds in which a line of two rows has appeared. Of what would take longer the middle is left out: it only has to sound like it,
    /// and the end tells what is meant.
    /// </summary>
    private const double Longest = 3.5;

    /// <summary>The beats that a syllable takes, with its share of the pauses.</summary>
    private const double Syllable = 0.2;

    /// <summary>Heard for "…" and "Hm!".</summary>
    private const string Hum = "u";

    private const int ToKatakana = 'ア' - 'あ';

    private static readonly string[] scale = ["C4", "D4", "E4", "G4", "A4", "C5", "D5", "E5", "G5"];
    private static readonly int middle = Array.IndexOf(scale, "A4");

    /// <summary>Kana by their vowels. Katakana lie as far behind as <see cref="ToKatakana"/> says.</summary>
    private static readonly (char Vowel, string Kana)[] kana =
    [
        ('a', "あかさたなはまやらわがざだばぱぁゃ"),
        ('i', "いきしちにひみりぎじぢびぴぃ"),
        ('u', "うくすつぬふむゆるぐずづぶぷぅゅ"),
        ('e', "えけせてねへめれげぜでべぺぇ"),
        ('o', "おこそとのほもよろをごぞどぼぽぉょ"),
    ];

    /// <param name="message">What is said, with the marks that colour or size its letters.</param>
    /// <param name="leap">How far the voice goes from one tone to the next: 1 for the calm, 3 for the lively.</param>
    /// <param name="tempo">How many beats a minute it speaks.</param>
    internal static string Compose(string message, int leap, double tempo)
    {
        string text = Markup().Replace(message, "").Replace("...", "…", StringComparison.Ordinal).ToLowerInvariant();
        if (Vowels(text).Count == 0)
            text = Hum + text;
        var notes = new StringBuilder(text.Contains('!') || text.Contains('！') ? "mf" : "mp");
        uint chance = (uint)StableHash.Of(text);
        var syllables = Sentence().Matches(text).SelectMany(static match => Read(match.Groups[1].Value, match.Groups[2].Value)).ToList();
        int most = (int)(Longest * tempo / 60.0 / Syllable);
        if (syllables.Count > most)
            syllables.RemoveRange(most / 2, syllables.Count - most);
        int step = middle;
        foreach (var (vowel, end) in syllables)
        {
            double way = Noise.Of(chance++) * leap + (middle - step) * 0.3;
            step = Math.Clamp(step + (end is null ? (int)Math.Round(way) : Turn(end)), 0, scale.Length - 1);
            double length = end is null ? 0.16 + 0.05 * Noise.Of(chance++) : Hold(end);
            notes.Append(CultureInfo.InvariantCulture, $" {scale[step]}{vowel}/{length:0.00}");
            if (end is not null)
                notes.Append(" -/0.15");
        }

        return notes.ToString();
    }

    /// <summary>The syllables of a sentence. The last one knows by which mark it ends.</summary>
    private static IEnumerable<(char Vowel, string? End)> Read(string words, string end)
    {
        var vowels = Vowels(words);
        return vowels.Select((vowel, index) => (vowel, index == vowels.Count - 1 ? end : null));
    }

    private static int Turn(string end) => end switch
    {
        "?" or "？" => 2,
        "!" or "！" => 1,
        "," or "、" or "" => 0,
        _ => -1,
    };

    private static double Hold(string end) => end switch
    {
        "," or "、" => 0.25,
        "…" => 0.6,
        _ => 0.4,
    };

    private static List<char> Vowels(string words)
    {
        var vowels = new List<char>();
        bool wasVowel = false;
        foreach (char letter in words)
        {
            char vowel = FindVowel(letter);
            // In plain letters, vowels that follow one another are one syllable.
            if (vowel != '\0' && !(wasVowel && char.IsAscii(letter)))
                vowels.Add(vowel);
            wasVowel = vowel != '\0';
        }

        return vowels;
    }

    /// <summary>That of a letter or a whole syllable; none for a consonant or a mark.</summary>
    private static char FindVowel(char letter)
    {
        if (char.IsAscii(letter))
            return "aeiou".Contains(letter) ? letter : letter == 'y' ? 'i' : '\0';
        foreach (var (vowel, syllables) in kana)
        {
            if (syllables.Contains(letter) || syllables.Contains((char)(letter - ToKatakana)))
                return vowel;
        }

        return char.GetUnicodeCategory(letter) == UnicodeCategory.OtherLetter ? "aiueo"[letter % 5] : '\0';
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Markup();

    [GeneratedRegex(@"([^.,!?…、。！？]+)([.,!?…、。！？]?)")]
    private static partial Regex Sentence();
}
