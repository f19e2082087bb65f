using System;
using System.Buffers;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Engine;

namespace Quarn;

/// <summary>The hashes that name bundles and files, and those that check what is in them.</summary>
public static class Hash
{
    private const int Lanes = 16;

    /// <summary>The 32-bit hash of a name; 0 for an empty one. Each pattern gives a hash of its own.</summary>
    public static int GetHashCode(string? str, int pattern = 0, bool old_jamming = false) =>
        OfName(str.AsSpan(), pattern, old_jamming);

    public static int GetHashCode(in AsciiString str, int pattern = 0, bool old_jamming = false) =>
        OfName(str.Bytes, pattern, old_jamming);

    /// <summary>
    /// The 128-bit hash of a file's content, from <paramref name="start"/> up to the end position <paramref name="length"/>,
    /// or of all that follows when that is below 1. Sums given in <paramref name="tmp"/> are carried on.
    /// </summary>
    public static Int4 FromBytes(ReadOnlySpan<byte> bytes, int start = 0, int length = 0, int[]? tmp = null)
    {
        Span<int> t = tmp is null ? stackalloc int[Lanes] : tmp;
        int end = length < 1 ? bytes.Length : length;
        int i = start;
        for (; i < end && i % Lanes != 0; i++)
            t[i % Lanes] += bytes[i];
        i += AddBlocks(bytes[i..int.Max(i, end)], t);
        for (; i < end; i++)
            t[i % Lanes] += bytes[i];
        return new Int4(
            (t[0] + t[11]) ^ (t[7] + t[15]),
            (t[1] + t[10]) ^ (t[6] + t[14]),
            (t[2] + t[9]) ^ (t[5] + t[13]),
            (t[3] + t[8]) ^ (t[4] + t[12]));
    }

    /// <summary>The hash of the bytes of words; start and end count words.</summary>
    public static Int4 FromUInts(ReadOnlySpan<uint> uints, int start = 0, int length = 0, int[]? tmp = null) =>
        FromBytes(MemoryMarshal.AsBytes(uints), start * sizeof(uint), length * sizeof(uint), tmp);

    /// <summary>All zero for a file that cannot be read.</summary>
    public static Int4 FromFile(string file_path) => TryReadFile(file_path, out var hash) ? hash : default;

    public static Int4 FromFile(string file_path, out byte[]? bytes)
    {
        try
        {
            bytes = File.ReadAllBytes(file_path);
            return FromBytes(bytes);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Cannot read {file_path}: {error.Message}");
            bytes = null;
            return default;
        }
    }

    /// <summary>Reads a file part by part. False when that fails.</summary>
    internal static bool TryReadFile(string path, out Int4 hash)
    {
        const int partLength = 1 << 16;
        byte[] part = ArrayPool<byte>.Shared.Rent(Lanes + partLength);
        int[] sums = new int[Lanes];
        hash = default;
        try
        {
            using var file = File.OpenHandle(path);
            int lane = 0;
            long place = 0;
            for (int count; (count = RandomAccess.Read(file, part.AsSpan(lane, partLength), place)) > 0; lane = (int)(place % Lanes))
            {
                hash = FromBytes(part.AsSpan(0, lane + count), lane, 0, sums);
                place += count;
            }

            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Cannot read {path}: {error.Message}");
            return false;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(part);
        }
    }

    /// <summary>Adds whole blocks of one byte a lane, and gives the length of what was added.</summary>
    private static int AddBlocks(ReadOnlySpan<byte> bytes, Span<int> t)
    {
        // So many of the largest bytes just fit into the 16 bits in which they are added up.
        const int MostBlocks = 257;
        var blocks = MemoryMarshal.Cast<byte, Vector128<byte>>(bytes);
        for (int done = 0; done < blocks.Length; done += MostBlocks)
        {
            Vector128<ushort> low = default, high = default;
            foreach (var block in blocks.Slice(done, int.Min(MostBlocks, blocks.Length - done)))
            {
                low += Vector128.WidenLower(block);
                high += Vector128.WidenUpper(block);
            }

            for (int lane = 0; lane < Lanes / 2; lane++)
            {
                t[lane] += low[lane];
                t[lane + Lanes / 2] += high[lane];
            }
        }

        return blocks.Length * Lanes;
    }

    private static int OfName<T>(ReadOnlySpan<T> name, int pattern, bool oldJamming) where T : unmanaged, IBinaryInteger<T>
    {
        if (name.IsEmpty)
            return 0;
        Span<int> lanes = stackalloc int[4];
        for (int k = 0; k < lanes.Length; k++)
        {
            int seed = int.CreateTruncating(name[int.Max(name.Length - 1 - k, 0)]);
            lanes[k] = Jamming.GetJammingInt(pattern + 4 * k + seed, oldJamming);
        }

        int running = 0;
        for (int i = name.Length - 1; i >= 0; i--)
        {
            int c = int.CreateTruncating(name[i]);
            lanes[i % 4] += c << (c ^ (i + running));
            running = c ^ (running + i);
        }

        return lanes[0] ^ lanes[1] ^ lanes[2] ^ lanes[3];
    }
}
