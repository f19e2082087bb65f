using System;
using System.Collections.Generic;
using System.IO;

namespace Quarn;

/// <summary>
/// The list of all bundles as one array of words, read in place. Behind the header come the sorted hashes of the bundles' short
/// names, the places of their records in the same order, the records, and the names of the categories that records share.
/// </summary>
public partial struct AssetBundleData(uint[]? datas)
{
    public const int FormatVersion = 1;

    internal const int DataHash = 0;
    internal const int Version = 1;
    internal const int FileCount = 2;
    internal const int StringIndex = 3;
    internal const int NameHashes = 4;

    public uint[]? datas = datas;

    public readonly bool isValid => datas is { Length: > NameHashes };

    public readonly int count => isValid ? (int)datas![FileCount] : 0;

    public readonly int formatVersion => isValid ? (int)datas![Version] : 0;

    /// <summary>The first record; go on with <see cref="File.next"/>.</summary>
    public readonly File begin => count > 0 ? new File(datas, NameHashes + 2 * count) : default;

    /// <summary>The record of a bundle; an invalid one when it is not listed.</summary>
    public readonly File Get(in AsciiString bundle_name)
    {
        if (!isValid)
            return default;
        var shortName = bundle_name;
        File.ToShortAssetBundleName(ref shortName);
        uint hash = (uint)shortName.GetHashCode();
        var hashes = datas.AsSpan(NameHashes, count);
        int found = hashes.BinarySearch(hash);

        for (int i = found; i >= 0 && hashes[i] == hash; i--)
        {
            if (GetFile(i) is var file && file.ShortNameIsSame(shortName))
                return file;
        }

        for (int i = found + 1; found >= 0 && i < hashes.Length && hashes[i] == hash; i++)
        {
            if (GetFile(i) is var file && file.ShortNameIsSame(shortName))
                return file;
        }

        return default;
    }

    public readonly File Get(string bundle_name) => Get(new AsciiString(bundle_name));

    /// <summary>Whether this list has the bundle of another list too, in the same build.</summary>
    public readonly bool HasSameBuild(File file)
    {
        if (!isValid)
            return false;
        file.GetAssetBundleName(out var name);
        return Get(name) is { isValid: true } own && own.assetBundleHash == file.assetBundleHash;
    }

    /// <summary>Whether the words are whole.</summary>
    public readonly bool CheckDatas() => isValid && GetChecksum(datas) == datas![DataHash];

    /// <summary>
    /// Whether every place that the words name is there, which their sum does not tell: it covers a quarter of the bytes. Look-ups rely on
    /// it.
    /// </summary>
    internal readonly bool CheckRecords()
    {
        if (!isValid || datas![FileCount] > datas.Length / 2 || datas[StringIndex] > datas.Length)
            return false;
        var places = new HashSet<uint>(count);
        long place = NameHashes + 2 * count;
        for (int i = 0; i < count; i++)
        {
            places.Add((uint)place);
            place = File.FindEnd(datas, (int)place);
            if (place < 0)
                return false;
        }

        if (place != datas[StringIndex])
            return false;
        foreach (uint slot in datas.AsSpan(NameHashes + count, count))
        {
            if (!places.Contains(slot))
                return false;
        }

        for (var file = begin; file.isValid; file = file.next)
        {
            foreach (uint dependency in file.DependencyPlaces)
            {
                if (!places.Contains(dependency))
                    return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Deletes the stored files of a category, of whatever build, but not those whose names begin with
    /// <paramref name="ignore_category"/>. Gives their number.
    /// </summary>
    public readonly int RemoveAllCategoryFiles(string category, string ignore_category = "")
    {
        int removed = 0;
        for (var file = begin; file.isValid; file = file.next)
        {
            file.GetAssetBundleName(out var name);
            bool isListed = name.StartsWith(category) && (name.length == category.Length || name[category.Length] == '/');
            if (isListed && !name.StartsWith(ignore_category))
                removed += file.RemoveEveryBuild();
        }

        return removed;
    }

    /// <summary>Deletes the older builds of all that is stored.</summary>
    internal readonly void RemoveOlderBuilds()
    {
        for (var file = begin; file.isValid; file = file.next)
        {
            if (file.isDownloaded)
                file.RemoveEveryBuild(exceptThis: true);
        }
    }

    /// <summary>The checksum counts itself as 0.</summary>
    internal static uint GetChecksum(ReadOnlySpan<uint> datas) => (uint)Hash.FromUInts(datas, 1).x;

    private readonly File GetFile(int slot) => new(datas, (int)datas![NameHashes + count + slot]);
}
