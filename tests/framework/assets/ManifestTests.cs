/*
 * Checks the packed list of bundles by itself, without a load manager or a server: looking up
 * records, walking them, refusing damaged bytes, and comparing the list with files in the store.
 * Write builds a list from names with made-up sizes, builds and dependencies, and Store puts a
 * file where a record expects it. The expected counts and sums follow from the names array, so its
 * order and the lengths of its entries matter to nearly all tests. xUnit makes a new instance for
 * each test, and with it a new TestHost.
 */
using System;
using System.Buffers;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Assets;

public sealed class ManifestTests : IDisposable
{
    private readonly TestHost host = new();

    /// <summary>The middle two hash alike: the hash does not see which four letters come first.</summary>
    private static readonly string[] names =
    [
        "xor/one/icon/a", "xor/one/icon/aaaabbbbcccc", "xor/one/icon/bbbbaaaacccc", "xor/one/icons/a", "off/one/icon/a",
        "xor/dir/face/000000001", "xor/all/settings",
    ];

    public void Dispose() => host.Dispose();

    [Fact]
    public void EveryBundleIsFoundByItsNameAlone()
    {
        var manifest = Write(names);

        Assert.True(manifest.CheckDatas());
        Assert.Equal(names.Length, manifest.count);
        foreach (string name in names)
        {
            var file = manifest.Get(name);
            file.GetAssetBundleName(out var found);
            Assert.Equal((name, name.Length), (found.ToString(), file.size));
        }

        // A name that is not listed gives an invalid record and no exception, even if its category
        // is listed or its first part is unknown.
        Assert.False(manifest.Get("xor/one/icon/b").isValid);
        Assert.False(manifest.Get("not/one/icon/a").isValid);
        // One changed word at the end is enough for the sum to no longer fit.
        manifest.datas![^1] += 0x01010101;
        Assert.False(manifest.CheckDatas());
        Assert.False(new AssetBundleData([0, 1, 1, 4]).Get("xor/one/icon/a").isValid);
    }

    [Fact]
    public void RecordsFollowOneAnother()
    {
        var manifest = Write(names);
        int seen = 0;
        // The walk ends at the first invalid record. Sizes are name lengths, so all seven add up
        // to 14 + 25 + 25 + 15 + 14 + 22 + 16 = 131; a record skipped or met twice would change
        // that.
        for (var file = manifest.begin; file.isValid; file = file.next)
            seen += file.size;

        Assert.Equal(names.Sum(n => n.Length), seen);
        var last = manifest.Get(names[^1]);
        Assert.Equal(manifest.Get(names[0]), last.GetDependency(0));
    }

    /// <summary>The sum covers only some of the bytes, and here it fits every time.</summary>
    [Fact]
    public void AChangedByteIsRefusedOrDoesNoHarm()
    {
        var stored = new ArrayBufferWriter<byte>();
        new AssetBundleManifestInfo { data = Write(names) }.Pack(stored);
        int refused = 0;
        // Bytes 4 to 7 hold the sum, which is written anew below, so the changes begin behind it.
        for (int at = 8; at < stored.WrittenCount; at++)
        {
            foreach (byte value in (byte[])[0, 1, 4, 0x40, 0x7f, 0x80, 0xff])
            {
                byte[] changed = stored.WrittenSpan.ToArray();
                changed[at] = value;
                var words = MemoryMarshal.Cast<byte, uint>(changed.AsSpan(4));
                // With the sum made to fit again, only the other checks of Unpack can refuse the
                // change.
                words[0] = AssetBundleData.GetChecksum(words);
                var manifest = new AssetBundleManifestInfo();
                // Refusing means InvalidDataException. Any other exception, such as an index out
                // of range, fails the test.
                if (Record.Exception(() => manifest.Unpack(changed)) is { } error)
                {
                    Assert.IsType<InvalidDataException>(error);
                    refused++;
                    continue;
                }

                int seen = 0;
                // What is accepted must be usable: the walk has to end after seven records, and
                // file names and dependencies have to be readable. A value equal to the byte it
                // replaces changes nothing and ends up here.
                for (var file = manifest.data.begin; file.isValid; file = file.next)
                {
                    seen++;
                    file.GetFileName(out _);
                    for (int i = 0; i < file.dependencyCount; i++)
                        file.GetDependency(i).GetFileName(out _);
                }

                Assert.Equal(names.Length, seen);
                // The record may be invalid, since the change may have hit a name; the lookup just
                // must not throw.
                Assert.All(names, name => manifest.data.Get(name));
            }
        }

        // Without this the test would also pass if Unpack refused nothing.
        Assert.True(refused > 500);
    }

