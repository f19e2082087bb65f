/*
 * Sets up a small game for the asset tests: a host, a local server, a load manager with a loader,
 * and a temporary content folder for shipped files. Tests collect bundles with Add and its
 * variants, which change only a list in memory; Publish turns that list into files and a manifest,
 * on the server or in the content folder. Open also loads the manifest as version 1. WaitUntil
 * then steps the host until the work is done. Several settings are static and shared by the
 * process, so the constructor sets them for each world.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Assets;

/// <summary>A game with an asset server, and with bundles that came with it.</summary>
internal sealed class AssetWorld : IDisposable
{
    private readonly List<(string Name, byte[] File, string[] Needs)> bundles = new();
    private readonly string content = Directory.CreateTempSubdirectory("content-").FullName;

    public AssetWorld()
    {
        // The host and the server are already there, as property initializers run before this
        // body. The static values have to be set before Restart, which creates the manager.
        TypeRegistry.AddAssembly(typeof(AssetLoadManager).Assembly);
        ObjectPoolBase.DeleteAllPools();
        Folders.Content = content;
        AssetLoadManager.appVersion = "1.0.0";
        AssetLoadManager.hasServer = static () => true;
        Restart();
    }

    public TestHost Host { get; } = new();

    public AssetServer Server { get; } = new();

    public AssetLoadManager Manager { get; private set; } = null!;

    public AssetLoader Loader { get; private set; } = null!;

    private string ShippedFolder => $"{content}/AssetBundles/and";

    public void Dispose()
    {
        Server.Dispose();
        Host.Dispose();
        Directory.Delete(content, true);
    }

    /// <summary>Begins the game anew; the store stays.</summary>
    public void Restart()
    {
        // There is no manager yet when the constructor calls this. Later the old one goes with its
        // scene object, and handlers added to its events go with it, so tests have to add theirs
        // again. The old loader is not destroyed here.
        if (Manager != null)
            EngineObject.DestroyNow(Manager.SceneObject);
        var boot = new SceneObject("boot");
        boot.Add<InstantiateManager>();
        Manager = boot.Add<AssetLoadManager>();
        Manager.SetDownloadURL(Server.Url);
        Loader = new SceneObject("owner").Add<AssetLoader>();
    }

    /// <summary>Makes a bundle; each asset is called by the last part of its path.</summary>
    public AssetWorld Add(string name, string[] needs, params (string Path, string Type, byte[] Content, AssetNeed[] Needs)[] assets)
    {
        var writer = new BundleWriter(name);
        foreach (var asset in assets)
        {
            // For "xor/one/notes/a" this is "a". Without a slash LastIndexOf gives -1, so the
            // whole path is taken.
            string own = asset.Path[(asset.Path.LastIndexOf('/') + 1)..];
            writer.Add(new AssetEntry(own, asset.Path, asset.Type, asset.Needs), asset.Content);
        }

        return AddBytes(name, writer.ToArray(), needs);
    }

    /// <summary>
    /// Takes the archive as it is, so a test can also pass bytes that BundleWriter did not make. A
    /// bundle of the same name is replaced, which is how a test makes a newer build.
    /// </summary>
    public AssetWorld AddBytes(string name, byte[] archive, params string[] needs)
    {
        bundles.RemoveAll(bundle => bundle.Name == name);
        bundles.Add((name, archive, needs));
        return this;
    }

    /// <summary>
    /// Takes effect with the next Publish; files already published stay where they are.
    /// </summary>
    public AssetWorld Remove(string name)
    {
        bundles.RemoveAll(bundle => bundle.Name == name);
        return this;
    }

    /// <summary>
    /// The one asset has the same path as its bundle, so a test can load it by the bundle's name.
    /// </summary>
    public AssetWorld AddText(string name, string text = "text", params string[] needs) =>
        Add(name, needs, (name, "TextAsset", Encoding.UTF8.GetBytes(text), []));

    public AssetWorld AddPicture(string name, params string[] needs) =>
        Add(name, needs, (name, "Texture", TextureFile.Write(new Picture(2, 2).EncodePng()), []));

    /// <summary>Adds a template or data asset, whatever it refers to being there.</summary>
    public AssetWorld AddTemplate(string name, string type, string xml, string[] needs)
    {
        var packed = new TemplateCompiler(static _ => null, static (_, _) => true).Compile(TemplateSource.Parse(name, xml));
        // What the template refers to becomes the needs of the asset. The bundles that hold those
        // assets have to be named by the caller in needs.
        var assets = packed.Assets.Select(link => new AssetNeed(link.Path, link.Type.Name)).ToArray();
        return Add(name, needs, (name, type, packed.Bytes, assets));
    }

    /// <summary>Puts the bundles and their manifest on the server, or among what comes with the application.</summary>
    public AssetWorld Publish(string version = "1", bool isShipped = false)
    {
        var manifest = new AssetBundleDataWriter();
        var files = new List<(AsciiString Name, byte[] File)>();
        foreach (var (name, archive, needs) in bundles)
        {
            // The build comes from the bytes alone: publishing the same content again gives the
            // same file name, and any change gives another.
            var build = Hash.FromBytes(archive);
            // The first three letters of a bundle's name choose the encryption, as in
            // "xor/one/notes/a". Enum.Parse throws if they name no member.
            var encrypt = Enum.Parse<AssetEncrypt>(name[..3]);
            var fileName = FileNameOf(name, build);
            byte[] file = AssetBundleUtility.ToFile(encrypt, fileName, archive);
            // Hash and size are those of the finished file, not of the archive, because that is
            // what gets downloaded and checked.
            manifest.Add(name, build, Hash.FromBytes(file), file.Length, needs);
            files.Add((fileName, file));
        }

        var info = new AssetBundleManifestInfo { version = version, data = manifest.Build() };
        // On the server the manifest lies under its version, which is the name LoadMainManifest
        // asks for. Earlier versions stay there beside it.
        var manifestName = isShipped ? AssetBundleUtility.GetManifestFileName(true) : new AsciiString(version);
        files.Add((manifestName, AssetBundleUtility.ToFile(info, isShipped)));
        foreach (var (name, file) in files)
        {
            if (isShipped)
                SafeFile.Write($"{ShippedFolder}/{name}", file);
            else
                Server.Files[name.ToString()] = file;
        }

        return this;
    }

    /// <summary>Publishes the bundles and takes their manifest into use.</summary>
    public AssetWorld Open()
    {
        // Publishes as version 1, so a test that goes on to a newer manifest has to give it
        // another version.
        Publish();
        Manager.LoadMainManifest("1", "1", use_direct: true);
        WaitForLoads();
        Assert.True(Manager.isLoadedMainManifest);
        return this;
    }

    /// <summary>
    /// Needs a main manifest that lists the bundle. The name is the one under which the server
    /// counts requests.
    /// </summary>
    public string FileOf(string bundle)
    {
        Manager.mainManifest!.data.Get(bundle).GetFileName(out var name);
        return name.ToString();
    }

    public string StoredPathOf(string bundle) => Manager.mainManifest!.data.Get(bundle).localStorageFilePath!;

    public void WaitForLoads() => WaitUntil(() => !Manager.isLoading);

    public void WaitUntil(Func<bool> condition)
    {
        // Each round sleeps a millisecond, which gives the server's tasks time, and then steps the
        // host. After 5000 rounds it gives up and the assertion fails. The condition is evaluated
        // once more there, so it must not change anything.
        for (int i = 0; i < 5000 && !condition(); i++)
        {
            Thread.Sleep(1);
            Host.Step();
        }

        Assert.True(condition());
    }

    /// <summary>When all owners have gone, nothing may be counted, locked, held or open any more.</summary>
    public void AssertNothingIsLeft()
    {
        Host.Step();
        WaitForLoads();
        // The loader holds what it has loaded, so it goes before the cache is cleared. The world
        // cannot load through it afterwards without a Restart.
        EngineObject.DestroyNow(Loader);
        Manager.cache.RequestClearCache();
        WaitUntil(() => !Manager.cache.isRequestingClearCache);
        var cache = Manager.cache;
        Assert.Equal((0, 0, 0L), (cache.bundleCount, cache.assetCount, cache.cachedSize));
        Assert.Equal((0, 0, 0), (Manager.loadLock.list.Count, Manager.errorCount, Manager.parallelDownloadCount));
        Assert.Equal(0, AssetLoadObject.GetInfo().useCount);
        Assert.Equal(0, AssetObject.GetInfo().useCount + BundleObject.GetInfo().useCount + AssetLoadInfo.Info.GetInfo().useCount);
        Assert.Empty(Bundle.AllOpen);
    }

    /// <summary>
    /// Publish needs the file name before the real entry can be written, since ToFile takes it and
    /// the entry holds the hash of the result. A list with this one bundle supplies it. That works
    /// only as long as the name depends on bundle and build alone, because hash and size are
    /// dummies here.
    /// </summary>
    private static AsciiString FileNameOf(string bundle, Int4 build)
    {
        var lone = new AssetBundleDataWriter();
        lone.Add(bundle, build, default, 1);
        lone.Build().Get(bundle).GetFileName(out var name);
        return name;
    }
}
