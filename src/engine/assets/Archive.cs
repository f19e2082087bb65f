using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;

namespace Engine;

/// <summary>
/// The files of a bundle and the list of its assets. Files are read on any thread, one at a time, and only into memory.
/// </summary>
internal sealed class Archive : IDisposable
{
    internal const string IndexFile = "index";

    // More than any bundle of the game holds, and little enough for every machine.
    private const long LargestContent = 1L << 29;

    // Deflated bytes cannot hold more.
    private const long MostGrowth = 1032;

    private readonly Dictionary<string, ZipArchiveEntry> files = new(StringComparer.Ordinal);

    /// <summary>None once it is closed: an archive in memory must not stay there for those who still know this one.</summary>
    private ZipArchive? zip;

    /// <summary>Throws <see cref="InvalidDataException"/> when this is no archive, or one that unpacks to too much.</summary>
    internal Archive(Stream stream)
    {
        try
        {
            zip = new ZipArchive(stream, ZipArchiveMode.Read);
            long total = 0;
            long packed = 0;
            foreach (var file in zip.Entries)
            {
                packed += file.CompressedLength;
                if (file.CompressedLength < 0 || packed < 0 || packed > stream.Length || file.Length < 0
                    || file.Length / MostGrowth > file.CompressedLength)
                    throw new InvalidDataException($"It cannot hold as much as {file.FullName} claims.");
                total += file.Length;
                if (total > LargestContent)
                    throw new InvalidDataException("It unpacks to more than a bundle may hold.");
                files[file.FullName] = file;
            }

            Index = BundleIndex.Read(Read(IndexFile));
        }
        catch (Exception error)
        {
            stream.Dispose();
            if (error is InvalidDataException or IOException or ArgumentException or NotSupportedException)
                throw new InvalidDataException(error.Message, error);
            throw;
        }
    }

    internal BundleIndex Index { get; }

    public void Dispose()
    {
        lock (files)
        {
            zip?.Dispose();
            zip = null;
            files.Clear();
        }
    }

    /// <summary>Throws <see cref="InvalidDataException"/> for a file that is missing or damaged.</summary>
    internal byte[] Read(string name)
    {
        lock (files)
        {
            if (zip is null)
                throw new InvalidDataException("The bundle has been closed.");
            if (!files.TryGetValue(name, out var file))
                throw new InvalidDataException($"The file {name} is missing.");
            try
            {
                var bytes = new byte[file.Length];
                using var content = file.Open();
                content.ReadExactly(bytes);
                return bytes;
            }
            catch (EndOfStreamException error)
            {
                throw new InvalidDataException($"The file {name} is cut short.", error);
            }
        }
    }
}
