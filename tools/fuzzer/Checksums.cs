/*
 * Repairs the checksums of damaged files in place, so that a reader does not turn them away at the
 * sum but goes on to the damage itself. Each method handles one format and leaves alone what it
 * cannot find its way through.
 */
using System;
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;
using Quarn;

namespace Paperlight.Fuzzer;

/// <summary>Writes checksums that fit a damaged file.</summary>
internal static class Checksums
{
    internal static void OfPng(byte[] file)
    {
        int start = file.AsSpan().IndexOf("IHDR"u8);
        // Here at is the place of a chunk's type, with the length in the 4 bytes before it. IHDR
        // at 12 with length 13 ends at 29, where its sum goes; the next type is at 37, after that
        // sum and another length.
        for (int at = start; at >= 4 && at < file.Length - 8;)
        {
            // A damaged length can be close to 2 to the power of 32, so the end is worked out as
            // long.
            long end = at + 4L + BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(at - 4));
            if (end > file.Length - 4)
                return;
            uint sum = uint.MaxValue;
            foreach (byte part in file.AsSpan(at, (int)end - at))
            {
                sum ^= part;
                for (int bit = 0; bit < 8; bit++)
                    sum = (sum & 1) != 0 ? sum >> 1 ^ 0xedb88320 : sum >> 1;
            }

            BinaryPrimitives.WriteUInt32BigEndian(file.AsSpan((int)end), ~sum);
            at = (int)end + 8;
        }
    }

    /// <summary>Each page has the sum of itself, in which it counts as 0.</summary>
    internal static void OfOgg(byte[] file)
    {
        const int Header = 27;
        const int Sum = 22;
        for (int at = file.AsSpan().IndexOf("OggS"u8); at >= 0 && at + Header <= file.Length;)
        {
            // The search starts behind the page's own mark, so next counts from at + 4. A page
            // reaches to the following mark or the end of the file.
            int next = file.AsSpan(at + 4).IndexOf("OggS"u8);
            var page = next < 0 ? file.AsSpan(at) : file.AsSpan(at, next + 4);
            if (page.Length < Header)
                return;
            page.Slice(Sum, 4).Clear();
            uint sum = 0;
            foreach (byte part in page)
            {
                sum ^= (uint)part << 24;
                for (int bit = 0; bit < 8; bit++)
                    sum = sum >> 31 != 0 ? sum << 1 ^ 0x04c11db7 : sum << 1;
            }

            BinaryPrimitives.WriteUInt32LittleEndian(page[Sum..], sum);
            at = next < 0 ? -1 : at + 4 + next;
        }
    }

    internal static void OfManifest(byte[] file)
    {
        // The file begins with a length and that many bytes; the words follow, the sum first. The
        // limit of file.Length - 8 leaves room for at least that one word.
        int length = file.Length < 4 ? -1 : BinaryPrimitives.ReadInt32LittleEndian(file);
        if (length < 0 || length > file.Length - 8)
            return;
        var words = MemoryMarshal.Cast<byte, uint>(file.AsSpan(4 + length));
        words[0] = AssetBundleData.GetChecksum(words);
    }
}
