/*
 * Keeps the tags that are open while TextLayout walks through a text: stacks for size and color,
 * counters for bold and italic. TextLayout calls Reset once for each text and Read at each '<',
 * and after a tag was taken up it asks for the look of what follows. The innermost size or color
 * wins, and null leaves the choice to the settings.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Engine;

/// <summary>Follows the tags size, color, b and i through a text. Tags of other names, and broken ones, are plain text.</summary>
internal sealed class TextMarkup
{
    /// <summary>
    /// Counts both brackets, and bounds the search that a lone '&lt;' causes.
    /// </summary>
    private const int LongestTag = 64;

    private readonly List<float> sizes = new();
    private readonly List<Color> colors = new();
    private int bold;
    private int italic;

    internal float? Size => sizes.Count > 0 ? sizes[^1] : null;

    internal Color? Color => colors.Count > 0 ? colors[^1] : null;

    internal FontStyle Style => (bold > 0 ? FontStyle.Bold : 0) | (italic > 0 ? FontStyle.Italic : 0);

    /// <summary>
    /// Tags left open would otherwise reach into the next text, as the instance is reused.
    /// </summary>
    internal void Reset()
    {
        sizes.Clear();
        colors.Clear();
        bold = italic = 0;
    }

    /// <summary>Takes up the tag that the text begins with and gives its length; 0 when there is none.</summary>
    internal int Read(ReadOnlySpan<char> text)
    {
        // A line feed before the bracket makes it plain text, so no tag spans two lines. The test
        // for less than 2 covers both a missing bracket (-1) and "<>".
        int end = text[..Math.Min(text.Length, LongestTag)].IndexOfAny('>', '\n');
        if (text[0] != '<' || end < 2 || text[end] != '>')
            return 0;
        var tag = text[1..end];
        int sign = tag.IndexOf('=');
        var name = sign < 0 ? tag : tag[..sign];
        // For "<size=20>" the name is size, the value 20 and the result 9. Quotes around the value
        // are dropped.
        var value = sign < 0 ? default : tag[(sign + 1)..].Trim('"');
        return Apply(name, value) ? end + 1 : 0;
    }

    private static bool Close<T>(List<T> open)
    {
        if (open.Count > 0)
            open.RemoveAt(open.Count - 1);
        // A closing tag with nothing open is still markup and is not shown.
        return true;
    }

    private bool Apply(ReadOnlySpan<char> name, ReadOnlySpan<char> value)
    {
        // Names must match in case. False leaves the state as it was and shows the tag as text.
        switch (name)
        {
            case "b":
                // Counted, so that in "<b><b>x</b>y" the y is still bold.
                bold++;
                return true;
            case "/b":
                bold = Math.Max(0, bold - 1);
                return true;
            case "i":
                italic++;
                return true;
            case "/i":
                italic = Math.Max(0, italic - 1);
                return true;
            case "size":
                // Written as not greater than zero so that NaN is refused as well.
                if (!float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float size) || !(size > 0f)
                    || !float.IsFinite(size))
                    return false;
                sizes.Add(size);
                return true;
            case "/size":
                return Close(sizes);
            case "color":
                if (!Engine.Color.TryParse(value, out var color))
                    return false;
                colors.Add(color);
                return true;
            case "/color":
                return Close(colors);
            default:
                return false;
        }
    }
}
