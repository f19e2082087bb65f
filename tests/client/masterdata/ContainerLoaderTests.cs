/*
 * Packs the repository's tables into encrypted bundles in a temporary content folder, then starts
 * the loaders on them as the game would. Ship writes each table and, last, the manifest that lists
 * them; the test loads the manifest, then the containers, and finally destroys the object that
 * carries them. One table is held back to show that loading still finishes without it.
 */
using System;
using System.Buffers;
using System.IO;
using System.Linq;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.MasterData;

/// <summary>Start-up on a device whose bundles came with the game.</summary>
public sealed class ContainerLoaderTests : IDisposable
{
    private readonly string shipped = Folders.Content;
    private readonly string content = Directory.CreateTempSubdirectory("content-").FullName;
    private readonly TestHost host = new();

    /// <summary>
    /// The host goes first, then the shared folder setting is put back, and only then is the
    /// temporary folder deleted, so that nothing is left pointing at it.
    /// </summary>
    public void Dispose()
    {
        host.Dispose();
        Folders.Content = shipped;
        Directory.Delete(content, true);
    }

    [Fact]
    public void AllTablesAreThereOnceTheLoaderIsDoneAndGoWithIt()
    {
        // The bundles must be on disk before the manifest is asked for, and the manifest must be
        // loaded before the ContainerLoader is added.
        Ship("guildrank");
        var boot = new SceneObject("boot");
        boot.Add<InstantiateManager>();
        var assets = boot.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        host.StepUntil(() => !assets.isLoading);

        var loader = boot.Add<ContainerLoader>();
        Assert.True(loader.isLoading);
        host.StepUntil(() => !loader.isLoading);

        Assert.Equal("Suzu", CharaContainer.instance.Get(1)!.name);
        Assert.Equal("Yes", StringContainer.instance.Get("common", 3));
        Assert.NotEmpty(SpotEventContainer.instance.Rows());
        Assert.True(CharaCombinationContainer.instance != null);
        // Its bundle was never packed nor listed, so the container stays unset while the others
        // load.
        Assert.True(GuildRankContainer.instance == null);
        Assert.True(WhiteListCharaContainer.instance == null);

        EngineObject.DestroyNow(boot);
        Assert.True(CharaContainer.instance == null);
    }

    /// <summary>Packs the game's own tables as bundles, all but one.</summary>
    private void Ship(string missing)
    {
        Folders.Content = content;
        var manifest = new AssetBundleDataWriter();
        foreach (string file in Directory.GetFiles(Repository.Find("content/xor/one/container")))
        {
            var table = new TableImporter().Import(file, File.ReadAllText(file))!;
            if (table.Name == missing)
                continue;
            string path = "xor/one/container/" + table.Name;
            byte[] archive = Pack(path, table);
            var build = Hash.FromBytes(archive);
            // The file's name is needed to encrypt it, but the manifest wants the hash and length
            // of the encrypted file. A throw-away manifest with a blank hash and length 1 gives
            // the name first; the real entry follows once the file is written.
            var lone = new AssetBundleDataWriter();
            lone.Add(path, build, default, 1);
            lone.Build().Get(path).GetFileName(out var name);
            byte[] bundle = Ship(name, archive);
            manifest.Add(path, build, Hash.FromBytes(bundle), bundle.Length);
        }

        Ship(AssetBundleUtility.GetManifestFileName(true),
            Pack("manifest", new AssetBundleManifestInfo { version = "1", data = manifest.Build() }));
    }

    private byte[] Ship(AsciiString name, byte[] archive)
    {
        byte[] file = AssetBundleUtility.ToFile(AssetEncrypt.xor, name, archive);
        string path = $"{content}/AssetBundles/and/{name}";
        // A bundle's name may bring folders of its own, so those are made as well.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, file);
        return file;
    }

    private static byte[] Pack(string path, DataAsset asset)
    {
        var packed = new ArrayBufferWriter<byte>();
        ((IPackedAsset)asset).Pack(packed);
        string type = asset.GetType().Name;
        var writer = new BundleWriter(path);
        // An asset without a name is entered under the name of its type.
        writer.Add(new AssetEntry(asset.Name.Length > 0 ? asset.Name : type, path, type, []), packed.WrittenSpan.ToArray());
        return writer.ToArray();
    }
}
