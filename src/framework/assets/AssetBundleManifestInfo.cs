using Engine;

namespace Quarn;

/// <summary>A manifest as it is stored: the list of bundles under the name that the server gives it.</summary>
public sealed class AssetBundleManifestInfo : DataAsset
{
    public string version = "";
    public AssetBundleData data;
}
