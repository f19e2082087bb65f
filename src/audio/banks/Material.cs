using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.InteropServices;
using Engine;

namespace DWAL;

public enum MaterialFormat : byte
{
    /// <summary>Samples of 16 bits as they are, which sound at once.</summary>
    Samples = 1,

    /// <summary>Packets of 20 ms, a twelfth as large, which are unpacked while they play.</summary>
    Opus = 2,
}

/// <summary>
/// A recording in a bank. Frames from <paramref name="LoopStart"/> up to <paramref name="LoopEnd"/> are those that repeat.
/// </summary>
public sealed record Material(
    MaterialFormat Format, int Channels, int Rate, int Frames, int LoopStart, int LoopEnd, ReadOnlyMemory<byte> Data)
{
    /// <summary>Shorter ones are kept as they are.</summary>
    private const float LongestUnpacked = 1f;

    private AudioClip? clip;

    /// <summary>Keeps what it has unpacked: whoever plays one holds it, and no one else.</summary>
    private WeakReference<AudioClip>? unpacked;

    public float Length => (float)Frames / Rate;

    /// <summary>Packs a recording in the form that suits its length. Without a loop of its own, all of it is one.</summary>
    public static Material Pack(AudioClip clip, int loopStart = 0, int loopEnd = 0)
    {
        if (loopEnd <= loopStart)
            (loopStart, loopEnd) = (0, clip.Frames);
        if (clip.Length > LongestUnpacked && clip.Rate == OpusPackets.Rate)
            return new Material(MaterialFormat.Opus, clip.Channels, clip.Rate, clip.Frames, loopStart, loopEnd, OpusPackets.Pack(clip));
        byte[] samples = MemoryMarshal.AsBytes(clip.Samples.AsSpan()).ToArray();
        return new Material(MaterialFormat.Samples, clip.Channels, clip.Rate, clip.Frames, loopStart, loopEnd, samples);
    }

    /// <summary>What voices play. A packed recording is unpacked while they do.</summary>
    internal AudioClip Open()
    {
        if (clip != null)
            return clip;
        if (unpacked is not null && unpacked.TryGetTarget(out var playing))
            return playing;
        if (Format == MaterialFormat.Samples)
            return clip = new AudioClip(MemoryMarshal.Cast<byte, short>(Data.Span).ToArray(), Channels, Rate);
        var opened = new AudioClip(new OpusPackets(this), Frames, Channels, Rate);
        unpacked = new WeakReference<AudioClip>(opened);
        return opened;
    }

    internal static Material Read(MemoryReader reader)
    {
        var format = (MaterialFormat)reader.ReadByte();
        int channels = reader.ReadByte();
        var (rate, frames, loopStart, loopEnd) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        var data = reader.ReadBytes(reader.ReadInt32());
        bool isWhole = format switch
        {
            MaterialFormat.Samples => data.Length == (long)frames * channels * sizeof(short),
            // A packet has at least one byte beside its length.
            MaterialFormat.Opus => rate == OpusPackets.Rate && (long)frames <= (data.Length / 3L + 1) * OpusPackets.FrameLength,
            _ => false,
        };
        if (!isWhole || channels is not (1 or 2) || rate is < 1000 or > 400_000 || frames <= 0 || loopStart < 0 || loopStart >= loopEnd
            || loopEnd > frames)
            throw new InvalidDataException("A recording is damaged.");
        return new Material(format, channels, rate, frames, loopStart, loopEnd, data);
    }

    internal void Write(BinaryWriter writer)
    {
        writer.Write((byte)Format);
        writer.Write((byte)Channels);
        writer.Write(Rate);
        writer.Write(Frames);
        writer.Write(LoopStart);
        writer.Write(LoopEnd);
        writer.Write(Data.Length);
        writer.Write(Data.Span);
    }
}
