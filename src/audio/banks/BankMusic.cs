using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace DWAL;

/// <summary>
/// A piece of music whose layers sound together, as loud as its mode says, and whose sections follow one another as asked.
/// </summary>
/// <param name="Tempo">Beats a minute.</param>
/// <param name="Layers">Recordings of one length.</param>
public sealed record BankMusic(
    Playing Playing,
    float Tempo,
    int BeatsPerBar,
    int UnitsPerBeat,
    IReadOnlyList<int> Layers,
    IReadOnlyList<MusicSection> Sections,
    IReadOnlyList<MusicMode> Modes,
    IReadOnlyList<MusicMarker> Markers)
{
    internal static BankMusic Read(MemoryReader reader)
    {
        var music = new BankMusic(
            Playing.Read(reader), reader.ReadSingle(), reader.ReadInt32(), reader.ReadInt32(),
            reader.ReadList(static from => from.ReadInt32()),
            reader.ReadList(MusicSection.Read), reader.ReadList(MusicMode.Read), reader.ReadList(MusicMarker.Read));
        if (!(music.Tempo > 0f) || music.BeatsPerBar <= 0 || music.UnitsPerBeat <= 0 || music.Layers.Count == 0
            || music.Sections.Count == 0)
            throw new InvalidDataException("A piece of music has no time, layer or section.");
        return music;
    }

    /// <summary>Whether every section lies within the recordings and leads to another one or to the end.</summary>
    internal bool Fits(IReadOnlyList<Material> materials)
    {
        int frames = Layers.Min(layer => materials[layer].Frames);
        return Sections.All(section => section.End <= frames && section.Next < Sections.Count);
    }

    internal void Write(BinaryWriter writer)
    {
        Playing.Write(writer);
        writer.Write(Tempo);
        writer.Write(BeatsPerBar);
        writer.Write(UnitsPerBeat);
        BankImage.WriteList(writer, Layers, static (to, number) => to.Write(number));
        BankImage.WriteList(writer, Sections, static (to, section) => section.Write(to));
        BankImage.WriteList(writer, Modes, static (to, mode) => mode.Write(to));
        BankImage.WriteList(writer, Markers, static (to, marker) => marker.Write(to));
    }
}

/// <summary>Part of the recordings, in frames, and the number of the section after it; its own repeats it, -1 ends the music.</summary>
public sealed record MusicSection(string Name, int Start, int End, int Next)
{
    internal static MusicSection Read(MemoryReader reader)
    {
        var section = new MusicSection(reader.ReadText(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        return section.Start >= 0 && section.End > section.Start
            ? section : throw new InvalidDataException($"The section {section.Name} is empty.");
    }

    internal void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.Write(Start);
        writer.Write(End);
        writer.Write(Next);
    }
}

/// <summary>How loud each layer is.</summary>
public sealed record MusicMode(string Name, IReadOnlyList<float> Volumes)
{
    internal static MusicMode Read(MemoryReader reader) => new(reader.ReadText(), reader.ReadList(static from => from.ReadSingle()));

    internal void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        BankImage.WriteList(writer, Volumes, static (to, volume) => to.Write(volume));
    }
}

/// <summary>Places in the recordings, in frames and in their order, that the music reports when it passes them.</summary>
public sealed record MusicMarker(string Name, IReadOnlyList<int> Points)
{
    internal static MusicMarker Read(MemoryReader reader) => new(reader.ReadText(), reader.ReadList(static from => from.ReadInt32()));

    internal void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        BankImage.WriteList(writer, Points, static (to, point) => to.Write(point));
    }
}
