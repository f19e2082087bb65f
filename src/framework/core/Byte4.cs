using System.Runtime.InteropServices;
using Engine;

namespace Quarn;

/// <summary>
/// Four bytes, also read as two 16-bit halves, as one integer or as a float's bits. As a colour: red, green, blue, alpha.
/// </summary>
[StructLayout(LayoutKind.Explicit)]
public struct Byte4
{
    [FieldOffset(0)]
    public byte x;

    [FieldOffset(1)]
    public byte y;

    [FieldOffset(2)]
    public byte z;

    [FieldOffset(3)]
    public byte w;

    [FieldOffset(0)]
    public short short0;

    [FieldOffset(2)]
    public short short1;

    [FieldOffset(0)]
    public int Int;

    [FieldOffset(0)]
    public uint UInt;

    [FieldOffset(0)]
    public float Float;

    public Byte4(byte _x, byte _y, byte _z, byte _w)
    {
        x = _x;
        y = _y;
        z = _z;
        w = _w;
    }

    public Byte4(int v)
    {
        Int = v;
    }

    public Byte4(uint v)
    {
        UInt = v;
    }

    public Byte4(float v)
    {
        Float = v;
    }

    public readonly Color32 ToColor32() => new(x, y, z, w);

    public void FromColor32(Color32 c) => this = new Byte4(c.R, c.G, c.B, c.A);
}
