using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;

namespace Paperlight;

/// <summary>The tags in force at a character of a rich text.</summary>
public struct CustomInfo
{
    private static readonly List<int> sizes = new();
    private static readonly List<Color> colors = new();

    /// <summary>An empty text stands for the reading that the table has for the characters.</summary>
    public string? rubyString;

    /// <summary>The key of an explanation. An empty text stands for the characters themselves.</summary>
    public string? tipsString;

    public int? fontSize;
    public Color? fontColor;
    public bool italic;
    public bool bold;

    /// <summary>How far the characters are lowered.</summary>
    public int? sub;

    public float? rubyOffsetX;
    public float? rubyOffsetY;

    public readonly FontStyle fontStyle => (bold ? FontStyle.Bold : 0) | (italic ? FontStyle.Italic : 0);

    /// <summary>To be called before a text is read: sizes and colours return to the ones around them.</summary>
    public static void ClearGlobalSetting()
    {
        sizes.Clear();
        colors.Clear();
    }

    /// <summary>Takes up a tag. True when the tag is of this layer, which removes it from the text.</summary>
    public bool TryParse(ReadOnlySpan<char> name, ReadOnlySpan<char> arg)
    {
        switch (name)
        {
            // Neighbours with texts of their own are told apart by the string object; empty ones join.
            case "ruby": rubyString = arg.ToString(); return true;
            case "/ruby": rubyString = null; return true;
            case "rubypos": rubyOffsetY = ReadInt(arg) ?? 0; return true;
            case "/rubypos": rubyOffsetY = null; return true;
            case "rubyposx": rubyOffsetX = ReadInt(arg) ?? 0; return true;
            case "/rubyposx": rubyOffsetX = null; return true;
            case "tips": tipsString = arg.ToString(); return true;
            case "/tips": tipsString = null; return true;
            case "sub": sub = ReadInt(arg) ?? sub; return true;
            case "/sub": sub = null; return true;
            case "b": bold = true; return false;
            case "/b": bold = false; return false;
            case "i": italic = true; return false;
            case "/i": italic = false; return false;
            case "size": fontSize = Open(sizes, ReadInt(arg)) ?? fontSize; return false;
            case "/size": fontSize = Close(sizes); return false;
            case "color": fontColor = Open(colors, Color.TryParse(arg.Trim('"'), out var color) ? color : null) ?? fontColor; return false;
            case "/color": fontColor = Close(colors); return false;
            default: return false;
        }
    }

    private static int? ReadInt(ReadOnlySpan<char> text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : null;

    private static T? Open<T>(List<T> open, T? value) where T : struct
    {
        if (value is { } given)
            open.Add(given);
        return value;
    }

    private static T? Close<T>(List<T> open) where T : struct
    {
        if (open.Count > 0)
            open.RemoveAt(open.Count - 1);
        return open.Count > 0 ? open[^1] : null;
    }
}
