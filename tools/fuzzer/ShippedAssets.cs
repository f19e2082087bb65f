/*
 * Reads the game's bundles from Folders.Content, undoes their encryption and gives out whole
 * archives or single assets of chosen types. AllBundles finds the files by way of the manifest,
 * All opens each as an archive, and Choose thins out the result. Nothing is kept between calls, so
 * every enumeration reads the disk anew.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Engine;
using Quarn;

namespace Paperlight.Fuzzer;

/// <summary>What the game ships, as readers get it.</summary>
internal static class ShippedAssets
{
    /// <summary>
    /// 65536 bytes.
    /// </summary>
    private const int MostBytes = 64 << 10;

    /// <summary>Whole archives.</summary>
    internal static IEnumerable<Input> Bundles() => Choose(AllBundles().Select(static bytes => new Input(bytes)));

    /// <summary>Assets by the names of their types, and by how they begin where that says more.</summary>
    internal static IEnumerable<Input> Of(Func<string, bool> type, string mark = "") =>
        Choose(All(type).Where(asset => asset.Bytes.AsSpan().StartsWith(Encoding.ASCII.GetBytes(mark))));

    internal static IEnumerable<Input> Of(string type, string mark = "") => Of(name => name == type, mark);

    /// <summary>Small ones of many sizes: these are read most often in a second, and damage meets what matters.</summary>
    private static IEnumerable<Input> Choose(IEnumerable<Input> all)
    {
        const int Most = 12;
        foreach (var kind in all.GroupBy(static input => input.Kind))
        {
            // Grouping and sorting need everything at once, so all candidates are in memory before
            // the first is given out.
            var bySize = kind.OrderBy(static input => input.Bytes.Length).ToArray();
            // At least 1, so that a kind with nothing but large inputs still gives its smallest.
            int small = int.Max(1, bySize.Count(static input => input.Bytes.Length <= MostBytes));
            // Spreads the picks evenly over the sizes: of 30 small ones it takes 0, 2, 5, 7 and so
            // on to 27; of 5 it takes all five.
            for (int i = 0; i < int.Min(Most, small); i++)
                yield return bySize[i * small / int.Min(Most, small)];
        }
    }

    /// <summary>
    /// The type is checked in the index, so assets of other types are never unpacked.
    /// </summary>
    private static IEnumerable<Input> All(Func<string, bool> type)
    {
        foreach (byte[] bytes in AllBundles())
        {
            using var archive = new Archive(new MemoryStream(bytes));
            foreach (var asset in archive.Index.Assets.Where(asset => type(asset.Type)))
                yield return new Input(archive.Read(asset.File), asset.Type);
        }
    }

    private static IEnumerable<byte[]> AllBundles()
    {
        yield return File.ReadAllBytes(Path.Combine(Folders.Content, Resources.FileName));
        string folder = Path.Combine(Folders.Content, "AssetBundles", AssetBundleUtility.GetActivePlatformName());
        // The manifest is a bundle like the others, but its encryption is fixed here because the
        // list that tells it for the rest is inside it.
        byte[] manifest = Read(folder, AssetBundleUtility.GetManifestFileName(true), AssetEncrypt.xor);
        yield return manifest;
        for (var file = LoadedManifest.Open(manifest)!.Info.data.begin; file.isValid; file = file.next)
        {
            // The bundle name decides the encryption, while the file name finds the file and goes
            // into undoing it.
            file.GetAssetBundleName(out var bundle);
            file.GetFileName(out var name);
            yield return Read(folder, name, AssetPath.GetEncrypt(bundle));
        }
    }

    private static byte[] Read(string folder, AsciiString name, AssetEncrypt encrypt)
    {
        // With xor the array is decrypted in place, by a hash of the file name. With off, a number
        // of leading bytes that depends on the name is cut away. Anything else is returned as
        // read.
        byte[] file = File.ReadAllBytes(Path.Combine(folder, name.ToString()));
        if (encrypt == AssetEncrypt.xor)
            AssetBundleUtility.Decrypt(file, Hash.GetHashCode(name));
        return encrypt == AssetEncrypt.off ? file[AssetBundleUtility.GetLoadAssetBundleOffset(name)..] : file;
    }
}
