using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;

namespace Engine;

/// <summary>Puts assets into an archive that <see cref="Bundle"/> opens. The same assets give the same bytes.</summary>
public sealed class BundleWriter
{
    // Any time before it cannot be written down; a real one would make equal archives differ.
    private static readonly DateTimeOffset noTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly string name;
    private readonly List<(AssetEntry Entry, byte[] Content)> assets = new();

    /// <param name="name">The path that the assets have in common.</param>
    public BundleWriter(string name)
    {
        this.name = name;
    }

    public void Add(AssetEntry entry, byte[] content) => assets.Add((entry, content));

    public byte[] ToArray()
    {
        using var stream = new MemoryStream();
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create, true))
        {
            Write(zip, Archive.IndexFile, new BundleIndex(name, assets.ConvertAll(static asset => asset.Entry)).Write());
            foreach (var (entry, content) in assets)
                Write(zip, entry.File, content);
        }

        return stream.ToArray();
    }

    private static void Write(ZipArchive zip, string file, byte[] content)
    {
        // Pictures and sounds do not shrink any further, and are read faster as they are.
        bool shrinks = !IsPacked(content);
        var entry = zip.CreateEntry(file, shrinks ? CompressionLevel.Optimal : CompressionLevel.NoCompression);
        entry.LastWriteTime = noTime;
        using var target = entry.Open();
        target.Write(content);
    }

    private static bool IsPacked(ReadOnlySpan<byte> content) =>
        content.Length > 64 && (content[..16].IndexOf("PNG"u8) >= 0 || content.StartsWith("OggS"u8));
}
