using System;
using System.Numerics;
using Engine;

namespace Quarn;

public partial class TextEx
{
    private static readonly TextGenerator layout = new();

    public override float PreferredWidth
    {
        get
        {
            var text = GetMeasuredText();
            var settings = GetSettings(RectTransform.Size);
            return TextGenerator.GetPreferredWidth(text, settings) / settings.ScaleFactor + GetSpacedWidth(text, settings);
        }
    }

    public override float PreferredHeight
    {
        get
        {
            var settings = GetSettings(RectTransform.Size);
            return TextGenerator.GetPreferredHeight(GetMeasuredText(), settings) / settings.ScaleFactor;
        }
    }

    /// <summary>The width that shows the text unbroken, and the height that it has at its present width.</summary>
    public Vector2 preferredSize => new(PreferredWidth, PreferredHeight);

    /// <summary>How much wider one text is than another, or than the present one, in the look of this one.</summary>
    public float GetPreferredWidthDifference(string a, string? b = null) => GetPreferredSizeDifference(a, b).X;

    public float GetPreferredHeightDifference(string a, string? b = null) => GetPreferredSizeDifference(a, b).Y;

    public Vector2 GetPreferredSizeDifference(string a, string? b = null)
    {
        var settings = GetSettings(RectTransform.Size);
        string other = string.IsNullOrEmpty(b) ? Content : b;
        return new Vector2(
            TextGenerator.GetPreferredWidth(a, settings) - TextGenerator.GetPreferredWidth(other, settings),
            TextGenerator.GetPreferredHeight(a, settings) - TextGenerator.GetPreferredHeight(other, settings)) / settings.ScaleFactor;
    }

    private ReadOnlySpan<char> GetMeasuredText()
    {
        var reader = GetVariousCodeReader();
        if (RichText && parseRichText is { } parse)
            return parse(reader.ToString());
        return stringBuilder is not null ? UnsafeString.temporary.Get(reader) : Content;
    }

    /// <summary>What the room between the letters adds to the longest line.</summary>
    private float GetSpacedWidth(ReadOnlySpan<char> text, TextSettings settings)
    {
        if (!enableCharSpacing || charSpacing == 0f)
            return 0f;
        settings.Wrap = settings.Truncate = false;
        layout.Populate(text, settings);
        int longest = 0;
        for (int i = 0; i < layout.Lines.Count; i++)
            longest = int.Max(longest, GetLineStrNum(layout.Lines, i, layout.Characters));
        return charSpacing * FontSize / 100f * (longest - 1);
    }
}