    [Fact]
    public void ANewBuildChangesOnlyTheEndOfTheFileName()
    {
        // The two lists differ only in the build. The first 27 of the 59 characters stay the same,
        // and the difference lies behind them.
        Write(names).Get(names[0]).GetFileName(out var old);
        Write(names, build: 2).Get(names[0]).GetFileName(out var now);

        Assert.Equal(59, now.length);
        Assert.Equal(old.ToString()[..27], now.ToString()[..27]);
        Assert.NotEqual(old, now);
    }

    [Fact]
    public void AStoredFileIsCheckedAgainstTheList()
    {
        var file = Write(names).Get(names[0]);
        Assert.Equal(FileCheck.NoRecord, default(AssetBundleData.File).Verify());
        Assert.Equal(FileCheck.Missing, file.Verify());

        // Four bytes are stored while the record says 14, the length of the name, and still the
        // answer is Same: the hash decides, not the size.
        Store(file, "good");
        Assert.Equal(FileCheck.Same, file.Verify());
        Store(file, "bad");
        Assert.Equal(FileCheck.Different, file.Verify());

        file.Remove();
        Assert.False(file.isDownloaded);
        // Removing a file that is already gone must not throw.
        file.Remove();
    }

    [Fact]
    public void ADownloadListLeavesOutWhatIsThere()
    {
        var main = Write(names, build: 2);
        // The second list stands for what came with the game. Its three bundles are of build 1 and
        // the main list wants build 2, so all three are needed; with equal builds none is.
        var files = new AssetBundleFiles(main, Write(names[..3]));
        files.AddNeedDownloadInternal();
        Assert.Equal(3, files.count);
        files.Initialize(main, Write(names[..3], build: 2));
        files.AddNeedDownloadInternal();
        Assert.Equal(0, files.count);

        files.AddNeedDownloadAll(true);
        Assert.Equal(names.Length - 3, files.count);
        Store(main.Get(names[3]), "good");
        // Initialize starts the list over. Without a second list only the one stored file is left
        // out, which leaves 7 - 1 = 6.
        files.Initialize(main, default);
        files.AddNeedDownloadAll(true);
        Assert.Equal(names.Length - 1, files.count);
    }

    [Fact]
    public void ADownloadListFollowsDependencies()
    {
        var files = new AssetBundleFiles(Write(names), default);
        // An unknown name adds nothing and does not throw.
        files.Add("xor/one/none/none", true, true, true);
        files.Add(names[^1], true, true, false);
        files.Add(names[^2], true, true, true);

        string walked = "";
        var iterator = files.iterator;
        while (iterator.Next())
        {
            iterator.file.GetAssetBundleName(out var name);
            walked += $"{name} ";
        }

        // Both added bundles depend on the first name, yet it is listed once. The order of the
        // walk is not fixed, so both sides are sorted.
        Assert.Equal($"{names[^1]} {names[^2]} {names[0]} ".Split(' ').Order(), walked.Split(' ').Order());
        Assert.Equal(names[^1].Length + names[^2].Length + names[0].Length, files.totalSize);
    }

    [Fact]
    public void ACategoryIsRemovedWithItsOlderBuilds()
    {
        var old = Write(names);
        var now = Write(names, build: 2);
        Store(old.Get(names[0]), "old");
        Store(now.Get(names[0]), "new");
        Store(now.Get(names[1]), "kept");
        Store(now.Get("xor/one/icons/a"), "kept");

        // Both builds of the first name go, which makes 2. The second argument is the beginning of
        // the second name, which is spared, and "icons" is another category although it begins
        // with the same letters.
        Assert.Equal(2, now.RemoveAllCategoryFiles("xor/one/icon", "xor/one/icon/aaaa"));
        Assert.True(now.Get(names[1]).isDownloaded && now.Get("xor/one/icons/a").isDownloaded);
    }

    /// <summary>The size of each bundle is the length of its name; "good" is the right content; the last two need the first.</summary>
    private static AssetBundleData Write(string[] bundles, int build = 1)
    {
        var writer = new AssetBundleDataWriter();
        var content = Hash.FromBytes("good"u8);
        // Only the last two names get a dependency, so a list cut to the first three never refers
        // to a bundle it lacks.
        foreach (string name in bundles)
            writer.Add(name, new Int4(build, 0, 0, 0), content, name.Length, names[^2..].Contains(name) ? [names[0]] : []);
        return writer.Build();
    }

    /// <summary>
    /// The folder is made first because WriteAllText does not create it. The text is written
    /// without a byte order mark, so "good" gives just the four bytes that Write has hashed.
    /// </summary>
    private static void Store(AssetBundleData.File file, string content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file.localStorageFilePath)!);
        File.WriteAllText(file.localStorageFilePath!, content);
    }
}
