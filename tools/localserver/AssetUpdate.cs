using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Engine;
using Quarn;

namespace LocalServer;

/// <summary>
/// What came with the game, served as a newer build: each bundle has another name and another sum, so that a client fetches it. They
/// are made when they are asked for.
/// </summary>
internal sealed class AssetUpdate
{
    private readonly Dictionary<string, Rebuilt> files;
    private readonly byte[] manifest;
    private readonly string version;

    /// <param name="content">The folder that was packed for the game.</param>
    /// <param name="version">What the newer manifest is called, on the server as well.</param>
    /// <param name="build">Makes the builds of bundles other ones than those of the same content under another number.</param>
    /// <param name="changed">How the names of the bundles begin that are newer; all others are as they came with the game.</param>
    public AssetUpdate(string content, int version, int build, string changed)
    {
        this.version = version.ToString(CultureInfo.InvariantCulture);
        string shipped = FolderOf(content);
        var old = ReadManifest(shipped);
        var bundles = Records(old).Select(file => Rename(file, shipped, build, changed)).ToArray();
        var sums = bundles.AsParallel().AsOrdered().Select(static bundle => bundle.Measure()).ToArray();

        var list = new AssetBundleDataWriter();
        foreach (var (bundle, (sum, size)) in bundles.Zip(sums))
            list.Add(bundle.Name, bundle.Build, sum, size, bundle.Needs);
        manifest = AssetBundleUtility.ToFile(new AssetBundleManifestInfo { version = this.version, data = list.Build() }, false);
        files = bundles.ToDictionary(static bundle => bundle.File.ToString());
    }

    /// <summary>A number that is another one once anything in the content has changed.</summary>
    public static int FindVersion(string content) => Hash.FromBytes(File.ReadAllBytes(ManifestOf(FolderOf(content)))).x & int.MaxValue;

    /// <summary>A file by its address below that of the assets, or null.</summary>
    public byte[]? Find(string path)
    {
        string name = path[(path.IndexOf('/') + 1)..];
        return name == version ? manifest : files.GetValueOrDefault(name)?.Make();
    }

    public string GetFileName(string bundle) => files.First(file => file.Value.Name == bundle).Key;

    private static string FolderOf(string content) => Path.Combine(content, "AssetBundles", AssetBundleUtility.GetActivePlatformName());

    private static string ManifestOf(string folder) => Path.Combine(folder, AssetBundleUtility.GetManifestFileName(true).ToString());

    private static AssetBundleData ReadManifest(string folder)
    {
        var name = AssetBundleUtility.GetManifestFileName(true);
        byte[] file = File.ReadAllBytes(ManifestOf(folder));
        AssetBundleUtility.Decrypt(file, Hash.GetHashCode(name));
        TypeRegistry.AddAssembly(typeof(AssetBundleManifestInfo).Assembly);
        var bundle = Bundle.Open(file) ?? throw new InvalidDataException($"The manifest in {folder} is damaged.");
        var data = bundle.Load<AssetBundleManifestInfo>(nameof(AssetBundleManifestInfo))!.data;
        bundle.Close();
        return data;
    }

    private static IEnumerable<AssetBundleData.File> Records(AssetBundleData list)
    {
        for (var file = list.begin; file.isValid; file = file.next)
            yield return file;
    }

    private static Rebuilt Rename(AssetBundleData.File file, string folder, int number, string changed)
    {
        file.GetAssetBundleName(out var name);
        file.GetFileName(out var oldFile);
        var build = file.assetBundleHash;
        if (name.ToString().StartsWith(changed, StringComparison.Ordinal))
            build.x += number;
        var lone = new AssetBundleDataWriter();
        lone.Add(name.ToString(), build, default, 0);
        lone.Build().Get(name).GetFileName(out var newFile);
        var needs = Enumerable.Range(0, file.dependencyCount).Select(i => NameOf(file.GetDependency(i))).ToArray();
        return new Rebuilt(name.ToString(), build, newFile, needs, Path.Combine(folder, oldFile.ToString()), file);
    }

    private static string NameOf(AssetBundleData.File file)
    {
        file.GetAssetBundleName(out var name);
        return name.ToString();
    }

    /// <summary>A bundle under its new name, and where the old one lies.</summary>
    private sealed record Rebuilt(string Name, Int4 Build, AsciiString File, string[] Needs, string OldPath, AssetBundleData.File Old)
    {
        /// <summary>The sum and the size of the file.</summary>
        public (Int4 Sum, int Size) Measure()
        {
            if (Build == Old.assetBundleHash)
                return (Old.fileHash, Old.size);
            byte[] file = Make();
            return (Hash.FromBytes(file), file.Length);
        }

        /// <summary>The name takes part in how a file is scrambled, so it is scrambled anew.</summary>
        public byte[] Make()
        {
            byte[] archive = System.IO.File.ReadAllBytes(OldPath);
            Old.GetFileName(out var oldFile);
            var encrypt = Enum.Parse<AssetEncrypt>(Name.Split('/')[0]);
            if (encrypt == AssetEncrypt.xor)
                AssetBundleUtility.Decrypt(archive, Hash.GetHashCode(oldFile));
            else if (encrypt == AssetEncrypt.off)
                archive = archive[AssetBundleUtility.GetLoadAssetBundleOffset(oldFile)..];
            return AssetBundleUtility.ToFile(encrypt, File, archive);
        }
    }
}
