/*
 * Turns the bytes of a recording into an `AudioClip` of 16-bit samples, and a clip back into WAV
 * bytes. `Read` goes by the leading bytes, not by a file name: Ogg is left to `VorbisFile`, while
 * for WAV `ReadWave` walks the chunks until it has a format and then data, which `ReadSamples`
 * converts. Nothing is kept between calls.
 */
using System;
using System.Buffers.Binary;
using System.IO;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Reads recordings: WAV with whole or floating samples, and Ogg with Vorbis.</summary>
public static class SoundFile
{
    private const int WholeSamples = 1;
    private const int FloatSamples = 3;
    private const int Extended = 0xfffe;

    /// <summary>Throws <see cref="InvalidDataException"/> when it is none of these, or damaged.</summary>
    public static AudioClip Read(byte[] file)
    {
        var bytes = file.AsSpan();
        if (bytes.StartsWith("OggS"u8))
            return VorbisFile.Read(file);
        if (bytes.Length > 12 && bytes.StartsWith("RIFF"u8) && bytes[8..].StartsWith("WAVE"u8))
            return ReadWave(bytes[12..]);
        throw new InvalidDataException("It is neither a WAV nor an Ogg file.");
    }

    /// <summary>Writes a WAV file of 16 bits.</summary>
    public static byte[] Write(AudioClip clip)
    {
        var samples = MemoryMarshal.AsBytes(clip.Samples.AsSpan());
        using var stream = new MemoryStream(44 + samples.Length);
        using var writer = new BinaryWriter(stream, Encoding.ASCII);
        writer.Write("RIFF"u8);
        // Counts all that follows this number: the header of 44 bytes less the first 8, and the
        // samples.
        writer.Write(36 + samples.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)WholeSamples);
        writer.Write((short)clip.Channels);
        writer.Write(clip.Rate);
        writer.Write(clip.Rate * clip.Channels * 2);
        writer.Write((short)(clip.Channels * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(samples.Length);
        writer.Write(samples);
        return stream.ToArray();
    }

    private static AudioClip ReadWave(ReadOnlySpan<byte> chunks)
    {
        ReadOnlySpan<byte> format = default;
        while (chunks.Length >= 8)
        {
            // A chunk that claims more than is left, as in a recording cut short, is read as far
            // as it goes. Comparing unsigned also keeps huge lengths from turning negative.
            int length = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(chunks[4..]), (uint)(chunks.Length - 8));
            var content = chunks.Slice(8, length);
            if (chunks.StartsWith("fmt "u8) && length >= 16)
                format = content;
            else if (chunks.StartsWith("data"u8) && format.Length > 0)
                return ReadSamples(format, content);
            // Chunks start at even places, so one of 5 bytes takes 8 + 5 + 1 = 14. The last may
            // lack its padding, hence the limit.
            chunks = chunks[Math.Min(8 + length + (length & 1), chunks.Length)..];
        }

        throw new InvalidDataException("It holds no samples.");
    }

    private static AudioClip ReadSamples(ReadOnlySpan<byte> format, ReadOnlySpan<byte> data)
    {
        int kind = BinaryPrimitives.ReadUInt16LittleEndian(format);
        int channels = BinaryPrimitives.ReadUInt16LittleEndian(format[2..]);
        int rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
        int bits = BinaryPrimitives.ReadUInt16LittleEndian(format[14..]);
        // The extended format keeps the real kind at the start of its sub-format, at byte 24.
        if (kind == Extended && format.Length >= 26)
            kind = BinaryPrimitives.ReadUInt16LittleEndian(format[24..]);
        if (channels is not (1 or 2) || rate <= 0 || (kind, bits) is not ((WholeSamples, 8 or 16 or 24 or 32) or (FloatSamples, 32)))
            throw new InvalidDataException($"Samples of {bits} bits in {channels} channels cannot be read.");

        int size = bits / 8;
        // Dividing first drops an unfinished last frame: 20 bytes of 24-bit stereo give 3 frames,
        // so 6 samples.
        short[] samples = new short[data.Length / (size * channels) * channels];
        for (int i = 0; i < samples.Length; i++)
        {
            var sample = data[(i * size)..];
            // Single bytes are unsigned with silence at 128, so 0 becomes -32768 and 255 becomes
            // 32512. Wider whole samples keep just their upper two bytes, which come last.
            samples[i] = kind == FloatSamples ? ToShort(BinaryPrimitives.ReadSingleLittleEndian(sample))
                : size == 1 ? (short)((sample[0] - 128) << 8)
                : BinaryPrimitives.ReadInt16LittleEndian(sample[(size - 2)..]);
        }

        return new AudioClip(samples, channels, rate);
    }

    internal static short ToShort(float sample) => (short)MathF.Round(Math.Clamp(sample, -1f, 1f) * short.MaxValue);
}
