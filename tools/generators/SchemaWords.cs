/*
 * Cuts the whole text into words in the constructor and then moves one position over them. Next,
 * Take and Expect move it on, while IsNext and IsEnd only look. A schema that ends early or lacks
 * a word is reported as a FormatException.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Generators;

/// <summary>The words of a schema file, read one after the other. A "#" begins a comment; marks are words of their own.</summary>
public sealed class SchemaWords
{
    private const string Marks = "{};,=";

    private readonly List<string> words;
    private int at;

    public SchemaWords(string text)
    {
        // A carriage return counts as white space in Split, so both kinds of line ends read alike.
        words = text.Split('\n').SelectMany(line => Split(line.Split('#')[0])).ToList();
    }

    public bool IsEnd => at >= words.Count;

    public string Next() => IsEnd ? throw new FormatException("the file ends inside a declaration") : words[at++];

    public bool IsNext(string word) => !IsEnd && words[at] == word;

    /// <summary>Passes over this word if it comes next.</summary>
    public bool Take(string word)
    {
        var found = IsNext(word);
        if (found)
            at++;
        return found;
    }

    public void Expect(string word)
    {
        // Quotes up to three words before the gap; near the start the negative Skip leaves out
        // nothing.
        if (!Take(word))
            throw new FormatException($"{word} is missing after {string.Join(" ", words.Take(at).Skip(at - 3))}");
    }

    /// <summary>rank2..4 gives rank2, rank3 and rank4.</summary>
    public static IEnumerable<string> Expand(string name)
    {
        var dots = name.IndexOf("..", StringComparison.Ordinal);
        if (dots < 0)
            return new[] { name };
        // The first number is the one digit before the dots: for rank2..4 first is 2, the stem is
        // "rank" and the count is 4 - 2 + 1 = 3.
        var first = name[dots - 1] - '0';
        var stem = name.Substring(0, dots - 1);
        return Enumerable.Range(first, int.Parse(name.Substring(dots + 2)) - first + 1).Select(number => stem + number);
    }

    private static IEnumerable<string> Split(string line)
    {
        var word = new StringBuilder();
        // The added space ends the last word of the line. "int[] a;" gives "int[]", "a" and ";",
        // as brackets are no marks.
        foreach (var letter in line + " ")
        {
            var isMark = Marks.IndexOf(letter) >= 0;
            if (!isMark && !char.IsWhiteSpace(letter))
            {
                word.Append(letter);
                continue;
            }
            if (word.Length > 0)
                yield return word.ToString();
            word.Clear();
            if (isMark)
                yield return letter.ToString();
        }
    }
}
