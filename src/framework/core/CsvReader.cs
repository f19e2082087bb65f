using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace Quarn;

/// <summary>
/// A cursor over comma-separated text. Read the fields of a line one by one, then call <see cref="NextLine"/>. Nothing is
/// trimmed, a comma at the end of a line adds no field, and a quoted field may hold commas, line breaks and doubled quotes.
/// </summary>
public struct CsvReader
{
    private const int LongestNumber = 64;

    [ThreadStatic]
    private static StringBuilder? shared;

    private readonly string text;
    private readonly int len;
    private int pos;
    private int line;

    public CsvReader(string csv_text)
    {
        text = csv_text;
        len = csv_text.Length;
        line = 1;
    }

    public readonly string csvText => text;

    public readonly int position => pos;

    /// <summary>Counted from 1.</summary>
    public readonly int lineNumber => line;

    public readonly bool isAllEnd => pos >= len;

    public readonly bool isLineEnd => isAllEnd || text[pos] is '\r' or '\n';

    public void Reset() => SetPosition(0, 1);

    public void SetPosition(int _pos, int _line)
    {
        pos = _pos;
        line = _line;
    }

    /// <summary>Reads the next field of the line into the builder, or into the shared one. False when the line has no more.</summary>
    public bool Read(StringBuilder? builder = null)
    {
        builder = GetBuilder(builder).Clear();
        if (isLineEnd)
            return false;
        if (text[pos] == '"')
            ReadQuoted(builder);
        else
            ReadPlain(builder);
        return true;
    }

    /// <summary>Moves to the start of the next line, passing over what is left of this one.</summary>
    public bool NextLine()
    {
        while (Read())
        {
        }

        if (isAllEnd)
            return false;
        bool isReturn = text[pos++] == '\r';
        if (isReturn && isAllEnd)
            return false;
        if (isReturn && text[pos] == '\n')
            pos++;
        line++;
        return true;
    }

    /// <summary>Reads the next field. A field that is missing or empty gives the default and false.</summary>
    public bool Pop(out string v, string def, StringBuilder? builder = null)
    {
        bool filled = ReadFilled(ref builder);
        v = filled ? builder.ToString() : def;
        return filled;
    }

    /// <summary>Reads "-" and digits up to the first other character.</summary>
    public bool Pop(out int v, int def, StringBuilder? builder = null)
    {
        bool filled = ReadFilled(ref builder);
        v = filled ? builder.ParseInt() : def;
        return filled;
    }

    public bool Pop(out long v, long def, StringBuilder? builder = null)
    {
        bool filled = ReadFilled(ref builder);
        v = filled ? builder.ParseLong() : def;
        return filled;
    }

    /// <summary>A field that is no number gives the default too.</summary>
    public bool Pop(out float v, float def, StringBuilder? builder = null)
    {
        if (ReadFilled(ref builder) && TryParse(builder, out v))
            return true;
        v = def;
        return false;
    }

    internal static bool TryParse(StringBuilder builder, out float v)
    {
        Span<char> number = stackalloc char[LongestNumber];
        int length = int.Min(builder.Length, LongestNumber);
        builder.CopyTo(0, number, length);
        return float.TryParse(number[..length], NumberStyles.Float, CultureInfo.InvariantCulture, out v);
    }

    private static StringBuilder GetBuilder(StringBuilder? builder) => builder ?? (shared ??= new StringBuilder());

    private bool ReadFilled([NotNull] ref StringBuilder? builder)
    {
        builder = GetBuilder(builder);
        return Read(builder) && builder.Length > 0;
    }

    private void ReadPlain(StringBuilder builder)
    {
        var rest = text.AsSpan(pos);
        int end = rest.IndexOfAny(',', '\r', '\n');
        if (end < 0)
            end = rest.Length;
        builder.Append(rest[..end]);
        pos += end;
        if (!isAllEnd && text[pos] == ',')
            pos++;
    }

    private void ReadQuoted(StringBuilder builder)
    {
        pos++;
        while (!isAllEnd)
        {
            char c = text[pos++];
            if (c is '\r' or '\n')
            {
                if (c == '\r' && !isAllEnd && text[pos] == '\n')
                    pos++;
                line++;
                c = '\n';
            }
            else if (c == '"')
            {
                // Only a comma or the end of the line closes the field; a second quote is one of its characters.
                if (isLineEnd)
                    return;
                c = text[pos++];
                if (c == ',')
                    return;
            }

            builder.Append(c);
        }
    }
}
