using System;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Quarn;

/// <summary>
/// A text of at most 64 single-byte characters, held inside the value: copying it copies the text, and only
/// <see cref="ToString"/> allocates. What does not fit is dropped. Equality and hash cover the whole buffer.
/// </summary>
public struct AsciiString : IEquatable<AsciiString>
{
    public const int Capacity = 64;
    public const string hexadecimalChars = "0123456789abcdef";
    public static readonly AsciiString empty;

    private Buffer buffer;

    public AsciiString(string? str)
    {
        Append(str);
    }

    public AsciiString(in AsciiString src, int index = 0, int _length = Capacity)
    {
        Append(src.Slice(index, _length));
    }

    /// <summary>A decimal number, padded in front; the sign does not count as a digit.</summary>
    public AsciiString(int v, int digit_count, char pad_char)
    {
        AppendInt(v, digit_count, pad_char);
    }

    /// <summary>A hexadecimal number, padded in front.</summary>
    public AsciiString(uint v, int digit_count, char pad_char)
    {
        AppendHex(v, digit_count, pad_char);
    }

    public int length { readonly get; private set; }

    public readonly bool isEmpty => length == 0;

    /// <summary>The characters held.</summary>
    [UnscopedRef]
    public readonly ReadOnlySpan<byte> Bytes => ((ReadOnlySpan<byte>)buffer)[..length];

    /// <summary>Reaches all 64 places, whatever the length; other indexes read as 0 and take nothing.</summary>
    public char this[int index]
    {
        readonly get => (char)Get(index);
        set => Set(index, (byte)value);
    }

    public void Append(byte v)
    {
        if (length < Capacity)
            buffer[length++] = v;
    }

    public void Append(char v) => Append((byte)v);

    /// <summary>A null text clears the value.</summary>
    public void Append(string? v)
    {
        if (v is null)
        {
            Clear();
            return;
        }

        int end = int.Min(v.Length, Capacity - length);
        for (int i = 0; i < end; i++)
            buffer[length++] = (byte)v[i];
    }

    public void Append(in AsciiString v) => Append(v.Bytes);

    public void Append(ReadOnlySpan<byte> bytes)
    {
        bytes = bytes[..int.Min(bytes.Length, Capacity - length)];
        bytes.CopyTo(buffer[length..]);
        length += bytes.Length;
    }

    public void AppendReverse(in AsciiString v)
    {
        for (int i = v.length - 1; i >= 0; i--)
            Append(v.buffer[i]);
    }

    public void AppendInt(int v, int digit_count, char pad_char)
    {
        if (v < 0)
            Append('-');
        AppendNumber((uint)long.Abs(v), 10, digit_count, pad_char);
    }

    public void AppendHex(uint v, int digit_count, char pad_char) => AppendNumber(v, 16, digit_count, pad_char);

    public void Clear() => this = default;

    public void ToLower()
    {
        foreach (ref byte b in Written())
        {
            if (b is >= (byte)'A' and <= (byte)'Z')
                b += 32;
        }
    }

    public void ToUpper()
    {
        foreach (ref byte b in Written())
        {
            if (b is >= (byte)'a' and <= (byte)'z')
                b -= 32;
        }
    }

    public void Replace(char old_char, char new_char) => Written().Replace((byte)old_char, (byte)new_char);

    /// <summary>Writes one place of the buffer; the length never changes.</summary>
    public bool Set(int index, byte b)
    {
        if ((uint)index >= Capacity)
            return false;
        buffer[index] = b;
        return true;
    }

    public readonly byte Get(int index) => (uint)index < Capacity ? buffer[index] : (byte)0;

    public readonly int IndexOf(char find_char, int start_index = 0)
    {
        start_index = int.Clamp(start_index, 0, length);
        int found = Bytes[start_index..].IndexOf((byte)find_char);
        return found < 0 ? -1 : start_index + found;
    }

    public readonly int LastIndexOf(char find_char) => Bytes.LastIndexOf((byte)find_char);

    public readonly void Substring(int index, int _length, out AsciiString dst_str) => dst_str = new AsciiString(this, index, _length);

