using System;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Quarn;

/// <summary>What stored bundles have in common: their scrambling, their folder, the platform's name.</summary>
public static partial class AssetBundleUtility
{
    private const int Period = 256;

    /// <summary>Scrambles in place. Doing it twice with the same key restores the bytes.</summary>
    public static void Encrypt(Span<byte> bytes, int key_value, bool old_jamming = false) => Encrypt(bytes, 0, key_value, old_jamming);

    /// <summary>Scrambles in place a part that begins at a place of its file.</summary>
    internal static void Encrypt(Span<byte> bytes, long place, int key_value, bool old_jamming = false)
    {
        Span<byte> pad = stackalloc byte[Period];
        var table = Jamming.GetTable(old_jamming);
        int step = (key_value >> 8) % 3 + 1;
        for (int i = 0; i < Period; i++)
            pad[i] = table[(byte)(key_value + i * step)];

        for (; bytes.Length > 0 && place % Period != 0; bytes = bytes[1..])
            bytes[0] ^= pad[(int)(place++ % Period)];

        var pads = MemoryMarshal.Cast<byte, Vector<byte>>(pad);
        for (; bytes.Length >= Period; bytes = bytes[Period..])
        {
            var block = MemoryMarshal.Cast<byte, Vector<byte>>(bytes[..Period]);
            for (int i = 0; i < pads.Length; i++)
                block[i] ^= pads[i];
        }

        for (int i = 0; i < bytes.Length; i++)
            bytes[i] ^= pad[i];
    }

    public static void Decrypt(Span<byte> bytes, int key_value, bool old_jamming = false) => Encrypt(bytes, key_value, old_jamming);

    /// <summary>The digits of a text without leading zeros; the text itself when that leaves none.</summary>
    public static string ToNumeric(string str)
    {
        string digits = string.Concat(str.Where(char.IsAsciiDigit)).TrimStart('0');
        return digits.Length > 0 ? digits : str;
    }

    /// <summary>Tells one installed copy of the program from another.</summary>
    public static string GetInstanceMD5() =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(Environment.ProcessPath ?? Environment.CurrentDirectory)));
}
