using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace DWAL;

/// <summary>Reads what a <see cref="BinaryWriter"/> wrote, without copying blocks of bytes.</summary>
internal sealed class MemoryReader(ReadOnlyMemory<byte> memory)
{
    private int at;

    internal ReadOnlyMemory<byte> ReadBytes(int count)
    {
        if (count < 0 || count > memory.Length - at)
            throw new InvalidDataException("The sound bank is cut short.");
        at += count;
        return memory.Slice(at - count, count);
    }

    internal byte ReadByte() => ReadBytes(1).Span[0];

    internal bool ReadBoolean() => ReadByte() != 0;

    internal int ReadInt32() => BinaryPrimitives.ReadInt32LittleEndian(ReadBytes(sizeof(int)).Span);

    /// <summary>One that is no number would silence the whole mix for good.</summary>
    internal float ReadSingle()
    {
        float number = BinaryPrimitives.ReadSingleLittleEndian(ReadBytes(sizeof(float)).Span);
        return float.IsFinite(number) ? number : throw new InvalidDataException("The sound bank is damaged.");
    }

    internal string ReadText()
    {
        int length = 0;
        for (int shift = 0; shift < 28; shift += 7)
        {
            byte part = ReadByte();
            length |= (part & 0x7f) << shift;
            if (part < 0x80)
                break;
        }

        return Encoding.UTF8.GetString(ReadBytes(length).Span);
    }

    internal T[] ReadList<T>(Func<MemoryReader, T> read)
    {
        int count = ReadInt32();
        // Each takes some bytes, so that a damaged number cannot ask for endless memory.
        if (count < 0 || count > memory.Length - at)
            throw new InvalidDataException("The sound bank is cut short.");
        var list = new T[count];
        for (int i = 0; i < count; i++)
            list[i] = read(this);
        return list;
    }
}
