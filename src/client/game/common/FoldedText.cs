using System;

namespace Paperlight;

/// <summary>
/// Texts as a reader searches and orders them: hiragana and katakana, wide and narrow letters, capitals and small ones are alike.
/// </summary>
public static class FoldedText
{
    private const int KatakanaStep = 'ァ' - 'ぁ';
    private const int WideStep = '！' - '!';

    /// <summary>The narrow letters from U+FF61 on, in their usual width.</summary>
    private const string Narrow = "。「」、・ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン";

    /// <summary>The letters from "ァ" on, each as large and unvoiced as a dictionary orders it.</summary>
    private const string Plain = "アアイイウウエエオオカカキキククケケココササシシススセセソソタタチチツツツテテトトナニヌネノハハハヒヒヒフフフヘヘヘホホホ"
        + "マミムメモヤヤユユヨヨラリルレロワワヰヱヲンウカケ";

    /// <summary>The text in katakana of usual width, other letters narrow and large. "ヴ" counts as "ウ", as players type it.</summary>
    public static string Fold(string text)
    {
        Span<char> letters = text.Length <= 256 ? stackalloc char[text.Length] : new char[text.Length];
        int count = 0;
        foreach (char letter in text)
        {
            if (letter is 'ﾞ' or '゛' or '\u3099' && count > 0)
                letters[count - 1] = Voice(letters[count - 1]);
            else if (letter is 'ﾟ' or '゜' or '\u309A' && count > 0)
                letters[count - 1] += letters[count - 1] is 'ハ' or 'ヒ' or 'フ' or 'ヘ' or 'ホ' ? (char)2 : (char)0;
            else
                letters[count++] = Fold(letter);
        }

        return new string(letters[..count]);
    }

    /// <summary>An empty part is in every text.</summary>
    public static bool Contains(string text, string part) => Fold(text).Contains(Fold(part), StringComparison.Ordinal);

    public static int Compare(string a, string b) => string.CompareOrdinal(GetSortKey(a), GetSortKey(b));

    /// <summary>What to compare by code when many texts are sorted. Voiced and small letters come right after plain ones.</summary>
    public static string GetSortKey(string text)
    {
        string folded = Fold(text);
        return string.Create(folded.Length * 2 + 1, folded, static (key, letters) =>
        {
            for (int i = 0; i < letters.Length; i++)
                key[i] = letters[i] is >= 'ァ' and <= 'ヶ' ? Plain[letters[i] - 'ァ'] : letters[i];
            key[letters.Length] = '\0';
            letters.CopyTo(key[(letters.Length + 1)..]);
        });
    }

    private static char Fold(char letter)
    {
        char usual = letter switch
        {
            '\u3000' => ' ',
            >= 'ぁ' and <= 'ゖ' or 'ゝ' or 'ゞ' => (char)(letter + KatakanaStep),
            >= '！' and <= '～' => (char)(letter - WideStep),
            >= '｡' and <= 'ﾝ' => Narrow[letter - '｡'],
            _ => letter,
        };
        return usual == 'ヴ' ? 'ウ' : char.ToUpperInvariant(usual);
    }

    private static char Voice(char letter) =>
        letter is >= 'カ' and <= 'ホ' && Plain[letter - 'ァ'] == letter && Plain[letter + 1 - 'ァ'] == letter ? (char)(letter + 1) : letter;
}
