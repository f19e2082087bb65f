using System;
using System.Text;

namespace Quarn;

/// <summary>
/// Reads characters out of bytes, a string or a builder, whichever is set. Each is combined with <see cref="xorValue"/>.
/// Without a source there are none.
/// </summary>
public struct VariousCodeReader
{
    public byte[]? bytes;
    public string? str;
    public StringBuilder? sb;
    public int xorValue;

    public VariousCodeReader(byte[] _bytes, int xor_value)
    {
        bytes = _bytes;
        xorValue = xor_value;
    }

    public VariousCodeReader(string _str, int xor_value)
    {
        str = _str;
        xorValue = xor_value;
    }

    public VariousCodeReader(StringBuilder _sb, int xor_value)
    {
        sb = _sb;
        xorValue = xor_value;
    }

    public readonly int length => bytes?.Length ?? str?.Length ?? sb?.Length ?? 0;

    public readonly char this[int index] => GetChar(index);

    public readonly char GetChar(int index)
    {
        if (bytes is not null)
            return (char)(bytes[index] ^ xorValue);
        if (str is not null)
            return (char)(str[index] ^ xorValue);
        return sb is not null ? (char)(sb[index] ^ xorValue) : '\0';
    }

    /// <summary>The character if it is plain ASCII, else a blank.</summary>
    public readonly byte GetByte(int index) => GetChar(index) is < '\x80' and var plain ? (byte)plain : (byte)' ';

    /// <summary>Appends the characters before <paramref name="end"/>, or all that follow.</summary>
    public readonly void AppendTo(StringBuilder sb, int start = 0, int end = 0)
    {
        for (int i = start; i < (end > 0 ? end : length); i++)
            sb.Append(GetChar(i));
    }

    /// <summary>Forgets the source, and gives a builder back to its pool if asked to.</summary>
    public void Clear(bool pool_stringbuilder)
    {
        if (pool_stringbuilder)
            Temporary.ReleaseStringBuilder(ref sb);
        this = default;
    }

    /// <summary>A string is given as it is; anything else is read out, and kept in place of the source.</summary>
    public override string ToString()
    {
        if (str is not null && bytes is null && sb is null)
            return str;
        this = new VariousCodeReader(string.Create(length, this, static (into, from) => from.CopyTo(into)), 0);
        return str!;
    }

    /// <summary>Fills the span, which is as long as the source.</summary>
    internal readonly void CopyTo(Span<char> into)
    {
        for (int i = 0; i < into.Length; i++)
            into[i] = GetChar(i);
    }
}
