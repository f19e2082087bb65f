using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using Engine;
using Quarn;

namespace Paperlight.Packer;

/// <summary>
/// The folder of shipped content: bundles under the names that the game looks for, their manifests, and what is built in.
/// </summary>
internal sealed class BundleStore(string sources, string folder)
{
    /// <summary>What the first manifest of the game is called; that of a server counts on from there.</summary>
    private const string Version = "7.0.1";

    /// <summary>Pages for the reader inside the game, which are copied as they are.</summary>
    private const string Pages = "web";

    /// <summary>To be counted up when the same assets shall be written in another way.</summary>
    private const int Format = 1;

    private readonly ConcurrentDictionary<string, bool> kept = new(StringComparer.Ordinal);

    private static string Shipped => $"AssetBundles/{AssetBundleUtility.GetActivePlatformName()}/";

    /// <summary>Writes what has changed, and removes what is no longer listed.</summary>
    internal void Write(IEnumerable<PackedAsset> assets, AssetGraph graph)
    {
        var bundles = assets.GroupBy(static asset => asset.Bundle, StringComparer.Ordinal).ToArray();
        var manifest = new AssetBundleDataWriter();
        var records = new ConcurrentBag<BundleRecord>();
        Parallel.ForEach(bundles, bundle =>
        {
            if (bundle.Key == AssetPlace.BuiltIn)
                WriteBuiltIn(bundle);
            else
                records.Add(Write(bundle.Key, bundle, graph.DependenciesOf(bundle.Key, bundle)));
        });
        foreach (var record in records)
            manifest.Add(record.Name, record.Build, record.FileHash, record.Size, record.Dependencies);
        WriteManifests(manifest.Build());
        CopyPages(Path.Combine(sources, Pages));
        RemoveOthers();
    }

    private static byte[] Pack(IGrouping<string, PackedAsset> bundle)
    {
        var writer = new BundleWriter(bundle.Key);
        foreach (var asset in bundle)
            writer.Add(asset.Entry, asset.Import.ReadBytes());
        return writer.ToArray();
    }

    /// <summary>Tells one content of a bundle from another without making the bundle.</summary>
    private static Int4 BuildOf(IEnumerable<PackedAsset> assets)
    {
        using var all = new MemoryStream();
        using var writer = new BinaryWriter(all);
        writer.Write(Format);
        foreach (var asset in assets)
        {
            writer.Write(asset.Entry.Name);
            writer.Write(asset.Entry.Path);
            writer.Write(asset.Entry.Type);
            foreach (var need in asset.Entry.Needs)
                writer.Write(need.ToString());
            writer.Write(asset.Import.Hash);
        }

        var parts = MemoryMarshal.Cast<byte, int>(SHA256.HashData(all.ToArray()));
        return new Int4(parts[0], parts[1], parts[2], parts[3]);
    }

    private BundleRecord Write(string name, IGrouping<string, PackedAsset> assets, string[] dependencies)
    {
        var build = BuildOf(assets);
        var list = new AssetBundleDataWriter();
        list.Add(name, build, default, 0);
        list.Build().Get(name).GetFileName(out var file);
        string path = Keep(Shipped + file);
        byte[]? bytes = null;
        var hash = File.Exists(path) ? Hash.FromFile(path, out bytes) : default;
        if (bytes is null)
        {
            bytes = AssetBundleUtility.ToFile(Enum.Parse<AssetEncrypt>(name[..3]), file, Pack(assets));
            hash = Hash.FromBytes(bytes);
            OutputFile.Write(path, bytes);
        }

        return new BundleRecord(name, build, hash, bytes.Length, dependencies);
    }

    /// <summary>What is built in lies under a name that never changes; a small file beside it tells which build it is.</summary>
    private void WriteBuiltIn(IGrouping<string, PackedAsset> assets)
    {
        string path = Keep(Resources.FileName);
        string stamp = Keep(Resources.FileName + ".build");
        string build = BuildOf(assets).ToString();
        if (File.Exists(path) && File.Exists(stamp) && File.ReadAllText(stamp) == build)
            return;
        OutputFile.Write(path, Pack(assets));
        OutputFile.Write(stamp, Encoding.UTF8.GetBytes(build));
    }

    /// <summary>The same list twice: of what came with the game, and as the server's first one.</summary>
    private void WriteManifests(AssetBundleData list)
    {
        var manifest = new AssetBundleManifestInfo { version = Version, data = list };
        foreach (bool isInternal in (ReadOnlySpan<bool>)[true, false])
        {
            string path = (isInternal ? Shipped : "") + AssetBundleUtility.GetManifestFileName(isInternal);
            OutputFile.Write(Keep(path), AssetBundleUtility.ToFile(manifest, isInternal));
        }
    }

    private void CopyPages(string pages)
    {
        if (!Directory.Exists(pages))
            return;
        foreach (string file in Directory.EnumerateFiles(pages, "*", SearchOption.AllDirectories))
            OutputFile.Write(Keep($"{Pages}/{Path.GetRelativePath(pages, file)}"), File.ReadAllBytes(file));
    }

    private string Keep(string name)
    {
        string path = Path.GetFullPath(Path.Combine(folder, name));
        kept[path] = true;
        return path;
    }

    private void RemoveOthers()
    {
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            if (!kept.ContainsKey(Path.GetFullPath(file)))
                File.Delete(file);
        }
    }

    private sealed record BundleRecord(string Name, Int4 Build, Int4 FileHash, int Size, string[] Dependencies);
}
