namespace Quarn;

public partial struct AssetBundleFiles
{
    /// <summary>Begins an empty choice out of the main manifest, or out of the one in reserve. False when there is none.</summary>
    public bool Initialize(bool main_is_reserving)
    {
        var manager = AssetLoadManager.instance;
        var main = main_is_reserving ? AssetLoadManager.ManifestID.Reserve : AssetLoadManager.ManifestID.Main;
        Initialize(manager.GetManifestData(main), manager.GetManifestData(AssetLoadManager.ManifestID.Internal));
        return mainData.isValid;
    }
}
