using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Lists of plain values as packed files hold them: the number of values, then the values as they lie in memory.</summary>
internal static class PackedArrays
{
    internal static void WriteArray<T>(this BinaryWriter writer, ReadOnlySpan<T> values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes(values));
    }

    internal static T[] ReadArray<T>(this BinaryReader reader) where T : unmanaged
    {
        var values = new T[reader.ReadCount(Marshal.SizeOf<T>())];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }

    internal static void ReadInto<T>(this BinaryReader reader, List<T> list) where T : unmanaged
    {
        CollectionsMarshal.SetCount(list, reader.ReadCount(Marshal.SizeOf<T>()));
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(list)));
    }

    /// <summary>A damaged number must not ask for endless memory: there have to be so many bytes for each of what it counts.</summary>
    internal static int ReadCount(this BinaryReader reader, int size)
    {
        int count = reader.ReadInt32();
        return count >= 0 && (long)count * size <= reader.BaseStream.Length - reader.BaseStream.Position
            ? count
            : throw new InvalidDataException("It is damaged.");
    }
}
