/*
 * Collects bundles by name and lays them out as the one word array that AssetBundleData searches
 * in place. Add only stores an Entry, which works out its short-name hash and its category; Build
 * then runs in two passes. The first gives every record and category its place, and the second
 * writes the words in that same order. The places are counted and not measured, so Entry.Length,
 * WriteRecord and Pack must agree to the word.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;

namespace Quarn;

/// <summary>Makes the list of bundles that <see cref="AssetBundleData"/> reads. The same bundles give the same words.</summary>
public sealed class AssetBundleDataWriter
{
    /// <summary>
    /// Ordinal order of the whole names fixes the order of the records, whatever the order of the
    /// Add calls.
    /// </summary>
    private readonly SortedDictionary<string, Entry> entries = new(StringComparer.Ordinal);

    /// <summary>Adds a bundle by its whole name. What it depends on may be added later.</summary>
    public void Add(string bundleName, Int4 bundleHash, Int4 fileHash, int fileSize, params IEnumerable<string> dependencies)
    {
        if (bundleName.Length > AsciiString.Capacity)
            throw new ArgumentException($"\"{bundleName}\" has more than {AsciiString.Capacity} characters.", nameof(bundleName));
        // A name that was added before throws here. The dependencies are copied now but looked up
        // only in Build.
        entries.Add(bundleName, new Entry(bundleName, bundleHash, fileHash, fileSize, dependencies.ToArray()));
    }

    public AssetBundleData Build()
    {
        int end = AssetBundleData.NameHashes + 2 * entries.Count;
        // Every place must be set before any record is written, because a record may depend on one
        // further on. With two bundles the first record begins at 4 + 2 * 2 = 8.
        foreach (var entry in entries.Values)
        {
            entry.Place = end;
            end += entry.Length;
        }

        // The fourth word is where the records end and the category names begin; CheckRecords
        // compares it with the end of its own walk.
        var words = new List<uint>(end) { 0, AssetBundleData.FormatVersion, (uint)entries.Count, (uint)end };
        // The reader does a binary search over the hashes and takes the place from the same slot,
        // so both columns come from this one sorted array.
        var sorted = entries.Values.OrderBy(e => e.NameHash).ToArray();
        words.AddRange(sorted.Select(e => e.NameHash));
        words.AddRange(sorted.Select(e => (uint)e.Place));

        var categories = entries.Values.Select(e => e.Category).Distinct().ToArray();
        var categoryPlaces = new Dictionary<string, uint>();
        foreach (string category in categories)
        {
            categoryPlaces[category] = (uint)end;
            end += Pack(category).Length;
        }

        foreach (var entry in entries.Values)
            WriteRecord(words, entry, categoryPlaces[entry.Category]);
        foreach (string category in categories)
            words.AddRange(Pack(category));

        uint[] datas = words.ToArray();
        // Comes last, since the sum is taken over the finished words.
        datas[AssetBundleData.DataHash] = AssetBundleData.GetChecksum(datas);
        return new AssetBundleData(datas);
    }

    /// <summary>
    /// Any change to the words written here needs the same change in Entry.Length, or all later
    /// places shift.
    /// </summary>
    private void WriteRecord(List<uint> words, Entry entry, uint categoryPlace)
    {
        foreach (var hash in new[] { entry.BundleHash, entry.FileHash })
            words.AddRange([(uint)hash.x, (uint)hash.y, (uint)hash.z, (uint)hash.w]);
        words.Add((uint)entry.FileSize);
        words.Add((uint)entry.Dependencies.Length);
        foreach (string name in entry.Dependencies)
        {
            if (!entries.TryGetValue(name, out var dependency))
                throw new InvalidDataException($"{entry.Name} depends on {name}, which is not listed.");
            words.Add((uint)dependency.Place);
        }

        words.Add(categoryPlace);
        words.AddRange(Pack(entry.OwnName));
    }

    /// <summary>A length byte, then the characters, four bytes a word.</summary>
    private static uint[] Pack(string text)
    {
        // The length byte takes part in the count: 3 characters fill 1 word, 4 need 2, and an
        // empty text still takes 1.
        uint[] words = new uint[text.Length / sizeof(uint) + 1];
        var bytes = MemoryMarshal.AsBytes(words.AsSpan());
        bytes[0] = (byte)text.Length;
        for (int i = 0; i < text.Length; i++)
            bytes[i + 1] = (byte)text[i];
        return words;
    }

    private sealed class Entry
    {
        public Entry(string name, Int4 bundleHash, Int4 fileHash, int fileSize, string[] dependencies)
        {
            Name = name;
            BundleHash = bundleHash;
            FileHash = fileHash;
            FileSize = fileSize;
            Dependencies = dependencies;

            var shortName = new AsciiString(name);
            AssetBundleData.File.ToShortAssetBundleName(ref shortName);
            NameHash = (uint)shortName.GetHashCode();
            // A short name "abc/d1" splits into "abc/" and "d1". Without a slash IndexOf gives -1,
            // so this is 0 and the whole name becomes the category, with an empty own name.
            int categoryEnd = shortName.IndexOf('/') + 1;
            string text = shortName.ToString();
            Category = categoryEnd == 0 ? text : text[..categoryEnd];
            OwnName = text[Category.Length..];
        }

        public string Name { get; }

        public Int4 BundleHash { get; }

        public Int4 FileHash { get; }

        public int FileSize { get; }

        public string[] Dependencies { get; }

        public uint NameHash { get; }

        /// <summary>The two letters and the category, with the "/" behind it.</summary>
        public string Category { get; }

        public string OwnName { get; }

        public int Place { get; set; }

        public int Length => AssetBundleData.File.Dependencies + Dependencies.Length + 1 + Pack(OwnName).Length;
    }
}
