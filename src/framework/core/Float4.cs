using System;
using System.Globalization;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>
/// Four floats that can be read as a number, a vector, a colour or a rotation. Writing a smaller view leaves the others as they were.
/// </summary>
public struct Float4(float x, float y = 0f, float z = 0f, float w = 0f) : IEquatable<Float4>
{
    public float x = x;
    public float y = y;
    public float z = z;
    public float w = w;

    public Float4(Vector2 v)
        : this(v.X, v.Y)
    {
    }

    public Float4(Vector3 v)
        : this(v.X, v.Y, v.Z)
    {
    }

    public Float4(Vector4 v)
        : this(v.X, v.Y, v.Z, v.W)
    {
    }

    public Float4(Color v)
        : this(v.R, v.G, v.B, v.A)
    {
    }

    public Float4(Quaternion v)
        : this(v.X, v.Y, v.Z, v.W)
    {
    }

    public float Float
    {
        readonly get => x;
        set => x = value;
    }

    public Vector2 Vector2
    {
        readonly get => new(x, y);
        set => (x, y) = (value.X, value.Y);
    }

    public Vector3 Vector3
    {
        readonly get => new(x, y, z);
        set => (x, y, z) = (value.X, value.Y, value.Z);
    }

    public Vector4 Vector4
    {
        readonly get => new(x, y, z, w);
        set => this = new Float4(value);
    }

    public Color Color
    {
        readonly get => new(x, y, z, w);
        set => this = new Float4(value);
    }

    public Quaternion Quaternion
    {
        readonly get => new(x, y, z, w);
        set => this = new Float4(value);
    }

    public static implicit operator Float4(float v) => new(v);

    public static implicit operator Float4(Vector2 v) => new(v);

    public static implicit operator Float4(Vector3 v) => new(v);

    public static implicit operator Float4(Vector4 v) => new(v);

    public static implicit operator Float4(Color v) => new(v);

    public static implicit operator Float4(Quaternion v) => new(v);

    public static implicit operator float(Float4 v) => v.Float;

    public static implicit operator Vector2(Float4 v) => v.Vector2;

    public static implicit operator Vector3(Float4 v) => v.Vector3;

    public static implicit operator Vector4(Float4 v) => v.Vector4;

    public static implicit operator Color(Float4 v) => v.Color;

    public static implicit operator Quaternion(Float4 v) => v.Quaternion;

    /// <summary>Compares as floats do: a component that is not a number equals nothing.</summary>
    public readonly bool Equals(Float4 v) => x == v.x && y == v.y && z == v.z && w == v.w;

    public override readonly bool Equals(object? obj) => obj is Float4 v && Equals(v);

    public override readonly int GetHashCode() => Bits(x) ^ Bits(y) ^ Bits(z) ^ Bits(w);

    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"{x}, {y}, {z}, {w}");

    /// <summary>Adding 0 makes one of the two zeros, which are equal and must hash alike.</summary>
    private static int Bits(float v) => BitConverter.SingleToInt32Bits(v + 0f);
}
