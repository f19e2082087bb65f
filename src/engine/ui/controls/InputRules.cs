/*
 * Decides character by character what a content type lets through, given the text so far and the
 * place of insertion. Check gives back the character, perhaps changed, or 0; types without a rule
 * of their own pass everything.
 */
using System;

namespace Engine;

/// <summary>The characters that each content type lets through.</summary>
internal static class InputRules
{
    private const string EmailSigns = "!#$%&'*+-/=?^_`{|}~.";

    /// <summary>The character to insert in place of the one typed, or 0 to drop it.</summary>
    internal static char Check(InputContentType type, ReadOnlySpan<char> text, int index, char typed) => type switch
    {
        InputContentType.Integer => char.IsAsciiDigit(typed) || IsMinus(text, index, typed) ? typed : '\0',
        InputContentType.Decimal => char.IsAsciiDigit(typed) || IsMinus(text, index, typed) || (typed == '.' && !text.Contains('.'))
            ? typed : '\0',
        InputContentType.Alphanumeric => char.IsAsciiLetterOrDigit(typed) ? typed : '\0',
        InputContentType.Name => CheckName(text, index, typed),
        InputContentType.Email => CheckEmail(text, index, typed),
        InputContentType.Pin => char.IsAsciiDigit(typed) ? typed : '\0',
        _ => typed,
    };

    /// <summary>
    /// A minus passes at the very start, and just when none stands there yet.
    /// </summary>
    private static bool IsMinus(ReadOnlySpan<char> text, int index, char typed) => typed == '-' && index == 0 && !text.StartsWith("-");

    private static char CheckName(ReadOnlySpan<char> text, int index, char typed)
    {
        // The start counts as following a space, so the first letter becomes a capital and a
        // leading space is dropped. Typing mary-ann gives Mary-Ann.
        char before = index > 0 ? text[index - 1] : ' ';
        if (char.IsLetter(typed))
            return before is ' ' or '-' ? char.ToUpperInvariant(typed) : typed;
        return typed is ' ' or '\'' or '-' && char.IsLetter(before) ? typed : '\0';
    }

    private static char CheckEmail(ReadOnlySpan<char> text, int index, char typed)
    {
        if (char.IsAsciiLetterOrDigit(typed))
            return typed;
        if (typed == '@')
            return index > 0 && !text.Contains('@') ? typed : '\0';
        // Looks at both neighbours, as the caret may stand before a dot as well as behind one.
        bool isDoubled = typed == '.' && ((index > 0 && text[index - 1] == '.') || (index < text.Length && text[index] == '.'));
        return EmailSigns.Contains(typed) && !isDoubled ? typed : '\0';
    }
}
