using System.Collections;

namespace Quarn;

/// <summary>Fetches one of the lists of bundles. The old one stays in its place until the new one has shown to be whole.</summary>
internal sealed class ManifestLoadRoutine(
    AssetLoadManager manager, AssetLoadManager.ManifestID id, AssetLoadFlag flags, string? downloadName)
    : LoadRoutine(manager, new AssetPath(Categories[(int)id], AssetBundleUtility.GetActivePlatformName(), LoadedManifest.AssetName), flags)
{
    private static readonly string[] Categories = ["xor/M", "xor/M_internal", "xor/M_reserve"];

    protected override IEnumerator Load()
    {
        var name = AssetBundleUtility.GetManifestFileName(id == AssetLoadManager.ManifestID.Internal);
        var file = new BundleFile(name, AssetEncrypt.xor);
        string url = manager.GetDownloadURL(id, name, Has(AssetLoadFlag.AddCacheAvoidQuery), downloadName);
        yield return Download(url, bytes => file.Take(bytes, false));
        if (error != AssetLoadManager.ErrorType.None)
            yield break;
        if (LoadedManifest.Open(file.Archive) is { } manifest)
            manager.TakeManifest(id, manifest);
        else
            Fail(AssetLoadManager.ErrorType.LoadBundle);
    }
}
