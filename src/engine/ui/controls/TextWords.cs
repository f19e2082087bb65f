/*
 * Finds word borders by sorting characters into kinds with KindOf and walking from an index until
 * the kind changes, so that a run of one kind counts as a word.
 */
using System;

namespace Engine;

/// <summary>Where the words of a typed text begin and end.</summary>
internal static class TextWords
{
    private enum Kind
    {
        Blank,
        Letter,
        Sign,
        FullWidth,
    }

    /// <summary>
    /// Passes the blanks before the place first, then one run: from 4 in "ab  cd" it gives 0.
    /// </summary>
    internal static int Previous(ReadOnlySpan<char> text, int from)
    {
        int at = from;
        while (at > 0 && KindOf(text[at - 1]) == Kind.Blank)
            at--;
        if (at == 0)
            return 0;
        var kind = KindOf(text[at - 1]);
        while (at > 0 && KindOf(text[at - 1]) == kind)
            at--;
        return at;
    }

    /// <summary>
    /// Passes the run first, then the blanks: from 0 in "ab  cd" it gives 4.
    /// </summary>
    internal static int Next(ReadOnlySpan<char> text, int from)
    {
        int at = from;
        if (at < text.Length)
        {
            var kind = KindOf(text[at]);
            while (at < text.Length && KindOf(text[at]) == kind)
                at++;
        }

        while (at < text.Length && KindOf(text[at]) == Kind.Blank)
            at++;
        return at;
    }

    /// <summary>The run of like characters around a place.</summary>
    internal static Range At(ReadOnlySpan<char> text, int index)
    {
        if (text.IsEmpty)
            return ..0;
        // An index at the end of the text takes the last character.
        int start = Math.Min(index, text.Length - 1);
        var kind = KindOf(text[start]);
        int end = start;
        while (start > 0 && KindOf(text[start - 1]) == kind)
            start--;
        while (end < text.Length && KindOf(text[end]) == kind)
            end++;
        return start..end;
    }

    private static Kind KindOf(char character)
    {
        // Blanks are tested first, or the wide space U+3000 would be FullWidth; that test precedes
        // the letter test, which would claim CJK characters.
        if (char.IsWhiteSpace(character))
            return Kind.Blank;
        if (character >= '\u2e80')
            return Kind.FullWidth;
        return char.IsLetterOrDigit(character) || character == '_' ? Kind.Letter : Kind.Sign;
    }
}
