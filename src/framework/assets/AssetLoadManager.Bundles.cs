using Quarn.Collections;

namespace Quarn;

public sealed partial class AssetLoadManager
{
    /// <summary>
    /// Of these what is usually taken, the download or what came with the application, is of no use and cannot be fetched again. The
    /// other one takes its place.
    /// </summary>
    private readonly AsciiStringKeyDictionary<bool> lostBundles = new(4);

    /// <summary>
    /// Whether the manifest lists a bundle: the main one, or that of what came with the application while there is no other or no server.
    /// </summary>
    public bool CheckBundleExist(string bundle_name) => CheckBundleExist(new AsciiString(bundle_name));

    public bool CheckBundleExist(in AsciiString bundle_name) => FindBundle(bundle_name).isValid;

    /// <summary>Whether such a bundle is on this machine, stored or among what came with the application.</summary>
    public bool CheckBundleDownloaded(string bundle_name) => CheckBundleDownloaded(new AsciiString(bundle_name));

    public bool CheckBundleDownloaded(in AsciiString bundle_name) =>
        FindBundle(bundle_name) is { isValid: true } file
        && (file.isDownloaded || (hasServer() ? GetManifestData(ManifestID.Internal).HasSameBuild(file) : CheckInternalData(bundle_name)));

    /// <summary>Whether a bundle came with the application, in whatever build.</summary>
    public bool CheckInternalData(string bundle_name) => CheckInternalData(new AsciiString(bundle_name));

    public bool CheckInternalData(in AsciiString bundle_name) => GetManifestData(ManifestID.Internal).Get(bundle_name).isValid;

    /// <summary>Finds the bundle of an asset, and the manifest that says where to get it.</summary>
    /// <param name="asset_path">The asset.</param>
    /// <param name="reference_reserve">Looks into a manifest that is not in use yet, when there is one.</param>
    /// <param name="check_internal_assetbundle">Prefers what came with the application when it is the same build.</param>
    /// <param name="bundle_name">The whole name of the bundle.</param>
    /// <param name="file">What the manifest knows of it.</param>
    public ManifestID GetAssetBundleName(
        in AssetPath asset_path,
        bool reference_reserve,
        bool check_internal_assetbundle,
        out AsciiString bundle_name,
        out AssetBundleData.File file)
    {
        bundle_name = default;
        if (asset_path.category.Equals(DependencyCategoryName))
            bundle_name = asset_path.bundle;
        else
            asset_path.ToAssetBundleName(ref bundle_name);

        var id = reference_reserve && reserveManifest != null ? ManifestID.Reserve : ManifestID.Main;
        file = GetManifestData(id).Get(bundle_name);
        var shipped = GetManifestData(ManifestID.Internal).Get(bundle_name);
        if (file.isValid && IsShippedFirst(file, shipped, check_internal_assetbundle) == lostBundles.ContainsKey(bundle_name))
            return id;
        file = shipped;
        return shipped.isValid ? ManifestID.Internal : ManifestID.None;
    }

    /// <summary>
    /// Until the next start the download and what came with the application change places, in whatever build. False while there is a
    /// server, and when the other one has failed before or was never there.
    /// </summary>
    internal bool GiveUp(in AsciiString bundle_name, ManifestID id)
    {
        if (hasServer() || !isLoadedInternalManifest)
            return false;
        var download = GetManifestData(ManifestID.Main).Get(bundle_name);
        var shipped = GetManifestData(ManifestID.Internal).Get(bundle_name);
        bool isShippedFirst = IsShippedFirst(download, shipped, isPriorityInternalBundle);
        if (isShippedFirst != (id == ManifestID.Internal) || (isShippedFirst && !download.isDownloaded))
            return false;
        lostBundles.Add(bundle_name, true);
        cache.ForceReleaceBundleObject(bundle_name);
        return true;
    }

    private bool IsShippedFirst(in AssetBundleData.File listed, in AssetBundleData.File shipped, bool isPriority) =>
        shipped.isValid
        && ((isPriority && listed.isValid && listed.assetBundleHash == shipped.assetBundleHash) || IsNewlyShipped(shipped));

    /// <summary>Whether a newer version of the application has brought another build than the one that a server once replaced.</summary>
    private bool IsNewlyShipped(in AssetBundleData.File shipped) =>
        formerlyShipped.isValid && !hasServer() && !formerlyShipped.HasSameBuild(shipped);

    private AssetBundleData.File FindBundle(in AsciiString name)
    {
        var file = GetManifestData(ManifestID.Main).Get(name);
        return file.isValid || (isLoadedMainManifest && hasServer()) ? file : GetManifestData(ManifestID.Internal).Get(name);
    }
}
