/*
 * Turns a number into a damaged copy: Make seeds a Random from the seed and the number, picks a
 * sample, changes it one to six times and mostly repairs its checksums. No state passes from one
 * copy to the next, so a worker can start at any number. A copy depends on the order of the random
 * draws and of the samples; another draw in between gives other copies for the same numbers.
 */
using System;
using System.Buffers.Binary;

namespace Paperlight.Fuzzer;

/// <summary>Makes damaged copies of samples. The same seed and number always give the same copy.</summary>
internal sealed class Spoiler(Reader reader, Input[] samples, int seed)
{
    private const int MostChanges = 6;

    // Where sizes and counts go wrong.
    private static readonly int[] numbers =
        [0, 1, -1, 2, 127, 128, 255, 256, 32767, 32768, 65535, 65536, int.MaxValue, int.MinValue, int.MaxValue / 2, 1 << 30, 1 << 24,
            0x7f800000, 1];

    internal Input Make(long number)
    {
        var random = new Random(HashOf(number));
        var sample = samples[random.Next(samples.Length)];
        // Some changes write in place, and the sample is needed whole for later copies.
        byte[] bytes = (byte[])sample.Bytes.Clone();
        // Next gives 0 to 5 and the loop still runs at 0, hence 1 to 6 changes. A cut at position
        // 0 leaves nothing, and the loop stops there, as Change needs at least one byte.
        for (int changes = random.Next(MostChanges); changes >= 0 && bytes.Length > 0; changes--)
            bytes = Change(bytes, random);
        // One copy in four keeps its wrong checksums, so that the check itself is tried too.
        if (random.Next(4) > 0)
            reader.Seal?.Invoke(bytes);
        return sample with { Bytes = bytes };
    }

    private byte[] Change(byte[] bytes, Random random)
    {
        // Most of what decides over the rest stands at the beginning.
        int at = random.Next(random.Next(3) == 0 ? Math.Min(bytes.Length, 200) : bytes.Length);
        // 1 to 7 or 1 to 1999 bytes, equally often, but never past the end.
        int length = Math.Min(random.Next(1, random.Next(2) == 0 ? 8 : 2000), bytes.Length - at);
        // Of ten draws, two flip a bit, one sets a byte, three write a telling number, and one
        // each cuts off, leaves out, repeats or inserts a piece of some sample.
        switch (random.Next(10))
        {
            case 0 or 1:
                bytes[at] ^= (byte)(1 << random.Next(8));
                return bytes;
            case 2:
                bytes[at] = (byte)random.Next(256);
                return bytes;
            case 3 or 4 or 5:
                Write(bytes.AsSpan(at), numbers[random.Next(numbers.Length)], random.Next(4));
                return bytes;
            case 6:
                return bytes[..at];
            case 7:
                return [.. bytes.AsSpan(0, at), .. bytes.AsSpan(at + length)];
            case 8:
                // Repeats a piece: ABCDEF with at 1 and length 2 becomes ABCBCDEF.
                return [.. bytes.AsSpan(0, at + length), .. bytes.AsSpan(at)];
            default:
                byte[] other = samples[random.Next(samples.Length)].Bytes;
                int from = random.Next(other.Length);
                return [.. bytes.AsSpan(0, at), .. other.AsSpan(from, Math.Min(length, other.Length - from)), .. bytes.AsSpan(at)];
        }
    }

    /// <summary>
    /// Forms 2 and 3 both mean little-endian, which is thus twice as likely as big-endian. Where
    /// too few bytes are left, just the lowest byte is written. A short keeps the low 16 bits, so
    /// 65535 becomes -1.
    /// </summary>
    private static void Write(Span<byte> to, int number, int form)
    {
        if (form == 0 && to.Length >= 2)
            BinaryPrimitives.WriteInt16LittleEndian(to, (short)number);
        else if (form == 1 && to.Length >= 4)
            BinaryPrimitives.WriteInt32BigEndian(to, number);
        else if (to.Length >= 4)
            BinaryPrimitives.WriteInt32LittleEndian(to, number);
        else
            to[0] = (byte)number;
    }

    /// <summary>Neighbours must not begin alike.</summary>
    private int HashOf(long number)
    {
        // Adding 1 keeps number 0 from making the product 0. The shifts bind tighter than ^, so
        // the seed goes into the upper half only.
        ulong mixed = ((ulong)number + 1) * 0x9e3779b97f4a7c15 ^ (ulong)seed << 32;
        mixed = (mixed ^ mixed >> 30) * 0xbf58476d1ce4e5b9;
        return (int)(mixed >> 32);
    }
}
