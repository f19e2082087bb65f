using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Engine;

/// <summary>What a bundle tells of itself before anything in it is read.</summary>
/// <param name="Name">The path that its assets have in common.</param>
/// <param name="Assets">In the order in which they are given when all are asked for.</param>
internal sealed record BundleIndex(string Name, IReadOnlyList<AssetEntry> Assets)
{
    private const int Version = 1;

    internal byte[] Write()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(Version);
        writer.Write(Name);
        writer.Write(Assets.Count);
        foreach (var asset in Assets)
        {
            writer.Write(asset.Name);
            writer.Write(asset.Path);
            writer.Write(asset.Type);
            writer.Write(asset.Needs.Count);
            foreach (var need in asset.Needs)
            {
                writer.Write(need.Path);
                writer.Write(need.Type);
            }
        }

        writer.Flush();
        return stream.ToArray();
    }

    internal static BundleIndex Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        try
        {
            if (reader.ReadInt32() != Version)
                throw new InvalidDataException("It was made for another version.");
            string name = reader.ReadString();
            return new BundleIndex(name, ReadList(reader, ReadEntry));
        }
        catch (Exception error) when (error is EndOfStreamException or FormatException or ArgumentException)
        {
            throw new InvalidDataException("Its list of assets is damaged.", error);
        }
    }

    private static AssetEntry ReadEntry(BinaryReader reader) =>
        new(reader.ReadString(), reader.ReadString(), reader.ReadString(), ReadList(reader, ReadNeed));

    private static AssetNeed ReadNeed(BinaryReader reader) => new(reader.ReadString(), reader.ReadString());

    private static T[] ReadList<T>(BinaryReader reader, Func<BinaryReader, T> read)
    {
        int count = reader.ReadInt32();
        // Each takes some bytes, so that a damaged number cannot ask for endless memory.
        if (count < 0 || count > reader.BaseStream.Length - reader.BaseStream.Position)
            throw new FormatException();
        var list = new T[count];
        for (int i = 0; i < count; i++)
            list[i] = read(reader);
        return list;
    }
}

/// <summary>An asset in a bundle.</summary>
/// <param name="Name">By which the bundle gives it.</param>
/// <param name="Path">By which others refer to it, wherever they lie.</param>
/// <param name="Type">The bare name of its class; scenes are called "Scene".</param>
/// <param name="Needs">What it refers to.</param>
public sealed record AssetEntry(string Name, string Path, string Type, IReadOnlyList<AssetNeed> Needs)
{
    internal string File => $"{Name}.{Type}";
}

/// <summary>An asset that another one refers to.</summary>
public readonly record struct AssetNeed(string Path, string Type);
