/*
 * Stores the results of an import in one file per source, named by a hash over the stamp, the
 * source and its files, so that a change in these leads to another name. Inputs that come to light
 * only during an import, and the shapes of the classes it used, are listed inside the file and
 * compared whenever it is read. Find gives null when an import is needed, and Store takes its
 * result. Both hand out StoredImport objects, which fetch their bytes from the file only when
 * asked.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading;
using Engine;

namespace Paperlight.Packer;

/// <summary>Keeps what was imported, a file each, until something that it was made of has changed.</summary>
internal sealed class ImportCache
{
    /// <summary>
    /// Stands first in an entry, and Read turns down any other number, so it must change together
    /// with the layout that Store writes.
    /// </summary>
    private const int Version = 2;
    private const string LockFile = ".lock";

    // Long enough to go back to another branch or configuration without importing all anew.
    private static readonly TimeSpan timeKept = TimeSpan.FromDays(7);

    private readonly string folder;
    private readonly Content content;

    internal ImportCache(string folder, Content content)
    {
        this.folder = Directory.CreateDirectory(folder).FullName;
        this.content = content;
    }

    /// <summary>Waits until no other run uses the cache, then keeps others out until the result is disposed of.</summary>
    internal IDisposable Lock()
    {
        while (true)
        {
            try
            {
                // FileShare.None makes opening fail with an IOException while another run holds
                // the file. The open stream is the lock itself: disposing of it lets the next run
                // in, while the file stays.
                return new FileStream(Path.Combine(folder, LockFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Sleep(100);
            }
        }
    }

    /// <summary>What a source gave last time, when it and all that it used are as they were, or null.</summary>
    /// <param name="stamp">Changes with the code that imports.</param>
    internal IReadOnlyList<StoredImport>? Find(Source source, string stamp)
    {
        string file = FileOf(source, stamp);
        if (!File.Exists(file))
            return null;
        var assets = Read(file);
        // Assets refer to others by path and type. When the source of one of these can't be found
        // any more, the entry is not used, and the source has to be imported again.
        if (assets is null || !assets.All(asset => asset.Needs.All(need => content.FindSource(need) is not null)))
            return null;
        // Clean goes by the time of the last write, so each use starts the seven days again.
        File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
        return assets;
    }

    /// <summary>
    /// Builds the whole entry in memory, writes it, and reads it back, so that the caller gets the
    /// same kind of result as from Find, with the place of each asset in the file. The order of the
    /// fields must match Read and the methods it calls.
    /// </summary>
    internal IReadOnlyList<StoredImport> Store(Source source, string stamp, ImportContext import)
    {
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream, Encoding.UTF8))
        {
            writer.Write(Version);
            writer.Write(import.Inputs.Count);
            foreach (string input in import.Inputs)
            {
                writer.Write(content.PathOf(input));
                writer.Write(content.HashOf(input));
            }

            writer.Write(import.Classes.Count);
            foreach (string name in import.Classes.Select(ClassShape.NameOf))
            {
                writer.Write(name);
                writer.Write(ClassShape.Of(name));
            }

            writer.Write(import.Assets.Count);
            foreach (var asset in import.Assets)
                Write(writer, asset);
            // The bytes follow after all descriptions, back to back and in the same order, which
            // is what lets ReadAssets work out their places from the lengths alone.
            foreach (var asset in import.Assets)
                writer.Write(asset.Bytes);
        }

        string file = FileOf(source, stamp);
        OutputFile.Write(file, stream.ToArray());
        return Read(file)!;
    }

    /// <summary>Forgets what was not asked for in a long time.</summary>
    internal void Clean()
    {
        foreach (var file in new DirectoryInfo(folder).EnumerateFiles())
        {
            // The lock file has to stay, since this run may be holding it.
            if (file.Name != LockFile && DateTime.UtcNow - file.LastWriteTimeUtc > timeKept)
                file.Delete();
        }
    }

    private static void Write(BinaryWriter writer, ImportedAsset asset)
    {
        writer.Write(asset.Name.Suffix);
        writer.Write(asset.Name.Type);
        writer.Write(asset.Needs.Count);
        foreach (var need in asset.Needs)
        {
            writer.Write(need.Path);
            writer.Write(need.Type);
        }

        writer.Write(SHA256.HashData(asset.Bytes));
        writer.Write(asset.Bytes.Length);
    }

    /// <summary>
    /// Relies on arguments being evaluated from left to right, in the order in which Write put them
    /// down: suffix and type, then the needs, the hash and the length.
    /// </summary>
    private static StoredImport[] ReadAssets(BinaryReader reader, string file)
    {
        var assets = new StoredImport[reader.ReadInt32()];
        for (int i = 0; i < assets.Length; i++)
        {
            var name = new AssetName(reader.ReadString(), reader.ReadString());
            var needs = new AssetNeed[reader.ReadInt32()];
            for (int j = 0; j < needs.Length; j++)
                needs[j] = new AssetNeed(reader.ReadString(), reader.ReadString());
            assets[i] = new StoredImport(name, needs, reader.ReadBytes(SHA256.HashSizeInBytes), file, reader.ReadInt32());
        }

        // The reader now stands at the first asset's bytes. With lengths of 10 and 5 and a
        // position of 200, the places are 200 and 210.
        long place = reader.BaseStream.Position;
        foreach (var asset in assets)
        {
            asset.Place = place;
            place += asset.Length;
        }

        return assets;
    }

    /// <summary>Null when something else that it was made of has changed.</summary>
    private StoredImport[]? Read(string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file), Encoding.UTF8);
        return reader.ReadInt32() == Version && InputsAreSame(reader) && ClassesAreSame(reader) ? ReadAssets(reader, file) : null;
    }

    private bool InputsAreSame(BinaryReader reader)
    {
        bool same = true;
        for (int count = reader.ReadInt32(); count > 0; count--)
        {
            string file = Path.Combine(content.Folder, reader.ReadString());
            string hash = reader.ReadString();
            // Once one input differs, no more files are hashed, but both strings are still read on
            // each turn to keep the reader in step.
            same = same && File.Exists(file) && content.HashOf(file) == hash;
        }

        return same;
    }

    private static bool ClassesAreSame(BinaryReader reader)
    {
        bool same = true;
        for (int count = reader.ReadInt32(); count > 0; count--)
            same &= ClassShape.Of(reader.ReadString()) == reader.ReadString();
        return same;
    }

    private string FileOf(Source source, string stamp)
    {
        var files = source.Files.Select(file => $"{content.PathOf(file)} {content.HashOf(file)}");
        // The order is stamp, path, text, then each file with its hash. Half of the SHA-256 is
        // kept, 16 bytes, which gives a name of 32 hex digits.
        string all = string.Join('\n', files.Prepend(source.Text).Prepend(source.Path).Prepend(stamp));
        return Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all)).AsSpan(0, 16)));
    }
}

/// <summary>An imported asset whose bytes lie in the cache.</summary>
internal sealed record StoredImport(AssetName Name, IReadOnlyList<AssetNeed> Needs, byte[] Hash, string File, int Length)
{
    internal long Place { get; set; }

    /// <summary>
    /// Opens a stream of its own for each call, so calls don't disturb each other's position. It
    /// throws when the file ends before Length bytes are read.
    /// </summary>
    internal byte[] ReadBytes()
    {
        using var file = System.IO.File.OpenRead(File);
        file.Position = Place;
        byte[] bytes = new byte[Length];
        file.ReadExactly(bytes);
        return bytes;
    }
}
