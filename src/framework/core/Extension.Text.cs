using System;
using System.Text;

namespace Quarn;

public static partial class Extension
{
    public static bool Equals(this StringBuilder builder, string str) => builder.Equals(str.AsSpan());

    /// <summary>In place, and only A to Z.</summary>
    public static void ToLower(this StringBuilder builder)
    {
        for (int i = 0; i < builder.Length; i++)
        {
            if (char.IsAsciiLetterUpper(builder[i]))
                builder[i] += (char)32;
        }
    }

    public static void Copy(this StringBuilder builder, StringBuilder src_builder) => builder.Clear().Append(src_builder);

    /// <summary>Appends without making a text first.</summary>
    public static void Append(StringBuilder builder, in AsciiString str)
    {
        foreach (byte b in str.Bytes)
            builder.Append((char)b);
    }

    /// <summary>Reads "-" and digits up to the first other character; 0 when there are none, and no check for overflow.</summary>
    public static int ParseInt(this StringBuilder builder)
    {
        int i = 0;
        return builder.ParseInt(ref i);
    }

    /// <summary>Reads "-" and digits from a position on, which moves behind them; 0 when there are none.</summary>
    public static int ParseInt(this StringBuilder builder, ref int i) => unchecked((int)Parse(builder, ref i));

    public static long ParseLong(this StringBuilder builder)
    {
        int i = 0;
        return Parse(builder, ref i);
    }

    /// <summary>Appends 32 hexadecimal digits made of the name hashes of a text.</summary>
    public static void AppendHash128(this StringBuilder builder, string str)
    {
        for (int pattern = 0; pattern < 4; pattern++)
            AppendBytes(builder, Hash.GetHashCode(str, pattern));
    }

    public static void AppendHash128(this StringBuilder builder, in AsciiString str)
    {
        for (int pattern = 0; pattern < 4; pattern++)
            AppendBytes(builder, Hash.GetHashCode(str, pattern));
    }

    private static long Parse(StringBuilder builder, ref int i)
    {
        bool negative = i < builder.Length && builder[i] == '-';
        if (negative)
            i++;
        long value = 0;
        for (; i < builder.Length && char.IsAsciiDigit(builder[i]); i++)
            value = unchecked(value * 10 + builder[i] - '0');
        return negative ? -value : value;
    }

    /// <summary>The lowest byte comes first.</summary>
    private static void AppendBytes(StringBuilder builder, int hash)
    {
        for (int shift = 0; shift < 32; shift += 8)
        {
            builder.Append(AsciiString.hexadecimalChars[hash >> (shift + 4) & 15]);
            builder.Append(AsciiString.hexadecimalChars[hash >> shift & 15]);
        }
    }
}
