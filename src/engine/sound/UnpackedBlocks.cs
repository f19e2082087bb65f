using System;
using System.Collections.Generic;
using System.Threading;

namespace Engine;

/// <summary>
/// The parts of a packed recording that voices are about to play. They are unpacked beside the mixer, which names them anew with each of
/// its rounds; those that it names no more make room for others.
/// </summary>
internal sealed class UnpackedBlocks : IThreadPoolWorkItem
{
    /// <summary>A tenth of a second.</summary>
    private const int Length = Mixer.Rate / 10;

    /// <summary>A machine that draws with its processor may have no time for seconds.</summary>
    private const int Ahead = 40;

    /// <summary>After so many frames of the mixer nobody reads a block any more.</summary>
    private const int FramesToStay = Mixer.Rate / 4;

    private readonly IPackedSamples packed;
    private readonly int frames;
    private readonly int channels;
    private readonly short[]?[] blocks;
    private readonly long[] neededAt;
    private readonly Queue<(short[] Block, long Since)> old = new();
    private long now;
    private int urgent;
    private int isBusy;

    internal UnpackedBlocks(IPackedSamples packed, int frames, int channels)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(frames, 1);
        (this.packed, this.frames, this.channels) = (packed, frames, channels);
        blocks = new short[(frames + Length - 1) / Length][];
        neededAt = new long[blocks.Length];
        Array.Fill(neededAt, long.MinValue);
    }

    /// <summary>
    /// Has those unpacked that come from a frame on: up to <paramref name="end"/>, and then from <paramref name="next"/> on unless that is
    /// below 0.
    /// </summary>
    internal void Need(int frame, int end, int next, long now)
    {
        int block = IndexOf(frame - 1);
        int last = IndexOf(end - 1);
        int missing = -1;
        for (int count = 0; count < Ahead; count++, block++)
        {
            if (block > last && next < 0)
                break;
            if (block > last)
                block = IndexOf(next - 1);
            Volatile.Write(ref neededAt[block], now);
            if (missing < 0 && Volatile.Read(ref blocks[block]) is null)
                missing = block;
        }

        Volatile.Write(ref this.now, now);
        if (missing < 0 || Interlocked.Exchange(ref isBusy, 1) != 0)
            return;
        urgent = missing;
        ThreadPool.UnsafeQueueUserWorkItem(this, false);
    }

    /// <summary>From a frame on all are there, up to this one.</summary>
    internal int FindReady(int frame)
    {
        int block = IndexOf(frame - 1);
        while (block < blocks.Length && Volatile.Read(ref blocks[block]) is not null)
            block++;
        return Math.Min(block * Length, frames);
    }

    /// <summary>As many frames as lie side by side, up to a number of them; none while they are packed.</summary>
    internal ReadOnlySpan<short> Read(int frame, int most)
    {
        int start = frame % Length;
        return Volatile.Read(ref blocks[frame / Length]) is { } block
            ? block.AsSpan(start * channels, Math.Min(most, Length - start) * channels) : [];
    }

    void IThreadPoolWorkItem.Execute()
    {
        long since = Volatile.Read(ref now) - FramesToStay;
        for (int i = 0; i < blocks.Length; i++)
        {
            if (blocks[i] is not { } block || Volatile.Read(ref neededAt[i]) >= since)
                continue;
            Volatile.Write(ref blocks[i], null);
            old.Enqueue((block, now));
        }

        for (int i = 0; i < blocks.Length; i++)
        {
            int next = (urgent + i) % blocks.Length;
            if (blocks[next] is null && Volatile.Read(ref neededAt[next]) > since)
                Volatile.Write(ref blocks[next], Unpack(next, since));
        }

        Volatile.Write(ref isBusy, 0);
    }

    private short[] Unpack(int index, long since)
    {
        // The mixer may still read what was taken from it a moment ago.
        short[] block = old.TryPeek(out var first) && first.Since < since ? old.Dequeue().Block : new short[Length * channels];
        int start = index * Length;
        packed.Unpack(start, block.AsSpan(0, Math.Min(Length, frames - start) * channels));
        return block;
    }

    private int IndexOf(int frame) => Math.Clamp(frame, 0, frames - 1) / Length;
}
