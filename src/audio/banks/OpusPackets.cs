using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using Concentus;
using Concentus.Enums;
using Engine;

namespace DWAL;

/// <summary>Recordings as Opus packets, each behind its length of 16 bits. Before them stands by how many frames they come late.</summary>
internal sealed class OpusPackets : IPackedSamples
{
    internal const int Rate = 48000;

    /// <summary>A packet holds 20 ms.</summary>
    internal const int FrameLength = Rate / 50;

    private const int BitsPerChannel = 64000;
    private const int LongestPacket = 1500;

    /// <summary>So many frames before the end of a loop become those before its start, so that the seam cannot be heard.</summary>
    private const int Seam = 256;

    /// <summary>Packets build on those before them. After so many nobody hears that the first ones were left out.</summary>
    private const int Overture = 10;

    private readonly Material material;
    private readonly List<int> places;
    private readonly int delay;
    private readonly IOpusDecoder decoder;
    private readonly short[] decoded;
    private short[]? seam;

    /// <summary>The packet that was decoded last.</summary>
    private int present = -1;

    internal OpusPackets(Material material)
    {
        this.material = material;
        places = FindPlaces(material.Data.Span);
        delay = material.Data.Length < sizeof(ushort) ? 0 : BinaryPrimitives.ReadUInt16LittleEndian(material.Data.Span);
        decoder = OpusCodecFactory.CreateDecoder(Rate, material.Channels);
        decoded = new short[FrameLength * material.Channels];
    }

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

    public void Unpack(int first, Span<short> into)
    {
        int count = into.Length / material.Channels;
        for (int done = 0; done < count;)
        {
            int at = first + done + delay;
            Decode(at / FrameLength);
            var rest = decoded.AsSpan(at % FrameLength * material.Channels);
            rest = rest[..Math.Min(rest.Length, into.Length - done * material.Channels)];
            rest.CopyTo(into[(done * material.Channels)..]);
            done += rest.Length / material.Channels;
        }

        // Without this the end of the loop would be heard.
        if (material.LoopStart >= Seam && first < material.LoopEnd && first + count > material.LoopEnd - Seam)
            CloseSeam(first, into);
    }

    /// <summary>Has a packet decoded, and those before it on which it builds.</summary>
    private void Decode(int packet)
    {
        if (packet == present)
            return;
        int first = packet == present + 1 ? packet : Math.Max(packet - Overture, 0);
        if (first != present + 1)
            decoder.ResetState();
        for (present = first - 1; present < packet;)
            DecodeOne(++present);
    }

    private void DecodeOne(int packet)
    {
        Array.Clear(decoded);
        if (packet >= places.Count)
            return;
        try
        {
            var data = material.Data.Span[places[packet]..];
            int size = BinaryPrimitives.ReadUInt16LittleEndian(data);
            if (size > data.Length - sizeof(ushort))
                throw new InvalidDataException("It is cut short.");
            decoder.Decode(data.Slice(sizeof(ushort), size), decoded, FrameLength);
        }
        catch (Exception error)
        {
            // What cannot be read stays silent, and ends like all else. On this thread the error would end the game.
            Log.Error($"A recording cannot be unpacked: {error.Message}");
            places.RemoveRange(packet, places.Count - packet);
        }
    }

    private void CloseSeam(int first, Span<short> into)
    {
        if (seam is null)
        {
            seam = new short[Seam * material.Channels];
            Unpack(material.LoopStart - Seam, seam);
        }

        int start = (material.LoopEnd - Seam - first) * material.Channels;
        for (int i = Math.Max(-start, 0); i < seam.Length && start + i < into.Length; i++)
            into[start + i] += (short)((seam[i] - into[start + i]) * i / seam.Length);
    }

    private static List<int> FindPlaces(ReadOnlySpan<byte> packets)
    {
        var places = new List<int>();
        for (int place = sizeof(ushort); place < packets.Length - sizeof(ushort);)
        {
            places.Add(place);
            place += sizeof(ushort) + BinaryPrimitives.ReadUInt16LittleEndian(packets[place..]);
        }

        return places;
    }
}