    public readonly void Substring(int index, out AsciiString dst_str) => dst_str = new AsciiString(this, index);

    /// <summary>Nothing starts with an empty text.</summary>
    public readonly bool StartsWith(in AsciiString str) => !str.isEmpty && Bytes.StartsWith(str.Bytes);

    public readonly bool StartsWith(string? str) => !string.IsNullOrEmpty(str) && str.Length <= length && Matches(str);

    public readonly bool Equals(AsciiString v) =>
        length == v.length && ((ReadOnlySpan<byte>)buffer).SequenceEqual(v.buffer);

    public readonly bool Equals(string? str) => str is not null && str.Length == length && Matches(str);

    public override readonly bool Equals(object? obj) => obj is AsciiString v && Equals(v);

    public readonly bool HasUpperCase() => Bytes.ContainsAnyInRange((byte)'A', (byte)'Z');

    /// <summary>All 32-bit words of the buffer, combined by exclusive or. Manifests are sorted by it.</summary>
    public override readonly int GetHashCode()
    {
        long folded = 0;
        foreach (long pair in MemoryMarshal.Cast<byte, long>(buffer))
            folded ^= pair;
        return (int)folded ^ (int)(folded >> 32);
    }

    /// <summary>Reads a sign and the digits up to the first other character; 0 when there are none, and no check for overflow.</summary>
    public readonly int ToInt()
    {
        int value = 0;
        for (int i = buffer[0] is (byte)'+' or (byte)'-' ? 1 : 0; IsDigit(i); i++)
            value = unchecked(value * 10 + Digit(i));
        return buffer[0] == '-' ? unchecked(-value) : value;
    }

    /// <summary>Reads a number such as -2.5e2. A leading "+" is no part of a number here.</summary>
    public readonly float ToFloat()
    {
        double sum = 0;
        int i = buffer[0] == '-' ? 1 : 0;
        for (; IsDigit(i); i++)
            sum = sum * 10 + Digit(i);

        if (At(i) == '.')
        {
            double weight = 1;
            for (i++; IsDigit(i); i++)
                sum += (weight *= 0.1) * Digit(i);
        }

        if (At(i) is (byte)'e' or (byte)'E')
        {
            int exponent = new AsciiString(this, i + 1).ToInt();
            double step = exponent < 0 ? 0.1 : 10;
            for (; exponent != 0 && sum != 0 && double.IsFinite(sum); exponent -= int.Sign(exponent))
                sum *= step;
        }

        return (float)(buffer[0] == '-' ? -sum : sum);
    }

    public override readonly string ToString() => Encoding.Latin1.GetString(Bytes);

    private void AppendNumber(uint value, uint radix, int digitCount, char pad)
    {
        Span<byte> digits = stackalloc byte[Capacity];
        int first = Capacity;
        do
        {
            digits[--first] = (byte)hexadecimalChars[(int)(value % radix)];
            value /= radix;
        }
        while (value != 0);

        int start = int.Min(first, Capacity - int.Clamp(digitCount, 1, Capacity));
        digits[start..first].Fill((byte)pad);
        Append(digits[start..]);
    }

    private readonly bool Matches(string start)
    {
        for (int i = 0; i < start.Length; i++)
        {
            if (buffer[i] != start[i])
                return false;
        }

        return true;
    }

    private readonly byte At(int index) => index < length ? buffer[index] : (byte)0;

    private readonly bool IsDigit(int index) => At(index) is >= (byte)'0' and <= (byte)'9';

    private readonly int Digit(int index) => buffer[index] - '0';

    [UnscopedRef]
    private readonly ReadOnlySpan<byte> Slice(int index, int count)
    {
        index = int.Clamp(index, 0, length);
        return Bytes.Slice(index, int.Clamp(count, 0, length - index));
    }

    [UnscopedRef]
    private Span<byte> Written() => ((Span<byte>)buffer)[..length];

    [InlineArray(Capacity)]
    private struct Buffer
    {
        private byte first;
    }
}
