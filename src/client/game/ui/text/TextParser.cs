using System;
using System.Collections.Generic;
using Quarn;

namespace Paperlight;

/// <summary>
/// Reads the tags ruby, rubypos, rubyposx, tips and sub out of a text. Tags that the engine draws stay in it, and so does whatever
/// only looks like a tag.
/// </summary>
public static class TextParser
{
    /// <summary>Stands behind a "&lt;" that begins no tag, and is not seen.</summary>
    private const char Typed = '\u200b';

    /// <summary>Gives the text of a widget without these tags, and what they add to it, in the order in which that is to be done.</summary>
    public static string? ParseRichText(TextEx? textEx, List<IAdditionInfo> addition) =>
        textEx == null ? null : ParseRichText(textEx.GetVariousCodeReader().ToString(), addition);

    public static string ParseRichText(string text, List<IAdditionInfo>? addition)
    {
        if (!text.Contains('<'))
            return text;
        text = text.Replace("<BR>", "\n", StringComparison.Ordinal).Replace("<br>", "\n", StringComparison.Ordinal);
        CustomInfo.ClearGlobalSetting();
        var info = new CustomInfo();
        var parsed = Temporary.GetStringBuilder();
        var runs = new Runs(addition);
        for (int i = 0; i < text.Length;)
        {
            int next = ParseTag(text, i, ref info);
            if (next == i)
            {
                runs.Add(parsed.Length, info);
                parsed.Append(text[next++]);
            }

            i = next;
        }

        string result = parsed.ToString();
        Temporary.ReleaseStringBuilder(ref parsed!);
        addition?.Sort(static (a, b) => a.Priority() != b.Priority()
            ? a.Priority().CompareTo(b.Priority()) : StartOf(a).CompareTo(StartOf(b)));
        return result;
    }

    /// <summary>What players have typed, for a text with tags: nothing in it is one.</summary>
    internal static string AsTyped(string? text) => text?.Replace("<", $"<{Typed}", StringComparison.Ordinal) ?? "";

    /// <summary>Takes up the tag that begins here. Gives the place after it if the tag is of this layer, else the same place.</summary>
    public static int ParseTag(ReadOnlySpan<char> text, int start, ref CustomInfo info)
    {
        int length = GetTagLength(text[start..]);
        if (length == 0)
            return start;
        var tag = text.Slice(start + 1, length - 2);
        int sign = tag.IndexOf('=');
        var name = sign < 0 ? tag : tag[..sign];
        return info.TryParse(name, sign < 0 ? default : tag[(sign + 1)..]) ? start + length : start;
    }

    /// <summary>
    /// The length of the tag that a text begins with, of this layer or the engine's; 0 when there is none. No tag goes over a line's end.
    /// </summary>
    internal static int GetTagLength(ReadOnlySpan<char> text)
    {
        if (text is not ['<', not Typed, ..])
            return 0;
        int end = text.IndexOfAny('>', '\n');
        return end > 1 && text[end] == '>' && IsTag(text[1..end]) ? end + 1 : 0;
    }

    private static bool IsTag(ReadOnlySpan<char> text)
    {
        int sign = text.IndexOf('=');
        return (sign < 0 ? text : text[..sign]).TrimStart('/')
            is "ruby" or "rubypos" or "rubyposx" or "tips" or "sub" or "size" or "color" or "b" or "i";
    }

    private static int StartOf(IAdditionInfo addition) => addition is AdditionInfo run ? run.start : 0;

    /// <summary>Joins neighbouring characters under the same tag.</summary>
    private ref struct Runs(List<IAdditionInfo>? into)
    {
        private Ruby? ruby;
        private Tips? tips;
        private Sub? sub;

        public void Add(int index, in CustomInfo info)
        {
            if (into is null)
                return;
            ruby = Continue(ruby, ReferenceEquals(ruby?.info.rubyString, info.rubyString), info.rubyString is not null, index, info);
            tips = Continue(tips, ReferenceEquals(tips?.info.tipsString, info.tipsString), info.tipsString is not null, index, info);
            sub = Continue(sub, sub?.info.sub == info.sub, info.sub is not null, index, info);
        }

        private readonly T? Continue<T>(T? open, bool isSame, bool isTagged, int index, in CustomInfo info) where T : AdditionInfo, new()
        {
            if (!isTagged)
                return null;
            if (open is null || !isSame)
                into!.Add(open = new T { start = index, info = info });
            open.count++;
            return open;
        }
    }
}
