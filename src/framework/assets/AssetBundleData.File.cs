using System;
using System.IO;
using System.Runtime.InteropServices;
using System.Text;
using Engine;

namespace Quarn;

/// <summary>What a look at a stored file has shown.</summary>
public enum FileCheck
{
    Unreadable = -4,
    NoRecord = -2,
    Different = -1,
    Missing = 0,
    Same = 1,
}

public partial struct AssetBundleData
{
    /// <summary>
    /// One bundle of the list: the array and the place of its record. The record holds two hashes, the size and the places of
    /// the bundles it depends on, then the place of its category's name and its own name.
    /// </summary>
    public readonly record struct File
    {
        internal const int BundleHash = 0;
        internal const int FileHash = 4;
        internal const int FileSize = 8;
        internal const int DependencyCount = 9;
        internal const int Dependencies = 10;

        /// <summary>A file's name begins with a folder of 2 digits and "/", then come 24 digits that every build shares.</summary>
        private const int FolderLength = 3;
        private const int BundleLength = 24;

        private readonly uint[]? datas;

        internal File(uint[]? datas, int p)
        {
            if (datas is null || (uint)p >= (uint)datas.Length)
                return;
            this.datas = datas;
            this.p = p;
        }

        /// <summary>The place of the record, which is also its identity.</summary>
        public int p { get; }

        public bool isValid => datas is not null;

        /// <summary>Tells one build of the bundle from another.</summary>
        public Int4 assetBundleHash => ReadHash(BundleHash);

        /// <summary>Checks the stored file.</summary>
        public Int4 fileHash => ReadHash(FileHash);

        /// <summary>In bytes.</summary>
        public int size => Read(FileSize);

        public int dependencyCount => Read(DependencyCount);

        /// <summary>The following record, or an invalid one.</summary>
        public File next
        {
            get
            {
                int end = p + Dependencies + dependencyCount + 2 + OwnName.Length / sizeof(uint);
                return end > p && end < datas![StringIndex] ? new File(datas, end) : default;
            }
        }

        public string? localStorageFilePath
        {
            get
            {
                if (!isValid)
                    return null;
                GetFileName(out var name);
                return $"{AssetBundleUtility.GetStoragePath()}/{name}";
            }
        }

        public bool isDownloaded => System.IO.File.Exists(localStorageFilePath);

        internal ReadOnlySpan<uint> DependencyPlaces => datas.AsSpan(p + Dependencies, dependencyCount);

        private ReadOnlySpan<byte> CategoryName => ReadString(Read(Dependencies + dependencyCount));

        private ReadOnlySpan<byte> OwnName => ReadString(p + Dependencies + dependencyCount + 1);

        /// <summary>Turns "xor/one/icon/a" into "XOicon/a", in place.</summary>
        public static void ToShortAssetBundleName(ref AsciiString bundle_name)
        {
            var name = bundle_name;
            bundle_name.Clear();
            bundle_name.Append((byte)(name.Get(0) - 32));
            bundle_name.Append((byte)(name.Get(4) - 32));
            bundle_name.Append(new AsciiString(name, 8));
        }

        public File GetDependency(int index) => new(datas, Read(Dependencies + index));

        /// <summary>The bundle's whole name, as in "xor/one/icon/a".</summary>
        public void GetAssetBundleName(out AsciiString out_name)
        {
            out_name = default;
            var category = CategoryName;
            AppendWord(ref out_name, AssetPath.encryptNames, category[0]);
            AppendWord(ref out_name, AssetPath.packingNames, category[1]);
            out_name.Append(category[2..]);
            out_name.Append(OwnName);
        }

        public bool ShortNameIsSame(in AsciiString short_name)
        {
            var category = CategoryName;
            var own = OwnName;
            return short_name.length == category.Length + own.Length
                && short_name.Bytes.StartsWith(category)
                && short_name.Bytes.EndsWith(own);
        }

        /// <summary>Where the file lies in the store: 2 digits, "/", 24 digits for the bundle and 32 for its build.</summary>
        public void GetFileName(out AsciiString out_name)
        {
            GetAssetBundleName(out var name);
            Span<char> text = stackalloc char[name.length];
            Encoding.Latin1.GetChars(name.Bytes, text);
            var build = assetBundleHash;

            out_name = new AsciiString((uint)Hash.GetHashCode(name, 0) & 0xff, 2, '0');
            out_name.Append('/');
            ReadOnlySpan<int> parts =
                [Hash.GetHashCode(name, 1), StableHash.Of(text), Hash.GetHashCode(name, 3), build.x, build.y, build.z, build.w];
            foreach (int part in parts)
                out_name.AppendHex((uint)part, 8, '0');
        }

        /// <summary>Compares bytes, or a file, or else the stored file, with what the list expects.</summary>
        public FileCheck Verify(string? filepath = null, byte[]? bytes = null)
        {
            if (!isValid)
                return FileCheck.NoRecord;
            Int4 hash;
            if (bytes is not null)
            {
                hash = Hash.FromBytes(bytes);
            }
            else
            {
                string path = string.IsNullOrEmpty(filepath) ? localStorageFilePath! : filepath;
                if (!System.IO.File.Exists(path))
                    return FileCheck.Missing;
                if (!Hash.TryReadFile(path, out hash))
                    return FileCheck.Unreadable;
            }

            return hash == fileHash ? FileCheck.Same : FileCheck.Different;
        }

        /// <summary>Deletes the stored file, or the one given. A failure is only logged.</summary>
        public void Remove(string? filepath = null)
        {
            if ((filepath ?? localStorageFilePath) is { } path)
                AssetBundleUtility.DeleteStored(path);
        }

        public override int GetHashCode() => p;

        /// <summary>Where the record that begins at a place ends; -1 when it is not whole or has no name.</summary>
        internal static long FindEnd(uint[] datas, int p)
        {
            long name = p + (long)Dependencies;
            if (name > datas.Length)
                return -1;
            name += datas[p + DependencyCount];
            if (name + 1 >= datas[StringIndex] || !HasString(datas, name + 1) || !HasString(datas, datas[name]))
                return -1;
            var file = new File(datas, p);
            var category = file.CategoryName;
            bool isNamed = category.Length >= 2 && FindWord(AssetPath.encryptNames, category[0]) is not null
                && FindWord(AssetPath.packingNames, category[1]) is not null;
            return isNamed && file.size >= 0 ? name + 2 + file.OwnName.Length / sizeof(uint) : -1;
        }

        /// <summary>Deletes what is stored of the bundle, or only what other builds have left. Gives the number of files.</summary>
        internal int RemoveEveryBuild(bool exceptThis = false)
        {
            GetFileName(out var name);
            string text = name.ToString();
            string folder = Path.Combine(AssetBundleUtility.GetStoragePath(), text[..(FolderLength - 1)]);
            int removed = 0;
            foreach (string path in AssetBundleUtility.FindStored(folder, text.Substring(FolderLength, BundleLength) + "*"))
            {
                if (!exceptThis || Path.GetFileName(path) != text[FolderLength..])
                    removed += AssetBundleUtility.DeleteStored(path) ? 1 : 0;
            }

            return removed;
        }

        /// <summary>A record stores the upper-case first letter of each word.</summary>
        private static void AppendWord(ref AsciiString name, string[] words, byte letter)
        {
            name.Append(FindWord(words, letter) ?? throw new InvalidDataException("AssetBundle name is invalid."));
            name.Append('/');
        }

        private static string? FindWord(string[] words, byte letter)
        {
            foreach (string word in words)
            {
                if (word[0] - 32 == letter)
                    return word;
            }

            return null;
        }

        private static bool HasString(uint[] datas, long word) =>
            word < datas.Length && word + (byte)datas[word] / sizeof(uint) < datas.Length;

        private int Read(int offset) => (int)datas![p + offset];

        private Int4 ReadHash(int offset) => new(Read(offset), Read(offset + 1), Read(offset + 2), Read(offset + 3));

        /// <summary>A length byte, then the characters.</summary>
        private ReadOnlySpan<byte> ReadString(int word)
        {
            var bytes = MemoryMarshal.AsBytes(datas.AsSpan(word));
            return bytes.Slice(1, bytes[0]);
        }
    }
}
