using System;
using System.Globalization;

namespace Paperlight;

/// <summary>The texts that players read, by group and number. A missing one is the empty text.</summary>
public static class StringContainerEx
{
    private const string Reference = "STR[";

    public static string Get(this StringContainer self, string key, int id) => self.Get(key)?.container.Get(id)?.text ?? "";

    /// <summary>Puts the arguments in for "{0}", "{1}" and so on. A text with stray braces is shown as it stands.</summary>
    public static string Format(this StringContainer self, string key, int id, params ReadOnlySpan<object?> args)
    {
        string text = self.Get(key, id);
        try
        {
            return text.AsSpan().ContainsAny('{', '}') ? string.Format(CultureInfo.InvariantCulture, text, args) : text;
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>What authored texts may hold in place of words: "STR[group,number]". It stands for all of the text.</summary>
    public static string PageString(this StringContainer self, string str)
    {
        int comma = str.IndexOf(',');
        int end = str.IndexOf(']');
        if (comma < Reference.Length || end < comma || !str.Contains(Reference, StringComparison.Ordinal))
            return str;
        int.TryParse(str.AsSpan(comma + 1, end - comma - 1), NumberStyles.Integer, CultureInfo.InvariantCulture, out int number);
        return self.Get(str[Reference.Length..comma], number);
    }
}
