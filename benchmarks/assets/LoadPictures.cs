/*
 * Measures how long the game's loader takes for one bundle of pictures, against plain file, zip
 * and decoding calls. Setup starts an offscreen engine, paints the pictures with Pack and hands
 * the archive to Ship, which writes the scrambled file and its manifest and leaves path and key
 * for ByHand. Both benchmarks then read that same file and return how many pictures they got.
 * Setup runs each once, so a broken bundle stops the run before anything is measured.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Threading;
using System.Threading.Tasks;
using BenchmarkDotNet.Attributes;
using Engine;
using Quarn;

namespace Paperlight.Benchmarks.Assets;

/// <summary>
/// A shipped bundle of 50 pictures, loaded by the game over its frames, beside reading, descrambling and decoding the same file by hand
/// on as many threads.
/// </summary>
[MemoryDiagnoser]
public class LoadPictures
{
    private const string Name = "xor/all/pictures";
    private const int Count = 50;
    private const int Side = 512;

    private readonly string folder = Directory.CreateTempSubdirectory("benchmark-").FullName;
    private string path = "";
    private int key;
    private Window window = null!;
    private EngineHost host = null!;
    private AssetLoadManager manager = null!;
    private AssetLoader loader = null!;

    [GlobalSetup]
    public void Setup()
    {
        TypeRegistry.AddAssembly(typeof(AssetLoadManager).Assembly);
        Folders.Use(folder);
        window = new Window("Benchmark", 640, 360, offscreen: true);
        host = new EngineHost(window);
        var boot = new SceneObject("boot");
        manager = boot.Add<AssetLoadManager>();
        loader = boot.Add<AssetLoader>();
        AssetLoadManager.enableSingleAsync = false;
        Ship(Pack());
        if (LoadByTheGame() != Count || ByHand() != Count)
            throw new InvalidOperationException("Pictures are missing.");
    }

    [GlobalCleanup]
    public void Cleanup()
    {
        host.Dispose();
        window.Dispose();
        Directory.Delete(folder, true);
    }

    [Benchmark]
    public int LoadByTheGame()
    {
        var load = loader.Load<Texture>(new AssetPath($"{Name}/0"), AssetLoadFlag.LoadAllAssets);
        // Loading moves on while frames are stepped, so the measured time includes the frames and
        // the pauses between them.
        RunFrames(() => load.isLoading);
        int loaded = load.asset!.objs!.Length;
        loader.ReleaseAllAssetLoadObjects();
        // The loaded objects are released before the cache is cleared, and Update follows at once
        // instead of waiting for a frame. The next call then has to load again rather than find
        // the pictures of this one.
        manager.cache.RequestClearCache();
        manager.cache.Update();
        return loaded;
    }

    [Benchmark(Baseline = true)]
    public int ByHand()
    {
        byte[] file = File.ReadAllBytes(path);
        // Works in place: the zip reader below opens the same array. The key has to come from the
        // file's name, as Ship sets it.
        AssetBundleUtility.Decrypt(file, key);
        var pictures = new List<byte[]>();
        using (var zip = new ZipArchive(new MemoryStream(file)))
        {
            foreach (var entry in zip.Entries)
            {
                if (!entry.Name.EndsWith(".Texture", StringComparison.Ordinal))
                    continue;
                byte[] picture = new byte[entry.Length];
                using var stream = entry.Open();
                stream.ReadExactly(picture);
                pictures.Add(picture);
            }
        }

        // The encoded picture starts at the fourth byte of an entry, behind what TextureFile.Write
        // puts before the PNG.
        Parallel.ForEach(pictures, static picture => Picture.Decode(picture.AsSpan(3)));
        return pictures.Count;
    }

    /// <summary>Between frames the processor is free for those who load, as in the game.</summary>
    private void RunFrames(Func<bool> isLoading)
    {
        for (; isLoading(); Thread.Sleep(1))
            host.Step(1.0 / 30.0);
    }

    /// <summary>Soft colours with a little grain, as painted pictures have.</summary>
    private static byte[] Pack()
    {
        var writer = new BundleWriter(Name);
        // A fixed seed gives the same pictures, and so the same file size, in every run.
        var random = new Random(1);
        for (int i = 0; i < Count; i++)
        {
            var picture = new Picture(Side, Side);
            for (int pixel = 0; pixel < picture.Pixels.Length; pixel++)
            {
                // The index counts bytes, four to a pixel, so a quarter of it gives column and
                // row. The brightest case still fits a byte: column 511, row 511 and picture 49
                // give 1071 / 8 = 133, plus at most 2 of grain. Every fourth byte is alpha and
                // stays full.
                int shade = (pixel / 4 % Side + pixel / Side / 4 + i) / 8 + random.Next(3);
                picture.Pixels[pixel] = pixel % 4 == 3 ? byte.MaxValue : (byte)shade;
            }

            writer.Add(new AssetEntry(i.ToString(), $"{Name}/{i}", "Texture", []), TextureFile.Write(picture.EncodePng()));
        }

        return writer.ToArray();
    }

    /// <summary>Puts the bundle among what comes with the game.</summary>
    private void Ship(byte[] archive)
    {
        Folders.Content = $"{folder}/content";
        // The manifest is built twice. The file's name is needed to scramble it, and its hash and
        // length are known only afterwards, so the first manifest serves for the name alone and
        // the second describes the finished file.
        var manifest = new AssetBundleDataWriter();
        manifest.Add(Name, default, default, 1);
        manifest.Build().Get(Name).GetFileName(out var name);
        byte[] file = AssetBundleUtility.ToFile(AssetEncrypt.xor, name, archive);
        manifest = new AssetBundleDataWriter();
        manifest.Add(Name, default, Hash.FromBytes(file), file.Length);

        string shipped = $"{Folders.Content}/AssetBundles/and";
        path = $"{shipped}/{name}";
        var info = new AssetBundleManifestInfo { data = manifest.Build() };
        SafeFile.Write($"{shipped}/{AssetBundleUtility.GetManifestFileName(true)}", AssetBundleUtility.ToFile(info, true));
        SafeFile.Write(path, file);

        manager.SetInternalURL(null);
        manager.LoadInternalManifest(false, false);
        RunFrames(() => manager.isLoading);
        key = Hash.GetHashCode(name);
    }
}
