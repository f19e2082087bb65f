using System;
using System.Buffers;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Breaks the lines of the text beside it as Japanese wants it: closing marks and small kana never begin a line, opening ones never
/// end one, and Latin words stay whole. Give it the text in place of the widget.
/// </summary>
public class TextProhibition : Component
{
    private const char FirstFullWidth = '\u2e80';

    private static readonly SearchValues<char> frontChar =
        SearchValues.Create(",)]｝、。）〕〉》」』】〙〗〟’”｠»ァィゥェォッャュョヮヵヶっぁぃぅぇぉっゃゅょゎ‐゠–〜ー?!！？‼⁇⁈⁉・:;…。.");

    private static readonly SearchValues<char> backChar = SearchValues.Create("(（[｛〔〈《「『【〘〖〝‘“｟«");

    private static readonly SearchValues<char> latinChar =
        SearchValues.Create("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789<>=/().,");

    private static readonly TextGenerator measured = new();

    [Authored("text")]
    private string _text = "";

    private TextEx? targetText;

    public string text
    {
        get => _text;
        set
        {
            _text = value;
            RebuildText(_text);
        }
    }

    public void SetText(string str) => text = str;

    /// <summary>Whether a character may not begin a line.</summary>
    public static bool CheckFront(char c) => frontChar.Contains(c);

    /// <summary>Whether a character may not end a line.</summary>
    public static bool CheckBack(char c) => backChar.Contains(c);

    public static bool IsLatin(char c) => latinChar.Contains(c);

    /// <summary>Where a text may be broken: after each of these parts. Tags belong to the part before or after them.</summary>
    public static void GetWordList(ReadOnlySpan<char> str, Lenient.List<Range> words)
    {
        int start = 0;
        int last = -1;
        for (int i = 0; i < str.Length; i++)
        {
            if (TextParser.GetTagLength(str[i..]) is var tag and > 0)
            {
                i += tag - 1;
                continue;
            }

            if (last >= 0 && IsBreak(str[last], str[i]))
            {
                int end = FindBreak(str, last + 1, i);
                words.Add(start..end);
                start = end;
            }

            last = i;
        }

        if (start < str.Length)
            words.Add(start..str.Length);
    }

    protected override void OnCreated()
    {
        targetText = Get<TextEx>();
        RebuildText(_text);
    }

    protected override void OnRectChanged() => RebuildText(_text);

    private static bool IsBreak(char a, char b)
    {
        if (a == '\n' || b == '\n')
            return a == '\n';
        // In Latin writing only blanks part words, whatever signs stand in them.
        if (IsHalfWidth(a) && IsHalfWidth(b))
            return false;
        return !CheckFront(b) && (IsLatin(a) != IsLatin(b) || (!IsLatin(b) && !CheckBack(a)));
    }

    private static bool IsHalfWidth(char c) => c is > ' ' and < FirstFullWidth and not '\u00a0';

    /// <summary>Of the tags between two characters, closing ones stay with the first.</summary>
    private static int FindBreak(ReadOnlySpan<char> str, int from, int to)
    {
        while (from < to && str[from + 1] == '/')
            from += TextParser.GetTagLength(str[from..]);
        return from;
    }

    private void RebuildText(string str)
    {
        if (targetText is not { } target)
            return;
        str = str.Replace("<br>", "\n", StringComparison.Ordinal).Replace("<BR>", "\n", StringComparison.Ordinal);
        target.Wrap = false;
        target.Content = str.Length == 0 || target.Font == null ? str : BreakLines(target, str);
    }

    private string BreakLines(TextEx target, string str)
    {
        measured.Populate(str, target.GetSettings(default) with { Truncate = false });
        var words = new Lenient.List<Range>();
        GetWordList(str, words);
        var broken = Temporary.GetStringBuilder();
        float limit = RectTransform.Rect.Width;
        float x = 0f;
        foreach (var word in words)
        {
            var part = str.AsSpan(word);
            float width = GetTextWidth(target, part, word.Start.Value);
            // Blanks may stand beyond the edge.
            if (x > 0f && x + width > limit && !part.IsWhiteSpace())
            {
                broken.Append('\n');
                x = 0f;
            }

            broken.Append(part);
            x = part[^1] == '\n' ? 0f : x + width;
        }

        string result = broken.ToString();
        Temporary.ReleaseStringBuilder(ref broken!);
        return result;
    }

    /// <summary>The width of a part of the text that was measured as a whole, so that sizes and styles count.</summary>
    private static float GetTextWidth(TextEx target, ReadOnlySpan<char> part, int start)
    {
        float spacing = target.enableCharSpacing ? target.charSpacing * target.FontSize / 100f : 0f;
        float width = 0f;
        for (int i = 0; i < part.Length; i++)
        {
            if (TextParser.GetTagLength(part[i..]) is var tag and > 0)
            {
                i += tag - 1;
                continue;
            }

            if (measured.Characters[start + i].Advance is var advance and > 0f)
                width += advance / target.PixelsPerUnit + spacing;
        }

        return width;
    }
}
