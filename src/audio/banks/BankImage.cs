using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;

namespace DWAL;

/// <summary>
/// What is in a bank: sounds, pieces of music and instruments, and the recordings they play. One that is read shares its memory with
/// the recordings.
/// </summary>
public sealed record BankImage(
    IReadOnlyList<BankSound> Sounds,
    IReadOnlyList<BankMusic> Musics,
    IReadOnlyList<BankInstrument> Instruments,
    IReadOnlyList<Material> Materials)
{
    private const int Mark = 0x4c415744; // "DWAL"
    private const int Version = 1;

    /// <summary>Throws <see cref="InvalidDataException"/> when this is no bank, or a damaged one.</summary>
    public static BankImage Read(ReadOnlyMemory<byte> memory)
    {
        var reader = new MemoryReader(memory);
        if (reader.ReadInt32() != Mark)
            throw new InvalidDataException("It is no sound bank.");
        if (reader.ReadInt32() != Version)
            throw new InvalidDataException("The sound bank was made for another version.");
        var image = new BankImage(
            reader.ReadList(BankSound.Read), reader.ReadList(BankMusic.Read), reader.ReadList(BankInstrument.Read),
            reader.ReadList(Material.Read));
        var used = image.Sounds.SelectMany(static sound => sound.Materials)
            .Concat(image.Musics.SelectMany(static music => music.Layers))
            .Concat(image.Instruments.Select(static instrument => instrument.Material));
        if (used.Any(number => (uint)number >= (uint)image.Materials.Count))
            throw new InvalidDataException("A sound's recording is missing.");
        if (!image.Musics.All(music => music.Fits(image.Materials)))
            throw new InvalidDataException("A section of a piece of music leads out of it.");
        return image;
    }

    public byte[] Write()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(Mark);
        writer.Write(Version);
        WriteList(writer, Sounds, static (to, sound) => sound.Write(to));
        WriteList(writer, Musics, static (to, music) => music.Write(to));
        WriteList(writer, Instruments, static (to, instrument) => instrument.Write(to));
        WriteList(writer, Materials, static (to, material) => material.Write(to));
        return stream.ToArray();
    }

    internal static void WriteList<T>(BinaryWriter writer, IReadOnlyCollection<T> list, Action<BinaryWriter, T> write)
    {
        writer.Write(list.Count);
        foreach (var item in list)
            write(writer, item);
    }
}

/// <summary>What all that can be played has.</summary>
/// <param name="Volume">From 0 to 1.</param>
/// <param name="Category">Its name in the configuration; what is unknown there belongs to the first.</param>
/// <param name="Bus">Likewise.</param>
/// <param name="InnerRange">Up to here it is at its loudest.</param>
/// <param name="AudibleRange">From here on it is not heard.</param>
public sealed record Playing(
    string Name, float Volume = 1f, string Category = "", string Bus = "", float InnerRange = 10f, float AudibleRange = 30f)
{
    internal static Playing Read(MemoryReader reader) =>
        new(reader.ReadText(), reader.ReadSingle(), reader.ReadText(), reader.ReadText(), reader.ReadSingle(), reader.ReadSingle());

    internal void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.Write(Volume);
        writer.Write(Category);
        writer.Write(Bus);
        writer.Write(InnerRange);
        writer.Write(AudibleRange);
    }
}

/// <summary>A sound. Of several recordings, the switch value chooses one.</summary>
public sealed record BankSound(Playing Playing, bool IsLoop, IReadOnlyList<int> Materials)
{
    internal static BankSound Read(MemoryReader reader)
    {
        var sound = new BankSound(Playing.Read(reader), reader.ReadBoolean(), reader.ReadList(static from => from.ReadInt32()));
        return sound.Materials.Count > 0 ? sound : throw new InvalidDataException("A sound has no recording.");
    }

    internal void Write(BinaryWriter writer)
    {
        Playing.Write(writer);
        writer.Write(IsLoop);
        BankImage.WriteList(writer, Materials, static (to, number) => to.Write(number));
    }
}

/// <summary>An instrument: one recording, played as the tone <paramref name="Tone"/> (60 is the middle C).</summary>
public sealed record BankInstrument(Playing Playing, int Material, int Tone = 60)
{
    internal static BankInstrument Read(MemoryReader reader) => new(Playing.Read(reader), reader.ReadInt32(), reader.ReadInt32());

    internal void Write(BinaryWriter writer)
    {
        Playing.Write(writer);
        writer.Write(Material);
        writer.Write(Tone);
    }
}
