using System;
using System.Buffers.Binary;
using System.IO;
using Concentus;
using Concentus.Enums;
using Engine;

namespace DWAL;

/// <summary>Recordings as Opus packets, each behind its length of 16 bits. Before them stands by how many frames they come late.</summary>
internal static class OpusPackets
{
    internal const int Rate = 48000;

    /// <summary>A packet holds 20 ms.</summary>
    internal const int FrameLength = Rate / 50;

    private const int BitsPerChannel = 64000;
    private const int LongestPacket = 1500;

    /// <summary>So many frames before the end of a loop become those before its start, so that the seam cannot be heard.</summary>
    private const int Seam = 256;

    internal static byte[] Pack(AudioClip clip)
    {
        var encoder = OpusCodecFactory.CreateEncoder(Rate, clip.Channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = BitsPerChannel * clip.Channels;
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_MUSIC;
        encoder.Complexity = 10;
        using var stream = new MemoryStream();
        short[] frame = new short[FrameLength * clip.Channels];
        byte[] packet = new byte[LongestPacket];
        Span<byte> length = stackalloc byte[sizeof(ushort)];
        BinaryPrimitives.WriteUInt16LittleEndian(length, (ushort)encoder.Lookahead);
        stream.Write(length);
        int total = clip.Frames + encoder.Lookahead;
        for (int at = 0; at < total; at += FrameLength)
        {
            Array.Clear(frame);
            if (at < clip.Frames)
                clip.Samples.AsSpan(at * clip.Channels, Math.Min(FrameLength, clip.Frames - at) * clip.Channels).CopyTo(frame);
            int size = encoder.Encode(frame, FrameLength, packet, packet.Length);
            BinaryPrimitives.WriteUInt16LittleEndian(length, (ushort)size);
            stream.Write(length);
            stream.Write(packet.AsSpan(0, size));
        }

        return stream.ToArray();
    }

    /// <summary>Writes the recording into the clip, which may play what is there already.</summary>
    internal static void Unpack(Material material, AudioClip clip)
    {
        try
        {
            Unpack(material.Data.Span, material.LoopStart, material.LoopEnd, clip);
        }
        catch (Exception error) when (error is OpusException or InvalidDataException or ArgumentException)
        {
            Log.Error($"A recording cannot be unpacked: {error.Message}");
        }

        // What could not be read stays silent, and ends like all else.
        clip.Ready = clip.Frames;
    }

    private static void Unpack(ReadOnlySpan<byte> packets, int loopStart, int loopEnd, AudioClip clip)
    {
        var decoder = OpusCodecFactory.CreateDecoder(Rate, clip.Channels);
        short[] frame = new short[FrameLength * clip.Channels];
        bool hasSeam = loopStart >= Seam;
        int delay = BinaryPrimitives.ReadUInt16LittleEndian(packets);
        packets = packets[sizeof(ushort)..];
        for (int at = -delay; at < clip.Frames && packets.Length > sizeof(ushort); at += FrameLength)
        {
            int size = BinaryPrimitives.ReadUInt16LittleEndian(packets);
            if (size > packets.Length - sizeof(ushort))
                throw new InvalidDataException("It is cut short.");
            decoder.Decode(packets.Slice(sizeof(ushort), size), frame, FrameLength);
            packets = packets[(sizeof(ushort) + size)..];

            int skipped = Math.Max(-at, 0);
            int end = Math.Min(at + FrameLength, clip.Frames);
            if (end <= 0)
                continue;
            frame.AsSpan(skipped * clip.Channels, (end - at - skipped) * clip.Channels).CopyTo(clip.Samples.AsSpan((at + skipped) * clip.Channels));
            if (hasSeam && end >= loopEnd)
            {
                CloseSeam(clip, loopStart, loopEnd);
                hasSeam = false;
            }

            clip.Ready = hasSeam ? Math.Min(end, loopEnd - Seam) : end;
        }
    }

    private static void CloseSeam(AudioClip clip, int loopStart, int loopEnd)
    {
        int count = Seam * clip.Channels;
        var start = clip.Samples.AsSpan(loopStart * clip.Channels - count, count);
        var end = clip.Samples.AsSpan(loopEnd * clip.Channels - count, count);
        for (int i = 0; i < count; i++)
            end[i] += (short)((start[i] - end[i]) * i / count);
    }
}
