/*
 * Applies XOR with a key byte to single values. XOR undoes itself, so the methods named for
 * encryption just call their decryption twins, and using the same key twice gives the value back.
 * Floats take a detour through the shared array of ContainerBitConverter.
 */
using System;

namespace Quarn;

/// <summary>Mixes the values of a column with its key byte. Only the lowest byte of a whole number changes.</summary>
public static class ContainerEncryption
{
    /// <summary>
    /// The byte widens with zeros, so the upper bits stay: 0x1234 with key 0xFF gives 0x12CB.
    /// </summary>
    public static int xorDecryptionToInt32(int value, byte key) => value ^ key;

    public static uint xorDecryptionToUInt32(uint value, byte key) => value ^ key;

    public static long xorDecryptionToInt64(long value, byte key) => value ^ key;

    public static ulong xorDecryptionToUInt64(ulong value, byte key) => value ^ key;

    /// <summary>All four bytes are mixed.</summary>
    public static float xorDecryptionToSingle(float value, byte key)
    {
        // This array is shared and holds the value only until the next GetBytes call, so the
        // result is read from it at once.
        byte[] bytes = ContainerBitConverter.GetBytes(value);
        // Runs over all 8 entries, though only the first four are read back.
        for (int i = 0; i < bytes.Length; i++)
            bytes[i] ^= key;
        return BitConverter.ToSingle(bytes, 0);
    }

    /// <summary>
    /// False only when the stored number equals the key: with key 5, a stored 5 is false and 4 is
    /// true.
    /// </summary>
    public static bool xorDecryptionToBoolean(int value, byte key) => (value ^ key) != 0;

    /// <summary>
    /// The XOR is done as int; the cast back loses nothing, since only the low byte differs.
    /// </summary>
    public static short xorDecryptionToInt16(short value, byte key) => (short)(value ^ key);

    public static ushort xorDecryptionToUInt16(ushort value, byte key) => (ushort)(value ^ key);

    public static byte xorDecryptionToByte(byte value, byte key) => (byte)(value ^ key);

    public static int xorEncryptionToInt32(int value, byte key) => xorDecryptionToInt32(value, key);

    public static uint xorEncryptionToUInt32(uint value, byte key) => xorDecryptionToUInt32(value, key);

    public static long xorEncryptionToInt64(long value, byte key) => xorDecryptionToInt64(value, key);

    public static ulong xorEncryptionToUInt64(ulong value, byte key) => xorDecryptionToUInt64(value, key);

    public static float xorEncryptionToSingle(float value, byte key) => xorDecryptionToSingle(value, key);

    public static short xorEncryptionToInt16(short value, byte key) => xorDecryptionToInt16(value, key);

    public static ushort xorEncryptionToUInt16(ushort value, byte key) => xorDecryptionToUInt16(value, key);

    public static byte xorEncryptionToByte(byte value, byte key) => xorDecryptionToByte(value, key);
}
