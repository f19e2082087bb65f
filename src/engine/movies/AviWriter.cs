/*
 * Builds an AVI file in memory from finished JPEG pictures and, if given, 16-bit sound, copying
 * both without encoding them. Every piece goes through Chunk, whose callback writes the content,
 * so nested callbacks give nested chunks. The headers come first, then the pictures and sound,
 * then an index that can only be written last because WriteFrames fills its list on the way. All
 * of them share one writer and rely on its position.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Engine;

/// <summary>Writes movies that <see cref="MoviePlayer"/> and common players read.</summary>
public static class AviWriter
{
    /// <param name="frames">JPEG files, all of the same size.</param>
    /// <param name="rate">Frames a second.</param>
    public static byte[] Write(int width, int height, int rate, IReadOnlyList<byte[]> frames, AudioClip? sound = null)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.Latin1);
        Chunk(writer, "RIFF", "AVI ", () =>
        {
            Chunk(writer, "LIST", "hdrl", () => WriteHeader(writer, width, height, rate, frames.Count, sound));
            var index = new List<(string Name, int Start, int Length)>();
            // Eight bytes further, past the list's name and length, stands "movi". Index places
            // count from there, so the first frame has place 4.
            int movie = (int)stream.Position + 8;
            Chunk(writer, "LIST", "movi", () => WriteFrames(writer, movie, rate, frames, sound, index));
            Chunk(writer, "idx1", "", () =>
            {
                foreach (var (name, start, length) in index)
                {
                    writer.Write(name.AsSpan());
                    WriteNumbers(writer, 0x10, start, length);
                }
            });
        });
        return stream.ToArray();
    }

    private static void WriteHeader(BinaryWriter writer, int width, int height, int rate, int frames, AudioClip? sound)
    {
        const int HasIndex = 0x10;
        Chunk(writer, "avih", "", () =>
            WriteNumbers(writer, 1000000 / rate, 0, 0, HasIndex, frames, 0, sound == null ? 1 : 2, 0, width, height, 0, 0, 0, 0));
        Chunk(writer, "LIST", "strl", () =>
        {
            // Rate over 1 gives frames a second. Width and height share one number, width in the
            // low half.
            Chunk(writer, "strh", "vidsMJPG", () => WriteNumbers(writer, 0, 0, 0, 1, rate, 0, frames, 0, -1, 0, 0, width | height << 16));
            Chunk(writer, "strf", "", () =>
            {
                WriteNumbers(writer, 40, width, height, 1 | 24 << 16);
                writer.Write("MJPG".AsSpan());
                WriteNumbers(writer, width * height * 3, 0, 0, 0, 0);
            });
        });
        // Must come after the pictures' list: the order of the lists numbers the streams, and the
        // sound chunks are named for stream 01.
        if (sound != null)
            WriteSoundHeader(writer, sound);
    }

    private static void WriteSoundHeader(BinaryWriter writer, AudioClip sound)
    {
        int size = sound.Channels * sizeof(short);
        Chunk(writer, "LIST", "strl", () =>
        {
            Chunk(writer, "strh", "auds",
                () => WriteNumbers(writer, 0, 0, 0, 0, size, sound.Rate * size, 0, sound.Frames, 0, -1, size, 0, 0));
            // Two 16-bit fields share a number, the first in the low half: stereo gives a size of
            // 4, and 4 | 16 << 16 says 4 bytes and 16 bits.
            Chunk(writer, "strf", "", () => WriteNumbers(writer, 1 | sound.Channels << 16, sound.Rate, sound.Rate * size, size | 16 << 16));
        });
    }

    /// <summary>Each frame is followed by its share of the sound.</summary>
    private static void WriteFrames(
        BinaryWriter writer, int start, int rate, IReadOnlyList<byte[]> frames, AudioClip? sound,
        List<(string Name, int Start, int Length)> index)
    {
        for (int i = 0; i < frames.Count; i++)
        {
            Add("00dc", frames[i]);
            if (sound == null)
                continue;
            int from = SampleAt(i);
            // The last frame takes all sound that is left, even if it outlasts the pictures.
            int to = i == frames.Count - 1 ? sound.Samples.Length : SampleAt(i + 1);
            byte[] part = new byte[(to - from) * sizeof(short)];
            Buffer.BlockCopy(sound.Samples, from * sizeof(short), part, 0, part.Length);
            Add("01wb", part);
        }

        // Counted from the beginning each time, so rounding never adds up: 44100 Hz at 24 frames
        // gives 1837, then 3675. Multiplying by the channels last keeps the channels together.
        int SampleAt(int frame) => (int)Math.Min((long)frame * sound!.Rate / rate, sound.Frames) * sound.Channels;

        void Add(string name, byte[] content)
        {
            index.Add((name, (int)writer.BaseStream.Position - start, content.Length));
            Chunk(writer, name, "", () => writer.Write(content));
        }
    }

    private static void WriteNumbers(BinaryWriter writer, params ReadOnlySpan<int> numbers)
    {
        foreach (int number in numbers)
            writer.Write(number);
    }

    private static void Chunk(BinaryWriter writer, string name, string kind, Action write)
    {
        writer.Write(name.AsSpan());
        writer.Write(0);
        long start = writer.BaseStream.Position;
        writer.Write(kind.AsSpan());
        write();
        long end = writer.BaseStream.Position;
        // The length is known only now, so it replaces the 0 written before the content. It counts
        // the kind but not the padding byte below.
        writer.BaseStream.Position = start - 4;
        writer.Write((int)(end - start));
        writer.BaseStream.Position = end;
        if ((end & 1) != 0)
            writer.Write((byte)0);
    }
}
