using System;
using System.Runtime.InteropServices;

namespace Quarn;

/// <summary>Gives the bytes of a value in memory order, always in the same shared array of 8.</summary>
public static unsafe class ContainerBitConverter
{
    public static readonly byte[] bytes = new byte[sizeof(long)];

    public static byte[] GetBytes(char value) => GetBytes((byte*)&value, sizeof(char));

    public static byte[] GetBytes(ushort value) => GetBytes((byte*)&value, sizeof(ushort));

    public static byte[] GetBytes(int value) => GetBytes((byte*)&value, sizeof(int));

    public static byte[] GetBytes(float value) => GetBytes((byte*)&value, sizeof(float));

    public static byte[] GetBytes(long value) => GetBytes((byte*)&value, sizeof(long));

    public static byte[] GetBytes(byte* pointer, int count)
    {
        Array.Clear(bytes);
        Marshal.Copy((nint)pointer, bytes, 0, count);
        return bytes;
    }
}
