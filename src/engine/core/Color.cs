/*
 * Holds a color as four floats and converts it from text and bytes, and to packed bytes and a
 * vector. The operators work on each channel, alpha included, and return new values. Sums and
 * products are not clamped, so channels may leave 0 to 1 until ToByte cuts them back for ToBytes.
 */
using System;
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Red, green, blue and alpha from 0 to 1, alpha not multiplied in.</summary>
public record struct Color(float R, float G, float B, float A = 1f)
{
    public static readonly Color White = new(1f, 1f, 1f);
    public static readonly Color Black = new(0f, 0f, 0f);
    public static readonly Color Clear = new(0f, 0f, 0f, 0f);
    public static readonly Color Red = new(1f, 0f, 0f);
    public static readonly Color Green = new(0f, 1f, 0f);
    public static readonly Color Blue = new(0f, 0f, 1f);
    public static readonly Color Gray = new(0.5f, 0.5f, 0.5f);

    public static Color operator *(Color color, float factor) =>
        new(color.R * factor, color.G * factor, color.B * factor, color.A * factor);

    public static Color operator *(Color left, Color right) =>
        new(left.R * right.R, left.G * right.G, left.B * right.B, left.A * right.A);

    public static Color operator +(Color left, Color right) =>
        new(left.R + right.R, left.G + right.G, left.B + right.B, left.A + right.A);

    /// <summary>
    /// The record has no minus, so the difference is made by adding from times -1. Only the rate is
    /// clamped: 1.5 gives the same as 1.
    /// </summary>
    public static Color Lerp(Color from, Color to, float rate) => from + (to + from * -1f) * Math.Clamp(rate, 0f, 1f);

    public static Color FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Reads "#rrggbb" or "#rrggbbaa", with or without the "#", their short forms "#rgb" and "#rgba", and common names.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        if (ColorNames.TryFind(text, out color))
            return true;
        // Must be asked before the "#" is trimmed: three or four digits count as a color only
        // behind one, so "abc" is refused unless it is a known name.
        bool isShort = text.Length is 4 or 5 && text[0] == '#';
        text = text.TrimStart('#');
        if (!(isShort || text.Length is 6 or 8)
            || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        // A missing alpha is filled in as opaque, so that below alpha always sits in the lowest
        // digits: "#f80" becomes 0xf80f, then 255, 136, 0, 255.
        if (text.Length is 3)
            value = (value << 4) | 0xf;
        else if (text.Length is 6)
            value = (value << 8) | 0xff;
        color = isShort
            ? FromBytes(Double(value >> 12), Double(value >> 8), Double(value >> 4), Double(value))
            : FromBytes((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;

        // Times 17 repeats the digit: 0x8 becomes 0x88.
        static byte Double(uint digit) => (byte)((digit & 0xf) * 17);
    }

    public readonly Vector4 ToVector() => new(R, G, B, A);

    /// <summary>Four bytes in memory order: red, green, blue, alpha.</summary>
    public readonly uint ToBytes() => ToByte(R) | (uint)ToByte(G) << 8 | (uint)ToByte(B) << 16 | (uint)ToByte(A) << 24;

    /// <summary>
    /// The cast cuts off the fraction, so the added half rounds to nearest: 0.5 gives 128.
    /// </summary>
    private static byte ToByte(float value) => (byte)(Math.Clamp(value, 0f, 1f) * 255f + 0.5f);
}
