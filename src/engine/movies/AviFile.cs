using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Engine;

/// <summary>
/// An AVI file with a JPEG picture for each frame and, if it has any, plain samples as sound. Opening it finds where everything lies;
/// the pictures stay as they are.
/// </summary>
internal sealed class AviFile
{
    private const int MostPixels = 3840 * 2160;
    private const int MostSilence = 1 << 25;
    private const string UnknownSound = "The sound of the movie is not made of plain samples of 8 or 16 bits, in one or two channels.";

    private readonly byte[] file;
    private readonly List<Range> frames = new();
    private readonly List<Range> sound = new();
    private int streamCount;
    private int pictureStream = -1;
    private int soundStream = -1;
    private long announcedFrames;
    private int channels;
    private int sampleRate;
    private int sampleBits;

    private AviFile(byte[] file)
    {
        this.file = file;
    }

    internal int Width { get; private set; }

    internal int Height { get; private set; }

    /// <summary>Frames a second.</summary>
    internal double FrameRate { get; private set; }

    internal int FrameCount => frames.Count;

    /// <summary>In seconds.</summary>
    internal double Length => frames.Count / FrameRate;

    /// <summary>Throws a <see cref="MovieException"/> when the file is no such movie, or not whole.</summary>
    internal static AviFile Read(byte[] file)
    {
        var movie = new AviFile(file);
        if (!movie.Has(0, 12) || movie.Name(0) != "RIFF" || movie.Name(8) != "AVI ")
            throw new MovieException("This is no AVI file.");
        // Long movies go on in further parts of the same kind.
        movie.ReadChunks(0, file.Length, 0);
        if (movie.Width == 0)
            throw new MovieException("The movie has no pictures of a known kind.");
        if (movie.soundStream >= 0 && movie.sampleRate == 0)
            throw new MovieException(UnknownSound);
        if (movie.frames.Count == 0 || movie.frames.Count < movie.announcedFrames)
            throw new MovieException($"The movie is cut short: it has {movie.frames.Count} of {movie.announcedFrames} frames.");
        return movie;
    }

    /// <summary>Makes sure that the pictures are as large as the file says, before anybody makes room for them.</summary>
    internal void CheckSize()
    {
        try
        {
            var (width, height) = Picture.ReadSize(GetFrame(0));
            if (width != Width || height != Height)
                throw new MovieException(
                    $"The movie is damaged: its pictures are {width} x {height} pixels large, not {Width} x {Height}.");
        }
        catch (InvalidDataException error)
        {
            throw new MovieException($"Frame 1 of the movie is damaged: {error.Message}", error);
        }
    }

    /// <summary>A JPEG file. A frame without one shows the same as the frame before.</summary>
    internal ReadOnlySpan<byte> GetFrame(int index)
    {
        while (index > 0 && frames[index].Start.Value == frames[index].End.Value)
            index--;
        return file.AsSpan(frames[index]);
    }

    /// <summary>The whole sound, exactly as long as the pictures, so that both can start over together; null when it is silent.</summary>
    internal AudioClip? MakeSound()
    {
        if (sound.Count == 0)
            return null;
        double length = Math.Round(Length * sampleRate);
        if (length * channels > MostSilence && length * channels > file.Length)
            throw new MovieException("The movie is damaged: it is far longer than its sound.");
        var clip = new AudioClip((int)length, channels, sampleRate);
        var samples = clip.Samples.AsSpan();
        foreach (var part in sound)
        {
            var bytes = file.AsSpan(part);
            int count = Math.Min(bytes.Length * 8 / sampleBits, samples.Length);
            for (int i = 0; i < count; i++)
                samples[i] = sampleBits == 8 ? (short)((bytes[i] - 128) << 8) : BinaryPrimitives.ReadInt16LittleEndian(bytes[(2 * i)..]);
            samples = samples[count..];
        }

        clip.Ready = clip.Frames;
        return clip;
    }

    private void ReadChunks(int at, int end, int depth)
    {
        while (end - at >= 8)
        {
            string name = Name(at);
            long length = Number(at + 4);
            int start = at + 8;
            if (length > end - start)
                throw new MovieException($"The movie is cut short: {length - (end - start)} bytes are missing after frame {frames.Count}.");
            int next = start + (int)length;
            if (name is "RIFF" or "LIST" && length >= 4)
            {
                if (depth > 4)
                    throw new MovieException("The movie is damaged: its parts lie too deep in one another.");
                if (Name(start) == "strl")
                    streamCount++;
                ReadChunks(start + 4, next, depth + 1);
            }
            else
            {
                ReadChunk(name, start, next);
            }

            // Every chunk begins at an even place.
            at = next + (next & 1);
        }
    }

    private void ReadChunk(string name, int start, int end)
    {
        int stream = streamCount - 1;
        if (name == "strh" && end - start >= 36)
            ReadStream(Name(start), start, stream);
        else if (name == "strf" && stream == pictureStream && end - start >= 20)
            ReadPictureFormat(start);
        else if (name == "strf" && stream == soundStream && end - start >= 16)
            ReadSoundFormat(start);
        else if (IsOf(pictureStream, name, "dc", "db"))
            frames.Add(start..end);
        else if (IsOf(soundStream, name, "wb", "wb"))
            sound.Add(start..end);
    }

    /// <summary>The first stream of each kind counts.</summary>
    private void ReadStream(string kind, int start, int stream)
    {
        if (kind == "auds" && soundStream < 0)
            soundStream = stream;
        if (kind != "vids" || pictureStream >= 0)
            return;
        pictureStream = stream;
        FrameRate = Number(start + 24) / (double)Number(start + 20);
        announcedFrames = Number(start + 32);
        if (!(FrameRate is > 0.01 and <= 1000.0))
            throw new MovieException("The movie is damaged: it does not say how fast it runs.");
    }

    private void ReadPictureFormat(int start)
    {
        string format = Name(start + 16);
        if (!format.Equals("MJPG", StringComparison.OrdinalIgnoreCase))
            throw new MovieException($"The pictures of the movie are \"{format}\", not JPEG.");
        long width = Number(start + 4);
        // Some write their rows from the top, which a height below 0 says.
        long height = Math.Abs((long)(int)Number(start + 8));
        if (width is 0 or > 16384 || height is 0 or > 16384 || width * height > MostPixels)
            throw new MovieException($"A movie cannot be {width} x {height} pixels large.");
        (Width, Height) = ((int)width, (int)height);
    }

    private void ReadSoundFormat(int start)
    {
        const int Plain = 1;
        const int Extended = 0xfffe;
        int format = Small(start);
        (channels, sampleRate, sampleBits) = (Small(start + 2), (int)Number(start + 4), Small(start + 14));
        if (format is not (Plain or Extended) || channels is not (1 or 2) || sampleBits is not (8 or 16)
            || sampleRate is < 1000 or > 192000)
            throw new MovieException(UnknownSound);
    }

    /// <summary>Chunks are called by the number of their stream and two letters for what they hold.</summary>
    private static bool IsOf(int stream, string name, string kind, string otherKind) =>
        stream >= 0 && int.TryParse(name.AsSpan(0, 2), out int number) && number == stream
        && (name.EndsWith(kind, StringComparison.Ordinal) || name.EndsWith(otherKind, StringComparison.Ordinal));

    private bool Has(int at, int length) => file.Length - at >= length;

    private string Name(int at) => Encoding.Latin1.GetString(file, at, 4);

    private uint Number(int at) => BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(at));

    private int Small(int at) => BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(at));
}
