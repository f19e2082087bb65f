using System;
using System.Collections.Generic;
using System.IO;
using NVorbis;
using NVorbis.Contracts;
using NVorbis.Ogg;
using IPacketProvider = NVorbis.Contracts.IPacketProvider;

namespace Engine;

/// <summary>Reads an Ogg file with Vorbis, whose decoder believes whatever a damaged file tells it.</summary>
internal static class VorbisFile
{
    /// <summary>Throws <see cref="InvalidDataException"/> when the file is damaged.</summary>
    internal static AudioClip Read(byte[] file)
    {
        try
        {
            using var container = new ContainerReader(new EndingStream(file), true);
            VorbisPackets? packets = null;
            container.NewStreamCallback = found =>
            {
                packets ??= new VorbisPackets(found);
                return true;
            };
            if (!container.TryInit() || packets is null)
                throw new InvalidDataException("It holds no sound.");
            using var decoder = new StreamDecoder(packets);
            short[] samples = Decode(decoder);
            return new AudioClip(
                samples[..(packets.FindEnd(samples.Length / decoder.Channels) * decoder.Channels)], decoder.Channels, decoder.SampleRate);
        }
        catch (Exception error) when (error is not InvalidDataException)
        {
            throw new InvalidDataException($"It cannot be read: {error.Message}", error);
        }
    }

    private static short[] Decode(StreamDecoder decoder)
    {
        var samples = new List<short>();
        float[] part = new float[4096 * decoder.Channels];
        for (int count; (count = decoder.Read(part, 0, part.Length)) > 0;)
        {
            foreach (float sample in part.AsSpan(0, count))
                samples.Add(SoundFile.ToShort(sample));
        }

        return samples.ToArray();
    }

    /// <summary>Damage can make the decoder ask for what follows the end for ever.</summary>
    private sealed class EndingStream(byte[] file) : MemoryStream(file, false)
    {
        private const int MostReadsAtEnd = 100;

        private int readsAtEnd;

        public override int Read(byte[] buffer, int offset, int count)
        {
            int read = base.Read(buffer, offset, count);
            if (read == 0 && ++readsAtEnd > MostReadsAtEnd)
                throw new EndOfStreamException("It is cut short.");
            return read;
        }
    }

    /// <summary>The packets of a sound. The first three, which describe it, end where they end; of comments it has none.</summary>
    private sealed class VorbisPackets(IPacketProvider all) : IPacketProvider
    {
        private const int Comments = 1;
        private const int Headers = 3;
        private const int MostFramesOfPacket = 4096;

        private static readonly byte[] noComments = [3, .. "vorbis"u8, 0, 0, 0, 0, 0, 0, 0, 0, 1];

        private int given;
        private IPacket? header;
        private long? end;

        public bool CanSeek => all.CanSeek;

        public int StreamSerial => all.StreamSerial;

        public IPacket? PeekNextPacket() => given < Headers ? header ??= ReadHeader() : all.PeekNextPacket();

        public IPacket? GetNextPacket()
        {
            if (given < Headers)
            {
                var packet = PeekNextPacket();
                header = null;
                given++;
                return packet;
            }

            var next = all.GetNextPacket();
            if (next is DataPacket { IsEndOfStream: true } last)
                (end, last.GranulePosition) = (last.GranulePosition, null);
            return next;
        }

        public long SeekTo(long granulePos, int preRoll, GetPacketGranuleCount getPacketGranuleCount) =>
            all.SeekTo(granulePos, preRoll, getPacketGranuleCount);

        public long GetGranuleCount() => all.GetGranuleCount();

        /// <summary>
        /// Which frame is the last. The last packet mostly holds more than there is of the sound; the decoder would look for a place before
        /// it for ever.
        /// </summary>
        internal int FindEnd(int frames)
        {
            if (end is not { } told || told >= frames)
                return frames;
            return told >= frames - MostFramesOfPacket ? (int)told : throw new InvalidDataException("It ends before its last part.");
        }

        private HeaderPacket? ReadHeader()
        {
            if (all.GetNextPacket() is not { } packet)
                return null;
            byte[] bytes = new byte[packet.BitsRemaining / 8];
            for (int i = 0; i < bytes.Length; i++)
                bytes[i] = (byte)packet.ReadBits(8);
            packet.Done();
            return new HeaderPacket(given == Comments ? noComments : bytes);
        }
    }

    /// <summary>
    /// Throws at its end, where others give zeros for as many values as the file claims, and when its codebooks claim more than any sound
    /// needs.
    /// </summary>
    private sealed class HeaderPacket(byte[] bytes) : DataPacket, IPacket
    {
        private const ulong CodebookMark = 0x564342;
        private const ulong LargestCodebooks = 1 << 22;

        private int at;
        private bool isInCodebook;
        private ulong dimensions;
        private ulong size;

        protected override int TotalBits => bytes.Length * 8;

        public override void Reset()
        {
            base.Reset();
            at = 0;
        }

        ulong IPacket.ReadBits(int count)
        {
            ulong value = TryPeekBits(count, out _);
            SkipBits(count);
            Measure(count, value);
            return value;
        }

        /// <summary>A codebook begins with its mark, the dimensions of each entry and the number of entries.</summary>
        private void Measure(int bits, ulong value)
        {
            if (bits == 16)
                dimensions = value;
            if (bits != 24)
                return;
            if (isInCodebook)
                size += value * Math.Max(1, dimensions);
            if (size > LargestCodebooks)
                throw new InvalidDataException("Its codebooks are too large.");
            isInCodebook = !isInCodebook && value == CodebookMark;
        }

        protected override int ReadNextByte() =>
            at < bytes.Length ? bytes[at++] : throw new EndOfStreamException("Its description is cut short.");
    }
}
