using System.Collections.Generic;
using Engine;

namespace Quarn;

/// <summary>Bundles that are fetched together.</summary>
public sealed class CopyAssetBundleSettings : DataAsset
{
    /// <summary>Their whole names.</summary>
    public List<string> assetPathList = new();
}
