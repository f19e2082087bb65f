using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using MessagePack;

namespace Qel;

/// <summary>What the messages of the real-time server need of the packer and unpacker beyond the library's own.</summary>
public static class MsgPackValues
{
    /// <summary>The deepest packet nests 14 arrays.</summary>
    private const int MaxNesting = 32;

    /// <summary>The shortest form for a signed number. The library would write 128 and above as unsigned.</summary>
    public static void WriteSigned(this ref MessagePackWriter packer, long value)
    {
        if (value <= sbyte.MaxValue)
            packer.Write(value);
        else if (value <= short.MaxValue)
            packer.WriteInt16((short)value);
        else if (value <= int.MaxValue)
            packer.WriteInt32((int)value);
        else
            packer.WriteInt64(value);
    }

    /// <summary>Passes over one value, or over the head of one that holds others, and tells how many follow inside.</summary>
    /// <exception cref="EndOfStreamException">It is not all there.</exception>
    public static long ReadHead(this ref MessagePackReader unpacker)
    {
        switch (unpacker.NextMessagePackType)
        {
            case MessagePackType.Array:
                return unpacker.TryReadArrayHeader(out int items) ? items : throw new EndOfStreamException();
            case MessagePackType.Map:
                return unpacker.TryReadMapHeader(out int pairs) ? 2L * pairs : throw new EndOfStreamException();
            default:
                unpacker.Skip();
                return 0;
        }
    }

    /// <summary>Makes room for the values that follow, and tells how many they are.</summary>
    /// <exception cref="EndOfStreamException">The data cannot hold so many.</exception>
    public static int ReadList<T>(this ref MessagePackReader unpacker, ref List<T> list, bool isNew)
    {
        int count = unpacker.End ? 0 : unpacker.ReadArrayHeader();
        if (!isNew)
            list = new List<T>();
        list.Capacity = count;
        return count;
    }

    /// <summary>Fills a new record, which has to be there.</summary>
    public static T ReadRecord<T>(this ref MessagePackReader unpacker, T record) where T : IMsgPackRecord
    {
        if (unpacker.End)
            throw new EndOfStreamException();
        record.UnpackFromMessage(ref unpacker, isNew: true);
        return record;
    }

    public static byte[]? ReadByteArray(this ref MessagePackReader unpacker) => unpacker.ReadBytes()?.ToArray();

    /// <summary>How many bytes the first value takes; 0 while its end is not there yet.</summary>
    /// <exception cref="InvalidDataException">It nests deeper than any message.</exception>
    public static int Measure(ReadOnlyMemory<byte> bytes)
    {
        var unpacker = new MessagePackReader(bytes);
        Span<long> left = stackalloc long[MaxNesting];
        int depth = 0;
        left[0] = 1;
        try
        {
            while (depth >= 0)
            {
                if (left[depth]-- == 0)
                {
                    depth--;
                    continue;
                }
                long inside = unpacker.ReadHead();
                if (inside == 0)
                    continue;
                if (++depth == MaxNesting)
                    throw new InvalidDataException("MsgPack nests too deep.");
                left[depth] = inside;
            }
            return (int)unpacker.Consumed;
        }
        catch (EndOfStreamException)
        {
            return 0;
        }
    }
}
